using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Moves its object by velocity and gravity until something solid is in the way, and tells of what its colliders touch. Bodies
/// keep upright: shapes count as the boxes around them.
/// </summary>
public sealed class RigidBody : Component
{
    /// <summary>Gap that is kept to solid things, and within which two things touch.</summary>
    const float Skin = 0.01f;

    readonly HashSet<Collider> touched = [], touching = [];
    readonly List<Collider> own = [];

    /// <summary>Moved by the game alone; physics leaves it where it is.</summary>
    public bool IsKinematic { get; set; }

    public bool UseGravity { get; set; } = true;

    public Vector3 Velocity { get; set; }

    public float Mass { get; set; } = 1;

    protected override void OnEnable()
    {
        World.Service<Physics>().Add(this);
        foreach (var collider in Object.GetAllBelow<Collider>(includeInactive: true)) collider.Body = this;
    }

    protected override void OnDisable() => World.Service<Physics>().Remove(this);

    internal void Forget(Collider collider) => touched.Remove(collider);

    internal void Step(Physics physics, List<Collider> colliders)
    {
        own.Clear();
        foreach (var collider in colliders)
            if (collider.Body == this)
                own.Add(collider);
        if (!IsKinematic)
        {
            if (UseGravity) Velocity += physics.Gravity * GameTime.FixedStep;
            for (var axis = 0; axis < 3; axis++) Move(axis, Velocity[axis] * GameTime.FixedStep, colliders);
        }
        Tell(colliders);
    }

    void Move(int axis, float way, List<Collider> colliders)
    {
        if (way == 0) return;
        var free = way;
        foreach (var mine in own)
        {
            if (mine.IsTrigger) continue;
            foreach (var other in colliders)
                if (!other.IsTrigger && other.Body != this)
                    free = Free(mine.Bounds, other.Bounds, axis, free);
        }
        if (free != way)
        {
            var velocity = Velocity;
            velocity[axis] = 0;
            Velocity = velocity;
        }
        var step = Vector3.Zero;
        step[axis] = free;
        Transform.Position += step;
    }

    /// <summary>How far a box can go along an axis before it meets another; boxes that overlap already do not hold each other.</summary>
    static float Free(Box mine, Box other, int axis, float way)
    {
        for (var side = 0; side < 3; side++)
            if (side != axis && (mine.Max[side] <= other.Min[side] + Skin || mine.Min[side] >= other.Max[side] - Skin))
                return way;
        var gap = way > 0 ? other.Min[axis] - mine.Max[axis] : mine.Min[axis] - other.Max[axis];
        if (gap < -2 * Skin || gap - Skin >= MathF.Abs(way)) return way;
        return MathF.Max(gap - Skin, 0) * MathF.Sign(way);
    }

    void Tell(List<Collider> colliders)
    {
        touching.Clear();
        foreach (var mine in own)
        {
            var reach = new Box(mine.Bounds.Min - new Vector3(2 * Skin), mine.Bounds.Max + new Vector3(2 * Skin));
            foreach (var other in colliders)
                if (other.Body != this && reach.Touches(other.Bounds))
                    touching.Add(other);
        }
        foreach (var other in touching)
            if (!touched.Contains(other))
                Tell(other, static (listener, contact) => listener.OnContactBegin(contact));
        foreach (var other in touched)
            if (!touching.Contains(other))
                Tell(other, static (listener, contact) => listener.OnContactEnd(contact));
        touched.Clear();
        foreach (var other in touching)
            if (other.IsAlive())
                touched.Add(other);
    }

    void Tell(Collider other, Action<IContactListener, Contact> call)
    {
        if (own.Count == 0) return;
        var isTrigger = other.IsTrigger || own.TrueForAll(static collider => collider.IsTrigger);
        Handlers.Tell(Object, new Contact(other, isTrigger), call);
        if (other.Body == null) Handlers.Tell(other.Object, new Contact(own[0], isTrigger), call);
    }
}

/// <summary>A touch with another collider; when either side is a trigger they pass through each other.</summary>
public readonly record struct Contact(Collider Other, bool IsTrigger);

/// <summary>Hears when its object begins and ends to touch another; one of the two needs a <see cref="RigidBody"/>.</summary>
public interface IContactListener
{
    void OnContactBegin(Contact contact);

    void OnContactEnd(Contact contact);
}
