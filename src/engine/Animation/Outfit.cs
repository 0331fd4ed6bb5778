namespace Quarnel.Engine;

/// <summary>What a corner of an outfit takes its colour from.</summary>
public enum TintSlot
{
    /// <summary>The mesh alone.</summary>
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
/// Something that a figure wears: the clothes of a body, a head with its hair and hat, a tray in the hand. It is a mesh whose
/// corners belong to bones, and for each slot the colours to choose from. The lists of one outfit are read at the same place,
/// so that a skirt finds its blouse.
/// </summary>
public sealed class Outfit(string name, Mesh mesh, Color[][] colors)
{
    public string Name { get; } = name;

    public Mesh Mesh { get; } = mesh;

    /// <summary>Colours by <see cref="TintSlot"/>; an empty list leaves the slot to whatever else the figure wears.</summary>
    public Color[][] Colors { get; } = colors;

    /// <summary>Fills in the tints that a figure of that number has in this outfit.</summary>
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
