using System.Collections;

namespace Quarnel.Engine;

/// <summary>The cameras, renderers and lights that are active in this frame.</summary>
public sealed class DrawList
{
    readonly List<Camera> cameras = [];

    /// <summary>The current lighting; the game updates it from its clock.</summary>
    public DayLight Light { get; set; } = DayLight.At(12);

    /// <summary>Set while a loading screen hides a scene that is still being built. No camera is rendered meanwhile.</summary>
    public bool IsCovered { get; set; }

    public IndexedSet<MeshRenderer> Meshes { get; } = new();

    public IndexedSet<FigureRenderer> Figures { get; } = new();

    public IndexedSet<IBillboards> Billboards { get; } = new();

    public IndexedSet<Lamp> Lamps { get; } = new();

    public IndexedSet<LampRoom> LampRooms { get; } = new();

    /// <summary>In rendering order.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        Sort();
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Sort() => cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
}

/// <summary>An unordered set with constant-time add, remove and index access.</summary>
public sealed class IndexedSet<T> : IReadOnlyList<T> where T : class
{
    readonly List<T> items = [];
    readonly Dictionary<T, int> indexes = new(ReferenceEqualityComparer.Instance);

    public int Count => items.Count;

    /// <summary>Incremented on every add and remove.</summary>
    public int Version { get; private set; }

    public T this[int index] => items[index];

    public bool Contains(T item) => indexes.ContainsKey(item);

    public void Add(T item)
    {
        if (!indexes.TryAdd(item, items.Count)) return;
        items.Add(item);
        Version++;
    }

    public void Remove(T item)
    {
        if (!indexes.Remove(item, out var index)) return;
        var last = items[^1];
        items.RemoveAt(items.Count - 1);
        Version++;
        if (last == item) return;
        items[index] = last;
        indexes[last] = index;
    }

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();
}
