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
    readonly SoundOutput sound;

    /// <param name="time">Defaults to the system clock.</param>
    public GameWindow(
        string dataFolder, int width, int height, int? seed = null, AssetLocations? assets = null, TimeProvider? time = null)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, "Quarnel");
        if (!Raylib.IsWindowReady()) throw new PlatformNotSupportedException("No display is available.");
        input = new PlayerInput();
        Raylib.SetExitKey(KeyboardKey.Null);
        host = new DesktopHost(dataFolder, time ?? TimeProvider.System) { ScreenSize = new(width, height) };
        Client = new GameClient(host, seed, assets);
        venue = new VenuePainter(Client.World);
        canvas = new CanvasPainter(Client.World);
        sound = new SoundOutput(Client.World.Service<SoundMixer>());
    }

    public GameClient Client { get; }

    /// <summary>
    /// Render quality of the venue: "plain", "light", "good" or "full". If null, it adapts to the machine's speed.
    /// </summary>
    public string? Quality { set => venue.LockQuality(value); }

    public bool WantsToClose => host.HasQuit || Raylib.WindowShouldClose();

    public void Run()
    {
        // Some drivers ignore vsync, so cap the frame rate. A cap slightly above the refresh rate does not interfere with the
        // drivers that honour it.
        var refreshRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        Raylib.SetTargetFPS(Math.Max(refreshRate, 60) + 3);
        while (!WantsToClose) Frame(Raylib.GetFrameTime());
    }

    /// <summary>Reads input, updates the game and renders one frame.</summary>
    public void Frame(float seconds)
    {
        // A minimised window has no size; keep the previous one.
        if (Viewport.Size is { X: >= 1, Y: >= 1 } size) host.ScreenSize = size;
        input.Feed(Client.World.Service<Input>(), Viewport.Min);
        Client.World.Frame(seconds);
        Render(isFinal: false);
    }

    /// <summary>The area of the window that the game is drawn in.</summary>
    static CanvasArea Viewport => Canvases.ViewportIn(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));

    /// <param name="isFinal">Renders at full quality, however long it takes.</param>
    void Render(bool isFinal)
    {
        var viewport = PixelBox.Of(Viewport);
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(11, 52, 69));
        if (!viewport.IsEmpty)
        {
            venue.Draw(viewport, isFinal);
            canvas.Draw(viewport);
        }
        Raylib.EndDrawing();
    }

    public void SaveScreenshot(string path)
    {
        Render(isFinal: true);
        var screenshot = Raylib.LoadImageFromScreen();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Raylib.ExportImage(screenshot, path);
        Raylib.UnloadImage(screenshot);
    }

    public void Dispose()
    {
        sound.Dispose();
        Client.Dispose();
        host.Settings.Save();
        canvas.Dispose();
        venue.Dispose();
        Raylib.CloseWindow();
    }
}
