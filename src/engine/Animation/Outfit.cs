namespace Quarnel.Engine;

/// <summary>The colour slot that tints a vertex of an outfit.</summary>
public enum TintSlot
{
    /// <summary>Not tinted.</summary>
    None,
    Skin,
    Hair,
    Top,
    Bottom,
    Shoes,
    Trim,
    Thing,
}

/// <summary>
/// A skinned mesh that a figure wears (clothes, a head, a tray) with a list of possible colours for each slot. All lists of one
/// outfit are read at the same index, so that its colours match.
/// </summary>
public sealed class Outfit(string name, Mesh mesh, Color[][] colors)
{
    public string Name { get; } = name;

    public Mesh Mesh { get; } = mesh;

    /// <summary>Colours by <see cref="TintSlot"/>; an empty list leaves the slot to the figure's other outfits.</summary>
    public Color[][] Colors { get; } = colors;

    /// <summary>Writes the colours that this outfit has for the given figure number.</summary>
    public void Tint(Color[] tints, int number)
    {
        var kind = Array.FindIndex(Colors, list => list.Length > 0);
        var choice = Scramble((uint)number * 8 + (uint)kind);
        for (var slot = 0; slot < Colors.Length; slot++)
            if (Colors[slot] is { Length: > 0 } list)
                tints[slot] = list[choice % (uint)list.Length];
    }

    static uint Scramble(uint x)
    {
        x = (x ^ x >> 16) * 0x7feb352d;
        x = (x ^ x >> 15) * 0x846ca68b;
        return x ^ x >> 16;
    }
}
