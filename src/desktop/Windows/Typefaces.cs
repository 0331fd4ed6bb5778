using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>Provides glyph outlines from the game's font, falling back to system fonts.</summary>
sealed class Typefaces(World world) : IDisposable
{
    const float Size = 1000;

    readonly Dictionary<FontFace, SKTypeface> faces = [];
    readonly Dictionary<(int Rune, int Weight), SKPath> outlines = [];
    readonly List<SKTypeface> fallbacks = [];

    /// <summary>The outline for font size 1, relative to the pen on the baseline, y down.</summary>
    public SKPath Outline(int rune, int weight)
    {
        if (outlines.TryGetValue((rune, weight), out var known)) return known;
        if (world.ServiceOrNull<IFontMetrics>() is not Font font) return outlines[(rune, weight)] = new SKPath();
        using var letters = CreateFont(FaceOf(font.Face(weight)));
        var glyph = letters.GetGlyph(rune);
        var fallback = glyph == 0 ? FallbackOutline(rune, weight, font.Advance(rune, weight) * Size) : null;
        var outline = fallback ?? letters.GetGlyphPath(glyph) ?? new SKPath();
        outline.Transform(SKMatrix.CreateScale(1 / Size, 1 / Size));
        return outlines[(rune, weight)] = outline;
    }

    public void Dispose()
    {
        foreach (var outline in outlines.Values) outline.Dispose();
        foreach (var face in faces.Values.Concat(fallbacks)) face.Dispose();
    }

    SKTypeface FaceOf(FontFace cut)
    {
        if (faces.TryGetValue(cut, out var face)) return face;
        using var file = SKData.CreateCopy(cut.File);
        return faces[cut] = SKTypeface.FromData(file);
    }

    /// <summary>A glyph from a system font, fitted to the width that the layout reserved. Null if no font has it.</summary>
    SKPath? FallbackOutline(int rune, int weight, float advance)
    {
        var face = fallbacks.Find(known => Has(known, rune)) ?? FindFallback(rune, weight);
        if (face == null) return null;
        using var letters = CreateFont(face);
        var glyph = letters.GetGlyph(rune);
        var wide = letters.GetGlyphWidths([glyph])[0];
        var shrink = wide > advance ? advance / wide : 1;
        var outline = letters.GetGlyphPath(glyph);
        outline?.Transform(SKMatrix.CreateScaleTranslation(shrink, shrink, (advance - wide * shrink) / 2, 0));
        return outline;
    }

    /// <summary>Some systems cannot match a font by character, so the installed families are searched as well.</summary>
    SKTypeface? FindFallback(int rune, int weight)
    {
        var system = SKFontManager.Default;
        using var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var found = system.MatchCharacter(null, style, null, rune)
            ?? system.FontFamilies.Select(family => system.MatchFamily(family, style)).FirstOrDefault(face => Has(face, rune));
        if (found != null) fallbacks.Add(found);
        return found;
    }

    static bool Has(SKTypeface? face, int rune)
    {
        if (face == null) return false;
        using var letters = new SKFont(face);
        return letters.ContainsGlyph(rune);
    }

    static SKFont CreateFont(SKTypeface face) => new(face, Size) { Hinting = SKFontHinting.None, LinearMetrics = true };
}
