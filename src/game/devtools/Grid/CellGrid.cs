using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A cell of the editor's grid. Its center lies at these layout coordinates.</summary>
public readonly record struct Cell(int X, int Z);

/// <summary>
/// The size of the editor's grid and the floor height of its cells. A map has some 10,000 cells, so they have no colliders and
/// the cell under the pointer is computed.
/// </summary>
public sealed class CellGrid
{
    /// <summary>Half the height of a region's box, whose center <see cref="RegionHeight"/> gives.</summary>
    const float BoxHalfHeight = 0.5f;

    const float LineWidth = 0.05f;

    readonly Dictionary<Cell, float> floorHeights;

    readonly HashSet<Cell> regionCells;

    /// <summary>The different floor heights, from the top down.</summary>
    readonly float[] floors;

    /// <param name="ground">The walkable ground of the scenery.</param>
    public CellGrid(int length, int width, string mapId, IEnumerable<MeshData> regions, IEnumerable<NavPlate> ground)
    {
        Length = length;
        Width = width;
        floorHeights = Highest(regions.SelectMany(region =>
            CellsOf(region).Select(cell => (cell, RegionHeight.Of(mapId, region.saveName) - BoxHalfHeight))));
        regionCells = [.. floorHeights.Keys];
        foreach (var (cell, height) in Highest(ground.SelectMany(CellsOf))) floorHeights.TryAdd(cell, height);
        SpreadHeights();
        floors = [.. floorHeights.Values.DefaultIfEmpty().Distinct().OrderDescending()];
    }

    /// <summary>The number of cells along x.</summary>
    public int Length { get; }

    /// <summary>The number of cells along z.</summary>
    public int Width { get; }

    /// <summary>A region's cells, without those outside the grid.</summary>
    public IEnumerable<Cell> CellsOf(MeshData region) =>
        region.areaMeshData.Select(cell => new Cell(cell.x, cell.z)).Where(Contains);

    public Vector3 FloorOf(Cell cell) => new(cell.X, floorHeights.GetValueOrDefault(cell), cell.Z);

    /// <summary>
    /// The cell whose floor a ray meets; null outside the grid and on the wall below a terrace. Maps are built so that nothing
    /// covers a region, so a region's cell takes precedence over a stair before it.
    /// </summary>
    public Cell? CellAt(Ray ray)
    {
        Cell? other = null;
        foreach (var height in floors)
        {
            var cell = CellAt(ray, height);
            if (!Contains(cell) || FloorOf(cell).Y != height) continue;
            if (regionCells.Contains(cell)) return cell;
            other ??= cell;
        }
        return other;
    }

    /// <summary>Whether a ray meets neither a cell nor the wall below a terrace.</summary>
    public bool IsMissedBy(Ray ray) => CellAt(ray) == null && !Contains(CellAt(ray, floors[^1]));

    /// <summary>Draws the lines between the cells, each at the height of its floor.</summary>
    internal void DrawLines(MeshRenderer renderer)
    {
        var mesh = new CellMesh();
        foreach (var floor in floorHeights.Keys.Select(FloorOf))
        {
            mesh.Add(floor - Vector3.UnitX / 2, LineWidth, 1, Color.White);
            mesh.Add(floor - Vector3.UnitZ / 2, 1, LineWidth, Color.White);
            if ((int)floor.X == Length - 1) mesh.Add(floor + Vector3.UnitX / 2, LineWidth, 1, Color.White);
            if ((int)floor.Z == Width - 1) mesh.Add(floor + Vector3.UnitZ / 2, 1, LineWidth, Color.White);
        }
        mesh.ShowIn(renderer);
    }

    static Dictionary<Cell, float> Highest(IEnumerable<(Cell Cell, float Height)> floors) =>
        floors.GroupBy(floor => floor.Cell, floor => MathF.Round(floor.Height, 2))
            .ToDictionary(group => group.Key, Enumerable.Max);

    static Cell CellAt(Ray ray, float height)
    {
        var point = ray.AtHeight(height);
        return new((int)MathF.Round(point.X), (int)MathF.Round(point.Z));
    }

    IEnumerable<(Cell Cell, float Height)> CellsOf(NavPlate plate)
    {
        var bounds = plate.Bounds;
        for (var x = (int)MathF.Ceiling(bounds.Min.X); x <= bounds.Max.X; x++)
            for (var z = (int)MathF.Ceiling(bounds.Min.Z); z <= bounds.Max.Z; z++)
                if (new Cell(x, z) is var cell && Contains(cell))
                    yield return (cell, plate.HeightAt(new(x, 0, z)));
    }

    /// <summary>Gives each remaining cell, such as a lawn, the height of the nearest known floor.</summary>
    void SpreadHeights()
    {
        var edge = new Queue<Cell>(floorHeights.Keys);
        if (edge.Count == 0 && Contains(default)) edge.Enqueue(default);
        while (edge.TryDequeue(out var cell))
        {
            var height = FloorOf(cell).Y;
            floorHeights.TryAdd(cell, height);
            Cell[] neighbors =
                [new(cell.X - 1, cell.Z), new(cell.X + 1, cell.Z), new(cell.X, cell.Z - 1), new(cell.X, cell.Z + 1)];
            foreach (var next in neighbors)
                if (Contains(next) && floorHeights.TryAdd(next, height))
                    edge.Enqueue(next);
        }
    }

    bool Contains(Cell cell) => cell.X >= 0 && cell.X < Length && cell.Z >= 0 && cell.Z < Width;
}
