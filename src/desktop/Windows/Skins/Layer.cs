using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>One thing of those that lie on each other in a skin. All lengths are in canvas units.</summary>
abstract class Layer(TemplateNode node)
{
    /// <summary>How much smaller than the skin this layer is at each side.</summary>
    public Sides Inset { get; } = Sides.Read(node, "inset");

    /// <summary>How far it goes beyond the skin's rectangle.</summary>
    public virtual float Reach => 0;

    /// <summary>How far from the skin's left and right edge it stops looking the same everywhere.</summary>
    public virtual float End(float height) => 0;

    /// <summary>After how many units it repeats itself from there on, if it does.</summary>
    public virtual float Pattern => 0;

    /// <param name="place">The skin's rectangle without the inset, y down.</param>
    public abstract void Draw(SKCanvas canvas, SKRect place);
}

/// <summary>A length as a number of units, or as a part of a height when it is written with %.</summary>
readonly record struct Length(float Number, bool IsPart)
{
    public float Of(float height) => IsPart ? Number * height : Number;

    public static Length Read(TemplateNode node, string text) => text.EndsWith('%')
        ? new(Numbers.Read(node, text[..^1]) / 100, true)
        : new(Numbers.Read(node, text), false);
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
