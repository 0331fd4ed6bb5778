using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Rotates its object at constant speed, such as the rays behind a prize.</summary>
public sealed class Turning : Component, IUpdate
{
    /// <summary>Degrees per second around x, y and z.</summary>
    public Vector3 Speed { get; set; } = new(0, 0, 8);

    public void Update() => Transform.LocalRotation *= Angles.ToRotation(Speed * World.Time.RealDelta);
}
