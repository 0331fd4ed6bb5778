using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>The outlines of letters: from the game's font, or from a font of the user's system for those that it lacks.</summary>
sealed class Typefaces(Font font) : IDisposable
{
    const float Size = 1000;

    readonly Dictionary<int, SKTypeface> cuts = [];
    readonly Dictionary<(int Rune, int Weight), SKPath> outlines = [];

    /// <summary>From the pen's place on the baseline, y down, for letters of size 1.</summary>
    public SKPath Outline(int rune, int weight)
    {
        if (outlines.TryGetValue((rune, weight), out var known)) return known;
        var cut = font.Cut(weight);
        if (!cuts.TryGetValue(cut.Weight, out var face))
        {
            using var file = SKData.CreateCopy(cut.File);
            cuts[cut.Weight] = face = SKTypeface.FromData(file);
        }
        using var letters = new SKFont(face, Size) { Hinting = SKFontHinting.None, LinearMetrics = true };
        var outline = letters.GetGlyph(rune) is var glyph and not 0 ? letters.GetGlyphPath(glyph) : Borrowed(rune, weight);
        outline?.Transform(SKMatrix.CreateScale(1 / Size, 1 / Size));
        return outlines[(rune, weight)] = outline ?? new SKPath();
    }

    public void Dispose()
    {
        foreach (var outline in outlines.Values) outline.Dispose();
        foreach (var face in cuts.Values) face.Dispose();
    }

    /// <summary>Made to fit the room that the layout has given it.</summary>
    SKPath? Borrowed(int rune, int weight)
    {
        using var face = SKFontManager.Default.MatchCharacter(null, weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, null, rune);
        if (face == null) return null;
        using var letters = new SKFont(face, Size) { Hinting = SKFontHinting.None, LinearMetrics = true };
        var glyph = letters.GetGlyph(rune);
        var outline = letters.GetGlyphPath(glyph);
        var (room, wide) = (font.Advance(rune, weight) * Size, letters.GetGlyphWidths([glyph])[0]);
        var shrink = wide > room ? room / wide : 1;
        outline?.Transform(SKMatrix.CreateScaleTranslation(shrink, shrink, (room - wide * shrink) / 2, 0));
        return outline;
    }
}
