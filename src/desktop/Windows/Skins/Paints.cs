using System.Globalization;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

static class Numbers
{
    public static float Read(TemplateNode node, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw node.Error($"\"{text}\" is no number");
}

static class Colors
{
    public static SKColor Read(TemplateNode node, string text)
    {
        if (!Color.TryParse(text, out var color)) throw node.Error($"\"{text}\" is no colour");
        var packed = color.Packed;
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
/// Colours that pass into each other: "FFFFFF", "A0EA62 49BE45" or "A0EA62 49BE45@62 268C3E", where @62 says at which hundredth
/// a colour stands alone. They run down as a rule.
/// </summary>
sealed class Fill
{
    readonly SKColor[] colors;
    readonly float[] stops;
    readonly Way way;

    enum Way { Down, Right, Round }

    Fill(SKColor[] colors, float[] stops, Way way) => (this.colors, this.stops, this.way) = (colors, stops, way);

    public static Fill? Read(TemplateNode node, string attribute = "fill")
    {
        if (node[attribute] is not { } text) return null;
        var parts = text.Split(' ').Select(part => part.Split('@')).ToArray();
        var colors = parts.Select(part => Colors.Read(node, part[0])).ToArray();
        var last = Math.Max(1f, parts.Length - 1);
        var stops = parts.Select((part, i) => part is [_, var at] ? Numbers.Read(node, at) / 100 : i / last);
        if (!Enum.TryParse<Way>(node["way"] ?? "down", true, out var way)) throw node.Error("way is down, right or round");
        return new(colors, [.. stops], way);
    }

    public SKPaint Paint(SKRect place)
    {
        if (colors.Length == 1) return Colors.Fill(colors[0]);
        const SKShaderTileMode Beyond = SKShaderTileMode.Clamp;
        using var shader = way switch
        {
            Way.Down => SKShader.CreateLinearGradient(new(0, place.Top), new(0, place.Bottom), colors, stops, Beyond),
            Way.Right => SKShader.CreateLinearGradient(new(place.Left, 0), new(place.Right, 0), colors, stops, Beyond),
            _ => SKShader.CreateRadialGradient(new(place.MidX, place.MidY), place.Height / 2, colors, stops, Beyond),
        };
        return new() { IsAntialias = true, Shader = shader };
    }

    public static SKPaint Down(SKRect place, params ReadOnlySpan<(SKColor Color, float Stop)> colors)
    {
        var (shades, stops) = (new SKColor[colors.Length], new float[colors.Length]);
        for (var i = 0; i < colors.Length; i++) (shades[i], stops[i]) = colors[i];
        return new Fill(shades, stops, Way.Down).Paint(place);
    }

    /// <summary>Whether it changes from left to right.</summary>
    public bool IsUneven => colors.Length > 1 && way != Way.Down;
}

/// <summary>"8 7 0B22384D": how much lower it lies, how soft it is, and its colour.</summary>
sealed record Shadow(float Drop, float Softness, SKColor Color)
{
    /// <summary>A blur is as good as over at that many times its softness.</summary>
    const float End = 2.7f;

    public float Spread => Softness * End;

    public float Reach => Math.Abs(Drop) + Spread;

    public static Shadow? Read(TemplateNode node) => node["shadow"]?.Split(' ') switch
    {
        null => null,
        [var drop, var softness, var color] =>
            new(Numbers.Read(node, drop), Numbers.Read(node, softness), Colors.Read(node, color)),
        _ => throw node.Error("a shadow has a drop, a softness and a colour"),
    };

    public void Draw(SKCanvas canvas, SKPath path)
    {
        using var paint = Paint();
        canvas.Save();
        canvas.Translate(0, Drop);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>The same of a rectangle with round corners, which is quicker.</summary>
    public void Draw(SKCanvas canvas, SKRect place, float radius)
    {
        using var paint = Paint();
        place.Offset(0, Drop);
        canvas.DrawRoundRect(place, radius, radius, paint);
    }

    SKPaint Paint()
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
        return new() { IsAntialias = true, Color = Color, MaskFilter = blur };
    }
}
