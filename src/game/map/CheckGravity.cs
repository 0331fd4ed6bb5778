using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lets a thing fall straight down when it is released, and holds it where it has come to rest.</summary>
public sealed class CheckGravity : Component, IUpdate
{
    /// <summary>The height from which the layout tools let things fall.</summary>
    public const float DropHeight = 10;

    /// <summary>Seconds that a fall counts at least.</summary>
    const float ShortestFall = 1;

    RigidBody body = null!;
    float lastY, time;

    /// <summary>Where it stays while it falls; its height does not count.</summary>
    public Vector3 lastPos { get; set; }

    public void Release()
    {
        lastPos = Transform.LocalPosition;
        body.IsKinematic = false;
    }

    public void Update()
    {
        if (body.IsKinematic) return;
        time += World.Time.Delta;
        var nowY = Transform.LocalPosition.Y;
        Transform.LocalPosition = lastPos with { Y = nowY };
        if (nowY != lastY) lastY = nowY;
        else if (time > ShortestFall) (time, body.IsKinematic) = (0, true);
    }

    protected override void Awake()
    {
        body = Object.GetOrAdd<RigidBody>();
        (body.IsKinematic, body.Mass) = (true, 500);
    }
}
