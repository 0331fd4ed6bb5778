namespace Quarnel.Engine;

/// <summary>
/// What a drawn thing wears over its own colours. Many things can share one; who wants to change it for one thing alone
/// takes a <see cref="Copy"/>. Drawing reads it anew in every frame.
/// </summary>
public sealed class Material(string name, string shader = Material.Standard)
{
    /// <summary>The lit surface of everything in the venue.</summary>
    public const string Standard = "Build_In/Standard";

    /// <summary>Draws a picture of a window in greys.</summary>
    public const string Gray = "UI/Gray";

    /// <summary>Adds the light of a picture in a window to what is behind it, and hides nothing.</summary>
    public const string Light = "UI/Light";

    readonly Dictionary<string, float> numbers = [];
    readonly Dictionary<string, Color> colors = [];
    Color color = Color.White;
    Color emission = Color.Black;

    public string Name { get; } = name;

    public string Shader { get; } = shader;

    /// <summary>Multiplies the colours of what wears it. An alpha below 1 makes it transparent.</summary>
    public Color Color
    {
        get => color;
        set => (color, Version) = (value, color == value ? Version : Version + 1);
    }

    /// <summary>Light added to what wears it.</summary>
    public Color Emission
    {
        get => emission;
        set => (emission, Version) = (value, emission == value ? Version : Version + 1);
    }

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    public IReadOnlyDictionary<string, float> Numbers => numbers;

    public IReadOnlyDictionary<string, Color> Colors => colors;

    public float GetNumber(string property) => numbers.GetValueOrDefault(property);

    public Color GetColor(string property) => colors.GetValueOrDefault(property, Color.White);

    public void Set(string property, float value) => (numbers[property], Version) = (value, Version + 1);

    public void Set(string property, Color value) => (colors[property], Version) = (value, Version + 1);

    public Material Copy()
    {
        var copy = new Material(Name, Shader) { color = color, emission = emission };
        foreach (var (property, value) in numbers) copy.numbers[property] = value;
        foreach (var (property, value) in colors) copy.colors[property] = value;
        return copy;
    }
}
