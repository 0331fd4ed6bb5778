namespace Quarnel.Utils;

/// <summary>The shortest ways between all points of a small net.</summary>
sealed class ShortestPaths(int[,] weights, int count)
{
    /// <summary>A weight from here on is no way at all.</summary>
    const int NoWay = 10000;

    readonly int[,] next = NextSteps(weights, count);

    public int Count => count;

    /// <summary>The points after the first one up to the last; without a way the last alone.</summary>
    public List<int> Find(int start, int end)
    {
        var path = new List<int>();
        for (var at = start; at != end;) path.Add(at = next[at, end]);
        return path;
    }

    static int[,] NextSteps(int[,] weights, int count)
    {
        var (distance, next) = ((int[,])weights.Clone(), new int[count, count]);
        for (var from = 0; from < count; from++)
            for (var to = 0; to < count; to++)
                next[from, to] = to;
        for (var over = 0; over < count; over++)
        {
            for (var from = 0; from < count; from++)
            {
                for (var to = 0; to < count; to++)
                {
                    if (distance[from, over] >= NoWay || distance[over, to] >= NoWay) continue;
                    if (distance[from, over] + distance[over, to] >= distance[from, to]) continue;
                    distance[from, to] = distance[from, over] + distance[over, to];
                    next[from, to] = next[from, over];
                }
            }
        }
        return next;
    }
}
