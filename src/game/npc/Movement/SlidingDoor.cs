using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// An automatic door that is open while a person walks near it. Its children are the leaves. Each retracts along x towards its
/// own origin, so the door needs no room inside the wall.
/// </summary>
public sealed class SlidingDoor : Component, IUpdate
{
    const float SensorRange = 1.5f, SlideSeconds = 0.22f, RetractedScale = 0.1f;

    /// <summary>From 0 (closed) to 1 (open).</summary>
    public float Opening { get; private set; }

    public void Update()
    {
        var direction = Crowd.Instance.IsAnyoneWalkingNear(Transform.Position, SensorRange) ? 1 : -1;
        var opening = Math.Clamp(Opening + direction * World.Time.Delta / SlideSeconds, 0, 1);
        if (opening == Opening) return;
        Opening = opening;
        foreach (var leaf in Transform.Children) leaf.LocalScale = new(float.Lerp(1, RetractedScale, opening), 1, 1);
    }
}
