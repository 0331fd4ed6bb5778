using Quarnel.Engine;

namespace Quarnel;

/// <summary>A route of points that is walked in a loop.</summary>
sealed class RoundWalk
{
    readonly List<Transform> route = [];
    int next;

    public void Start(IEnumerable<Transform> points)
    {
        Stop();
        route.AddRange(points);
    }

    public void Stop()
    {
        route.Clear();
        next = 0;
    }

    /// <summary>Sends the walker on once it has finished a leg.</summary>
    public void UpdateGoRound(Walker walker)
    {
        if (route.Count == 0 || !walker.HasArrived) return;
        var point = route[next++ % route.Count].Record;
        if (point != walker.Point) walker.GoTo(point);
    }
}
