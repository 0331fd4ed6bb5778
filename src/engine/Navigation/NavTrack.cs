using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A fixed one-way route off the walkable ground, such as the stairs or the chute of a slide.</summary>
public sealed class NavTrack : Component
{
    const int StepsPerCurve = 5;

    /// <summary>Local positions as x y z x y z …, joined by the same spline as a smooth tube.</summary>
    public float[] Path { get; set; } = [];

    /// <summary>Units per second.</summary>
    public float Speed { get; set; } = 2;

    public Vector3 From => Transform.ToWorld(new(Path.AsSpan()));

    public Vector3 To => Transform.ToWorld(new(Path.AsSpan(^3)));

    /// <summary>The route in world coordinates.</summary>
    public List<Vector3> Route() =>
        Curves.Smooth([.. Path.Chunk(3).Select(point => Transform.ToWorld(new(point)))], StepsPerCurve, closed: false);

    protected override void OnEnable() => World.Service<Navigation>().Add(this);

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);
}
