using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A rectangle of walkable ground that extends from its object along local x and z. It can rise along x, for ramps and stairs.
/// </summary>
public sealed class NavPlate : Component
{
    Matrix4x4? pinnedPose;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Height of the far end along x.</summary>
    public float Rise { get; set; }

    /// <summary>The area's bit index in <see cref="NavAgent.AreaMask"/>.</summary>
    public int Area { get; set; }

    /// <summary>While set, the ground stays where it was, even if an animation moves the object.</summary>
    public bool IsPinned
    {
        get => pinnedPose != null;
        set => pinnedPose = value ? pinnedPose ?? Transform.LocalToWorld : null;
    }

    /// <summary>World-space bounding box.</summary>
    public Box Bounds => new Box(Vector3.Zero, new(Size.X, Rise, Size.Y)).Transformed(Transform.LocalToWorld);

    /// <summary>The height of the ground at a position within <see cref="Bounds"/>.</summary>
    public float HeightAt(Vector3 position)
    {
        Matrix4x4.Invert(Transform.LocalToWorld, out var toLocal);
        var along = Vector3.Transform(position, toLocal).X;
        return Vector3.Transform(new(along, Rise * along / Size.X, 0), Transform.LocalToWorld).Y;
    }

    protected override void OnEnable() => World.Service<Navigation>().Add(this);

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);

    internal void AddTo(NavMesh mesh)
    {
        var matrix = pinnedPose ?? Transform.LocalToWorld;
        var (near, far) = (matrix.Translation, Vector3.Transform(new(Size.X, Rise, Size.Y), matrix));
        var (min, max) = (Vector3.Min(near, far), Vector3.Max(near, far));
        var alongX = MathF.Abs(matrix.M11) > 0.5f;
        var length = alongX ? far.X - near.X : far.Z - near.Z;
        var slope = alongX ? new Vector2(Rise / length, 0) : new(0, Rise / length);
        mesh.AddSlope(min.X, min.Z, max.X, max.Z, length < 0 ? far.Y : near.Y, slope, Area);
    }
}

/// <summary>
/// Removes its object's <see cref="Footprint"/> from the walkable ground. An object with plates of its own, such as a pier, does
/// not block.
/// </summary>
public sealed class NavObstacle : Component
{
    Box[] boxes = [];
    int version = -1;

    /// <summary>While set, the object blocks the ground on which it stood, even if an animation moves it.</summary>
    public bool IsPinned
    {
        get;
        set
        {
            if (value && !field) Measure();
            field = value;
        }
    }

    protected override void OnEnable()
    {
        version = -1;
        World.Service<Navigation>().Add(this);
    }

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);

    internal void AddTo(NavMesh mesh)
    {
        if (!IsPinned) Measure();
        foreach (var box in boxes) mesh.AddObstacle(box);
    }

    void Measure()
    {
        if (version == Transform.Version) return;
        boxes = Object.GetBelow<NavPlate>() == null ? [.. Footprint.Of(Object).Boxes()] : [];
        version = Transform.Version;
    }
}

/// <summary>Makes the flat parts of its object count for its <see cref="Footprint"/> too, such as the rim of a pool.</summary>
public sealed class NavBarrier : Component;
