using System.Diagnostics;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Rules;
using Quarnel.Server;
using World = Quarnel.Engine.World;

namespace Quarnel.Game.Tests;

/// <summary>A game in an empty first level, and a server.</summary>
sealed class NetGame : IDisposable
{
    static readonly AssetPlaces assets = AllContent.Prepare();

    readonly string folder = Directory.CreateTempSubdirectory("quarnel-net-").FullName;
    readonly GameClient client;

    public NetGame()
    {
        client = new GameClient(new SilentHost(folder), seed: 1, assets);
        World.Scenes.Builder = (_, _) => () => { };
        World.Scenes.Load("Level1");
        Bus.Fired += (name, _) => Told.Add(name);
        Socket.Sending += Sent.Add;
    }

    public World World => client.World;

    public GameServer? Server { get; private set; }

    public SocketManager Socket => SocketManager.instance;

    public GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>Messages of the bus and requests since the start.</summary>
    public List<string> Told { get; } = [];

    public List<string[]> Sent { get; } = [];

    public int Logins => Sent.Count(sent => sent[0] == SocketMessage.Net_login);

    static MsgDispatcher Bus => MsgDispatcher.GetInstance();

    public bool AsksToTryAgain => World.Scenes.Find("MessageBox(Clone)") != null;

    public bool IsWaiting => World.Scenes.Find("LoadingHub(Clone)") != null;

    public void StartServer()
    {
        Server = OwnServer.Start(folder, assets, isTester: true);
        Socket.SetIp(Server.GameAddress);
    }

    public void StopServer()
    {
        Server?.Dispose();
        Server = null;
    }

    /// <summary>A game whose player is on the first map.</summary>
    public static NetGame LoggedIn()
    {
        var game = new NetGame();
        game.StartServer();
        game.Socket.Connect();
        game.Until(() => game.Told.Contains("Msg_Login"));
        return game;
    }

    /// <summary>Lets the game run until something is so; fails when it does not come.</summary>
    /// <param name="frameTime">Seconds of the game that pass in about a millisecond.</param>
    public void Until(Func<bool> isSo, float frameTime = 0.001f)
    {
        for (var since = Stopwatch.GetTimestamp(); !isSo(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(since).TotalSeconds < 10, "It does not come");
            World.Frame(frameTime);
        }
    }

    public int Count(string message) => Told.Count(told => told == message);

    public void TapTryAgain() => World.Scenes.Find("MessageBox(Clone)")!.Get<MessageBox>()!.yesButton.Click();

    public void Dispose()
    {
        client.Dispose();
        StopServer();
        Directory.Delete(folder, recursive: true);
    }
}
