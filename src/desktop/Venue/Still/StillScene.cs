using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Sorts the meshes of the venue into those that rest, which are drawn cell by cell however many they are, and those that move,
/// shine or are transparent, which are drawn one by one until they rest again.
/// </summary>
sealed class StillScene : IDisposable
{
    const float CellSize = 12;
    const double RestsAfter = 0.4;

    readonly Dictionary<(int X, int Z, int Layer), StillCell> cells = [];
    readonly List<StillThing> things = [];
    readonly List<MeshRenderer> moving = [];
    readonly List<Box> changes = [];
    readonly List<StillCell> found = [];
    int listVersion = -1;
    bool isLight;

    /// <summary>What does not rest now.</summary>
    public IReadOnlyList<MeshRenderer> Moving => moving;

    /// <summary>The boxes in which resting things came or went since the last frame.</summary>
    public IReadOnlyList<Box> Changes => changes;

    /// <summary>Takes up what happened in the last frame.</summary>
    /// <param name="light">Takes the meshes with fewer corners.</param>
    public void Update(World world, bool light)
    {
        changes.Clear();
        moving.Clear();
        var list = world.Service<DrawList>().Meshes;
        if (list.Version != listVersion)
        {
            listVersion = list.Version;
            DropLost();
            TakeNew(list);
        }
        if (light != isLight) SpoilAll();
        isLight = light;
        var now = world.Time.RealNow;
        foreach (var thing in things) Sort(thing, now);
        if (changes.Count > 0) Refresh();
    }

    /// <summary>The cells that a view shows, until the next call.</summary>
    public List<StillCell> In(in ViewFrame view, int layers)
    {
        found.Clear();
        foreach (var cell in cells.Values)
            if ((cell.LayerMask & layers) != 0 && view.Shows(cell.Bounds))
                found.Add(cell);
        return found;
    }

    public void Dispose()
    {
        foreach (var cell in cells.Values) cell.Dispose();
    }

    void TakeNew(Roster<MeshRenderer> list)
    {
        foreach (var renderer in list)
        {
            if (renderer.Handle != null) continue;
            var thing = new StillThing(renderer);
            renderer.Handle = thing;
            things.Add(thing);
        }
    }

    void DropLost() => things.RemoveAll(thing =>
    {
        if (thing.Renderer.IsWorking) return false;
        thing.Renderer.Handle = null;
        Lift(thing);
        return true;
    });

    void Sort(StillThing thing, double now)
    {
        if (thing.HasChanged(now)) Lift(thing);
        if (thing.Cell != null) return;
        if (now - thing.ChangedAt > RestsAfter && thing.CanRest) Rest(thing);
        else moving.Add(thing.Renderer);
    }

    void Rest(StillThing thing)
    {
        thing.Bounds = thing.Renderer.Bounds;
        var middle = thing.Bounds.Centre;
        var key = ((int)MathF.Floor(middle.X / CellSize), (int)MathF.Floor(middle.Z / CellSize), thing.Renderer.Object.Layer);
        if (!cells.TryGetValue(key, out var cell)) cells[key] = cell = new StillCell(key.Layer);
        cell.Add(thing);
        changes.Add(thing.Bounds);
    }

    void Lift(StillThing thing)
    {
        if (thing.Cell == null) return;
        thing.Cell.Remove(thing);
        changes.Add(thing.Bounds);
    }

    void SpoilAll()
    {
        foreach (var cell in cells.Values)
        {
            cell.Spoil();
            changes.Add(cell.Bounds);
        }
    }

    void Refresh()
    {
        foreach (var (key, cell) in cells)
        {
            if (cell.IsEmpty)
            {
                cells.Remove(key);
                cell.Dispose();
                continue;
            }
            cell.Refresh(isLight);
        }
    }
}
