using System.Numerics;

namespace Quarnel.Engine;

/// <summary>How letters look besides their size. Widths and ways are parts of the size.</summary>
/// <param name="Weight">600 and 700 are cuts of the font; what is above is the 700 made fatter.</param>
/// <param name="Outline">The colour of the line behind the letters; seen when it has a width.</param>
/// <param name="OutlineWidth">Twice as wide as it is seen, since the letters cover its inner half.</param>
/// <param name="OutlineDrop">How much lower the outline stands a second time.</param>
public sealed record TextLook(
    int Weight, Color Upper, Color Lower, Color Outline = default, float OutlineWidth = 0, float OutlineDrop = 0);

/// <summary>
/// A text laid out in lines: where each glyph begins on its baseline, from the middle of its rectangle, y up, in canvas units.
/// </summary>
public sealed class TextRun
{
    /// <param name="Weight">Of this glyph; tags may make it bolder than the rest.</param>
    public record struct Glyph(int Rune, Vector2 Position, float Size, Color Color, int Weight);

    public List<Glyph> Glyphs { get; } = [];

    public required TextLook Look { get; set; }

    /// <summary>How many of the glyphs are seen, from the first on.</summary>
    public int Shown { get; set; } = int.MaxValue;

    /// <summary>Rises with every change of the glyphs or their look.</summary>
    public int Version { get; set; }

    /// <summary>Whatever the drawing side keeps for this text.</summary>
    public object? Handle { get; set; }
}
