/*
 * Gives objects box, sphere or triangle-mesh shapes that rays can be tested against. A collider
 * registers with the physics service when enabled and looks up its body at that moment. A ray is
 * checked against the world-space bounds first, then carried into local space for the shape's own
 * test, which for boxes and meshes uses the shared intersection math at the end. The world bounds
 * are cached, and a shape has to report its own changes, because the cache otherwise reacts only
 * to a new transform version.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A shape for ray casts and collisions, attached to its object.</summary>
public abstract class Collider : Component
{
    Box bounds;
    /// <summary>
    /// -1 means that no box is cached, so the next read of the bounds computes one.
    /// </summary>
    int boundsVersion = -1;

    /// <summary>A trigger reports contacts but does not block bodies.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>World-space bounding box.</summary>
    public Box Bounds
    {
        get
        {
            // Read the matrix first: doing so updates the transform's version.
            var matrix = Transform.LocalToWorld;
            if (boundsVersion == Transform.Version) return bounds;
            boundsVersion = Transform.Version;
            return bounds = LocalBounds.Transformed(matrix);
        }
    }

    /// <summary>The body on this object or on an ancestor.</summary>
    public RigidBody? Body { get; internal set; }

    /// <summary>Local-space bounding box.</summary>
    protected abstract Box LocalBounds { get; }

    /// <summary>Intersects a local-space ray; the distance is in multiples of the direction's length.</summary>
    protected abstract bool Hit(Vector3 origin, Vector3 direction, out float distance);

    protected void ShapeChanged() => boundsVersion = -1;

    protected override void OnEnable()
    {
        Body = Object.GetAbove<RigidBody>();
        World.Service<Physics>().Add(this);
    }

    protected override void OnDisable() => World.Service<Physics>().Remove(this);

    internal bool Hit(Ray ray, float maxDistance, out RayHit hit)
    {
        hit = default;
        // Rejects a ray before the costlier inversion and shape test. The entry distance is 0 if
        // the ray starts inside the box.
        if (!RayIntersection.HitBox(Bounds, ray.Origin, ray.Direction, out var near) || near > maxDistance) return false;
        // A matrix without an inverse, such as one with a scale of zero on an axis, counts as a
        // miss.
        if (!Matrix4x4.Invert(Transform.LocalToWorld, out var inverse)) return false;
        // The local direction must stay unnormalized, so that a distance means the same in both
        // spaces. At a scale of 2, a direction of length 1 becomes 0.5 long, and a hit 3 local
        // units away gives 6, which is also the world distance.
        var (origin, direction) = (Vector3.Transform(ray.Origin, inverse), Vector3.TransformNormal(ray.Direction, inverse));
        // The limit is checked again, because the shape can lie deeper than the point where the
        // ray enters its bounds.
        if (!Hit(origin, direction, out var distance) || distance < 0 || distance > maxDistance) return false;
        hit = new(this, ray.At(distance), distance);
        return true;
    }
}

public sealed class BoxCollider : Collider
{
    Vector3 center;
    Vector3 size = Vector3.One;

    public Vector3 Center
    {
        get => center;
        set
        {
            center = value;
            ShapeChanged();
        }
    }

    public Vector3 Size
    {
        get => size;
        set
        {
            size = value;
            ShapeChanged();
        }
    }

    protected override Box LocalBounds => new(center - size / 2, center + size / 2);

    protected override bool Hit(Vector3 origin, Vector3 direction, out float distance) =>
        RayIntersection.HitBox(LocalBounds, origin, direction, out distance);
}

public sealed class SphereCollider : Collider
{
    Vector3 center;
    float radius = 0.5f;

    public Vector3 Center
    {
        get => center;
        set
        {
            center = value;
            ShapeChanged();
        }
    }

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            ShapeChanged();
        }
    }

    protected override Box LocalBounds => new(center - new Vector3(radius), center + new Vector3(radius));

    /// <summary>
    /// Solves a quadratic equation for the nearer crossing. From 3 units away, straight at a sphere
    /// of radius 0.5 with a direction of length 1, b is -3, c is 8.75 and root is 0.25, so the
    /// distance is 2.5. From inside the sphere the nearer crossing is negative, which counts as a
    /// miss.
    /// </summary>
    protected override bool Hit(Vector3 origin, Vector3 direction, out float distance)
    {
        var from = origin - center;
        var (a, b, c) = (direction.LengthSquared(), Vector3.Dot(from, direction), from.LengthSquared() - radius * radius);
        var root = b * b - a * c;
        distance = root < 0 ? -1 : (-b - MathF.Sqrt(root)) / a;
        return distance >= 0;
    }
}

/// <summary>Collides with the triangles of a mesh; defaults to the mesh that its object renders.</summary>
public sealed class MeshCollider : Collider
{
    Mesh? mesh;

    public Mesh? Mesh
    {
        // Without a mesh of its own, the collider asks the renderer on each read.
        get => mesh ?? Object.Get<MeshRenderer>()?.Mesh;
        set
        {
            mesh = value;
            ShapeChanged();
        }
    }

    protected override Box LocalBounds => Mesh?.Bounds ?? default;

    protected override bool Hit(Vector3 origin, Vector3 direction, out float distance)
    {
        // The maximum stands for no hit yet; the loop keeps the nearest hit, whatever the order of
        // the triangles.
        distance = float.MaxValue;
        if (Mesh is not { } shape) return false;
        var (vertices, indexes) = (shape.Vertices, shape.Indexes);
        for (var i = 0; i < indexes.Length; i += 3)
        {
            var (a, b, c) = (vertices[indexes[i]].Position, vertices[indexes[i + 1]].Position, vertices[indexes[i + 2]].Position);
            if (RayIntersection.HitTriangle(a, b, c, origin, direction, out var there)) distance = MathF.Min(distance, there);
        }
        return distance < float.MaxValue;
    }
}

static class RayIntersection
{
    /// <summary>
    /// Narrows the ray to the stretch between each axis's two planes and misses once that stretch
    /// is empty. Starting at 0 makes a box behind the origin a miss.
    /// </summary>
    public static bool HitBox(Box box, Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        var far = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            // A ray parallel to these planes would divide by almost zero; it can only hit if it
            // starts between them.
            if (MathF.Abs(direction[axis]) < 1e-9f)
            {
                if (origin[axis] < box.Min[axis] || origin[axis] > box.Max[axis]) return false;
                continue;
            }
            var (a, b) = ((box.Min[axis] - origin[axis]) / direction[axis], (box.Max[axis] - origin[axis]) / direction[axis]);
            if (a > b) (a, b) = (b, a);
            distance = MathF.Max(distance, a);
            far = MathF.Min(far, b);
            if (distance > far) return false;
        }
        return true;
    }

    public static bool HitTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        var (ab, ac) = (b - a, c - a);
        var cross = Vector3.Cross(direction, ac);
        var size = Vector3.Dot(ab, cross);
        // Near zero, the ray is parallel to the triangle or the triangle has no area. The sign is
        // ignored, so both sides can be hit.
        if (MathF.Abs(size) < 1e-12f) return false;
        var from = origin - a;
        var u = Vector3.Dot(from, cross) / size;
        if (u is < 0 or > 1) return false;
        var other = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, other) / size;
        if (v < 0 || u + v > 1) return false;
        distance = Vector3.Dot(ac, other) / size;
        return distance >= 0;
    }
}
