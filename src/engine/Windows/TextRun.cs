using System.Numerics;

namespace Quarnel.Engine;

/// <summary>How letters look besides their size: weight, outline, and colour from top to bottom.</summary>
public sealed record TextLook(int Weight, Color Upper, Color Lower, Color Outline, float OutlineWidth, float OutlineDrop);

/// <summary>A text laid out in lines: which glyph stands where, from the middle of its rectangle, y up, in canvas units.</summary>
public sealed class TextRun
{
    public record struct Glyph(int Rune, Vector2 Position, float Size, Color Color);

    public List<Glyph> Glyphs { get; } = [];

    public required TextLook Look { get; set; }

    /// <summary>Rises with every change.</summary>
    public int Version { get; set; }

    /// <summary>Whatever the drawing side keeps for this text.</summary>
    public object? Handle { get; set; }
}

/// <summary>The measures of a font, in parts of its size.</summary>
public interface IFontMeasures
{
    float Ascent { get; }

    float Descent { get; }

    float Advance(int rune, int weight);

    float Kerning(int left, int right, int weight);
}
