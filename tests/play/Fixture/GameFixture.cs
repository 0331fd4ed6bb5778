using System.Runtime.CompilerServices;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// The real game and its server, driven through real input on a simulated clock. Every call that runs frames fails with a
/// <see cref="PlayException"/> as soon as an undeclared error is logged. This file holds the start and the passing of time.
/// </summary>
/// <example><code>
/// using var game = GameFixture.Start(player => player.Area("bar", level: 8).Diamonds(50));
/// game.Tap("SelectMapButton");
/// Assert.True(game.Shown("Map2/Lock"));
/// </code></example>
public sealed partial class GameFixture : IDisposable
{
    public const float FrameSeconds = 1 / 30f;

    /// <summary>
    /// The frame length while time is skipped. It must stay below the half second in which the game's clock ticks.
    /// </summary>
    const float SkipFrameSeconds = 0.25f;

    const float LoadTimeoutSeconds = 60;

    readonly LogWatcher log;
    readonly LogScope logScope;
    readonly Session session;
    readonly bool keepsProductionView;
    bool hasFailed;

    GameFixture(GameOptions options)
    {
        keepsProductionView = options.KeepProductionView;
        log = new LogWatcher(options.Log);
        foreach (var error in options.ExpectedErrors) log.Expect(error);
        logScope = new LogScope(log.Write);
        session = new Session(options);
        Recorder.Attach();
    }

    /// <inheritdoc cref="Session.Assets"/>
    public static AssetLocations Assets => Session.Assets;

    public World World => session.Screen.Client.World;

    /// <summary>
    /// The host of a game without a window: its screen size can be set, and it lists the calls and URLs it received.
    /// </summary>
    public SilentHost Host => (SilentHost)World.Host;

    /// <summary>The client's copy of the player.</summary>
    public GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>The client's copy of the current map.</summary>
    public MapData Map => Player.GetCurMapData();

    /// <summary>The time on the simulated clock.</summary>
    internal DateTime Now => session.Now;

    internal Recorder Recorder { get; } = new();

    internal ObjectFinder Finder { get; } = new();

    internal Coverage Coverage => field ??= new(Recorder);

    /// <summary>Starts the game with a prepared player and returns once the level is shown.</summary>
    public static GameFixture Start(Action<PlayerSetup>? player = null, GameOptions? options = null) => Create(options, game =>
    {
        // The rating prompt would cover the game of every player who is prepared with five stars.
        game.World.Host.Settings.Set("LikeFullStar", 1);
        game.Prepare(player ?? (_ => { }));
        game.WaitForLevel();
    });

    /// <summary>Starts the game as on a first run and returns at the title screen.</summary>
    public static GameFixture StartAsNewPlayer(GameOptions? options = null) => Create(options, game => game.Frame());

    /// <summary>Declares that at least one error or exception containing this text will be logged from now on.</summary>
    public void ExpectError(string text) => log.Expect(text);

    public void Frame(float seconds = FrameSeconds)
    {
        session.Frame(seconds);
        AssertLogIsClean();
    }

    /// <summary>Runs the game at 30 frames per second, for one frame at least.</summary>
    public void Run(float seconds) => RunFrames(seconds, FrameSeconds);

    /// <summary>Runs the game in long frames, for minutes or hours. For days, use <see cref="Restart"/>.</summary>
    public void Skip(float seconds) => RunFrames(seconds, SkipFrameSeconds);

