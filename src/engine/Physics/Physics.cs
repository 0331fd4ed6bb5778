/*
 * Keeps a world's colliders and bodies in two flat lists and answers queries by testing the
 * colliders one by one. RunFrame hands the collider list to the bodies in turn; each finds its own
 * colliders in it, moves and reports contacts. Taking a collider out also clears it from the
 * bodies' memory of what they touched, so no contact end follows for it.
 */
using System.Numerics;

namespace Quarnel.Engine;

public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance)
{
    /// <summary>
    /// Needs a real hit: after a missed RayCast the collider is null.
    /// </summary>
    public SceneObject Object => Collider.Object;
}

/// <summary>A world's colliders and bodies: ray casts, overlap tests and simulation.</summary>
public sealed class Physics : IFrameService
{
    public const int DefaultLayers = ~0;

    readonly List<Collider> colliders = [];
    readonly List<RigidBody> bodies = [];

    public Phase Phase => Phase.Physics;

    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Finds the nearest hit along a ray, including triggers.</summary>
    public bool RayCast(Ray ray, out RayHit hit, float maxDistance = float.MaxValue, int layers = DefaultLayers)
    {
        hit = default;
        foreach (var collider in colliders)
        {
            // The shift brings the collider's layer bit to the lowest place, so a mask of 4 admits
            // layer 2 alone.
            if ((layers >> collider.Object.Layer & 1) == 0 || !collider.Hit(ray, maxDistance, out var there)) continue;
            hit = there;
            // Each hit shortens the range for the colliders still to come, so a farther one can't
            // replace it.
            maxDistance = there.Distance;
        }
        return hit.Collider != null;
    }

    /// <summary>Finds all hits along a ray, nearest first.</summary>
    public List<RayHit> RayCastAll(Ray ray, float maxDistance = float.MaxValue, int layers = DefaultLayers)
    {
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
            if ((layers >> collider.Object.Layer & 1) != 0 && collider.Hit(ray, maxDistance, out var hit))
                hits.Add(hit);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>The colliders whose bounding boxes intersect a sphere.</summary>
    public List<Collider> OverlapSphere(Vector3 center, float radius, int layers = DefaultLayers) =>
        colliders.FindAll(collider => (layers >> collider.Object.Layer & 1) != 0 &&
            Vector3.DistanceSquared(Vector3.Clamp(center, collider.Bounds.Min, collider.Bounds.Max), center) <= radius * radius);

    public void RunFrame(World world)
    {
        // Steps call contact listeners, which may remove bodies. Counting down by index tolerates
        // that where a foreach would throw, and the inner check skips an index that has fallen off
        // the end.
        for (var i = bodies.Count - 1; i >= 0; i--)
            if (i < bodies.Count)
                bodies[i].Step(this, colliders);
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider)
    {
        colliders.Remove(collider);
        foreach (var body in bodies) body.Forget(collider);
    }

    internal void Add(RigidBody body) => bodies.Add(body);

    internal void Remove(RigidBody body) => bodies.Remove(body);
}
