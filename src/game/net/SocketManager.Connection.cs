using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Connecting, logging in and reconnecting.</summary>
partial class SocketManager
{
    public enum UserType
    {
        Account,
        Guest,
    }

    public enum ServerType
    {
        /// <summary>The address comes from the client settings.</summary>
        Fixed = 0,

        /// <summary>The address comes from the platform sign-in.</summary>
        Google = 3,
    }

    /// <summary>The message that is queued when the platform sign-in has returned an address and a token.</summary>
    public const string SignedIn = "sdklogin";

    /// <summary>
    /// Seconds that a connection must last before another automatic reconnect is allowed. Otherwise two clients of one player
    /// would disconnect each other forever.
    /// </summary>
    const float StableAfterSeconds = 30;

    (string Host, int Port) address = ("127.0.0.1", 9200);
    double autoReconnectFrom;
    bool hasLoggedIn, isRefused;

    /// <summary>
    /// True until a login reply arrives, initially and after each disconnect. Other requests are dropped meanwhile.
    /// </summary>
    bool isLoggedOut = true;

    /// <summary>The single-use login token from the platform sign-in.</summary>
    public string SdkToken { get; set; } = "";

    public UserType CurUserType { get; set; }

    public ServerType CurServerType { get; set; }

    /// <summary>Signs in with the device id instead of a transferable id.</summary>
    public bool AccoutBindDevice { get; set; }

    /// <summary>The secret that identifies the player to a server without a sign-in page.</summary>
    public string Account => World.Host.Settings.GetText("UserAcount_Key", SceneHelper.Instance.GetDeviceId());

    bool IsInLevel => World.Scenes.Active.Name.StartsWith("Level", StringComparison.Ordinal);

    /// <summary>Sets the server address from "host:port". Ignores any other text.</summary>
    public void SetIp(string text) => address = ParseAddress(text) ?? address;

    /// <summary>Splits "host:port"; null for any other text.</summary>
    public static (string Host, int Port)? ParseAddress(string text) =>
        text.Split(':') is [{ Length: > 0 } host, var port] && ushort.TryParse(port, out var number) ? (host, number) : null;

    public void Connect()
    {
        connection?.Close();
        connection = new ServerConnection(address.Host, address.Port, (from, text) => incoming.Enqueue((from, text)));
    }

    /// <summary>Reconnects, repeating the platform sign-in first if it is in use.</summary>
    public void Reconnect()
    {
        LoadingHubWindow.Show();
        if (CurServerType == ServerType.Google) AdManager.Instance.Login(CurUserType);
        else Connect();
    }

    /// <summary>
    /// Closes the connection and starts recovery. In a level it reconnects automatically once, so that a short outage goes
    /// unnoticed; otherwise it asks the player.
    /// </summary>
    public void Disconnect()
    {
        connection?.Close();
        outgoing.Clear();
        connection = null;
        awaited = null;
        isLoggedOut = true;
        LoadingHubWindow.Hide();
        Bus.Fire(Msg.ConnectionLost);
        if (IsInLevel && !isRefused && Now >= autoReconnectFrom)
        {
            autoReconnectFrom = double.PositiveInfinity;
            Reconnect();
        }
        else
        {
            MessageBox.Show("plug", isRefused ? "loginErrorText" : "connectionLostText", "tryAgainTex", Reconnect);
        }
        isRefused = false;
    }

    void Login()
    {
        lastFrameAt = lastHeartbeatAt = Now;
        Send(CurServerType == ServerType.Google ? [SocketMessage.Net_loginToken, SdkToken] : [SocketMessage.Net_login, Account]);
        World.Host.Settings.Save();
    }

    /// <summary>Called after the login reply has been applied to the player state.</summary>
    void OnLoggedIn()
    {
        isLoggedOut = false;
        if (double.IsPositiveInfinity(autoReconnectFrom)) autoReconnectFrom = Now + StableAfterSeconds;
        if (hasLoggedIn)
        {
            TTaskManager.Instance.Recount();
            Bus.Fire(Msg.Reconnect);
        }
        else
        {
            hasLoggedIn = true;
            Bus.Fire(Msg.Login);
        }
    }
}
