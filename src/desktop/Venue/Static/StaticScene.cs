/*
 * Update runs once per frame and splits the tracked meshes in two: those at rest long enough are
 * batched in cells, keyed by ground square and layer, and the others go to Moving. A mesh leaves
 * its cell when it changes and may join one again later. Both steps put its bounds in Changes, and
 * any entry there makes Update finish by refreshing the cells, from which In then picks.
 */
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Splits the venue's meshes into static ones, which are batched per cell, and moving, emissive or transparent ones, which are
/// drawn individually until they become static again.
/// </summary>
sealed class StaticScene : IDisposable
{
    const float CellSize = 12;
    /// <summary>
    /// A mesh that changed at 10.0 is still drawn alone at 10.3 and may join a cell at 10.5. One
    /// not yet seen to change has ChangedAt at double.MinValue, so it may join in its first frame.
    /// </summary>
    const double StaticAfterSeconds = 0.4;

    readonly Dictionary<(int X, int Z, int Layer), StaticCell> cells = [];
    readonly List<TrackedMesh> items = [];
    readonly HashSet<MeshRenderer> tracked = [];
    readonly List<MeshRenderer> moving = [];
    readonly List<Box> changes = [];
    readonly List<StaticCell> found = [];
    int listVersion = -1;
    bool isLowDetail;

    public IReadOnlyList<MeshRenderer> Moving => moving;

    /// <summary>Regions in which static meshes were added or removed since the last frame.</summary>
    public IReadOnlyList<Box> Changes => changes;

    /// <summary>Applies the scene changes since the last frame.</summary>
    public void Update(IndexedSet<MeshRenderer> list, double now, bool lowDetail)
    {
        changes.Clear();
        moving.Clear();
        if (list.Version != listVersion)
        {
            listVersion = list.Version;
            DropLost(list);
            TrackNew(list);
        }
        // The boxes this adds to changes make Refresh run below even if no mesh changed, and by
        // then the new isLowDetail is stored.
        if (lowDetail != isLowDetail) InvalidateAll();
        isLowDetail = lowDetail;
        foreach (var item in items) Sort(item, now);
        if (changes.Count > 0) Refresh();
    }

    /// <summary>The cells visible in a view. The list is reused by the next call.</summary>
    public List<StaticCell> In(in ViewFrame view, int layers)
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

    void TrackNew(IndexedSet<MeshRenderer> list)
    {
        foreach (var renderer in list)
            if (tracked.Add(renderer))
                items.Add(new TrackedMesh(renderer));
    }

    void DropLost(IndexedSet<MeshRenderer> list) => items.RemoveAll(item =>
    {
        if (list.Contains(item.Renderer)) return false;
        tracked.Remove(item.Renderer);
        RemoveFromCell(item);
        return true;
    });

    void Sort(TrackedMesh item, double now)
    {
        // HasChanged remembers what it saw, so it may be asked only once per frame. Tinted water
        // reports a change but keeps its old ChangedAt, so it can leave and rejoin within this
        // call.
        if (item.HasChanged(now)) RemoveFromCell(item);
        if (item.Cell != null) return;
        if (now - item.ChangedAt > StaticAfterSeconds && item.CanBeStatic) AddToCell(item);
        else moving.Add(item.Renderer);
    }

    void AddToCell(TrackedMesh item)
    {
        item.Bounds = item.Renderer.Bounds;
        var center = item.Bounds.Center;
        // Floor keeps the squares equal across zero: X = -3 gives -1 and X = 3 gives 0, where a
        // bare cast would put both in 0.
        var key = ((int)MathF.Floor(center.X / CellSize), (int)MathF.Floor(center.Z / CellSize), item.Renderer.Object.Layer);
        if (!cells.TryGetValue(key, out var cell)) cells[key] = cell = new StaticCell(key.Layer);
        cell.Add(item);
        changes.Add(item.Bounds);
    }

    void RemoveFromCell(TrackedMesh item)
    {
        if (item.Cell == null) return;
        item.Cell.Remove(item);
        changes.Add(item.Bounds);
    }

    void InvalidateAll()
    {
        foreach (var cell in cells.Values)
        {
            cell.Invalidate();
            changes.Add(cell.Bounds);
        }
    }

    void Refresh()
    {
        foreach (var (key, cell) in cells)
        {
            if (cell.IsEmpty)
            {
                // Dictionary allows removal during a foreach; adding a cell here would throw.
                cells.Remove(key);
                cell.Dispose();
                continue;
            }
            cell.Refresh(isLowDetail);
        }
    }
}
