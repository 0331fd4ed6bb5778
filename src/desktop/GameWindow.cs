using Quarnel.Desktop.Sound;
using Quarnel.Desktop.Venue;
using Quarnel.Desktop.Windows;
using Quarnel.Engine;
using Quarnel.Game;
using Raylib_cs;

namespace Quarnel.Desktop;

/// <summary>The native window: it gives the game its frames and the player's input, and shows what the game describes.</summary>
public sealed class GameWindow : IDisposable
{
    readonly DesktopHost host;
    readonly PlayerInput input;
    readonly VenuePainter venue;
    readonly CanvasPainter canvas;
    readonly SoundOutput sound;

    /// <param name="time">The clock; by default the real one.</param>
    public GameWindow(
        string dataFolder, int width, int height, int? seed = null, AssetPlaces? assets = null, TimeProvider? time = null)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, "Quarnel");
        if (!Raylib.IsWindowReady()) throw new PlatformNotSupportedException("There is no screen on which a window could open.");
        input = new PlayerInput();
        Raylib.SetExitKey(KeyboardKey.Null);
        host = new DesktopHost(dataFolder, time ?? TimeProvider.System) { ScreenSize = new(width, height) };
        Client = new GameClient(host, seed, assets);
        venue = new VenuePainter(Client.World);
        canvas = new CanvasPainter(Client.World);
        sound = new SoundOutput(Client.World.Service<SoundMixer>());
    }

    public GameClient Client { get; }

    /// <summary>How finely the venue is drawn: "plain", "light", "good" or "full". Without a choice it follows the machine's speed.</summary>
    public string? Quality { set => venue.Keep(value); }

    public bool WantsToClose => host.HasQuit || Raylib.WindowShouldClose();

    /// <summary>Runs the game until the player closes it.</summary>
    public void Run()
    {
        // Not every driver waits for the screen, and pictures that nobody sees only heat the machine. A little more than the
        // screen shows leaves the pace to the drivers that do.
        var shown = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        Raylib.SetTargetFPS(Math.Max(shown, 60) + 3);
        while (!WantsToClose) Frame(Raylib.GetFrameTime());
    }

    /// <summary>One frame: input in, the game's own work, the picture out.</summary>
    public void Frame(float seconds)
    {
        // A window that is minimised has no size; the game keeps the last one.
        if (Picture.Size is { X: >= 1, Y: >= 1 } size) host.ScreenSize = size;
        input.Feed(Client.World.Service<Input>(), Picture.Min);
        Client.World.Frame(seconds);
        Show(isFinal: false);
    }

    /// <summary>Where the game is in the window.</summary>
    static CanvasArea Picture => Canvases.PictureIn(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));

    /// <param name="isFinal">Takes the time to draw everything as fine as it gets.</param>
    void Show(bool isFinal)
    {
        var place = PixelBox.Of(Picture);
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(11, 52, 69));
        if (!place.IsEmpty)
        {
            venue.Draw(place, isFinal);
            canvas.Draw(place);
        }
        Raylib.EndDrawing();
    }

    /// <summary>Saves what the window shows.</summary>
    public void SavePicture(string path)
    {
        Show(isFinal: true);
        var picture = Raylib.LoadImageFromScreen();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Raylib.ExportImage(picture, path);
        Raylib.UnloadImage(picture);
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
