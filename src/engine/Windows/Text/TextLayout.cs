using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>How a text is set: everything but its letters and their style.</summary>
/// <param name="LineHeight">From line to line, in parts of the letters' size.</param>
/// <param name="Spacing">Added between letters, in parts of their size.</param>
readonly record struct TextSetting(bool Wraps, bool Cuts, float LineHeight, float Spacing, Align Align);

/// <summary>
/// Breaks a text into lines and finds the place of each letter. It works with the measures of the font alone, so that a game
/// without a screen lays out the same. One instance serves a whole thread and keeps its lists.
/// </summary>
sealed class TextLayout
{
    const int Ellipsis = '…';

    [ThreadStatic] static TextLayout? current;

    readonly List<Letter> letters = [];
    readonly List<Line> lines = [];
    IFontMeasures font = null!;
    TextSetting setting;

    record struct Line(int Start, int End, float Width, float Height);

    public static TextLayout Current => current ??= new();

    /// <summary>Takes up a text, to be measured or placed next.</summary>
    public TextLayout Read(string text, bool isRich, Letter style, in TextSetting how, IFontMeasures measures)
    {
        (setting, font) = (how, measures);
        if (isRich && text.Contains('<'))
        {
            RichText.Read(text, style, letters);
            return this;
        }
        letters.Clear();
        foreach (var rune in text.EnumerateRunes()) letters.Add(style with { Rune = rune.Value });
        return this;
    }

    /// <summary>What the text takes up when a line has that much room.</summary>
    public Vector2 Measure(float room)
    {
        Break(room);
        var size = Vector2.Zero;
        foreach (var line in lines) size = new(Math.Max(size.X, line.Width), size.Y + line.Height);
        return size;
    }

    /// <summary>Makes all letters smaller or bigger.</summary>
    public void Scale(float factor)
    {
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters)) letter.Size *= factor;
    }

    /// <summary>Puts the letters into a run, for a rectangle of that size.</summary>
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

    void Break(float room)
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
                (start, width, breakAt) = (i + 1, 0, -1);
                continue;
            }
            if (IsBlank(rune) || IsIdeograph(rune) && i > start) (breakAt, breakWidth) = (i, width);
            width += Advance(i, letters.Count);
            if (!setting.Wraps || width <= room + 0.5f || IsBlank(rune) || breakAt < 0) continue;
            AddLine(start, breakAt, breakWidth);
            start = breakAt + (IsBlank(letters[breakAt].Rune) ? 1 : 0);
            (i, width, breakAt) = (start - 1, 0, -1);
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

    /// <summary>Takes away what has no room and ends with an ellipsis there.</summary>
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

    /// <summary>The way from one letter to the next.</summary>
    float Advance(int index, int end)
    {
        var letter = letters[index];
        var way = font.Advance(letter.Rune, letter.Weight) + setting.Spacing;
        if (index + 1 < end) way += font.Kerning(letter.Rune, letters[index + 1].Rune, letter.Weight);
        return way * letter.Size;
    }

    static bool IsBlank(int rune) => rune is ' ' or '\t';

    /// <summary>Chinese, Japanese and Korean signs: a line may end before any of them.</summary>
    static bool IsIdeograph(int rune) => rune is >= 0x2E80 and < 0xFE00;
}

/// <summary>Stands in for a font where none is loaded: tests of layout, mostly.</summary>
public sealed class PlainMeasures : IFontMeasures
{
    public float Ascent => 0.97f;

    public float Descent => 0.24f;

    public float Advance(int rune, int weight) => rune >= 0x2E80 ? 1 : 0.5f;

    public float Kerning(int left, int right, int weight) => 0;
}
