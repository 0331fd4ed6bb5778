using System.Collections;

namespace Quarnel.Engine;

/// <summary>Everything that the venue shows in this frame, for whoever draws it.</summary>
public sealed class DrawList
{
    readonly List<Camera> cameras = [];

    /// <summary>The light of the hour; the game sets it as its clock goes on.</summary>
    public DayLight Light { get; set; } = DayLight.At(12);

    public Roster<MeshRenderer> Meshes { get; } = new();

    public Roster<FigureRenderer> Figures { get; } = new();

    public Roster<IBillboards> Billboards { get; } = new();

    public Roster<Lamp> Lamps { get; } = new();

    public Roster<LampRoom> LampRooms { get; } = new();

    /// <summary>In the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        Sort();
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Sort() => cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
}

/// <summary>Things in no certain order that join and leave at once, however many there are.</summary>
public sealed class Roster<T> : IReadOnlyList<T> where T : class
{
    readonly List<T> items = [];
    readonly Dictionary<T, int> places = new(ReferenceEqualityComparer.Instance);

    public int Count => items.Count;

    /// <summary>Rises when something joins or leaves.</summary>
    public int Version { get; private set; }

    public T this[int index] => items[index];

    public bool Contains(T item) => places.ContainsKey(item);

    public void Add(T item)
    {
        if (!places.TryAdd(item, items.Count)) return;
        items.Add(item);
        Version++;
    }

    public void Remove(T item)
    {
        if (!places.Remove(item, out var place)) return;
        var last = items[^1];
        items.RemoveAt(items.Count - 1);
        Version++;
        if (last == item) return;
        items[place] = last;
        places[last] = place;
    }

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();
}
