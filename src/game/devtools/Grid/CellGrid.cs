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

    readonly Dictionary<Cell, float> floorHeights = [];

    /// <summary>The different floor heights, from the top down.</summary>
    readonly float[] floors;

    public CellGrid(int length, int width, string mapId, IEnumerable<MeshData> regions)
    {
        Length = length;
        Width = width;
        foreach (var region in regions)
        {
            var height = RegionHeight.Of(mapId, region.saveName) - BoxHalfHeight;
            foreach (var cell in CellsOf(region))
                floorHeights[cell] = Math.Max(floorHeights.GetValueOrDefault(cell, height), height);
        }
        floors = [.. floorHeights.Values.Append(0).Distinct().OrderDescending()];
    }

    /// <summary>The number of cells along x.</summary>
    public int Length { get; }

    /// <summary>The number of cells along z.</summary>
    public int Width { get; }

    /// <summary>A region's cells, without those outside the grid.</summary>
    public IEnumerable<Cell> CellsOf(MeshData region) =>
        region.areaMeshData.Select(cell => new Cell(cell.x, cell.z)).Where(Contains);

    public Vector3 FloorOf(Cell cell) => new(cell.X, floorHeights.GetValueOrDefault(cell), cell.Z);

    /// <summary>The first cell whose floor a ray meets; null outside the grid and on the wall below a terrace.</summary>
    public Cell? CellAt(Ray ray)
    {
        foreach (var height in floors)
        {
            var cell = CellAt(ray, height);
            if (Contains(cell) && FloorOf(cell).Y == height) return cell;
        }
        return null;
    }

    /// <summary>Whether a ray passes beside the grid at every floor height.</summary>
    public bool IsMissedBy(Ray ray) => CellAt(ray) == null && !Contains(CellAt(ray, 0));

    /// <summary>Draws the lines between the cells, on the ground and on every other floor.</summary>
    internal void DrawLines(MeshRenderer renderer)
    {
        var mesh = new CellMesh();
        if (Length > 0 && Width > 0)
        {
            for (var x = 0; x <= Length; x++) mesh.Add(new(x - 0.5f, 0, (Width - 1) / 2f), LineWidth, Width, Color.White);
            for (var z = 0; z <= Width; z++) mesh.Add(new((Length - 1) / 2f, 0, z - 0.5f), Length, LineWidth, Color.White);
        }
        foreach (var floor in floorHeights.Keys.Select(FloorOf).Where(floor => floor.Y != 0))
        {
            mesh.Add(floor - Vector3.UnitX / 2, LineWidth, 1, Color.White);
            mesh.Add(floor - Vector3.UnitZ / 2, 1, LineWidth, Color.White);
        }
        mesh.ShowIn(renderer);
    }

    static Cell CellAt(Ray ray, float height)
    {
        var point = ray.AtHeight(height);
        return new((int)MathF.Round(point.X), (int)MathF.Round(point.Z));
    }

    bool Contains(Cell cell) => cell.X >= 0 && cell.X < Length && cell.Z >= 0 && cell.Z < Width;
}
