using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The appearance of text apart from its size. Widths and offsets are fractions of the font size.</summary>
/// <param name="Weight">600 and 700 are faces of the font; higher weights embolden the 700.</param>
/// <param name="Outline">The outline color, visible if the width is above 0.</param>
/// <param name="OutlineWidth">Twice the visible width, since the letters cover its inner half.</param>
/// <param name="OutlineDrop">The downward offset of a second copy of the outline.</param>
public readonly record struct TextAppearance(
    int Weight, Color Upper, Color Lower, Color Outline = default, float OutlineWidth = 0, float OutlineDrop = 0);

/// <summary>Laid-out text: each glyph's origin on its baseline, in canvas units from the rectangle's center, y up.</summary>
public sealed class TextRun
{
    /// <param name="Weight">Tags may make a glyph bolder than the rest of the run.</param>
    public record struct Glyph(int Rune, Vector2 Position, float Size, Color Color, int Weight);

    public List<Glyph> Glyphs { get; } = [];

    public required TextAppearance Appearance { get; set; }

    /// <summary>The number of leading glyphs that are visible.</summary>
    public int Shown { get; set; } = int.MaxValue;

    /// <summary>Incremented whenever the glyphs or their appearance change.</summary>
    public int Version { get; set; }
}
