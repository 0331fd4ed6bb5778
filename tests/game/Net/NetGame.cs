using System.Diagnostics;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server;
using World = Quarnel.Engine.World;

namespace Quarnel.Game.Tests;

/// <summary>
/// A game client in an empty first level on the real clock. It is for tests with a scripted, stopped or shared server, which the
/// simulated clock of <see cref="GameFixture"/> cannot wait for.
/// </summary>
sealed class NetGame : IDisposable
{
    static readonly AssetLocations assets = GameFixture.Assets;

    readonly string folder = Directory.CreateTempSubdirectory("quarnel-net-").FullName;
    readonly GameClient client;

    public NetGame()
    {
        client = new GameClient(new SilentHost(folder), seed: 1, assets);
        World.Scenes.Builder = (_, _) => () => { };
        World.Scenes.Load("Level1");
        Bus.Fired += (name, _) => Messages.Add(name);
        Socket.Sending += Sent.Add;
    }

    public World World => client.World;

    public GameServer? Server { get; private set; }

    public SocketManager Socket => SocketManager.instance;

    public GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>Names of the bus messages fired since the start.</summary>
    public List<string> Messages { get; } = [];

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
        game.Until(() => game.Messages.Contains(Msg.Login));
        return game;
    }

    /// <summary>Runs the game until the condition holds; fails after a timeout.</summary>
    /// <param name="frameTime">Game seconds per frame; a frame takes about a millisecond.</param>
    public void Until(Func<bool> condition, float frameTime = 0.001f)
    {
        for (var since = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(since).TotalSeconds < 10, "Timed out waiting for the condition");
            World.Frame(frameTime);
        }
    }

    public int Count(string message) => Messages.Count(name => name == message);

    public void TapTryAgain() => World.Scenes.Find("MessageBox(Clone)")!.Get<MessageBox>()!.yesButton.Click();

    public void Dispose()
    {
        client.Dispose();
        StopServer();
        Directory.Delete(folder, recursive: true);
    }
}
