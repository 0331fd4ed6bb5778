namespace Quarnel.Engine;

/// <summary>
/// Tint and shader settings of a renderer or image, read every frame. Materials are shared; use <see cref="Copy"/> to change one
/// for a single object.
/// </summary>
public sealed class Material(string name, string shader = Material.Standard)
{
    /// <summary>The lit shader used in the venue.</summary>
    public const string Standard = "Build_In/Standard";

    /// <summary>Draws a user interface element in grayscale.</summary>
    public const string Gray = "UI/Gray";

    /// <summary>Draws a user interface element with additive blending.</summary>
    public const string Light = "UI/Light";

    readonly Dictionary<string, float> numbers = [];
    readonly Dictionary<string, Color> colors = [];
    Color color = Color.White;
    Color emission = Color.Black;

    public string Name { get; } = name;

    public string Shader { get; } = shader;

    /// <summary>Multiplied with the vertex colors. An alpha below 1 makes the object transparent.</summary>
    public Color Color
    {
        get => color;
        set
        {
            if (color != value) Version++;
            color = value;
        }
    }

    public Color Emission
    {
        get => emission;
        set
        {
            if (emission != value) Version++;
            emission = value;
        }
    }

    /// <summary>Incremented on every change.</summary>
    public int Version { get; private set; }

    public IReadOnlyDictionary<string, float> Numbers => numbers;

    public IReadOnlyDictionary<string, Color> Colors => colors;

    public void Set(string property, float value)
    {
        numbers[property] = value;
        Version++;
    }

    public void Set(string property, Color value)
    {
        colors[property] = value;
        Version++;
    }

    public Material Copy()
    {
        var copy = new Material(Name, Shader) { color = color, emission = emission };
        foreach (var (property, value) in numbers) copy.numbers[property] = value;
        foreach (var (property, value) in colors) copy.colors[property] = value;
        return copy;
    }
}
