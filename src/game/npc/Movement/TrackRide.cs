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
        var (from, at, step) = (transform.Position, transform.Position, speed * deltaSeconds);
        while (route.TryPeek(out var next) && Vector3.Distance(at, next) is var distance && step > 0)
        {
            at = distance > step ? Vector3.Lerp(at, next, step / distance) : route.Dequeue();
            step -= distance;
        }
        transform.Position = at;
        if ((at - from) with { Y = 0 } is var course && course != default)
            transform.Rotation =
                Quaternion.Slerp(transform.Rotation, Angles.Facing(course), MathF.Min(deltaSeconds / TurnSeconds, 1));
        return route.Count == 0;
    }
}
