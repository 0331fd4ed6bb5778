using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Collects level rectangles into one mesh, so that thousands of cells are a single object.</summary>
sealed class CellMesh
{
    /// <summary>The height above the floor, which clears rugs and paving.</summary>
    const float Lift = 0.12f;

    const float TileSize = 0.92f;
    const byte Glow = 90;

    readonly List<MeshVertex> vertices = [];
    readonly List<int> indexes = [];

    public void AddTile(Vector3 center, Color color) => Add(center, TileSize, TileSize, color);

    public void Add(Vector3 center, float sizeX, float sizeZ, Color color)
    {
        var first = vertices.Count;
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, 1), (1, -1)])
            vertices.Add(new(center + new Vector3(x * sizeX / 2, Lift, z * sizeZ / 2), Vector3.UnitY, color, Surface.Glow, Glow));
        indexes.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    /// <summary>Replaces a renderer's mesh and frees the old one.</summary>
    public void ShowIn(MeshRenderer renderer)
    {
        var old = renderer.Mesh;
        renderer.Mesh = vertices.Count == 0 ? null : new Mesh(renderer.Name, [.. vertices], [.. indexes]);
        old?.Release();
    }
}
