using System.Collections.Concurrent;
using Quarnel.Rules;

namespace Quarnel.Server.Tests;

/// <summary>A server with small tables and a manual clock, plus clients that use real connections.</summary>
sealed class TestGame : IDisposable
{
    public const string Account = "0123456789abcdef0123456789abcdef";

    readonly Action<string> log;
    readonly ConcurrentQueue<string> unreadLog = [];
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-server-").FullName;

    /// <param name="log">Receives the server's log. Without it, an exception in the log fails the test.</param>
    public TestGame(
        Func<ServerSettings, ServerSettings>? change = null,
        ExcelData? tables = null,
        Action<string>? log = null)
    {
        this.log = log ?? unreadLog.Enqueue;
        Settings = new ServerSettings { Saves = Path.Join(folder, "players.db"), Files = folder, Tester = true }.OnFreePorts();
        Settings = change?.Invoke(Settings) ?? Settings;
        Tables = tables ?? TestTables.Create();
        Server = Start();
    }

    public ServerSettings Settings { get; }

    public ExcelData Tables { get; set; }

    public TestClock Clock { get; } = new(new DateTimeOffset(2030, 3, 10, 12, 0, 0, TimeSpan.Zero));

    public GameServer Server { get; private set; }

    /// <summary>The name of an exception that the server may log without failing the test.</summary>
    public string? ExpectedException { get; set; }

    public long Now => ServerTime.Stamp(Clock.GetUtcNow().UtcDateTime);

    public void Restart()
    {
        Server.Dispose();
        Server = Start();
    }

    /// <summary>Restarts the server with the files that it would leave behind if it were killed now.</summary>
    public void Crash()
    {
        var files = new[] { Settings.Saves, Settings.Saves + "-wal" }.ToDictionary(path => path, File.ReadAllBytes);
        Server.Dispose();
        foreach (var (path, bytes) in files) File.WriteAllBytes(path, bytes);
        Server = Start();
    }

    /// <summary>A connection that has not logged in.</summary>
    public TestClient Connect() => new(Server.GameAddress, Clock);

    public TestClient Login(string account = Account)
    {
        var client = Connect();
        client.Login(account);
        return client;
    }

    /// <summary>Changes or reads the account's player on the server.</summary>
    public T WithPlayer<T>(Func<Player, T> work) => Server.WithPlayer(Account, work);

    public void WithPlayer(Action<Player> work) => WithPlayer(player =>
    {
        work(player);
        return 0;
    });

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(folder, recursive: true);
        if (unreadLog.FirstOrDefault(IsUnexpected) is { } error) Assert.Fail($"The server logged: {error}");

        bool IsUnexpected(string line) => line.Contains("Exception") && !(ExpectedException is { } name && line.Contains(name));
    }

    GameServer Start() => GameServer.Start(Settings, Tables, Clock, new Random(7), log);
}
