using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One passage along a <see cref="NavTrack"/>. It keeps its route, so the track may be replaced meanwhile.</summary>
sealed class TrackRide(NavTrack track)
{
    const float TurnSeconds = 0.06f;

    readonly Queue<Vector3> route = new(track.Route());
    readonly float speed = track.Speed;

    /// <summary>Returns true once the end is reached.</summary>
    public bool Advance(Transform transform, float deltaSeconds)
    {
        var from = transform.Position;
        var at = from;
        var step = speed * deltaSeconds;
        while (step > 0 && route.TryPeek(out var next))
        {
            var distance = Vector3.Distance(at, next);
            at = distance > step ? Vector3.Lerp(at, next, step / distance) : route.Dequeue();
            step -= distance;
        }
        transform.Position = at;
        var course = (at - from) with { Y = 0 };
        if (course != default)
            transform.Rotation =
                Quaternion.Slerp(transform.Rotation, Angles.Facing(course), MathF.Min(deltaSeconds / TurnSeconds, 1));
        return route.Count == 0;
    }
}
