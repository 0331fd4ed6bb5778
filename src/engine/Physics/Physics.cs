using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Where a ray met a collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>Every collider and body of a world: ray casts, overlap tests, and falling things.</summary>
public sealed class Physics : IFrameWork
{
    public const int DefaultLayers = ~0;

    readonly List<Collider> colliders = [];
    readonly List<RigidBody> bodies = [];

    public Phase Phase => Phase.Physics;

    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>The first collider on the way of a ray; triggers count as well.</summary>
    public bool RayCast(Ray ray, out RayHit hit, float reach = float.MaxValue, int layers = DefaultLayers)
    {
        hit = default;
        foreach (var collider in colliders)
        {
            if ((layers >> collider.Object.Layer & 1) == 0 || !collider.Hit(ray, reach, out var there)) continue;
            (hit, reach) = (there, there.Distance);
        }
        return hit.Collider != null;
    }

    /// <summary>Everything on the way of a ray, the nearest first.</summary>
    public List<RayHit> RayCastAll(Ray ray, float reach = float.MaxValue, int layers = DefaultLayers)
    {
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
            if ((layers >> collider.Object.Layer & 1) != 0 && collider.Hit(ray, reach, out var hit))
                hits.Add(hit);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>The colliders whose boxes reach into a sphere.</summary>
    public List<Collider> OverlapSphere(Vector3 centre, float radius, int layers = DefaultLayers) =>
        colliders.FindAll(collider => (layers >> collider.Object.Layer & 1) != 0 &&
            Vector3.DistanceSquared(Vector3.Clamp(centre, collider.Bounds.Min, collider.Bounds.Max), centre) <= radius * radius);

    public List<Collider> OverlapBox(Box box, int layers = DefaultLayers) =>
        colliders.FindAll(collider => (layers >> collider.Object.Layer & 1) != 0 && collider.Bounds.Touches(box));

    public void RunFrame(World world)
    {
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
