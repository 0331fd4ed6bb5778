using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A point light, limited to its <see cref="Radius"/> and to the <see cref="LampRoom"/> that contains it.</summary>
public sealed class Lamp : Drawable
{
    public Color Color { get; set; } = Color.Parse("FFC078");

    public float Radius { get; set; } = 4;

    /// <summary>About 2 for a table lamp, 4 for a room, 9 for a hall.</summary>
    public float Strength { get; set; } = 2.4f;

    /// <summary>Diameter of the halo around the bulb; 0 for none.</summary>
    public float Sparkle { get; set; }

    private protected override void AddTo(DrawList list) => list.Lamps.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Lamps.Remove(this);
}

/// <summary>A box that confines the light of the lamps inside it, so that it does not leak through walls.</summary>
public sealed class LampRoom : Drawable
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = new(5, 4, 5);

    public Box Bounds => new Box(Center - Size / 2, Center + Size / 2).Transformed(Transform.LocalToWorld);

    private protected override void AddTo(DrawList list) => list.LampRooms.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.LampRooms.Remove(this);
}
