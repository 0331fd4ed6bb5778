/*
 * Parses numbers, colors, fills and shadows from the attributes of a template node and turns them
 * into Skia paints. Malformed text ends in an error made by the node, while an absent fill or
 * shadow gives null, so layers can treat them as optional. Fill and Shadow keep only the parsed
 * values and make a paint for each drawing, since gradients depend on the rectangle. The paints
 * returned by SkinColors and Fill belong to the caller, who must dispose them.
 */
using System.Globalization;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

static class SkinNumbers
{
    public static float Read(TemplateNode node, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw node.Error($"\"{text}\" is not a number");
}

static class SkinColors
{
    public static SKColor Read(TemplateNode node, string text)
    {
        if (!Color.TryParse(text, out var color)) throw node.Error($"\"{text}\" is not a color");
        var packed = color.Packed;
        // Red is in the lowest byte: 0xFF332211 becomes red 0x11, green 0x22, blue 0x33, alpha
        // 0xFF.
        return new((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
    }

    public static SKPaint Fill(SKColor color) => new() { IsAntialias = true, Color = color };

    public static SKPaint Line(SKColor color, float width) => new()
    {
        IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };
}

/// <summary>
/// A color or gradient: "FFFFFF", "A0EA62 49BE45" or "A0EA62 49BE45@62 268C3E", where @62 places a stop at 62 %. Gradients run
/// downwards by default.
/// </summary>
sealed class Fill
{
    readonly SKColor[] colors;
    readonly float[] stops;
    readonly Direction direction;

    enum Direction { Down, Right, Round }

    Fill(SKColor[] colors, float[] stops, Direction direction) =>
        (this.colors, this.stops, this.direction) = (colors, stops, direction);

    public static Fill? Read(TemplateNode node, string attribute = "fill")
    {
        if (node[attribute] is not { } text) return null;
        var parts = text.Split(' ').Select(part => part.Split('@')).ToArray();
        var colors = parts.Select(part => SkinColors.Read(node, part[0])).ToArray();
        // At least 1, so that a single color does not divide 0 by 0.
        var last = Math.Max(1f, parts.Length - 1);
        var stops = parts.Select((part, i) => part is [_, var at] ? SkinNumbers.Read(node, at) / 100 : i / last);
        if (!Enum.TryParse<Direction>(node["direction"] ?? "down", true, out var direction))
            throw node.Error("direction must be down, right or round");
        return new(colors, [.. stops], direction);
    }

    public SKPaint Paint(SKRect rect)
    {
        // One color needs no shader, so its stop and the direction have no effect.
        if (colors.Length == 1) return SkinColors.Fill(colors[0]);
        const SKShaderTileMode Beyond = SKShaderTileMode.Clamp;
        // The radial gradient's radius is half the height: in a 200 by 100 rectangle it ends 50
        // from the center, and the last color fills the rest. The paint holds its own reference to
        // the shader, so the local one can be disposed.
        using var shader = direction switch
        {
            Direction.Down => SKShader.CreateLinearGradient(new(0, rect.Top), new(0, rect.Bottom), colors, stops, Beyond),
            Direction.Right => SKShader.CreateLinearGradient(new(rect.Left, 0), new(rect.Right, 0), colors, stops, Beyond),
            _ => SKShader.CreateRadialGradient(new(rect.MidX, rect.MidY), rect.Height / 2, colors, stops, Beyond),
        };
        return new() { IsAntialias = true, Shader = shader };
    }

    /// <summary>
    /// For gradients set in code rather than in a template. Stops run from 0 to 1 in ascending
    /// order; below the last one its color continues.
    /// </summary>
    public static SKPaint Down(SKRect rect, params ReadOnlySpan<(SKColor Color, float Stop)> colors)
    {
        var (shades, stops) = (new SKColor[colors.Length], new float[colors.Length]);
        for (var i = 0; i < colors.Length; i++) (shades[i], stops[i]) = colors[i];
        return new Fill(shades, stops, Direction.Down).Paint(rect);
    }

    /// <summary>Whether the color varies horizontally.</summary>
    public bool IsUneven => colors.Length > 1 && direction != Direction.Down;
}

/// <summary>A drop shadow written as "8 7 0B22384D": vertical offset, softness and color.</summary>
sealed record Shadow(float Drop, float Softness, SKColor Color)
{
    /// <summary>A blur is negligible beyond this multiple of its softness.</summary>
    const float End = 2.7f;

    /// <summary>
    /// Softness 7 spreads 7 * 2.7 = 18.9 units.
    /// </summary>
    public float Spread => Softness * End;

    /// <summary>
    /// One bound for all sides; the absolute value also covers shadows that are cast upwards.
    /// </summary>
    public float Reach => Math.Abs(Drop) + Spread;

    public static Shadow? Read(TemplateNode node) => node["shadow"]?.Split(' ') switch
    {
        null => null,
        [var drop, var softness, var color] =>
            new(SkinNumbers.Read(node, drop), SkinNumbers.Read(node, softness), SkinColors.Read(node, color)),
        _ => throw node.Error("a shadow needs an offset, a softness and a color"),
    };

    public void Draw(SKCanvas canvas, SKPath path)
    {
        using var paint = Paint();
        canvas.Save();
        // Moves the canvas rather than the path, which the caller goes on using; Restore undoes
        // it.
        canvas.Translate(0, Drop);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>Faster overload for rounded rectangles.</summary>
    public void Draw(SKCanvas canvas, SKRect rect, float radius)
    {
        using var paint = Paint();
        // Shifts only this method's copy of the rectangle.
        rect.Offset(0, Drop);
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }

    SKPaint Paint()
    {
        // Softness is the blur's sigma, which is why Spread is a multiple of it. The paint keeps
        // the filter alive after this reference is disposed.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
        return new() { IsAntialias = true, Color = Color, MaskFilter = blur };
    }
}
