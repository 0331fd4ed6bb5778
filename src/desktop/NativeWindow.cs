using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop;

/// <summary>Opens the operating system's window. Ends the process with a message if that is impossible.</summary>
static unsafe class NativeWindow
{
    const ConfigFlags GameFlags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;

    const int ShortSide = 9, LongSide = 16;

    /// <summary>Pixels of screen height left free for the title bar and the task bar.</summary>
    const int MinFreeHeight = 80;

    static readonly string[] softwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "Software", "Basic Render"];

    /// <summary>The numbered errors say that OpenGL, its required version or a usable pixel format is unavailable.</summary>
    static readonly string[] fatalLogTexts =
        ["Failed to initialize", "Failed to get primary monitor", "Error: 65542", "Error: 65543", "Error: 65545"];

    static string lastError = "no display was found";

    /// <summary>The exit code if the window cannot be opened; null to report the reason for that.</summary>
    static int? failureCode;

    /// <summary>True once a window could not be opened, so that no other is tried.</summary>
    public static bool HasFailed { get; private set; }

    /// <summary>True if OpenGL runs on the processor instead of a graphics card.</summary>
    public static bool IsSoftwareRendered { get; private set; }

    /// <summary>Opens the largest portrait or landscape window that fits the screen, and returns its size.</summary>
    public static Vector2 Open(bool isWide)
    {
        Create(540, 960, GameFlags | ConfigFlags.HiddenWindow);
        var monitor = Raylib.GetCurrentMonitor();
        var place = FitTo(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), isWide);
        var origin = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(place.Width, place.Height);
        Raylib.SetWindowPosition((int)origin.X + place.X, (int)origin.Y + place.Y);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        return place.Size;
    }

    public static Vector2 Open(int width, int height)
    {
        Create(width, height, GameFlags);
        return new(width, height);
    }

    /// <summary>Opens a window of fixed size.</summary>
    /// <param name="exitCode">Ends the process if that is impossible.</param>
    public static void OpenPlain(int width, int height, int exitCode)
    {
        failureCode = exitCode;
        Create(width, height, default);
    }

    /// <summary>The window's rectangle on a screen of this size, measured from the upper left corner.</summary>
    public static PixelBox FitTo(int screenWidth, int screenHeight, bool isWide = false)
    {
        var (aspectWidth, aspectHeight) = isWide ? (LongSide, ShortSide) : (ShortSide, LongSide);
        var usableHeight = screenHeight - Math.Max(MinFreeHeight, screenHeight / 12);
        var scale = Math.Min(usableHeight / aspectHeight, screenWidth / aspectWidth);
        var (width, height) = (scale * aspectWidth, scale * aspectHeight);
        // Task bars are usually at the bottom and taller than title bars.
        return new((screenWidth - width) / 2, (screenHeight - height) * 2 / 5, width, height);
    }

    /// <summary>
    /// The library reports a failure only in its log and then crashes on the missing OpenGL context, so the log is read while
    /// the window is being created.
    /// </summary>
    static void Create(int width, int height, ConfigFlags flags)
    {
        Raylib.SetConfigFlags(flags);
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetTraceLogCallback(&ReadLog);
        Raylib.InitWindow(width, height, "Quarnel");
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsWindowReady()) Exit();
        Raylib.SetExitKey(KeyboardKey.Null);
        if (!OperatingSystem.IsMacOS()) ShowIcon();
    }

    /// <summary>Shows the sprite "kitchen_hotel" in the title bar and the task bar. On macOS, windows have no icon.</summary>
    static void ShowIcon()
    {
        using var file = typeof(NativeWindow).Assembly.GetManifestResourceStream("icon.png")!;
        var data = new byte[file.Length];
        file.ReadExactly(data);
        var icon = Raylib.LoadImageFromMemory(".png", data);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void ReadLog(int level, sbyte* format, sbyte* arguments)
    {
        var line = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (line.Split("Description: ") is [_, var error]) lastError = error;
        if (line.Split("> Renderer:") is [_, var renderer]) IsSoftwareRendered = softwareRenderers.Any(renderer.Contains);
        if (fatalLogTexts.Any(line.Contains)) Exit();
    }

    static void Exit()
    {
        HasFailed = true;
        Environment.Exit(failureCode ?? StartupException.NoDisplay(lastError).Report());
    }
}
