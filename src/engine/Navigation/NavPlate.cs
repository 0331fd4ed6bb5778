using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A piece of ground in a scene that people or vehicles may use: from its place along x and z, where its object has turned them.
/// It may climb along x: ramps and stairs.
/// </summary>
public sealed class NavPlate : Component
{
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>How much higher its far end along x lies.</summary>
    public float Rise { get; set; }

    /// <summary>Who may use it is a matter of their <see cref="NavAgent.AreaMask"/>.</summary>
    public int Area { get; set; }

    protected override void OnEnable() => World.Service<Navigation>().Add(this);

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);

    internal void AddTo(NavMesh mesh)
    {
        var place = Transform.LocalToWorld;
        var (near, far) = (place.Translation, Vector3.Transform(new(Size.X, Rise, Size.Y), place));
        var (min, max) = (Vector3.Min(near, far), Vector3.Max(near, far));
        var alongX = MathF.Abs(place.M11) > 0.5f;
        var way = alongX ? far.X - near.X : far.Z - near.Z;
        var slope = alongX ? new Vector2(Rise / way, 0) : new(0, Rise / way);
        mesh.AddSlope(min.X, min.Z, max.X, max.Z, way < 0 ? far.Y : near.Y, slope, Area);
    }
}

/// <summary>
/// Ground that people walk round, because the things of its object stand there. What has plates of its own is walked on: a pier.
/// </summary>
public sealed class NavObstacle : Component
{
    Box[] boxes = [];
    int version = -1;

    protected override void OnEnable()
    {
        version = -1;
        World.Service<Navigation>().Add(this);
    }

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);

    internal void AddTo(NavMesh mesh)
    {
        if (version != Transform.Version)
        {
            boxes = Object.GetBelow<NavPlate>() == null ? [.. Footprint.Of(Object).Boxes()] : [];
            version = Transform.Version;
        }
        foreach (var box in boxes) mesh.AddObstacle(box);
    }
}
