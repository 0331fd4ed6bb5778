using System.Diagnostics;
using System.Text.Json;
using Manager;
using Quarnel.Desktop;
using Quarnel.Pack;
using Quarnel.Server;

namespace Quarnel.Play;

/// <summary>
/// A game client and its server on one simulated clock. The clock advances only while both are idle, so every run is the same.
/// </summary>
sealed class Session : IDisposable
{
    static readonly Lazy<AssetLocations> assets = new(() => AllContent.Prepare());
    static readonly TimeSpan IdleTimeout = TimeSpan.FromSeconds(30);

    readonly string folder = Directory.CreateTempSubdirectory("quarnel-play-").FullName;
    readonly GameOptions options;
    readonly PlayClock clock;

    public Session(GameOptions options)
    {
        this.options = options;
        clock = new PlayClock(options.Date);
        Server = StartServer();
        Screen = StartClient();
    }

    /// <summary>The packed content; it is brought up to date once per process.</summary>
    public static AssetLocations Assets => assets.Value;

    public GameServer Server { get; private set; }

    public DateTime Now => clock.GetUtcNow().DateTime;

    public string SavesPath => Path.Combine(folder, "players.db");

    public IScreen Screen { get; private set; }

    public string Account => SocketManager.instance.Account;

    /// <summary>The settings name another server, which runs in real time and cannot be asked whether it is idle.</summary>
    bool IsServerRemote => options.Settings.HasServer;

    public void Frame(float seconds)
    {
        if (IsServerRemote) Thread.Sleep(TimeSpan.FromSeconds(seconds));
        WaitUntilIdle();
        clock.Pass(seconds);
        WaitUntilIdle();
        if (options.AroundFrame is { } around) around(() => Screen.Frame(seconds));
        else Screen.Frame(seconds);
    }

    /// <summary>Sets the clock that game and server share, without a frame in between.</summary>
    public void JumpClock(double seconds)
    {
        WaitUntilIdle();
        clock.Jump(seconds);
    }

    /// <summary>Closes the client and the server and starts both again from what they have saved.</summary>
    /// <param name="player">An exported player that replaces the saved one.</param>
    public void Restart(double awaySeconds, string? player)
    {
        WaitUntilIdle();
        Screen.Client.FinishRequests();
        Screen.Dispose();
        Server.Dispose();
        Server = StartServer();
        if (awaySeconds < 0) clock.Jump(awaySeconds);
        else clock.Pass(awaySeconds);
        Screen = StartClient();
        try
        {
            if (player != null) Server.ReadPlayer(Account, player);
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            throw new PlayException($"this is not a saved player: {error.Message}");
        }
    }

    /// <summary>Blocks until the server has handled every request and the client has received every reply.</summary>
    public void WaitUntilIdle()
    {
        if (IsServerRemote) return;
        var since = Stopwatch.GetTimestamp();
        var pause = new SpinWait();
        while (SocketManager.instance.Traffic is var (connections, sent, received) && !Server.IsIdle(connections, sent, received))
        {
            if (Stopwatch.GetElapsedTime(since) > IdleTimeout) throw new PlayException("the server does not answer");

            // Polling without a pause would starve the server of its own lock.
            pause.SpinOnce();
        }
    }

    public void Dispose()
    {
        Screen.Dispose();
        Server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    GameServer StartServer() => OwnServer.Start(folder, Assets, isTester: true, clock, seed: 1, options.ChangeTables);

    IScreen StartClient()
    {
        IScreen screen = options.Window == WindowMode.None
            ? new SilentScreen(folder, options, Assets, clock)
            : new WindowScreen(folder, options, Assets, clock);
        if (options.ChangeTables is { } change)
        {
            var tables = ExcelDataHelper.Instance.Data;
            change(tables);
            ExcelDataHelper.Instance.Data = tables;
        }
        if (IsServerRemote) screen.Client.Start(options.Settings);
        else OwnServer.StartClient(Server, screen.Client, options.Settings);
        return screen;
    }
}
