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

    /// <summary>The point to head for if the walker has finished the previous leg; otherwise null.</summary>
    public PointRecord? NextPoint(Walker walker)
    {
        if (route.Count == 0 || !walker.HasArrived) return null;
        var point = route[next++ % route.Count].Record;
        return point == walker.Point ? null : point;
    }
}
