using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A light that shines as far as <see cref="Radius"/> and never out of the <see cref="LampRoom"/> it stands in.
/// </summary>
public sealed class Lamp : Component
{
    public Color Color { get; set; } = Color.Parse("FFC078");

    public float Radius { get; set; } = 4;

    /// <summary>About 2 for a table lamp, 4 for a room, 9 for a hall.</summary>
    public float Strength { get; set; } = 2.4f;

    /// <summary>Width of the glow that is seen round the bulb itself; 0 for none.</summary>
    public float Sparkle { get; set; }

    protected override void OnEnable() => World.Service<DrawList>().Lamps.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Lamps.Remove(this);
}

/// <summary>A box that keeps the light of the lamps inside it, so that it does not leak through walls.</summary>
public sealed class LampRoom : Component
{
    public Vector3 Centre { get; set; }

    public Vector3 Size { get; set; } = new(5, 4, 5);

    public Box Bounds => new Box(Centre - Size / 2, Centre + Size / 2).In(Transform.LocalToWorld);

    protected override void OnEnable() => World.Service<DrawList>().LampRooms.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().LampRooms.Remove(this);
}
