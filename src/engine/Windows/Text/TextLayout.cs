using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>The paragraph settings of a text.</summary>
/// <param name="LineHeight">A multiple of the font size.</param>
/// <param name="Spacing">Extra letter spacing, as a fraction of the font size.</param>
readonly record struct TextSetting(bool Wraps, bool Cuts, float LineHeight, float Spacing, Align Align);

/// <summary>
/// Breaks text into lines and positions its glyphs. It uses only font metrics, so a headless game lays out identically. Each
/// thread reuses one instance to avoid allocations.
/// </summary>
sealed class TextLayout
{
    const int Ellipsis = '…';

    [ThreadStatic] static TextLayout? current;

    readonly List<Letter> letters = [];
    readonly List<Line> lines = [];
    IFontMetrics font = null!;
    TextSetting setting;

    record struct Line(int Start, int End, float Width, float Height);

    public static TextLayout Current => current ??= new();

    /// <summary>Loads the text that the following calls measure or place.</summary>
    public TextLayout Read(string text, bool isRich, Letter style, in TextSetting settings, IFontMetrics metrics)
    {
        setting = settings;
        font = metrics;
        if (isRich && text.Contains('<'))
        {
            RichText.Read(text, style, letters);
            return this;
        }
        letters.Clear();
        foreach (var rune in text.EnumerateRunes()) letters.Add(style with { Rune = rune.Value });
        return this;
    }

    /// <summary>The size of the text for the given line width.</summary>
    public Vector2 Measure(float maxWidth)
    {
        Break(maxWidth);
        var size = Vector2.Zero;
        foreach (var line in lines) size = new(Math.Max(size.X, line.Width), size.Y + line.Height);
        return size;
    }

    public void Scale(float factor)
    {
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters)) letter.Size *= factor;
    }

    /// <summary>Fills a run with the glyph positions for a rectangle of the given size.</summary>
    public void Place(Vector2 area, TextRun run)
    {
        var height = Measure(area.X).Y;
        if (setting.Cuts) height = Cut(area, height);
        run.Glyphs.Clear();
        var y = area.Y / 2 - (area.Y - height) * (1 - setting.Align.Y);
        foreach (var line in lines)
        {
            var x = (area.X - line.Width) * setting.Align.X - area.X / 2;
            var tallest = line.Height / setting.LineHeight;
            var baseline = y - line.Height / 2 - (font.Ascent - font.Descent) / 2 * tallest;
            for (var i = line.Start; i < line.End; i++)
            {
                var letter = letters[i];
                run.Glyphs.Add(new(letter.Rune, new(x, baseline), letter.Size, letter.Color, letter.Weight));
                x += Advance(i, line.End);
            }
            y -= line.Height;
        }
        run.Version++;
    }

    void Break(float maxWidth)
    {
        lines.Clear();
        var (start, width) = (0, 0f);
        var (breakAt, breakWidth) = (-1, 0f);
        for (var i = 0; i < letters.Count; i++)
        {
            var rune = letters[i].Rune;
            if (rune == '\n')
            {
                AddLine(start, i, width);
                start = i + 1;
                width = 0;
                breakAt = -1;
                continue;
            }
            if (IsBlank(rune) || IsIdeograph(rune) && i > start)
            {
                breakAt = i;
                breakWidth = width;
            }
            width += Advance(i, letters.Count);
            if (!setting.Wraps || width <= maxWidth + 0.5f || IsBlank(rune) || breakAt < 0) continue;
            AddLine(start, breakAt, breakWidth);
            start = breakAt + (IsBlank(letters[breakAt].Rune) ? 1 : 0);
            i = start - 1;
            width = 0;
            breakAt = -1;
        }
        AddLine(start, letters.Count, width);
    }

    void AddLine(int start, int end, float width)
    {
        var tallest = start < letters.Count ? letters[start].Size : letters.Count > 0 ? letters[^1].Size : 0;
        for (var i = start; i < end; i++) tallest = Math.Max(tallest, letters[i].Size);
        if (end > start) width -= letters[end - 1].Size * setting.Spacing;
        lines.Add(new(start, end, width, tallest * setting.LineHeight));
    }

    /// <summary>Removes the text that does not fit and appends an ellipsis.</summary>
    float Cut(Vector2 area, float height)
    {
        var kept = lines.Count;
        while (kept > 1 && height > area.Y + 0.5f) height -= lines[--kept].Height;
        var last = lines[kept - 1];
        if (kept == lines.Count && last.Width <= area.X + 0.5f) return height;
        lines.RemoveRange(kept - 1, lines.Count - kept + 1);
        if (last.End == last.Start) return height;
        var dots = letters[last.End - 1] with { Rune = Ellipsis };
        var (end, width) = (last.End, last.Width + font.Advance(Ellipsis, dots.Weight) * dots.Size);
        while (end > last.Start + 1 && (width > area.X || IsBlank(letters[end - 1].Rune))) width -= Advance(--end, letters.Count);
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(dots);
        lines.Add(last with { End = end + 1, Width = width });
        return height;
    }

    /// <summary>The distance to the next glyph, including spacing and kerning.</summary>
    float Advance(int index, int end)
    {
        var letter = letters[index];
        var advance = font.Advance(letter.Rune, letter.Weight) + setting.Spacing;
        if (index + 1 < end) advance += font.Kerning(letter.Rune, letters[index + 1].Rune, letter.Weight);
        return advance * letter.Size;
    }

    static bool IsBlank(int rune) => rune is ' ' or '\t';

    /// <summary>CJK characters; a line may break before any of them.</summary>
    static bool IsIdeograph(int rune) => rune is >= 0x2E80 and < 0xFE00;
}

/// <summary>Fallback metrics for when no font is loaded, mainly in layout tests.</summary>
public sealed class FallbackFontMetrics : IFontMetrics
{
    public float Ascent => 0.97f;

    public float Descent => 0.24f;

    public float Advance(int rune, int weight) => rune >= 0x2E80 ? 1 : 0.5f;

    public float Kerning(int left, int right, int weight) => 0;
}
