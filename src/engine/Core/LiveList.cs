namespace Quarnel.Engine;

/// <summary>A list that may change while it is walked: what leaves is skipped, what joins comes in the next round.</summary>
sealed class LiveList<T> where T : class
{
    readonly List<T?> items = [];
    readonly Dictionary<T, int> places = new(ReferenceEqualityComparer.Instance);
    bool hasHoles;
    int depth;

    public void Add(T item)
    {
        if (places.TryAdd(item, items.Count)) items.Add(item);
    }

    public void Remove(T item)
    {
        if (!places.Remove(item, out var place)) return;
        items[place] = null;
        hasHoles = true;
    }

    /// <summary>Calls each item in the order of joining. An error ends that item's call only.</summary>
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
        if (hasHoles && depth == 0) Close();
    }

    void Close()
    {
        hasHoles = false;
        var kept = 0;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { } item) continue;
            items[kept] = item;
            places[item] = kept++;
        }
        items.RemoveRange(kept, items.Count - kept);
    }
}
