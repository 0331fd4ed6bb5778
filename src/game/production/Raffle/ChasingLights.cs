using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Turns a ring of lit bulbs in steps, so that the light jumps from one socket to the next.</summary>
public sealed class ChasingLights : Component, IUpdate
{
    const float StepSeconds = 0.4f;

    public float StepDegrees { get; set; }

    public void Update() => Transform.LocalAngles = new Vector3(0, 0, (long)(World.Time.RealNow / StepSeconds) % 2 * StepDegrees);
}
