namespace Quarnel.Utils;

/// <summary>All-pairs shortest paths in a small graph.</summary>
sealed class ShortestPaths(int[,] weights, int count)
{
    /// <summary>This weight or more means no edge.</summary>
    const int NoEdge = 10000;

    readonly int[,] next = NextSteps(weights, count);

    public int Count => count;

    /// <summary>The nodes of the path, excluding the start. Contains only the end if there is no path.</summary>
    public List<int> Find(int start, int end)
    {
        var path = new List<int>();
        for (var at = start; at != end; at = next[at, end]) path.Add(next[at, end]);
        return path;
    }

    static int[,] NextSteps(int[,] weights, int count)
    {
        var (distance, next) = ((int[,])weights.Clone(), new int[count, count]);
        for (var from = 0; from < count; from++)
            for (var to = 0; to < count; to++)
                next[from, to] = to;
        for (var via = 0; via < count; via++)
        {
            for (var from = 0; from < count; from++)
            {
                for (var to = 0; to < count; to++)
                {
                    if (distance[from, via] >= NoEdge || distance[via, to] >= NoEdge) continue;
                    if (distance[from, via] + distance[via, to] >= distance[from, to]) continue;
                    distance[from, to] = distance[from, via] + distance[via, to];
                    next[from, to] = next[from, via];
                }
            }
        }
        return next;
    }
}
