using Quarnel.Engine;
using Quarnel.Pack.Importers;
using SkiaSharp;

namespace Quarnel.Pack;

/// <summary>
/// Draws sprites side by side, for judging whether they look like one family. Each appears large on the windows' paper colour,
/// and small on a dark background, as in a list row or the HUD.
/// </summary>
sealed class ContactSheet : IDisposable
{
    const int MaxWidth = 1600, Padding = 10, ThumbnailSize = 40;
    const int CaptionHeight = ThumbnailSize + Padding;
    const float FontSize = 12;

    static readonly SKColor background = new(0xFFD9C7A3), paper = new(0xFFFFF7E4), dark = new(0xFF24405E);

    readonly int size;
    readonly SKBitmap bitmap;
    readonly SKCanvas canvas;
    readonly SKTypeface typeface = FontImporter.OpenInter();

    ContactSheet(IReadOnlyList<Sprite> sprites, int size)
    {
        this.size = size;
        var cell = new SKSizeI(size + 3 * Padding, size + 3 * Padding + CaptionHeight);
        var columns = Math.Clamp((MaxWidth - Padding) / cell.Width, 1, sprites.Count);
        var rows = (sprites.Count + columns - 1) / columns;
        bitmap = new SKBitmap(columns * cell.Width + Padding, rows * cell.Height + Padding);
        canvas = new SKCanvas(bitmap);
        canvas.Clear(background);
        foreach (var (index, sprite) in sprites.Index())
            DrawCell(sprite, Padding + index % columns * cell.Width, Padding + index / columns * cell.Height);
    }

    /// <summary>Writes a sheet as a PNG file and returns the process exit code.</summary>
    /// <param name="paths">SVG files or folders, relative to the working directory or to <c>content/pictures</c>.</param>
    /// <param name="size">The width and height available to each sprite, in pixels.</param>
    public static int Save(string output, IEnumerable<string> paths, int size = 160)
    {
        try
        {
            var sprites = paths.SelectMany(FilesIn).Select(file => SpriteImporter.Import(file, File.ReadAllText)).ToList();
            if (sprites.Count == 0) throw new FileNotFoundException("There are no SVG files to draw");
            using var sheet = new ContactSheet(sprites, size);
            using var stream = File.Create(output);
            sheet.bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
            Console.WriteLine($"{sprites.Count} sprites written to {Path.GetFullPath(output)}");
            return 0;
        }
        catch (Exception error) when (error is TemplateException or IOException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    public void Dispose()
    {
        canvas.Dispose();
        bitmap.Dispose();
        typeface.Dispose();
    }

    static IEnumerable<string> FilesIn(string path)
    {
        if (!Path.Exists(path)) path = Path.Combine(AllContent.RequireFolder(), "pictures", path);
        return File.Exists(path) ? [path] : Directory.GetFiles(path, "*.svg", SearchOption.AllDirectories).Order();
    }

    void DrawCell(Sprite sprite, float x, float y)
    {
        var card = SKRect.Create(x, y, size + 2 * Padding, size + 2 * Padding + CaptionHeight);
        var caption = new SKRect(card.Left, card.Bottom - CaptionHeight, card.Right, card.Bottom);
        var thumbnail = SKRect.Create(x + Padding / 2, caption.Top + Padding / 2, ThumbnailSize, ThumbnailSize);
        Fill(card, paper);
        Fill(caption, dark);

        using var drawing = SKPicture.Deserialize(sprite.Drawing);
        Draw(drawing, SKRect.Create(x + Padding, y + Padding, size, size));
        Draw(drawing, thumbnail);
        var text = new SKRect(thumbnail.Right + Padding / 2, caption.Top, card.Right - Padding / 2, card.Bottom);
        Write(sprite.Name, text, caption.MidY - 3, SKColors.White);
        Write($"{sprite.Size.X:0} × {sprite.Size.Y:0}", text, caption.MidY + FontSize + 1, SKColors.LightSteelBlue);
    }

    /// <summary>Clips to the drawing's bounds as the game does, so that art which leaves its view box is seen cut off.</summary>
    void Draw(SKPicture drawing, SKRect box)
    {
        var bounds = drawing.CullRect;
        var target = box.AspectFit(bounds.Size);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(target);
        canvas.Translate(target.Location);
        canvas.Scale(target.Width / bounds.Width);
        canvas.DrawPicture(drawing);
    }

    void Fill(SKRect box, SKColor color)
    {
        using var paint = new SKPaint { Color = color };
        canvas.DrawRect(box, paint);
    }

    /// <summary>Writes one line, narrowed if necessary to fit the box.</summary>
    void Write(string text, SKRect box, float baseline, SKColor color)
    {
        using var font = new SKFont(typeface, FontSize) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        font.ScaleX = Math.Min(1, box.Width / font.MeasureText(text));
        canvas.DrawText(text, box.Left, baseline, SKTextAlign.Left, font, paint);
    }
}
