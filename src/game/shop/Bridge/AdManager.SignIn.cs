/*
 * Signs the player in and gives the socket manager the server address and token. Login shows the
 * loading window and asks the host to sign in with an id from GetGuid; LoginServer is a coroutine
 * that fetches the reply from the sign-in page. LoginCallback parses a reply and either stores the
 * ticket or calls FailSignIn, and both ways hide the loading window.
 */
using System.Collections;
using System.Security.Cryptography;
using System.Text.Json;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Sign-in: the platform identifies the player, and the sign-in page returns the game server's address and a token.
/// </summary>
partial class AdManager
{
    const string GuidKey = "GUID";

    static readonly HttpClient web = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Starts a sign-in, which ends in a connection or an error tip.</summary>
    public void Login(SocketManager.UserType userType)
    {
        LoadingHubWindow.Show();
        SocketManager.instance.CurUserType = userType;
        World.Host.Call(HostCall.Signin, userType == SocketManager.UserType.Guest ? "1" : "0", GetGuid());
    }

    /// <summary>Handles the sign-in page's response.</summary>
    public void LoginCallback(string responseData)
    {
        LogUtil_qbt.LogInfo("logincallback:");
        if (ReadTicket(responseData) is not var (address, token))
        {
            // An empty reply or "0" disconnects even a live connection; other unreadable replies
            // leave it up.
            FailSignIn(disconnect: responseData is "" or "0");
            return;
        }
        LoadingHubWindow.Hide();
        var socket = SocketManager.instance;
        // The address and token are set before SignedIn is passed on, so that its handling finds
        // both.
        socket.SetIp(address);
        socket.SdkToken = token;
        socket.AddMessage(SocketManager.SignedIn);
    }

    /// <summary>Without a connection it always disconnects, because that offers the player another attempt.</summary>
    static void FailSignIn(bool disconnect)
    {
        LoadingHubWindow.Hide();
        Bus.Fire(Msg.Tips, Format.Text("loginErrorText"));
        if (disconnect || !SocketManager.instance.Connected) SocketManager.instance.Disconnect();
    }

    /// <summary>
    /// Unless the account is bound to the device, the id is 32 random hex digits, made on first use
    /// and saved so that later sign-ins send the same one.
    /// </summary>
    string GetGuid()
    {
        if (SocketManager.instance.AccoutBindDevice) return SceneHelper.Instance.GetDeviceId();
        if (!DeviceSettings.Has(GuidKey))
        {
            DeviceSettings.Set(GuidKey, RandomNumberGenerator.GetHexString(32, lowercase: true));
            DeviceSettings.Save();
        }
        return DeviceSettings.GetText(GuidKey);
    }

    IEnumerator LoginServer(string guid)
    {
        LogUtil_qbt.LogInfo("LoginServer");
        var page = Settings.SignIn;
        // Without an absolute http or https address no request is made, and the sign-in ends as
        // failed.
        if (!Uri.TryCreate(page, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            FailSignIn(disconnect: false);
            yield break;
        }
        var response = web.GetStringAsync($"{page}?atype=5&id_cellphone={Uri.EscapeDataString(guid)}&g=10");
        yield return Wait.For(response);
        if (response.IsCompletedSuccessfully)
        {
            LoginCallback(response.Result);
            yield break;
        }
        // A timeout cancels the task instead of faulting it, so Exception is null and the text
        // before the colon stays empty.
        LogUtil_qbt.LogError($"{response.Exception?.GetBaseException().Message}:{page}");
        FailSignIn(disconnect: false);
    }

    /// <summary>
    /// Expects result.data with the strings url and token. Malformed JSON, a missing property, a
    /// wrong type or a JSON null gives null, so the caller has a single failure to test for.
    /// </summary>
    static (string Address, string Token)? ReadTicket(string text)
    {
        try
        {
            using var reply = JsonDocument.Parse(text);
            var data = reply.RootElement.GetProperty("result").GetProperty("data");
            var address = data.GetProperty("url").GetString();
            return address != null && data.GetProperty("token").GetString() is { } token ? (address, token) : null;
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }
}
