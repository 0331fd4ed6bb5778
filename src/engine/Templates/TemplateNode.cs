namespace Quarnel.Engine;

/// <summary>One element of a template: its kind, its attributes as written, and what stands in it.</summary>
public sealed class TemplateNode(string tag, TextPlace place)
{
    public string Tag { get; set; } = tag;

    public TextPlace Place { get; } = place;

    public Dictionary<string, string> Attributes { get; } = [];

    public List<TemplateNode> Children { get; } = [];

    /// <summary>What a baker made of this element when it was read, such as a finished mesh.</summary>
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

    /// <summary>An attribute as what it stands for.</summary>
    public T Read<T>(string attribute, T otherwise) where T : notnull
    {
        if (this[attribute] is not { } text) return otherwise;
        try
        {
            return (T)TemplateValues.Read(typeof(T), text)!;
        }
        catch (FormatException)
        {
            throw Error($"{attribute}=\"{text}\" is no {typeof(T).Name}");
        }
    }

    /// <summary>Elements that begin with a capital are components of the object around them, the others objects of their own.</summary>
    public bool IsComponent => char.IsUpper(Tag[0]);

    public TemplateNode Copy()
    {
        var copy = new TemplateNode(Tag, Place) { Baked = Baked };
        foreach (var (name, value) in Attributes) copy.Attributes[name] = value;
        foreach (var child in Children) copy.Children.Add(child.Copy());
        return copy;
    }

    public TemplateException Error(string text) => new(Place, text);

    /// <summary>The mistake of a name that another element has already.</summary>
    /// <param name="what">Both of them: "parts named price".</param>
    public TemplateException Clash(string what, TemplateNode first) => Error($"there are two {what}, the other one at {first.Place}");
}

/// <summary>Where something stands in a text file.</summary>
public readonly record struct TextPlace(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>A mistake in a template, with the place to mend it.</summary>
public sealed class TemplateException(TextPlace place, string text) : Exception($"{place}: {text}")
{
    public TextPlace Place => place;
}
