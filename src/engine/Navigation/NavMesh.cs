using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Walkable ground: flat or sloped plates, each in one of 32 areas, minus obstacles. The ground is divided into adjacent
/// rectangles, and paths are found through chains of them.
/// </summary>
public sealed class NavMesh
{
    const float LookupSize = 4;

    internal sealed class Plate(Vector2 min, Vector2 max, float height, Vector2 slope, int area)
    {
        public readonly Vector2 Min = min, Max = max;
        public readonly int Area = area;

        public float HeightAt(Vector2 point) => height + Vector2.Dot(point - Min, slope);
    }

    /// <summary>A rectangle of ground and the portals to its neighbours.</summary>
    internal sealed class Region(Plate plate, Vector2 min, Vector2 max, bool isTight)
    {
        public readonly Plate Plate = plate;
        public readonly Vector2 Min = min, Max = max;

        /// <summary>An agent that walks here brushes against an obstacle or sticks out over the edge of the ground.</summary>
        public readonly bool IsTight = isTight;
        public readonly List<Portal> Portals = [];

        public int Area => Plate.Area;

        public float Size => (Max.X - Min.X) * (Max.Y - Min.Y);

        public Vector2 Nearest(Vector2 point) => Vector2.Clamp(point, Min, Max);

        public float HeightAt(Vector2 point) => Plate.HeightAt(point);
    }

    /// <summary>The shared edge of two rectangles; A is on the left when passing through.</summary>
    internal readonly record struct Portal(int To, Vector2 A, Vector2 B);

    readonly List<Plate> plates = [];
    readonly List<Box> obstacles = [];
    readonly List<Region> regions = [];
    readonly float cell;
    readonly float step;
    readonly float radius;
    readonly float clearance;
    readonly float minIslandArea;
    readonly Dictionary<(int, int), List<int>> lookup = [];

    /// <param name="cell">Cell size of the grid that obstacles are rasterized on.</param>
    /// <param name="step">Maximum height difference between two connected plates.</param>
    /// <param name="radius">The distance from obstacles that is not walkable.</param>
    /// <param name="clearance">The distance from obstacles and edges that paths keep where there is room.</param>
    /// <param name="minIslandArea">Isolated ground with a smaller area is dropped, such as the gap behind a cupboard.</param>
    public NavMesh(float cell = 0.5f, float step = 0.4f, float radius = 0.3f, float clearance = 0, float minIslandArea = 0) =>
        (this.cell, this.step, this.radius, this.clearance, this.minIslandArea) = (cell, step, radius, clearance, minIslandArea);

    internal IReadOnlyList<Region> Regions => regions;

    /// <summary>Adds level ground.</summary>
    public NavMesh AddGround(float minX, float minZ, float maxX, float maxZ, float height = 0, int area = 0) =>
        AddSlope(minX, minZ, maxX, maxZ, height, default, area);

    /// <summary>Adds a ramp or stairs. The height is that of the minimum corner; the rise is per unit along x and z.</summary>
    public NavMesh AddSlope(float minX, float minZ, float maxX, float maxZ, float height, Vector2 rise, int area = 0)
    {
        plates.Add(new(new(minX, minZ), new(maxX, maxZ), height, rise, area));
        return this;
    }

    /// <summary>Removes the ground under a box, plus the clearance.</summary>
    public NavMesh AddObstacle(Box box)
    {
        obstacles.Add(box);
        return this;
    }

    /// <summary>Rebuilds the rectangles. Call after the last change and before the first path query.</summary>
    public NavMesh Build()
    {
        regions.Clear();
        var grids = plates.ConvertAll(plate => new PlateGrid(plate, cell));
        foreach (var grid in grids)
            foreach (var box in obstacles)
                grid.Block(box, radius);
        if (clearance > 0) foreach (var grid in grids) grid.MarkTight(clearance, step, grids);
        foreach (var grid in grids) regions.AddRange(grid.Cut());
        JoinAll();
        if (minIslandArea > 0 && DropIslands()) JoinAll();
        return this;
    }

    /// <summary>Removes small disconnected islands. Returns true if there were any.</summary>
    bool DropIslands()
    {
        var kept = new List<Region>();
        var seen = new bool[regions.Count];
        for (var start = 0; start < regions.Count; start++)
        {
            if (seen[start]) continue;
            seen[start] = true;
            var island = new List<int> { start };
            for (var i = 0; i < island.Count; i++)
                foreach (var portal in regions[island[i]].Portals)
                {
                    if (seen[portal.To]) continue;
                    seen[portal.To] = true;
                    island.Add(portal.To);
                }
            if (island.Sum(i => regions[i].Size) >= minIslandArea) kept.AddRange(island.Select(i => regions[i]));
        }
        if (kept.Count == regions.Count) return false;
        regions.Clear();
        regions.AddRange(kept);
        return true;
    }

