using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server;
using Quarnel.Server.Tests;
using World = Quarnel.Engine.World;

namespace Quarnel.Game.Tests;

/// <summary>
/// A client's player state together with the server that it hears of. Both follow one clock, and what the state asks for by
/// itself goes to the server.
/// </summary>
sealed class PlayerPair : IDisposable
{
    readonly SilentHost host = new();
    readonly PlayerEars ears;
    TestClient line = null!;

    public PlayerPair(Func<ServerSettings, ServerSettings>? change = null, ExcelData? tables = null)
    {
        Server = new TestGame(change, tables);
        World = new World(host, seed: 1);
        ears = new PlayerEars();
        ExcelDataHelper.Instance.Data = Server.Tables;
        Connect();
    }

    public TestGame Server { get; }

    public World World { get; }

    public GlobalDataManater Player => GlobalDataManater.Instance;

    public MapData Map => Player.GetCurMapData();

    /// <summary>The messages of the bus since this was last cleared, oldest first.</summary>
    public List<(string Name, object[] Args)> Told => ears.Told;

    /// <summary>What the state has asked the server for by itself.</summary>
    public List<string[]> Sent => ears.Sent;

    /// <summary>The arguments of the messages of that name.</summary>
    public IEnumerable<object[]> ToldOf(string name) => Told.Where(told => told.Name == name).Select(told => told.Args);

    public void Connect(string account = TestGame.Account)
    {
        line = Server.Connect();
        Hear(line.Login(account));
    }

    public void Disconnect() => line.Dispose();

    public Answers Ask(params string[] request)
    {
        Hear(line.Hear());
        return Hear(line.Ask(request));
    }

    /// <summary>Lets time pass on both sides, half a second at a time.</summary>
    public void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            PassAway(1);
            var sent = Sent.Count;
            Player.UpdateTime();
            Player.UpdateTime();
            foreach (var request in Sent[sent..]) Ask(request);
            if (seconds % 30 == 1) Hear(line.Hear());
        }
    }

    /// <summary>Lets time pass while the game does nothing.</summary>
    public void PassAway(int seconds)
    {
        Server.Clock.Pass(seconds);
        host.Now += TimeSpan.FromSeconds(seconds);
    }

    public void Dispose()
    {
        line.Dispose();
        Server.Dispose();
        World.Dispose();
    }

    static Answers Hear(Answers answers)
    {
        foreach (var frame in answers.Frames) ServerMessages.Apply(frame);
        return answers;
    }
}

/// <summary>Hears what the state says to the rest of the game and to the server.</summary>
sealed class PlayerEars : IRequestSender, IMsgReceiver
{
    /// <summary>Hears everything in the game that runs on this thread.</summary>
    public PlayerEars()
    {
        World.Current.SetService<IRequestSender>(this);
        MsgDispatcher.GetInstance().Fired += (name, _) => MsgDispatcher.GetInstance().Subscribe(name, this);
    }

    public List<(string Name, object[] Args)> Told { get; } = [];

    public List<string[]> Sent { get; } = [];

    public void SendMsg(string[] datas) => Sent.Add(datas);

    public bool OnMsgHandler(string msgName, object[] args)
    {
        Told.Add((msgName, args));
        return false;
    }
}
