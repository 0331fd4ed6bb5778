using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Walkable ground: flat or sloped plates, each in one of 32 areas, minus obstacles. The ground is divided into adjacent
/// rectangles, and paths are found through chains of them.
/// </summary>
public sealed class NavMesh
{
    const float LookupSize = 8;

    readonly record struct Plate(Vector2 Min, Vector2 Max, float Height, Vector2 Slope, int Area);

    /// <summary>A rectangle of ground and the portals to its neighbours.</summary>
    internal sealed class Region(int plate, Vector2 min, Vector2 max, int area)
    {
        public readonly int Plate = plate, Area = area;
        public readonly Vector2 Min = min, Max = max;
        public readonly List<Portal> Portals = [];

        public float Size => (Max.X - Min.X) * (Max.Y - Min.Y);

        public Vector2 Nearest(Vector2 point) => Vector2.Clamp(point, Min, Max);
    }

    /// <summary>The shared edge of two rectangles; A is on the left when passing through.</summary>
    internal readonly record struct Portal(int To, Vector2 A, Vector2 B);

    readonly List<Plate> plates = [];
    readonly List<Box> obstacles = [];
    readonly List<Region> regions = [];
    readonly float cell;
    readonly float step;
    readonly float radius;
    readonly float minIslandArea;
    readonly Dictionary<(int, int), List<int>> lookup = [];

    /// <param name="cell">Cell size of the grid that obstacles are rasterized on.</param>
    /// <param name="step">Maximum height difference between two connected plates.</param>
    /// <param name="radius">Clearance around obstacles.</param>
    /// <param name="minIslandArea">Isolated ground with a smaller area is dropped, such as the gap behind a cupboard.</param>
    public NavMesh(float cell = 0.5f, float step = 0.4f, float radius = 0.3f, float minIslandArea = 0) =>
        (this.cell, this.step, this.radius, this.minIslandArea) = (cell, step, radius, minIslandArea);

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
        for (var i = 0; i < plates.Count; i++) CutPlate(i);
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

    internal float HeightAt(Region region, Vector2 point) => HeightAt(region.Plate, point);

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
                var place = new Vector3(at.X, HeightAt(region, at), at.Y);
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
    public bool TryStandAt(Vector3 point, int mask, out Vector3 ground)
    {
        const float Tolerance = 0.15f;
        return TrySnap(point, out ground, mask, step) && (ground - point with { Y = ground.Y }).Length() <= Tolerance * cell;
    }

    /// <summary>Follows a straight line over the ground and returns where it ends: at the target or at an edge.</summary>
    public Vector3 Trace(Vector3 from, Vector3 to, int mask)
    {
        var line = (to - from) with { Y = 0 };
        var steps = (int)MathF.Ceiling(line.Length() / (cell / 2));
        var at = from;
        for (var i = 1; i <= steps; i++)
        {
            if (!TryStandAt((from + line * i / steps) with { Y = at.Y }, mask, out var next)) break;
            at = next;
        }
        return at;
    }

    float HeightAt(int plate, Vector2 point) =>
        plates[plate].Height + Vector2.Dot(point - plates[plate].Min, plates[plate].Slope);

    void CutPlate(int index)
    {
        var plate = plates[index];
        var size = (plate.Max - plate.Min) / cell - new Vector2(0.01f);
        var (width, depth) = ((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        if (width <= 0 || depth <= 0) return;
        var isFree = new bool[width * depth];
        Array.Fill(isFree, true);
        foreach (var box in obstacles) Carve(box);
        for (var z = 0; z < depth; z++)
            for (var x = 0; x < width; x++)
            {
                if (!isFree[z * width + x]) continue;
                var endX = x;
                while (endX < width && isFree[z * width + endX]) endX++;
                var endZ = z + 1;
                while (endZ < depth && Enumerable.Range(x, endX - x).All(i => isFree[endZ * width + i])) endZ++;
                for (var row = z; row < endZ; row++) Array.Fill(isFree, false, row * width + x, endX - x);
                regions.Add(new Region(index, Corner(x, z), Corner(endX, endZ), plate.Area));
            }

        Vector2 Corner(int x, int z) => Vector2.Min(plate.Min + new Vector2(x, z) * cell, plate.Max);

        void Carve(Box box)
        {
            var min = new Vector2(box.Min.X - radius, box.Min.Z - radius);
            var max = new Vector2(box.Max.X + radius, box.Max.Z + radius);
            var height = HeightAt(index, Vector2.Clamp((min + max) / 2, plate.Min, plate.Max));
            if (box.Max.Y < height + 0.1f || box.Min.Y > height + 1.7f) return;
            var (fromX, toX) = Cells(min.X - plate.Min.X, max.X - plate.Min.X, width);
            var (fromZ, toZ) = Cells(min.Y - plate.Min.Y, max.Y - plate.Min.Y, depth);
            for (var z = fromZ; z < toZ; z++)
                for (var x = fromX; x < toX; x++)
                    isFree[z * width + x] = false;
        }
    }

    /// <summary>The range of cells whose centers lie between two coordinates.</summary>
    (int From, int To) Cells(float from, float to, int count) =>
        (Math.Max(0, (int)MathF.Floor(from / cell + 0.5f)), Math.Min(count, (int)MathF.Ceiling(to / cell - 0.5f)));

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
        if (MathF.Abs(HeightAt(first, center) - HeightAt(second, center)) > step) return;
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
