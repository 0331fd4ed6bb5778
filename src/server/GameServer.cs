using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The game server: the game itself, the sign-in page and the resource files. It runs alone or inside the game's own
/// process; disposing it saves everybody and closes all ports.
/// </summary>
public sealed class GameServer : IDisposable
{
    static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    readonly World world;
    readonly PlayerStore store;
    readonly RequestTable requests;
    readonly Listener listener;
    readonly WebPages signIn, files;
    readonly ITimer timer;
    bool isEnded;

    GameServer(ServerSettings settings, ExcelData tables, TimeProvider time, Random random, Action<string> log)
    {
        store = new PlayerStore(settings.Saves, log);
        world = new World(settings, tables, time, random, store, log);
        requests = new RequestTable(world);
        var tokens = new Tokens(world);
        var entrance = new Entrance(world, tokens);
        listener = new Listener(world, connection => new Session(world, requests, entrance, connection));
        GameAddress = $"{settings.Address}:{listener.Port}";
        signIn = new WebPages(settings.Address, settings.LoginPort, new SignInPage(world, tokens, listener.Port).Find);
        files = new WebPages(settings.Address, settings.FilesPort, new ResourceFolder(settings.Files).Find);
        timer = time.CreateTimer(_ => Tick(), null, Second, Second);
        _ = Task.Run(() => WarmUp(new World(settings, tables, time, new Random(), store, log)));
    }

    /// <summary>Host and port of the game, joined by ":".</summary>
    public string GameAddress { get; }

    /// <summary>The address of the sign-in page; the client adds the query.</summary>
    public string SignInUrl => $"http://{world.Settings.Address}:{signIn.Port}{SignInPage.Path}";

    /// <summary>The address that the names of the resource files are added to.</summary>
    public string ResourceUrl => $"http://{world.Settings.Address}:{files.Port}/";

    /// <summary>
    /// Starts a server. Without a clock it runs in real time; a clock of one's own moves everything that the server does,
    /// and together with a random source of one's own a run repeats exactly.
    /// </summary>
    public static GameServer Start(
        ServerSettings settings,
        ExcelData tables,
        TimeProvider? time = null,
        Random? random = null,
        Action<string>? log = null) =>
        new(settings, tables, time ?? TimeProvider.System, random ?? new Random(), log ?? (_ => { }));

    /// <summary>
    /// Whether the server has nothing left to do, seen from clients in the same process: they say how many connections they
    /// have open, and how many bytes they have sent and received on these. A clock of one's own may move on then.
    /// </summary>
    public bool IsIdle(int connections, long bytesSent, long bytesReceived)
    {
        lock (world.Turn) return listener.IsIdle(connections, bytesSent, bytesReceived);
    }

    /// <summary>The saved form of an account's player, for files that a test or a tester begins with.</summary>
    public string WritePlayer(string account)
    {
        lock (world.Turn) return PlayerStore.Write(world.PlayerOf(account));
    }

    /// <summary>Gives an account, which must not be online, a player that <see cref="WritePlayer"/> has written.</summary>
    public void ReadPlayer(string account, string record)
    {
        lock (world.Turn) world.Replace(account, record);
    }

    /// <summary>Works on a player directly, between two requests.</summary>
    internal T Visit<T>(string account, Func<Player, T> work)
    {
        lock (world.Turn) return work(world.PlayerOf(account));
    }

    public void Dispose()
    {
        timer.Dispose();
        signIn.Dispose();
        files.Dispose();
        listener.Dispose();
        lock (world.Turn)
        {
            if (isEnded) return;
            isEnded = true;
            foreach (var player in world.Online.ToList()) player.Leave();
            world.Save(world.Players.Where(player => player.IsChanged));
            store.Dispose();
        }
    }

    /// <summary>Greets a player who does not exist, so that the first who does need not wait for the compiler.</summary>
    static void WarmUp(World world)
    {
        var nobody = NewPlayer.Create(world, id: 0);
        PlayerStore.Write(nobody);
        foreach (var message in nobody.Greeting([])) message.ToFields();
    }

    void Tick()
    {
        lock (world.Turn)
        {
            if (isEnded) return;
            listener.CloseSilent();
            requests.EverySecond(world);
        }
    }
}
