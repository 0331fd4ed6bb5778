using System.Numerics;
using System.Runtime.CompilerServices;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The highest point of some meshes above each cell of a grid on the ground. An empty cell has the height 0.</summary>
sealed class HeightMap(float cellSize)
{
    /// <summary>Row by row, for the cells within <see cref="Bounds"/>.</summary>
    float[] heights = [];

    /// <summary>The first and last cell that a mesh covers, along x and along z.</summary>
    public (int Left, int Right, int Back, int Front) Bounds { get; private set; } = (0, -1, 0, -1);

    public bool IsEmpty => heights.Length == 0;

    public float this[int x, int z] => IndexOf(x, z) is >= 0 and var index ? heights[index] : 0;

    /// <param name="minHeight">The mesh counts as at least this high wherever it is.</param>
    /// <param name="surfaces">Adds only the triangles with one of these surfaces.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Mesh mesh, in Matrix4x4 place, float minHeight, Surface[]? surfaces = null)
    {
        if (mesh.Vertices.Length == 0) return;
        var corners = new Vector3[mesh.Vertices.Length];
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = Vector3.Transform(mesh.Vertices[i].Position, place);
            min = Vector3.MinNative(min, corners[i]);
            max = Vector3.MaxNative(max, corners[i]);
        }
        Include(CellOf(min.X), CellOf(max.X), CellOf(min.Z), CellOf(max.Z));
        for (var i = 0; i < mesh.Indexes.Length; i += 3)
            if (surfaces == null || surfaces.Contains(mesh.Vertices[mesh.Indexes[i]].Surface))
                AddTriangle(corners[mesh.Indexes[i]], corners[mesh.Indexes[i + 1]], corners[mesh.Indexes[i + 2]], minHeight);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void AddTriangle(Vector3 a, Vector3 b, Vector3 c, float minHeight)
    {
        var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / (cellSize * 0.7f)) + 1;
        var (towardB, towardC) = ((b - a) / steps, (c - a) / steps);
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps - i; j++)
            {
                var point = a + towardB * i + towardC * j;
                var index = IndexOf(CellOf(point.X), CellOf(point.Z));
                if (index >= 0) heights[index] = float.MaxNative(heights[index], float.MaxNative(point.Y, minHeight));
            }
    }

    void Include(int left, int right, int back, int front)
    {
        var (old, oldHeights) = (Bounds, heights);
        Bounds = IsEmpty
            ? (left, right, back, front)
            : (Math.Min(left, old.Left), Math.Max(right, old.Right), Math.Min(back, old.Back), Math.Max(front, old.Front));
        if (Bounds == old) return;
        heights = new float[(Bounds.Right - Bounds.Left + 1) * (Bounds.Front - Bounds.Back + 1)];
        var oldWidth = old.Right - old.Left + 1;
        for (var z = old.Back; z <= old.Front; z++)
            Array.Copy(oldHeights, (z - old.Back) * oldWidth, heights, IndexOf(old.Left, z), oldWidth);
    }

    int CellOf(float position) => (int)MathF.Round(position / cellSize);

    /// <summary>Negative outside the bounds.</summary>
    int IndexOf(int x, int z)
    {
        var (left, right, back, front) = Bounds;
        return x < left || x > right || z < back || z > front ? -1 : (z - back) * (right - left + 1) + x - left;
    }
}
