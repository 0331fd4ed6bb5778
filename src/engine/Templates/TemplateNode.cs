namespace Quarnel.Engine;

/// <summary>One element of a template: its tag, its raw attributes and its children.</summary>
public sealed class TemplateNode(string tag, SourceLocation location)
{
    public string Tag { get; set; } = tag;

    public SourceLocation Location { get; } = location;

    public Dictionary<string, string> Attributes { get; } = [];

    public List<TemplateNode> Children { get; } = [];

    /// <summary>The result of an <see cref="IBaker"/> for this element, such as a finished mesh.</summary>
    public object? Baked { get; set; }

    public string? this[string attribute]
    {
        get => Attributes.GetValueOrDefault(attribute);
        set
        {
            if (value == null) Attributes.Remove(attribute);
            else Attributes[attribute] = value;
        }
    }

    /// <summary>Parses an attribute, or returns the fallback if it is absent.</summary>
    public T Read<T>(string attribute, T fallback) where T : notnull
    {
        if (this[attribute] is not { } text) return fallback;
        try
        {
            return (T)TemplateValues.Read(typeof(T), text)!;
        }
        catch (FormatException)
        {
            throw Error($"{attribute}=\"{text}\" is not a valid {typeof(T).Name}");
        }
    }

    /// <summary>A capitalized element is a component of the enclosing object; any other element is a child object.</summary>
    public bool IsComponent => char.IsUpper(Tag[0]);

    public TemplateNode Copy()
    {
        var copy = new TemplateNode(Tag, Location) { Baked = Baked };
        foreach (var (name, value) in Attributes) copy.Attributes[name] = value;
        foreach (var child in Children) copy.Children.Add(child.Copy());
        return copy;
    }

    public TemplateException Error(string text) => new(Location, text);

    /// <summary>The error for a duplicate name.</summary>
    /// <param name="what">Describes both elements, such as "parts named price".</param>
    public TemplateException Duplicate(string what, TemplateNode first) =>
        Error($"there are two {what}, the other one at {first.Location}");
}

/// <summary>A position in a text file.</summary>
public readonly record struct SourceLocation(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>An error in a template, with its file and line.</summary>
public sealed class TemplateException(SourceLocation location, string text) : Exception($"{location}: {text}")
{
    public SourceLocation Location => location;
}
