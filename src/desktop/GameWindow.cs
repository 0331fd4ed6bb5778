using System.Numerics;
using Quarnel.Desktop.Sound;
using Quarnel.Desktop.Venue;
using Quarnel.Desktop.Windows;
using Quarnel.Engine;
using Quarnel.Game;
using Raylib_cs;

namespace Quarnel.Desktop;

/// <summary>The native window. Runs the frame loop, forwards input to the game and renders its draw lists.</summary>
public sealed class GameWindow : IDisposable
{
    readonly DesktopHost host;
    readonly PlayerInput input;
    readonly VenuePainter venue;
    readonly CanvasPainter canvas;
    readonly SoundOutput? sound;
    readonly bool isWide;

    /// <summary>Opens a window that fits the screen.</summary>
    /// <param name="isWide">A landscape window that is drawn in from edge to edge, for the editor.</param>
    public GameWindow(string dataFolder, AssetLocations assets, bool isWide = false)
        : this(dataFolder, NativeWindow.Open(isWide), null, assets, null) => this.isWide = isWide;

    /// <param name="time">Defaults to the system clock.</param>
    public GameWindow(
        string dataFolder, int width, int height, int? seed = null, AssetLocations? assets = null, TimeProvider? time = null)
        : this(dataFolder, NativeWindow.Open(width, height), seed, assets, time)
    {
    }

    GameWindow(string dataFolder, Vector2 size, int? seed, AssetLocations? assets, TimeProvider? time)
    {
        input = new PlayerInput();
        host = new DesktopHost(dataFolder, time ?? TimeProvider.System) { ScreenSize = size * WindowPixels.Current.Scale };
        Client = new GameClient(host, seed, assets);
        venue = new VenuePainter(Client.World);
        canvas = new CanvasPainter(Client.World, venue);

        // The audio device cannot follow a simulated clock.
        if (host.IsRealTime) sound = new SoundOutput(Client.World.Service<SoundMixer>());
    }

    /// <summary>Raised after a frame has been updated and drawn.</summary>
    public event Action? FrameShown;

    public GameClient Client { get; }

    /// <summary>
    /// Render quality of the venue: "plain", "light", "good" or "full". If null, it adapts to the machine's speed.
    /// </summary>
    public string? Quality { set => venue.LockQuality(value); }

    /// <summary>Runs the game until its host quits.</summary>
    /// <param name="onCloseRequested">Called when the player closes the window; it decides whether to quit.</param>
    public void Run(Action onCloseRequested)
    {
        var refreshRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        var pacer = new FramePacer();
        while (!host.HasQuit)
        {
            var isMinimized = Raylib.IsWindowMinimized();
            if (isMinimized) UpdateHidden(pacer.FrameSeconds);
            else Frame(pacer.FrameSeconds);
            pacer.Wait(FramePacer.MaxRate(isMinimized, NativeWindow.IsSoftwareRendered, refreshRate));
            if (!isMinimized) venue.RecordFrame(pacer.WorkSeconds);
            if (Raylib.WindowShouldClose()) onCloseRequested();
        }
    }

    /// <summary>Reads input, updates the game and renders one frame.</summary>
    public void Frame(float seconds)
    {
        // A minimised window has no size; keep the previous one.
        if (Viewport.Size is { X: >= 1, Y: >= 1 } size) host.ScreenSize = size;
        input.Feed(Client.World.Service<Input>(), Viewport.Min);
        Client.World.Frame(seconds);
        Draw();
        FrameShown?.Invoke();
    }

    /// <summary>Renders one frame without updating the game.</summary>
    public void Draw() => Render(isFinal: false);

    /// <summary>Keeps the game and its connection running without drawing.</summary>
    void UpdateHidden(float seconds)
    {
        Client.World.Frame(seconds);
        Raylib.PollInputEvents();
    }

    /// <summary>The area of the window that the game is drawn in.</summary>
    CanvasArea Viewport => isWide ? new(Vector2.Zero, WindowPixels.Current.Size) : Canvases.ViewportIn(WindowPixels.Current.Size);

    /// <param name="isFinal">Renders at full quality, however long it takes.</param>
    void Render(bool isFinal)
    {
        var viewport = PixelBox.Of(Viewport);
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(11, 52, 69));
        if (!viewport.IsEmpty)
        {
            // Without a graphics card, a venue that is only seen as a blur is not worth most of the frame.
            var isHidden = NativeWindow.IsSoftwareRendered && !isFinal && !venue.IsShownInWindow
                && canvas.TryFreezeBackdrop(viewport);
            venue.Draw(viewport, isFinal, isHidden);
            canvas.Draw(viewport, isFinal);
        }
        Raylib.EndDrawing();
    }

    public void SaveScreenshot(string path)
    {
        Render(isFinal: true);
        if (venue.HasPending) Render(isFinal: true);
        var screenshot = Raylib.LoadImageFromScreen();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Raylib.ExportImage(screenshot, path);
        Raylib.UnloadImage(screenshot);
    }

    public void Dispose()
    {
        sound?.Dispose();
        Client.Dispose();
        host.Settings.Save();
        canvas.Dispose();
        venue.Dispose();
        Raylib.CloseWindow();
    }
}
