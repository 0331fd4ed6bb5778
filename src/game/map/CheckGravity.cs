using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Drops its object straight down when released and freezes it where it lands.</summary>
public sealed class CheckGravity : Component, ILateUpdate
{
    /// <summary>The height from which the layout tools drop new points.</summary>
    public const float DropHeight = 10;

    /// <summary>An object that has landed on a collider stays released for at least this long.</summary>
    const float MinFallSeconds = 1;

    RigidBody body = null!;
    float? floor;
    float time;

    /// <summary>The horizontal position that is kept during the fall.</summary>
    public Vector3 lastPos { get; set; }

    /// <param name="floorHeight">Where the fall ends at the latest. The floors of a map have no colliders.</param>
    public void Release(float? floorHeight = null)
    {
        lastPos = Transform.LocalPosition;
        floor = floorHeight;
        time = 0;
        body.IsKinematic = false;
    }

    /// <summary>Ends a fall at once, on the floor if it has one.</summary>
    public void Land()
    {
        if (body.IsKinematic) return;
        Transform.LocalPosition = lastPos with { Y = floor ?? Transform.LocalPosition.Y };
        Freeze();
    }

    public void LateUpdate()
    {
        if (body.IsKinematic) return;
        time += World.Time.Delta;
        var nowY = Transform.LocalPosition.Y;
        Transform.LocalPosition = lastPos with { Y = nowY };
        if (nowY <= floor) Land();
        else if (time > MinFallSeconds && body.Velocity.Y == 0) Freeze();
    }

    protected override void Awake()
    {
        body = Object.GetOrAdd<RigidBody>();
        body.Mass = 500;
        Freeze();
    }

    void Freeze()
    {
        body.IsKinematic = true;
        body.Velocity = default;
    }
}
