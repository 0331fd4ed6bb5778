using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The game's only way to the platform: sign-in, ads, purchases, sharing, rating, legal pages and analytics. Calls go out through
/// <see cref="IHost.Call"/>, and their results arrive in a later frame through the <see cref="HostBridge"/>.
/// </summary>
public sealed partial class AdManager : SceneSingleton<AdManager>
{
    /// <summary>An address with this prefix names a text that ships with the game.</summary>
    const string DocumentScheme = "document:";

    RewardedAds ads = null!;
    Purchases purchases = null!;
    ShareReward share = null!;

    /// <summary>Whether the tester console is available.</summary>
    public bool DebugMod => Settings.DebugMod;

    public bool ShowHideUIBtn => Settings.ShowHideUIBtn || DebugMod;
    public AdMode ShowAdMode => Settings.ShowAdMode;

    /// <summary>True if an ad was started, so the next suspension of the program is caused by the ad.</summary>
    public bool ShowAd { get; set; }

    /// <inheritdoc cref="RewardedAds.IsRunning"/>
    public bool IsAdRunning => ads.IsRunning;

    internal ClientSettings Settings => World.Service<ClientSettings>();

    /// <summary>Runs an action after every fully watched ad for this purpose, until the owner is destroyed.</summary>
    public static void OnAdDone(Component owner, AdEventId purpose, Action action) => Bus.On(owner, Msg.AdDoneCallback, args =>
    {
        if (args is [AdEventId watched, ..] && watched == purpose) action();
    });

    /// <summary>
    /// Starts a rewarded ad. If the player watches it to its end, <see cref="Msg.AdDoneCallback"/> is fired; otherwise nothing
    /// is, so a button must not wait for a result. Further calls within a second are ignored.
    /// </summary>
    public void AdButtonClick(AdEventId id) => ads.Request(id);

    /// <inheritdoc cref="HostCallback.Ad"/>
    public void AdButtonCallBack(string text) => ads.HandleCallback(text);

    public void ShowInterstitialAd()
    {
        ShowAd = true;
        World.Host.Call(HostCall.ShowInterstitialAd);
    }

    /// <summary>Called when the program resumes. Shows an interstitial unless the player is returning from an ad.</summary>
    public void Resume()
    {
        if (ShowAd) ShowAd = false;
        else ShowInterstitialAd();
    }

    /// <summary>Starts a purchase. If the player pays, the server grants the goods in its reply to the receipt.</summary>
    /// <param name="id">A "google_product_id" of the table "RechargeProduct".</param>
    public void BuyButtonClick(string id) => purchases.Begin(id);

    /// <inheritdoc cref="HostCallback.Purchase"/>
    public void BuyButtonCallack(string data) => purchases.HandleCallback(data);

    public void RestoreButtonClick() => World.Host.Call(HostCall.Restore);

    /// <summary>Lets the player share the game. The first share of a day is rewarded.</summary>
    public void Share() => World.Host.Call(HostCall.Share);

    /// <inheritdoc cref="HostCallback.Share"/>
    public void ShareCallback(string result) => share.HandleCallback(result);

    /// <summary>Asks the player to rate the game.</summary>
    public void LikeButtonClick()
    {
        if (!Settings.DebugBuy) World.Host.Call(HostCall.Appraise);
    }

    /// <summary>Asks for a rating at most once per occasion and installation.</summary>
    public void AskForRatingOnce(string occasion)
    {
        if (!DeviceSettings.MarkFirstTime(occasion)) return;
        DeviceSettings.Save();
        LikeButtonClick();
    }

    public void OpenUserterm() => OpenPage("UserTermURL");

    public void OpenPrivatePage() => OpenPage("PrivateURL");

    protected override void Awake()
    {
        purchases = new Purchases(this);
        share = new ShareReward(this);
        ads = new RewardedAds(this);

        var bridge = World.Service<HostBridge>();
        bridge.On(HostCallback.LoginServer, guid => StartRoutine(LoginServer(guid)));
        bridge.On(HostCallback.Ad, AdButtonCallBack);
        bridge.On(HostCallback.Purchase, BuyButtonCallack);
        bridge.On(HostCallback.Share, ShareCallback);
        Bus.On(this, Msg.Reconnect, _ =>
        {
            purchases.Resend();
            share.Resend();
            ads.ResendAdState();
        });
    }

    void OpenPage(string addressKey)
    {
        var address = LocalizationManager.GetUIText(addressKey);
        if (address.Split(DocumentScheme) is ["", var document]) World.Host.Call(HostCall.ShowDocument, document);
        else World.Host.OpenUrl(address);
    }
}
