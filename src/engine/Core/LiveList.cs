namespace Quarnel.Engine;

/// <summary>
/// A list that may change during iteration: removed items are skipped, added items are visited by the next iteration.
/// </summary>
sealed class LiveList<T> where T : class
{
    readonly List<T?> items = [];
    readonly Dictionary<T, int> indices = new(ReferenceEqualityComparer.Instance);
    bool hasHoles;
    int depth;

    public void Add(T item)
    {
        if (indices.TryAdd(item, items.Count)) items.Add(item);
    }

    public void Remove(T item)
    {
        if (!indices.Remove(item, out var index)) return;
        items[index] = null;
        hasHoles = true;
    }

    /// <summary>Visits the items in insertion order. An exception is logged and does not stop the iteration.</summary>
    public void Run(Action<T> call, bool once = false)
    {
        depth++;
        var count = items.Count;
        for (var i = 0; i < count; i++)
        {
            if (items[i] is not { } item) continue;
            if (once) Remove(item);
            try
            {
                call(item);
            }
            catch (Exception error)
            {
                Log.Error($"{item}: {error}");
            }
        }
        depth--;
        if (hasHoles && depth == 0) Compact();
    }

    void Compact()
    {
        hasHoles = false;
        var kept = 0;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { } item) continue;
            items[kept] = item;
            indices[item] = kept++;
        }
        items.RemoveRange(kept, items.Count - kept);
    }
}
