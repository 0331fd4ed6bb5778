using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Drops its object straight down when released and freezes it where it lands.</summary>
public sealed class CheckGravity : Component, IUpdate
{
    /// <summary>The height from which the layout tools drop objects.</summary>
    public const float DropHeight = 10;

    /// <summary>Minimum duration of a fall, in seconds.</summary>
    const float MinFallSeconds = 1;

    RigidBody body = null!;
    float lastY, time;

    /// <summary>The horizontal position that is kept during the fall.</summary>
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
        else if (time > MinFallSeconds) (time, body.IsKinematic) = (0, true);
    }

    protected override void Awake()
    {
        body = Object.GetOrAdd<RigidBody>();
        (body.IsKinematic, body.Mass) = (true, 500);
    }
}
