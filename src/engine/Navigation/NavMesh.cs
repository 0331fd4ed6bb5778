using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Where people and vehicles can go: flat or sloped plates of ground, each of one of 32 areas, less what stands on them. The
/// ground is cut into rectangles that touch; a way is a chain of rectangles pulled tight round its corners.
/// </summary>
public sealed class NavMesh
{
    const float LookupSize = 8;

    readonly record struct Plate(Vector2 Min, Vector2 Max, float Height, Vector2 Slope, int Area);

    /// <summary>A rectangle of ground with its ways to the next ones.</summary>
    internal sealed class Field(int plate, Vector2 min, Vector2 max, int area)
    {
        public readonly int Plate = plate, Area = area;
        public readonly Vector2 Min = min, Max = max;
        public readonly List<Gate> Gates = [];

        public float Size => (Max.X - Min.X) * (Max.Y - Min.Y);

        public Vector2 Nearest(Vector2 point) => Vector2.Clamp(point, Min, Max);
    }

    /// <summary>The shared edge of two rectangles; seen when walking through, A is at the left.</summary>
    internal readonly record struct Gate(int To, Vector2 A, Vector2 B);

    readonly List<Plate> plates = [];
    readonly List<Box> blocks = [];
    readonly List<Field> fields = [];
    readonly float cell;
    readonly float step;
    readonly float radius;
    readonly float leastIsland;
    readonly Dictionary<(int, int), List<int>> lookup = [];

    /// <param name="cell">Side of the squares that the ground is cut by.</param>
    /// <param name="step">Difference in height that feet can take from one plate to the next.</param>
    /// <param name="radius">How far walkers keep from what stands on the ground.</param>
    /// <param name="leastIsland">Ground that is smaller and leads nowhere is left out: the gap behind a cupboard.</param>
    public NavMesh(float cell = 0.5f, float step = 0.4f, float radius = 0.3f, float leastIsland = 0) =>
        (this.cell, this.step, this.radius, this.leastIsland) = (cell, step, radius, leastIsland);

    internal IReadOnlyList<Field> Fields => fields;

    /// <summary>Adds level ground.</summary>
    public NavMesh AddGround(float minX, float minZ, float maxX, float maxZ, float height = 0, int area = 0) =>
        AddSlope(minX, minZ, maxX, maxZ, height, default, area);

    /// <summary>
    /// Adds ground that rises by so much a unit along x and z, from the height at its lower corner: ramps and stairs.
    /// </summary>
    public NavMesh AddSlope(float minX, float minZ, float maxX, float maxZ, float height, Vector2 rise, int area = 0)
    {
        plates.Add(new(new(minX, minZ), new(maxX, maxZ), height, rise, area));
        return this;
    }

    /// <summary>Takes out what a thing covers, with room for a walker around it.</summary>
    public NavMesh AddObstacle(Box box)
    {
        blocks.Add(box);
        return this;
    }

    /// <summary>Cuts the ground anew. Call it after the last change and before the first way.</summary>
    public NavMesh Build()
    {
        fields.Clear();
        for (var i = 0; i < plates.Count; i++) CutPlate(i);
        JoinAll();
        if (leastIsland > 0 && DropIslands()) JoinAll();
        return this;
    }

    /// <summary>Takes out the fields from which one comes to little ground only; true when there were some.</summary>
    bool DropIslands()
    {
        var kept = new List<Field>();
        var seen = new bool[fields.Count];
        for (var start = 0; start < fields.Count; start++)
        {
            if (seen[start]) continue;
            seen[start] = true;
            var island = new List<int> { start };
            for (var i = 0; i < island.Count; i++)
                foreach (var gate in fields[island[i]].Gates)
                {
                    if (seen[gate.To]) continue;
                    seen[gate.To] = true;
                    island.Add(gate.To);
                }
            if (island.Sum(i => fields[i].Size) >= leastIsland) kept.AddRange(island.Select(i => fields[i]));
        }
        if (kept.Count == fields.Count) return false;
        fields.Clear();
        fields.AddRange(kept);
        return true;
    }

