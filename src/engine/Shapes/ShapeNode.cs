/*
 * Wraps one template element while its shape is built, turning attribute text into numbers,
 * vectors and paints, and bad input into errors located at the element. Reads go through Text,
 * which records the name; once the copies are built, ShapeWalker calls CheckAllRead to reject what
 * nobody asked for. BasePaint has to be set before a color is looked up.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Typed access to a shape element's attributes. Tracks which were read, so that a misspelled one is an error.</summary>
sealed class ShapeNode(TemplateNode node, Palette palette)
{
    readonly HashSet<string> read = ["name"];

    public string Tag => node.Tag;

    public List<TemplateNode> Children => node.Children;

    public string? Text(string name)
    {
        // Recorded even if the attribute is absent, so asking for a name is what makes it legal.
        read.Add(name);
        return node[name];
    }

    public bool Has(string name) => Text(name) != null;

    public bool Is(string name) => Text(name) is "yes" or "true";

    /// <summary>
    /// Takes the first number and ignores further ones.
    /// </summary>
    public float Number(string name, float fallback) => Numbers(name) is { } numbers ? numbers[0] : fallback;

    /// <summary>
    /// Halves round to the even neighbor: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    public int Count(string name, int fallback) => (int)MathF.Round(Number(name, fallback));

    /// <summary>
    /// A single number fills both parts, so size="2" is a 2 by 2 square.
    /// </summary>
    public Vector2 Pair(string name, Vector2 fallback) => Numbers(name) switch
    {
        null => fallback,
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw Error($"{name} takes two numbers"),
    };

    public Vector3 Vector(string name, Vector3 fallback) => Numbers(name) switch
    {
        null => fallback,
        [var all] => new(all),
        [var x, var y, var z] => new(x, y, z),
        _ => throw Error($"{name} takes three numbers"),
    };

    public Vector3 Vector(string name) => Has(name) ? Vector(name, default) : throw Missing(name);

    /// <summary>
    /// Returns null for an absent attribute and throws for an empty one, so a caller that gets an
    /// array can read its first element.
    /// </summary>
    public float[]? Numbers(string name)
    {
        if (Text(name) is not { } text) return null;
        try
        {
            return TemplateValues.Numbers(text) is { Length: > 0 } numbers ? numbers : throw Missing(name);
        }
        catch (FormatException)
        {
            throw Error($"{name}=\"{text}\" is not a number");
        }
    }

    /// <summary>The shape's paint before a color is applied.</summary>
    public Paint BasePaint { get; set; }

    /// <summary>The paint with the color that the attribute names.</summary>
    public Paint Paint(string name, Paint fallback) => Text(name) is { } color ? InColor(color) : fallback;

    public Paint InColor(string color)
    {
        try
        {
            return palette.Apply(color, BasePaint);
        }
        catch (FormatException)
        {
            throw Error($"unknown color \"{color}\"");
        }
    }

    public TemplateException Missing(string name) => Error($"<{Tag}> needs {name}");

    public TemplateException Error(string text) => node.Error(text);

    /// <summary>
    /// An attribute is also rejected if the builder took a path that skips it: a slab with an
    /// outline does not read radius, so giving both is an error.
    /// </summary>
    public void CheckAllRead()
    {
        foreach (var name in node.Attributes.Keys)
            if (!read.Contains(name))
                throw Error($"<{Tag}> has no attribute {name}");
    }
}
