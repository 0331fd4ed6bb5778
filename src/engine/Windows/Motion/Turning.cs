using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Turns its object evenly: rays behind a prize, a wheel.</summary>
public sealed class Turning : Component, IUpdate
{
    /// <summary>Degrees a second about x, y and z.</summary>
    public Vector3 Speed { get; set; } = new(0, 0, 8);

    public void Update() => Transform.LocalRotation *= Angles.ToRotation(Speed * World.Time.RealDelta);
}
