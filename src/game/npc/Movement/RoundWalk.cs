using Quarnel.Engine;

namespace Quarnel;

/// <summary>A route of points that is walked in a loop.</summary>
sealed class RoundWalk
{
    readonly List<Transform> GoRoundList = [];
    /// <summary>Counts the legs walked.</summary>
    int RoundsIndex;

    public void Start(IEnumerable<Transform> points)
    {
        Stop();
        GoRoundList.AddRange(points);
    }

    public void Stop()
    {
        GoRoundList.Clear();
        RoundsIndex = 0;
    }

    /// <summary>Sends the walker on once it has finished a leg.</summary>
    public void UpdateGoRound(Walker walker)
    {
        if (GoRoundList.Count == 0 || !walker.HasArrived) return;
        var point = GoRoundList[RoundsIndex++ % GoRoundList.Count].Record;
        if (point != walker.Point) walker.GoTo(point);
    }
}
