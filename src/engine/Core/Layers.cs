namespace Quarnel.Engine;

/// <summary>The names of the 32 layers. The game registers its own names at start-up.</summary>
public static class Layers
{
    static readonly string?[] names = new string?[32];

    static Layers()
    {
        names[0] = "Default";
        names[5] = "UI";
    }

    public const int UI = 5;

    public static void SetName(int layer, string name) => names[layer] = name;

    public static int Find(string name)
    {
        if (int.TryParse(name, out var number)) return number;
        var layer = Array.IndexOf(names, name);
        if (layer < 0) Log.Error($"There is no layer \"{name}\"");
        return Math.Max(layer, 0);
    }

    /// <summary>A mask with the bits of these layers.</summary>
    public static int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames) mask |= 1 << Find(name);
        return mask;
    }
}
