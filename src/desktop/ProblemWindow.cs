using Quarnel.Pack.Importers;
using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop;

/// <summary>
/// A plain small window that says why the game has ended. It needs no package, because those may be damaged.
/// </summary>
static class ProblemWindow
{
    const int Width = 540, Margin = 32, ButtonWidth = 140, ButtonHeight = 48;
    const float FontSize = 20, LineHeight = 28;
    const int FramesPerSecond = 30;

    static readonly SKColor background = new(0xFFFFF8E6), ink = new(0xFF4A2B0F), green = new(0xFF2F9E44);

    static bool HasScreen => OperatingSystem.IsMacOS()
        || new[] { "DISPLAY", "WAYLAND_DISPLAY" }.Any(name => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name)));

    /// <summary>Returns when the player has closed the window, or at once if there is no screen.</summary>
    /// <param name="exitCode">Ends the process if the window cannot be opened.</param>
    public static void Show(string message, int exitCode)
    {
        if (OperatingSystem.IsWindows()) WindowsCalls.ShowMessage(message);
        else if (HasScreen && !NativeWindow.HasFailed) Open(message, exitCode);
    }

    static void Open(string message, int exitCode)
    {
        using var typeface = FontImporter.OpenInter();
        using var font = new SKFont(typeface, FontSize);
        var lines = Wrap(message, font, Width - 2 * Margin);
        var textHeight = (int)(lines.Count * LineHeight);
        var button = SKRectI.Create((Width - ButtonWidth) / 2, textHeight + 2 * Margin, ButtonWidth, ButtonHeight);
        using var picture = new SKBitmap(Width, button.Bottom + Margin, SKColorType.Rgba8888, SKAlphaType.Opaque);
        Draw(picture, font, lines, button);

        NativeWindow.OpenPlain(picture.Width, picture.Height, exitCode);
        Raylib.SetTargetFPS(FramesPerSecond);
        QuickClicks.Start();
        var clicks = QuickClicks.Count;
        var texture = Upload(picture);
        while (!Raylib.WindowShouldClose() && !IsKeyPressed() && !IsClicked(button, ref clicks))
        {
            Raylib.BeginDrawing();
            Raylib.DrawTexture(texture, 0, 0, Color.White);
            Raylib.EndDrawing();
        }
        Raylib.CloseWindow();
    }

    /// <summary>The queue also contains a key that was released again since the last frame.</summary>
    static bool IsKeyPressed() => (KeyboardKey)Raylib.GetKeyPressed() is KeyboardKey.Enter or KeyboardKey.Escape;

    static bool IsClicked(SKRectI button, ref int clicks)
    {
        var before = clicks;
        clicks = QuickClicks.Count;
        return (clicks != before || Raylib.IsMouseButtonReleased(MouseButton.Left))
            && button.Contains(Raylib.GetMouseX(), Raylib.GetMouseY());
    }

    static void Draw(SKBitmap picture, SKFont font, List<string> lines, SKRectI button)
    {
        const float Baseline = 0.72f, CornerRadius = 12;
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.Clear(background);
        for (var i = 0; i < lines.Count; i++)
            canvas.DrawText(lines[i], Margin, Margin + (i + Baseline) * LineHeight, SKTextAlign.Left, font, paint);
        paint.Color = green;
        canvas.DrawRoundRect(button, CornerRadius, CornerRadius, paint);
        paint.Color = SKColors.White;
        canvas.DrawText("OK", button.MidX, button.MidY + FontSize * 0.36f, SKTextAlign.Center, font, paint);
    }

    /// <summary>Breaks lines at spaces, and inside a word only if that is too long, like the path of a deep folder.</summary>
    internal static List<string> Wrap(string text, SKFont font, float width)
    {
        var lines = new List<string>();
        while (text != "")
        {
            var end = Math.Max(1, font.BreakText(text, width));
            if (end < text.Length && text.LastIndexOf(' ', end) is > 0 and var space) end = space;
            lines.Add(text[..end]);
            text = text[end..].TrimStart();
        }
        return lines;
    }

    static unsafe Texture2D Upload(SKBitmap picture) => Raylib.LoadTextureFromImage(new Image
    {
        Data = (void*)picture.GetPixels(),
        Width = picture.Width,
        Height = picture.Height,
        Mipmaps = 1,
        Format = PixelFormat.UncompressedR8G8B8A8,
    });
}
