using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>The outlines of letters: from the game's font, or from a font of the user's system for those that it lacks.</summary>
sealed class Typefaces(World world) : IDisposable
{
    const float Size = 1000;

    readonly Dictionary<FontCut, SKTypeface> faces = [];
    readonly Dictionary<(int Rune, int Weight), SKPath> outlines = [];
    readonly List<SKTypeface> lenders = [];

    /// <summary>From the pen's place on the baseline, y down, for letters of size 1.</summary>
    public SKPath Outline(int rune, int weight)
    {
        if (outlines.TryGetValue((rune, weight), out var known)) return known;
        if (world.ServiceOrNull<IFontMeasures>() is not Font font) return outlines[(rune, weight)] = new SKPath();
        using var letters = Letters(FaceOf(font.Cut(weight)));
        var glyph = letters.GetGlyph(rune);
        var borrowed = glyph == 0 ? Borrow(rune, weight, font.Advance(rune, weight) * Size) : null;
        var outline = borrowed ?? letters.GetGlyphPath(glyph) ?? new SKPath();
        outline.Transform(SKMatrix.CreateScale(1 / Size, 1 / Size));
        return outlines[(rune, weight)] = outline;
    }

    public void Dispose()
    {
        foreach (var outline in outlines.Values) outline.Dispose();
        foreach (var face in faces.Values.Concat(lenders)) face.Dispose();
    }

    SKTypeface FaceOf(FontCut cut)
    {
        if (faces.TryGetValue(cut, out var face)) return face;
        using var file = SKData.CreateCopy(cut.File);
        return faces[cut] = SKTypeface.FromData(file);
    }

    /// <summary>A letter of the system's, made to fit the room that the layout has given it; null when no font has it.</summary>
    SKPath? Borrow(int rune, int weight, float room)
    {
        var face = lenders.Find(known => Has(known, rune)) ?? FindLender(rune, weight);
        if (face == null) return null;
        using var letters = Letters(face);
        var glyph = letters.GetGlyph(rune);
        var wide = letters.GetGlyphWidths([glyph])[0];
        var shrink = wide > room ? room / wide : 1;
        var outline = letters.GetGlyphPath(glyph);
        outline?.Transform(SKMatrix.CreateScaleTranslation(shrink, shrink, (room - wide * shrink) / 2, 0));
        return outline;
    }

    /// <summary>Not every system can be asked for a font by letter, so its fonts are gone through as well.</summary>
    SKTypeface? FindLender(int rune, int weight)
    {
        var system = SKFontManager.Default;
        using var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var found = system.MatchCharacter(null, style, null, rune)
            ?? system.FontFamilies.Select(family => system.MatchFamily(family, style)).FirstOrDefault(face => Has(face, rune));
        if (found != null) lenders.Add(found);
        return found;
    }

    static bool Has(SKTypeface? face, int rune)
    {
        if (face == null) return false;
        using var letters = new SKFont(face);
        return letters.ContainsGlyph(rune);
    }

    static SKFont Letters(SKTypeface face) => new(face, Size) { Hinting = SKFontHinting.None, LinearMetrics = true };
}