    void JoinAll()
    {
        lookup.Clear();
        foreach (var region in regions) region.Portals.Clear();
        for (var i = 0; i < regions.Count; i++)
        {
            var keys = new KeyRange(regions[i].Min, regions[i].Max);
            for (var key = 0; key < keys.Count; key++)
            {
                if (!lookup.TryGetValue(keys[key], out var there)) lookup[keys[key]] = there = [];
                there.Add(i);
            }
        }
        foreach (var there in lookup.Values)
            foreach (var a in there)
                foreach (var b in there)
                    if (a < b) Join(a, b);
    }

    /// <summary>The index of the nearest rectangle within reach whose area is in the mask, or −1.</summary>
    internal int FindRegion(Vector3 point, int mask, float reach, out Vector3 nearest)
    {
        var flat = new Vector2(point.X, point.Z);
        var (best, bestDistance) = (-1, reach * reach);
        nearest = point;
        var keys = new KeyRange(flat - new Vector2(reach), flat + new Vector2(reach));
        for (var key = 0; key < keys.Count; key++)
        {
            if (!lookup.TryGetValue(keys[key], out var there)) continue;
            foreach (var i in there)
            {
                var region = regions[i];
                if ((mask >> region.Area & 1) == 0) continue;
                var at = region.Nearest(flat);
                var place = new Vector3(at.X, region.HeightAt(at), at.Y);
                var distance = Vector3.DistanceSquared(place, point);
                if (distance >= bestDistance) continue;
                best = i;
                bestDistance = distance;
                nearest = place;
            }
        }
        return best;
    }

    /// <summary>Finds the nearest ground within reach whose area is in the mask.</summary>
    public bool TrySnap(Vector3 point, out Vector3 nearest, int mask = ~0, float reach = 4) =>
        FindRegion(point, mask, reach, out nearest) >= 0;

    /// <summary>Finds the ground directly at a point, at most one step above or below it.</summary>
    /// <param name="needsRoom">Whether ground beside an obstacle or an edge does not count.</param>
    public bool TryStandAt(Vector3 point, int mask, out Vector3 ground, bool needsRoom = false)
    {
        const float Tolerance = 0.15f;
        var region = FindRegion(point, mask, step, out ground);
        return region >= 0 && !(needsRoom && regions[region].IsTight)
            && (ground - point with { Y = ground.Y }).Length() <= Tolerance * cell;
    }

    /// <summary>Follows a straight line over the ground and returns where it ends: at the target or at an edge.</summary>
    public Vector3 Trace(Vector3 from, Vector3 to, int mask, bool needsRoom = false)
    {
        var line = (to - from) with { Y = 0 };
        var steps = (int)MathF.Ceiling(line.Length() / (cell / 2));
        var at = from;
        for (var i = 1; i <= steps; i++)
        {
            if (!TryStandAt((from + line * i / steps) with { Y = at.Y }, mask, out var next, needsRoom)) break;
            at = next;
        }
        return at;
    }

    void Join(int a, int b)
    {
        var (first, second) = (regions[a], regions[b]);
        foreach (var portal in first.Portals)
            if (portal.To == b) return;
        var min = Vector2.Max(first.Min, second.Min);
        var max = Vector2.Min(first.Max, second.Max);
        var size = max - min;
        const float Gap = 0.05f;
        if (size.X < -Gap || size.Y < -Gap || MathF.Max(size.X, size.Y) < cell / 2) return;
        // Overlapping plates connect along the center line of the overlap.
        if (size.X > size.Y) min.Y = max.Y = (min.Y + max.Y) / 2;
        else min.X = max.X = (min.X + max.X) / 2;
        var center = (min + max) / 2;
        if (MathF.Abs(first.HeightAt(center) - second.HeightAt(center)) > step) return;
        var direction = (second.Min + second.Max - first.Min - first.Max) / 2;
        var (left, right) = direction.X * (max.Y - min.Y) > direction.Y * (max.X - min.X) ? (max, min) : (min, max);
        first.Portals.Add(new(b, left, right));
        second.Portals.Add(new(a, right, left));
    }

    /// <summary>The keys of the lookup cells that a rectangle touches.</summary>
    readonly struct KeyRange
    {
        const float Margin = 0.1f;

        readonly int minX, minZ, depth;

        public KeyRange(Vector2 min, Vector2 max)
        {
            minX = CellOf(min.X - Margin);
            minZ = CellOf(min.Y - Margin);
            depth = CellOf(max.Y + Margin) - minZ + 1;
            Count = (CellOf(max.X + Margin) - minX + 1) * depth;
        }

        public int Count { get; }

        public (int, int) this[int index] => (minX + index / depth, minZ + index % depth);

        static int CellOf(float coordinate) => (int)MathF.Floor(coordinate / LookupSize);
    }
}
