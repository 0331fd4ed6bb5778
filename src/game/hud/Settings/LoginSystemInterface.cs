using Quarnel.Engine;

namespace Quarnel;

/// <summary>The platform service that signs a player in.</summary>
public enum Login_Type { LoginGameCenter, LoginGooglePlay }

/// <summary>Says which kind of account the player is signed in with.</summary>
public sealed class LoginSystemInterface : Component
{
    public Login_Type LoginType { get; set; }

    public void Show(bool isSignedIn) => Get<Label>()!.Text = LocalizationManager.GetUIText(
        !isSignedIn ? "settingsAsGuest"
        : LoginType == Login_Type.LoginGameCenter ? "settingsDeviceAccount"
        : "settingsStoreAccount");
}
