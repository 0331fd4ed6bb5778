using System.Diagnostics;
using System.Text;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// Hosts the game port, the sign-in page and the resource files, standalone or inside the game's process. Disposing it saves all
/// players and closes all ports.
/// </summary>
public sealed class GameServer : IDisposable
{
    static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    /// <summary>How long the last save is retried at shutdown.</summary>
    static readonly TimeSpan ShutdownSaveTimeout = TimeSpan.FromSeconds(3), ShutdownRetryDelay = TimeSpan.FromMilliseconds(100);

    readonly ServerState state;
    readonly PlayerStore store;
    readonly RequestTable requests;
    readonly Listener listener;
    readonly WebPages? signIn, files;
    readonly ITimer timer;
    bool isDisposed;

    GameServer(ServerSettings settings, ExcelData tables, TimeProvider time, Random random, Action<string> log)
    {
        store = new PlayerStore(settings.Saves, log);
        state = new ServerState(settings, tables, time, random, store, log);
        requests = new RequestTable(state);
        var tokens = new Tokens(state);
        var logins = new LoginService(state, tokens);
        listener = new Listener(state, connection => new Session(state, requests, logins, connection));
        GameAddress = $"{settings.Address}:{listener.Port}";
        if (settings.LoginPort is { } loginPort)
            signIn = new WebPages(settings.Address, loginPort, new SignInPage(state, tokens, listener.Port).Find, log);
        if (settings.FilesPort is { } filesPort)
            files = new WebPages(settings.Address, filesPort, new ResourceFolder(settings.Files).Find, log);
        timer = time.CreateTimer(_ => Tick(), null, Second, Second);
        _ = Task.Run(() => WarmUp(new ServerState(settings, tables, time, new Random(), store, log)));
    }

    /// <summary>Host and port of the game, joined by ":".</summary>
    public string GameAddress { get; }

    /// <summary>The URL of the sign-in page, without the query; empty if the page is switched off.</summary>
    public string SignInUrl => signIn == null ? "" : $"http://{state.Settings.Address}:{signIn.Port}{SignInPage.Path}";

    /// <summary>The base URL of the resource files; empty if they are not served.</summary>
    public string ResourceUrl => files == null ? "" : $"http://{state.Settings.Address}:{files.Port}/";

    /// <summary>Whether the last save, at shutdown, failed.</summary>
    public bool HasLostProgress { get; private set; }

    /// <summary>
    /// Starts a server, by default in real time. With a custom clock and a seeded random source, a run is deterministic.
    /// </summary>
    public static GameServer Start(
        ServerSettings settings,
        ExcelData tables,
        TimeProvider? time = null,
        Random? random = null,
        Action<string>? log = null) =>
        new(settings, tables, time ?? TimeProvider.System, random ?? new Random(), log ?? (_ => { }));

    /// <summary>
    /// For in-process clients with a simulated clock, which may advance only when the server is idle. The arguments are the
    /// clients' open connections and the bytes that they have sent and received on them.
    /// </summary>
    public bool IsIdle(int connections, long bytesSent, long bytesReceived)
    {
        lock (state.SyncRoot) return listener.IsIdle(connections, bytesSent, bytesReceived);
    }

    /// <summary>
    /// Gives the newest saved player to an account that has none, so that a local game survives the loss of its account key.
    /// Call it before the first login. Clients cannot request this.
    /// </summary>
    /// <exception cref="IOException">The player database cannot be written.</exception>
    public void ClaimLastPlayer(string account)
    {
        lock (state.SyncRoot) store.ReassignLastPlayer(PlayerStore.Hash(account));
    }

    /// <summary>Replaces the configuration tables. Call it before the first login.</summary>
    public void UseTables(ExcelData tables)
    {
        lock (state.SyncRoot) state.UseTables(tables);
    }

    /// <summary>Serializes an account's player, for use as the starting state of a test.</summary>
    public string WritePlayer(string account)
    {
        lock (state.SyncRoot) return PlayerStore.Write(state.GetPlayer(account));
    }

    /// <summary>Replaces an account's player with the output of <see cref="WritePlayer"/>. The player must be offline.</summary>
    public void ReadPlayer(string account, string record)
    {
        lock (state.SyncRoot) state.Replace(account, record);
    }

    /// <summary>Runs a function on an account's player, under the server lock.</summary>
    internal T WithPlayer<T>(string account, Func<Player, T> work)
    {
        lock (state.SyncRoot) return work(state.GetPlayer(account));
    }

    /// <summary>Saves all players now, and returns whether that worked.</summary>
    public bool TrySave()
    {
        lock (state.SyncRoot) return state.Saver.TrySaveAll();
    }

    public void Dispose()
    {
        timer.Dispose();
        signIn?.Dispose();
        files?.Dispose();
        listener.Dispose();
        lock (state.SyncRoot)
        {
            if (isDisposed) return;
            isDisposed = true;
            foreach (var player in state.Online.ToList()) player.LogOut();
            SaveAtShutdown();
            if (!HasLostProgress) store.RenewCopy();
            store.Dispose();
        }
    }

    void SaveAtShutdown()
    {
        var waited = Stopwatch.StartNew();
        while (!TrySave() && waited.Elapsed < ShutdownSaveTimeout) Thread.Sleep(ShutdownRetryDelay);
        HasLostProgress = state.Saver.IsFailing;
        if (HasLostProgress) state.Log("Saving failed at shutdown. Progress since the last successful save is lost.");
    }

    /// <summary>
    /// Runs the login path for a dummy player, so that the first real login does not wait for the JIT compiler.
    /// </summary>
    static void WarmUp(ServerState state)
    {
        var dummy = NewPlayer.Create(state, id: 0);
        PlayerStore.Read(Encoding.UTF8.GetBytes(PlayerStore.Write(dummy)), state.Now);
        foreach (var message in dummy.LoginMessages([])) message.ToFields();
    }

    void Tick()
    {
        lock (state.SyncRoot)
        {
            if (isDisposed) return;
            listener.CloseSilent();
            requests.EverySecond(state);
        }
    }
}