    /// <summary>Runs the game until the condition holds; fails after that many game seconds.</summary>
    public void WaitUntil(
        Func<bool> condition,
        float seconds = 10,
        [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        if (!RunUntil(condition, seconds)) FailIf($"timed out after {seconds} s waiting for {description}");
    }

    /// <summary>
    /// Runs the game until a bus message is fired. Earlier messages do not count; <see cref="Fired"/> lists those.
    /// </summary>
    public void WaitForMessage(string message, float seconds = 10)
    {
        var from = Recorder.Messages.Count;
        WaitUntil(() => Recorder.IndexOf(message, from) >= 0, seconds, message);
    }

    /// <summary>The computer sleeps while the game is open, or its clock is set forward or back.</summary>
    public void JumpClock(double seconds)
    {
        session.JumpClock(seconds);
        Run(2);
    }

    /// <summary>Closes game and server, starts them again from their save, and returns once the level is shown.</summary>
    /// <param name="player">Changes the saved player in between.</param>
    public void Restart(double awaySeconds = 0, Action<PlayerSetup>? player = null)
    {
        Reopen(awaySeconds);
        if (player != null) Prepare(player);
        WaitForLevel();
    }

    /// <summary>Closes the windows that an absence of a minute or more brings up, without a multiplier.</summary>
    public void CollectOfflineEarnings()
    {
        while (IsOpen<OfflineEarnings>()) Tap(Get<OfflineEarnings>().enterButton);
    }

    /// <summary>Travels to a map that is open or can be opened, without the map window, and returns once it is shown.</summary>
    public void Travel(int map)
    {
        UpdateMapManager.ChangeScene($"{map}");
        WaitForLevel();
    }

    /// <summary>Runs the game until the next map has been loaded and no loading screen covers it.</summary>
    public void WaitForLevel()
    {
        WaitForMessage(Msg.LoadingMapFinish, LoadTimeoutSeconds);
        if (!keepsProductionView && !Player.IsForceTutorial && Production_New.Instance is { } production)
        {
            production.CloseUI();
            WaitUntil(() => !CameraController.Instance.m_movingToTarget, description: "the camera to reach the venue");
        }
        Run(ReactionSeconds);
        WaitUntil(() => !IsOpen<LevelCover>(), description: "the loading screen to fade");
    }

    /// <summary>Draws the current frame as the running game would. Needs <see cref="GameOptions.Window"/>.</summary>
    public void Draw() => session.Screen.Draw();

    /// <summary>Needs <see cref="GameOptions.Window"/>.</summary>
    public void SaveScreenshot(string path)
    {
        session.Screen.SaveScreenshot(path);
        AssertLogIsClean();
    }

    /// <summary>Also fails if an error is logged during shutdown, or if a declared error was never logged.</summary>
    public void Dispose()
    {
        using (logScope) session.Dispose();

        // A second exception would hide the first.
        if (!hasFailed) FailIf(log.TakeUnexpected() ?? log.FindMissing());
    }

    /// <summary>Closes game and server and starts them again, without running a frame.</summary>
    internal void Reopen(double awaySeconds, string? exportedPlayer = null)
    {
        session.Restart(awaySeconds, exportedPlayer);
        Recorder.Attach();
    }

    internal void AssertLogIsClean() => FailIf(log.TakeUnexpected());

    /// <summary>Ends a game whose run has already failed, without further checks.</summary>
    internal void Abort()
    {
        hasFailed = true;
        Dispose();
    }

    static GameFixture Create(GameOptions? options, Action<GameFixture> start)
    {
        var game = new GameFixture(options ?? new GameOptions());
        try
        {
            options?.BeforeStart?.Invoke();
            start(game);
            return game;
        }
        catch
        {
            game.Abort();
            throw;
        }
    }

    void Prepare(Action<PlayerSetup> describe) => OnServer(player => describe(new PlayerSetup(player)));

    void RunFrames(float seconds, float frameSeconds)
    {
        // Keeps a rounding error from adding a frame.
        const float Tolerance = 0.03f;
        var frames = Math.Max(1, Math.Ceiling(seconds / frameSeconds - Tolerance));
        for (var frame = 0; frame < frames; frame++) Frame(frameSeconds);
    }

    bool RunUntil(Func<bool> condition, float seconds)
    {
        for (var left = seconds; !condition(); left -= FrameSeconds)
        {
            if (left <= 0) return false;
            Frame();
        }
        return true;
    }

    void FailIf(string? failure)
    {
        if (failure == null) return;
        hasFailed = true;
        throw new PlayException(failure);
    }
}
