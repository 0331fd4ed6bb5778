using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server;
using Quarnel.Server.Tests;
using World = Quarnel.Engine.World;

namespace Quarnel.Game.Tests;

/// <summary>
/// The client's player state, without scenes, connected to a test server. Both follow one clock, and the requests that the state
/// sends on its own are forwarded to the server.
/// </summary>
sealed class PlayerPair : IDisposable
{
    readonly SilentHost host = new();
    readonly PlayerRecorder recorder;
    TestClient connection = null!;

    public PlayerPair(Func<ServerSettings, ServerSettings>? change = null, ExcelData? tables = null)
    {
        Server = new TestGame(change, tables);
        World = new World(host, seed: 1);
        recorder = new PlayerRecorder();
        ExcelDataHelper.Instance.Data = Server.Tables;
        Connect();
    }

    public TestGame Server { get; }

    public World World { get; }

    public GlobalDataManater Player => GlobalDataManater.Instance;

    public MapData Map => Player.GetCurMapData();

    /// <summary>The bus messages since this was last cleared, oldest first.</summary>
    public List<(string Name, object[] Args)> Messages => recorder.Messages;

    /// <summary>The requests that the state has sent on its own.</summary>
    public List<string[]> Sent => recorder.Sent;

    /// <summary>The arguments of the messages of that name.</summary>
    public IEnumerable<object[]> ArgumentsOf(string name) =>
        Messages.Where(message => message.Name == name).Select(message => message.Args);

    public void Connect(string account = TestGame.Account)
    {
        connection = Server.Connect();
        Apply(connection.Login(account));
    }

    public void Disconnect() => connection.Dispose();

    public Answers Ask(params string[] request)
    {
        Apply(connection.Poll());
        return Apply(connection.Ask(request));
    }

    /// <summary>Advances time on both sides, half a second at a time.</summary>
    public void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            PassIdle(1);
            var sent = Sent.Count;
            Player.UpdateTime();
            Player.UpdateTime();
            foreach (var request in Sent[sent..]) Ask(request);
            if (seconds % 30 == 1) Apply(connection.Poll());
        }
    }

    /// <summary>Advances time without updating the client.</summary>
    public void PassIdle(int seconds)
    {
        Server.Clock.Pass(seconds);
        host.UtcNow += TimeSpan.FromSeconds(seconds);
    }

    public void Dispose()
    {
        connection.Dispose();
        Server.Dispose();
        World.Dispose();
    }

    static Answers Apply(Answers answers)
    {
        foreach (var frame in answers.Frames) ServerMessages.Apply(frame);
        return answers;
    }
}

/// <summary>Records the bus messages and requests that the player state sends.</summary>
sealed class PlayerRecorder : IRequestSender, IMsgReceiver
{
    /// <summary>Attaches to the game that runs on this thread.</summary>
    public PlayerRecorder()
    {
        World.Current.SetService<IRequestSender>(this);
        MsgDispatcher.GetInstance().Fired += (name, _) => MsgDispatcher.GetInstance().Subscribe(name, this);
    }

    public List<(string Name, object[] Args)> Messages { get; } = [];

    public List<string[]> Sent { get; } = [];

    public void SendMsg(string[] datas) => Sent.Add(datas);

    public bool OnMsgHandler(string msgName, object[] args)
    {
        Messages.Add((msgName, args));
        return false;
    }
}
