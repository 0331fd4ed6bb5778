using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>One layer of a skin. All lengths are in canvas units.</summary>
abstract class SkinLayer(TemplateNode node)
{
    /// <summary>How much smaller than the skin this layer is at each side.</summary>
    public Sides Inset { get; } = Sides.Read(node, "inset");

    /// <summary>How far the layer extends beyond the skin's rectangle.</summary>
    public virtual float Reach => 0;

    /// <summary>Width of the left and right end, between which the layer is uniform or periodic.</summary>
    public virtual float End(float height) => 0;

    /// <summary>Horizontal period between the ends; 0 if the layer is uniform.</summary>
    public virtual float Pattern => 0;

    /// <param name="rect">The skin's rectangle minus the inset, y down.</param>
    public abstract void Draw(SKCanvas canvas, SKRect rect);
}

/// <summary>A length in units or, when written with %, as a fraction of the height.</summary>
readonly record struct Length(float Number, bool IsRelative)
{
    public float Of(float height) => IsRelative ? Number * height : Number;

    public static Length Read(TemplateNode node, string text) => text.EndsWith('%')
        ? new(SkinNumbers.Read(node, text[..^1]) / 100, IsRelative: true)
        : new(SkinNumbers.Read(node, text), IsRelative: false);
}

/// <summary>Four lengths, written "all", "sides ends" or "left bottom right top".</summary>
readonly record struct Sides(Length Left, Length Bottom, Length Right, Length Top)
{
    public SKRect Inside(SKRect outer) => new(
        outer.Left + Left.Of(outer.Height), outer.Top + Top.Of(outer.Height),
        outer.Right - Right.Of(outer.Height), outer.Bottom - Bottom.Of(outer.Height));

    public static Sides Read(TemplateNode node, string attribute)
    {
        var lengths = (node[attribute] ?? "0").Split(' ').Select(text => Length.Read(node, text)).ToArray();
        return lengths switch
        {
            [var all] => new(all, all, all, all),
            [var sides, var ends] => new(sides, ends, sides, ends),
            [var left, var bottom, var right, var top] => new(left, bottom, right, top),
            _ => throw node.Error($"{attribute} has one, two or four lengths"),
        };
    }
}
