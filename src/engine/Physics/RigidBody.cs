using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Moves its object by velocity and gravity, stops at solid colliders, and reports contacts. Bodies do not rotate, and every
/// shape is treated as its bounding box.
/// </summary>
public sealed class RigidBody : Component
{
    /// <summary>The gap kept to solid colliders, and the tolerance for contacts.</summary>
    const float Skin = 0.01f;

    readonly HashSet<Collider> touched = [], touching = [];
    readonly List<Collider> own = [];

    /// <summary>A kinematic body is moved only by game code.</summary>
    public bool IsKinematic { get; set; }

    public bool UseGravity { get; set; } = true;

    public Vector3 Velocity { get; set; }

    /// <summary>Has no effect: bodies do not push each other.</summary>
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
        RaiseContacts(colliders);
    }

    void Move(int axis, float distance, List<Collider> colliders)
    {
        if (distance == 0) return;
        var free = distance;
        foreach (var mine in own)
        {
            if (mine.IsTrigger) continue;
            foreach (var other in colliders)
                if (!other.IsTrigger && other.Body != this)
                    free = FreeDistance(mine.Bounds, other.Bounds, axis, free);
        }
        if (free != distance)
        {
            var velocity = Velocity;
            velocity[axis] = 0;
            Velocity = velocity;
        }
        var step = Vector3.Zero;
        step[axis] = free;
        Transform.Position += step;
    }

    /// <summary>
    /// How far a box can move along an axis before it hits another. Boxes that already overlap do not block each other.
    /// </summary>
    static float FreeDistance(Box mine, Box other, int axis, float distance)
    {
        for (var side = 0; side < 3; side++)
            if (side != axis && (mine.Max[side] <= other.Min[side] + Skin || mine.Min[side] >= other.Max[side] - Skin))
                return distance;
        var gap = distance > 0 ? other.Min[axis] - mine.Max[axis] : mine.Min[axis] - other.Max[axis];
        if (gap < -2 * Skin || gap - Skin >= MathF.Abs(distance)) return distance;
        return MathF.Max(gap - Skin, 0) * MathF.Sign(distance);
    }

    void RaiseContacts(List<Collider> colliders)
    {
        touching.Clear();
        foreach (var mine in own)
        {
            var reach = new Box(mine.Bounds.Min - new Vector3(2 * Skin), mine.Bounds.Max + new Vector3(2 * Skin));
            foreach (var other in colliders)
                if (other.Body != this && reach.Intersects(other.Bounds))
                    touching.Add(other);
        }
        foreach (var other in touching)
            if (!touched.Contains(other))
                RaiseContacts(other, static (listener, contact) => listener.OnContactBegin(contact));
        foreach (var other in touched)
            if (!touching.Contains(other))
                RaiseContacts(other, static (listener, contact) => listener.OnContactEnd(contact));
        touched.Clear();
        foreach (var other in touching)
            if (other.IsAlive())
                touched.Add(other);
    }

    void RaiseContacts(Collider other, Action<IContactListener, Contact> call)
    {
        if (own.Count == 0) return;
        var isTrigger = other.IsTrigger || own.TrueForAll(static collider => collider.IsTrigger);
        Handlers.Invoke(Object, new Contact(other, isTrigger), call);
        if (other.Body == null) Handlers.Invoke(other.Object, new Contact(own[0], isTrigger), call);
    }
}

/// <summary>A contact with another collider; if either side is a trigger, they pass through each other.</summary>
public readonly record struct Contact(Collider Other, bool IsTrigger);

/// <summary>Receives the contacts of its object. One of the two objects needs a <see cref="RigidBody"/>.</summary>
public interface IContactListener
{
    void OnContactBegin(Contact contact);

    void OnContactEnd(Contact contact);
}
