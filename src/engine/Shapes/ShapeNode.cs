using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The element of a shape, its attributes as values. It knows which were read: a misspelt one is an error.</summary>
sealed class ShapeNode(TemplateNode node, Palette palette)
{
    readonly HashSet<string> read = ["name"];

    public string Tag => node.Tag;

    public List<TemplateNode> Children => node.Children;

    public string? Text(string name)
    {
        read.Add(name);
        return node[name];
    }

    public bool Has(string name) => Text(name) != null;

    public bool Is(string name) => Text(name) is "yes" or "true";

    public float Number(string name, float otherwise) => Numbers(name) is { } numbers ? numbers[0] : otherwise;

    public int Count(string name, int otherwise) => (int)MathF.Round(Number(name, otherwise));

    public Vector2 Pair(string name, Vector2 otherwise) => Numbers(name) switch
    {
        null => otherwise,
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw Error($"{name} takes two numbers"),
    };

    public Vector3 Vector(string name, Vector3 otherwise) => Numbers(name) switch
    {
        null => otherwise,
        [var all] => new(all),
        [var x, var y, var z] => new(x, y, z),
        _ => throw Error($"{name} takes three numbers"),
    };

    public Vector3 Vector(string name) => Has(name) ? Vector(name, default) : throw Missing(name);

    public float[]? Numbers(string name)
    {
        if (Text(name) is not { } text) return null;
        try
        {
            return TemplateValues.Numbers(text) is { Length: > 0 } numbers ? numbers : throw Missing(name);
        }
        catch (FormatException)
        {
            throw Error($"{name}=\"{text}\" is no number");
        }
    }

    /// <summary>What the shape is painted with, but for its colour.</summary>
    public Paint Ground { get; set; }

    /// <summary>The paint in the colour that this attribute names.</summary>
    public Paint Paint(string name, Paint otherwise) => Text(name) is { } color ? InColor(color) : otherwise;

    public Paint InColor(string color)
    {
        try
        {
            return palette.Apply(color, Ground);
        }
        catch (FormatException)
        {
            throw Error($"there is no colour \"{color}\"");
        }
    }

    public TemplateException Missing(string name) => Error($"<{Tag}> needs {name}");

    public TemplateException Error(string text) => node.Error(text);

    public void CheckAllRead()
    {
        foreach (var name in node.Attributes.Keys)
            if (!read.Contains(name))
                throw Error($"<{Tag}> has no {name}");
    }
}
