using System.Diagnostics;
using System.Text.Json;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Server;

namespace Quarnel.Play;

/// <summary>
/// A game that a program plays, and the server that it talks to. Both live by one clock, which moves on only when neither has
/// anything left to do, so that every run is the same.
/// </summary>
public sealed class Session : IDisposable
{
    /// <summary>Game seconds of one frame.</summary>
    public const float FrameTime = 1 / 30f;

    /// <summary>Game seconds of a frame while a long time passes. The game's clock ticks twice a second.</summary>
    const float LongFrameTime = 0.25f;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly PlayClock clock = new();
    readonly string folder;
    readonly AssetLocations assets;
    readonly Func<IScreen> open;
    IScreen screen;

    /// <param name="folder">Keeps what game and server save.</param>
    public Session(string folder, int width, int height, bool inWindow, AssetLocations assets)
    {
        (this.folder, this.assets) = (folder, assets);
        open = () => inWindow
            ? new WindowScreen(folder, width, height, assets, clock)
            : new SilentScreen(folder, width, height, assets, clock);
        Server = StartServer();
        screen = StartGame();
    }

    public GameServer Server { get; private set; }

    public GameClient Client => screen.Client;

    public World World => Client.World;

    public string Account => SocketManager.instance.Account;

    public void Frame()
    {
        MoveClock(FrameTime);
        screen.Frame(FrameTime);
    }

    /// <summary>Lets a long time pass in game and server, without showing it.</summary>
    public void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= LongFrameTime)
        {
            MoveClock(LongFrameTime);
            World.Frame(LongFrameTime);
        }
    }

    /// <summary>Closes the game with its server and opens it again.</summary>
    /// <param name="away">Seconds that pass in between.</param>
    /// <param name="player">A saved player to go on with.</param>
    public void Restart(float away = 0, string? player = null)
    {
        var account = Account;
        screen.Dispose();
        Server.Dispose();
        Server = StartServer();
        if (player != null) Read(account, player);
        clock.Pass(away);
        screen = StartGame();
    }

    /// <summary>Breaks the line between game and server. What was on its way to the game is lost.</summary>
    public void Cut()
    {
        Settle();
        SocketManager.instance.Disconnect();
    }

    /// <summary>The player as the server keeps him, to begin with another time.</summary>
    public string SavePlayer() => Server.WritePlayer(Account);

    public void SavePicture(string path) => screen.SavePicture(path);

    public void Dispose()
    {
        screen.Dispose();
        Server.Dispose();
    }

    GameServer StartServer() => OwnServer.Start(folder, assets, isTester: true, clock, seed: 1);

    void Read(string account, string player)
    {
        try
        {
            Server.ReadPlayer(account, player);
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            throw new PlayException($"this is no saved player: {error.Message}");
        }
    }

    IScreen StartGame()
    {
        var opened = open();
        opened.Client.Start(new ClientSettings { Server = Server.GameAddress });
        return opened;
    }

    /// <summary>Moves the clock while nothing is on its way between game and server.</summary>
    void MoveClock(float seconds)
    {
        Settle();
        clock.Pass(seconds);
        Settle();
    }

    /// <summary>Waits until all that was sent has been dealt with.</summary>
    void Settle()
    {
        var since = Stopwatch.GetTimestamp();
        var pause = new SpinWait();
        while (SocketManager.instance.Traffic is var (connections, sent, received) && !Server.IsIdle(connections, sent, received))
        {
            if (Stopwatch.GetElapsedTime(since) > Patience) throw new PlayException("the server does not answer");

            // Rests between looks: whoever only looks keeps the server from its own lock.
            pause.SpinOnce();
        }
    }
}
