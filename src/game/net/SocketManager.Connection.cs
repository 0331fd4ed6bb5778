using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The way in, and the way back in.</summary>
partial class SocketManager
{
    public enum UserType
    {
        Account,
        Guest,
    }

    public enum ServerType
    {
        /// <summary>The address stands in the settings.</summary>
        Fixed = 0,

        /// <summary>The platform's sign-in names the address.</summary>
        Google = 3,
    }

    /// <summary>Put behind the server's lines when the platform's sign-in has given an address and a token.</summary>
    public const string SignedIn = "sdklogin";

    /// <summary>
    /// Seconds that a connection must hold before it may come back by itself once more. Two games of one player would
    /// otherwise throw each other out for ever.
    /// </summary>
    const float SteadyAfter = 30;

    (string Host, int Port) address = ("127.0.0.1", 9200);
    double silentFrom;
    bool hasPlayed, isRefused;

    /// <summary>No login has been answered since the start or the last loss; until then nothing else can be asked for.</summary>
    bool isAway = true;

    /// <summary>Opens the account of the platform's sign-in once.</summary>
    public string SdkToken { get; set; } = "";

    public UserType CurUserType { get; set; }

    public ServerType CurServerType { get; set; }

    /// <summary>Signs in with the device's own name instead of one that can move to another device.</summary>
    public bool AccoutBindDevice { get; set; }

    /// <summary>What a server without a sign-in page knows the player by. It is a secret.</summary>
    public string Account => World.Host.Settings.GetText("UserAcount_Key", SceneHelper.Instance.GetDeviceId());

    bool IsInLevel => World.Scenes.Active.Name.StartsWith("Level", StringComparison.Ordinal);

    /// <summary>Sets the server's address: host and port, joined by ":". Anything else changes nothing.</summary>
    public void SetIp(string text)
    {
        if (text.Split(':') is [var host, var port] && ushort.TryParse(port, out var number)) address = (host, number);
    }

    public void Connect()
    {
        line?.Close();
        line = new ServerLine(address.Host, address.Port, (from, text) => arrived.Enqueue((from, text)));
    }

    /// <summary>Connects again, and signs in again before that where players do.</summary>
    public void Reconnect()
    {
        LoadingHubWindow.Show();
        if (CurServerType == ServerType.Google) AdManager.Instance.Login(CurUserType);
        else Connect();
    }

    /// <summary>
    /// Ends the connection and begins the way back: in a level once by itself, so that a short gap goes unnoticed, else at the
    /// player's wish.
    /// </summary>
    public void Disconnect()
    {
        line?.Close();
        leaving.Clear();
        (line, awaited, isAway) = (null, null, true);
        LoadingHubWindow.Hide();
        if (IsInLevel && !isRefused && Now >= silentFrom)
        {
            silentFrom = double.PositiveInfinity;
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
        heardAt = beatAt = Now;
        Send(CurServerType == ServerType.Google ? [SocketMessage.Net_loginToken, SdkToken] : [SocketMessage.Net_login, Account]);
        World.Host.Settings.Save();
    }

    /// <summary>The player state is as the server knows it.</summary>
    void Arrive()
    {
        isAway = false;
        if (double.IsPositiveInfinity(silentFrom)) silentFrom = Now + SteadyAfter;
        if (hasPlayed)
        {
            CountTasksAnew();
            Bus.Fire("Msg_Reconnect");
        }
        else
        {
            hasPlayed = true;
            Bus.Fire("Msg_Login");
        }
    }

    /// <summary>Tasks count what the player has on top of what they know, so they must begin from nothing.</summary>
    void CountTasksAnew()
    {
        if (World.ServiceOrNull<IMainTasks>() is not { } tasks) return;
        tasks.Init(GlobalDataManater.Instance.GetCurMapData().FinishTasks);
        tasks.InitTaskProgress();
    }
}
