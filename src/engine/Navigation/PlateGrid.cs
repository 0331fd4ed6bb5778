using System.Numerics;

namespace Quarnel.Engine;

/// <summary>One plate of ground, divided into cells. Obstacles block cells, and the rest is cut into rectangles.</summary>
sealed class PlateGrid
{
    const float KneeHeight = 0.1f, HeadHeight = 1.7f;

    /// <summary>Railings stand on the edge of the ground, and are no obstacles of their own.</summary>
    const float RailingWidth = 0.12f;

    /// <summary>The directions in which a cell needs room.</summary>
    static readonly Vector2[] around =
        [.. Enumerable.Range(0, 8).Select(i => Vector2.Transform(Vector2.UnitX, Matrix3x2.CreateRotation(i * MathF.PI / 4)))];

    readonly NavMesh.Plate plate;
    readonly float size;
    readonly int width, depth;
    readonly State[] cells;

    public PlateGrid(NavMesh.Plate plate, float cellSize)
    {
        this.plate = plate;
        size = cellSize;
        var count = (plate.Max - plate.Min) / size - new Vector2(0.01f);
        (width, depth) = (Math.Max(0, (int)MathF.Ceiling(count.X)), Math.Max(0, (int)MathF.Ceiling(count.Y)));
        cells = new State[width * depth];
    }

    enum State : byte { Free, Tight, Blocked }

    /// <summary>Blocks the cells whose centers are within a radius of a box.</summary>
    public void Block(Box box, float radius)
    {
        var min = new Vector2(box.Min.X - radius, box.Min.Z - radius);
        var max = new Vector2(box.Max.X + radius, box.Max.Z + radius);
        var height = plate.HeightAt(Vector2.Clamp((min + max) / 2, plate.Min, plate.Max));
        if (box.Max.Y < height + KneeHeight || box.Min.Y > height + HeadHeight) return;
        var (fromX, toX) = Range(min.X - plate.Min.X, max.X - plate.Min.X, width);
        var (fromZ, toZ) = Range(min.Y - plate.Min.Y, max.Y - plate.Min.Y, depth);
        for (var z = fromZ; z < toZ; z++)
            for (var x = fromX; x < toX; x++)
                cells[z * width + x] = State.Blocked;
    }

    /// <summary>Marks the cells that are less than the clearance from an obstacle or from the edge of all ground.</summary>
    /// <param name="step">Maximum height difference between two connected plates.</param>
    public void MarkTight(float clearance, float step, List<PlateGrid> grids)
    {
        var edgeClearance = clearance + RailingWidth;
        var reach = new Vector2(edgeClearance);
        var nearby = grids.FindAll(grid => grid != this && grid.Touches(plate.Min - reach, plate.Max + reach));
        var cellsInReach = (int)MathF.Ceiling(edgeClearance / size);
        for (var z = 0; z < depth; z++)
            for (var x = 0; x < width; x++)
            {
                ref var cell = ref cells[z * width + x];
                if (cell != State.Free || IsOpen(x, z, cellsInReach)) continue;
                if (!HasRoom(plate.Min + new Vector2(x + 0.5f, z + 0.5f) * size)) cell = State.Tight;
            }

        bool HasRoom(Vector2 center)
        {
            foreach (var direction in around)
                if (IsBlocked(center + direction * clearance) || !IsGround(center + direction * edgeClearance))
                    return false;
            return true;
        }

        bool IsGround(Vector2 point)
        {
            if (Contains(point)) return true;
            var height = plate.HeightAt(point);
            foreach (var grid in nearby)
                if (grid.Contains(point) && MathF.Abs(grid.plate.HeightAt(point) - height) <= step)
                    return true;
            return false;
        }
    }

    public IEnumerable<NavMesh.Region> Cut()
    {
        for (var z = 0; z < depth; z++)
            for (var x = 0; x < width; x++)
            {
                var state = cells[z * width + x];
                if (state == State.Blocked) continue;
                var endX = x + 1;
                while (endX < width && cells[z * width + endX] == state) endX++;
                var length = endX - x;
                var endZ = z + 1;
                while (endZ < depth && !cells.AsSpan(endZ * width + x, length).ContainsAnyExcept(state)) endZ++;
                for (var row = z; row < endZ; row++) cells.AsSpan(row * width + x, length).Fill(State.Blocked);
                yield return new(plate, Corner(x, z), Corner(endX, endZ), state == State.Tight);
            }

        Vector2 Corner(int x, int z) => Vector2.Min(plate.Min + new Vector2(x, z) * size, plate.Max);
    }

    /// <summary>Whether this plate has ground without obstacles all around a cell.</summary>
    /// <param name="reach">In cells.</param>
    bool IsOpen(int x, int z, int reach)
    {
        // The last cells can stick out of the plate.
        if (x < reach || z < reach || x + reach >= width - 1 || z + reach >= depth - 1) return false;
        for (var row = z - reach; row <= z + reach; row++)
            if (cells.AsSpan(row * width + x - reach, 2 * reach + 1).Contains(State.Blocked))
                return false;
        return true;
    }

    bool Touches(Vector2 min, Vector2 max) =>
        max.X >= plate.Min.X && max.Y >= plate.Min.Y && min.X <= plate.Max.X && min.Y <= plate.Max.Y;

    bool Contains(Vector2 point) => Touches(point, point);

    bool IsBlocked(Vector2 point)
    {
        if (!Contains(point)) return false;
        var cell = (point - plate.Min) / size;
        return cells[Math.Min((int)cell.Y, depth - 1) * width + Math.Min((int)cell.X, width - 1)] == State.Blocked;
    }

    /// <summary>The range of cells whose centers lie between two coordinates.</summary>
    (int From, int To) Range(float from, float to, int count) =>
        (Math.Max(0, (int)MathF.Floor(from / size + 0.5f)), Math.Min(count, (int)MathF.Ceiling(to / size - 0.5f)));
}