    void JoinAll()
    {
        lookup.Clear();
        foreach (var field in fields) field.Gates.Clear();
        for (var i = 0; i < fields.Count; i++)
            foreach (var key in KeysOf(fields[i].Min, fields[i].Max))
            {
                if (!lookup.TryGetValue(key, out var there)) lookup[key] = there = [];
                there.Add(i);
            }
        foreach (var there in lookup.Values)
            foreach (var a in there)
                foreach (var b in there)
                    if (a < b) Join(a, b);
    }

    internal float HeightAt(Field field, Vector2 point) => HeightAt(field.Plate, point);

    /// <summary>The nearest ground of the areas in the mask within a distance; −1 when there is none.</summary>
    internal int FindField(Vector3 point, int mask, float reach, out Vector3 nearest)
    {
        var flat = new Vector2(point.X, point.Z);
        var (best, bestDistance) = (-1, reach * reach);
        nearest = point;
        foreach (var key in KeysOf(flat - new Vector2(reach), flat + new Vector2(reach)))
        {
            if (!lookup.TryGetValue(key, out var there)) continue;
            foreach (var i in there)
            {
                var field = fields[i];
                if ((mask >> field.Area & 1) == 0) continue;
                var at = field.Nearest(flat);
                var place = new Vector3(at.X, HeightAt(field, at), at.Y);
                var distance = Vector3.DistanceSquared(place, point);
                if (distance >= bestDistance) continue;
                (best, bestDistance, nearest) = (i, distance, place);
            }
        }
        return best;
    }

    /// <summary>Whether there is ground of these areas within a distance, and where.</summary>
    public bool TrySnap(Vector3 point, out Vector3 nearest, int mask = ~0, float reach = 4) =>
        FindField(point, mask, reach, out nearest) >= 0;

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
        foreach (var box in blocks) TakeOut(box);
        for (var z = 0; z < depth; z++)
            for (var x = 0; x < width; x++)
            {
                if (!isFree[z * width + x]) continue;
                var endX = x;
                while (endX < width && isFree[z * width + endX]) endX++;
                var endZ = z + 1;
                while (endZ < depth && Enumerable.Range(x, endX - x).All(i => isFree[endZ * width + i])) endZ++;
                for (var row = z; row < endZ; row++) Array.Fill(isFree, false, row * width + x, endX - x);
                fields.Add(new Field(index, Corner(x, z), Corner(endX, endZ), plate.Area));
            }

        Vector2 Corner(int x, int z) => Vector2.Min(plate.Min + new Vector2(x, z) * cell, plate.Max);

        void TakeOut(Box box)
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

    /// <summary>The cells of a row whose middles lie between two places.</summary>
    (int From, int To) Cells(float from, float to, int count) =>
        (Math.Max(0, (int)MathF.Floor(from / cell + 0.5f)), Math.Min(count, (int)MathF.Ceiling(to / cell - 0.5f)));

    void Join(int a, int b)
    {
        var (first, second) = (fields[a], fields[b]);
        foreach (var gate in first.Gates)
            if (gate.To == b) return;
        var min = Vector2.Max(first.Min, second.Min);
        var max = Vector2.Min(first.Max, second.Max);
        var size = max - min;
        const float Gap = 0.05f;
        if (size.X < -Gap || size.Y < -Gap || MathF.Max(size.X, size.Y) < cell / 2) return;
        // Plates that lie over each other meet along the middle of what they share.
        if (size.X > size.Y) min.Y = max.Y = (min.Y + max.Y) / 2;
        else min.X = max.X = (min.X + max.X) / 2;
        var middle = (min + max) / 2;
        if (MathF.Abs(HeightAt(first, middle) - HeightAt(second, middle)) > step) return;
        var way = (second.Min + second.Max - first.Min - first.Max) / 2;
        var (left, right) = way.X * (max.Y - min.Y) > way.Y * (max.X - min.X) ? (max, min) : (min, max);
        first.Gates.Add(new(b, left, right));
        second.Gates.Add(new(a, right, left));
    }

    static IEnumerable<(int, int)> KeysOf(Vector2 min, Vector2 max)
    {
        for (var x = (int)MathF.Floor((min.X - 0.1f) / LookupSize); x <= (int)MathF.Floor((max.X + 0.1f) / LookupSize); x++)
            for (var z = (int)MathF.Floor((min.Y - 0.1f) / LookupSize); z <= (int)MathF.Floor((max.Y + 0.1f) / LookupSize); z++)
                yield return (x, z);
    }
}
