using System.Numerics;
using System.Runtime.CompilerServices;

namespace Quarnel.Engine;

/// <summary>
/// The grid cells that an object blocks. Geometry below knee height, above head height, or animated does not block.
/// </summary>
public sealed class Footprint
{
    public const float CellSize = 0.25f;

    const float KneeHeight = 0.2f, HeadHeight = 1.6f;

    readonly float height, minHeight;

    /// <summary>The first cell of the grid. A row of free cells surrounds the object.</summary>
    readonly int left, near;
    readonly int width, depth;

    /// <summary>Row by row along x.</summary>
    readonly bool[] isBlocked;

    Footprint(SceneObject root, Box bounds)
    {
        height = root.Transform.Position.Y;
        minHeight = root.Get<NavBarrier>() != null ? 0 : KneeHeight;
        (left, near) = (CellOf(bounds.Min.X) - 1, CellOf(bounds.Min.Z) - 1);
        (width, depth) = (CellOf(bounds.Max.X) + 2 - left, CellOf(bounds.Max.Z) + 2 - near);
        isBlocked = new bool[width * depth];
    }

    /// <summary>The minimum corner of each cell.</summary>
    public IEnumerable<Vector2> Cells => BlockedCells.Select(cell => new Vector2(cell.X, cell.Z) * CellSize);

    IEnumerable<(int X, int Z)> BlockedCells =>
        from index in Enumerable.Range(0, isBlocked.Length)
        where isBlocked[index]
        select (left + index % width, near + index / width);

    /// <summary>Computes the footprint of all meshes under an object.</summary>
    public static Footprint Of(SceneObject root)
    {
        var parts = new List<(Mesh Mesh, Matrix4x4 Place)>();
        foreach (var renderer in root.GetAllBelow<MeshRenderer>())
            if (renderer.Mesh is { } mesh && !IsAnimated(renderer.Transform, root.Transform))
                parts.Add((mesh.LowDetail ?? mesh, renderer.Transform.LocalToWorld));
        if (parts.Count == 0) return new(root, default);
        var bounds = parts.Select(part => part.Mesh.Bounds.Transformed(part.Place)).Aggregate((all, part) => all.Union(part));
        var print = new Footprint(root, bounds);
        foreach (var (mesh, place) in parts) print.Add(mesh, place);
        print.Fill();
        return print;
    }

    /// <summary>The area that two footprints have in common.</summary>
    public float OverlapArea(Footprint other) =>
        MathF.Abs(height - other.height) > HeadHeight ? 0 : BlockedCells.Count(other.Blocks) * CellSize * CellSize;

    /// <summary>Boxes that cover the footprint, one for each unbroken row of cells.</summary>
    internal IEnumerable<Box> Boxes()
    {
        for (var start = 0; start < isBlocked.Length; start++)
        {
            if (!isBlocked[start]) continue;
            var end = start + 1;
            while (isBlocked[end]) end++;
            var (x, z) = (left + start % width, near + start / width);
            yield return new(
                new(x * CellSize, height + KneeHeight, z * CellSize),
                new((x + end - start) * CellSize, height + HeadHeight, (z + 1) * CellSize));
            start = end;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Add(Mesh mesh, in Matrix4x4 place)
    {
        var corners = new Vector3[mesh.Vertices.Length];
        for (var i = 0; i < corners.Length; i++) corners[i] = Vector3.Transform(mesh.Vertices[i].Position, place);
        for (var i = 0; i < mesh.Indexes.Length; i += 3)
            Add(corners[mesh.Indexes[i]], corners[mesh.Indexes[i + 1]], corners[mesh.Indexes[i + 2]]);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        var (low, high) = (MathF.Min(MathF.Min(a.Y, b.Y), c.Y) - height, MathF.Max(MathF.Max(a.Y, b.Y), c.Y) - height);
        if (high < minHeight || low > HeadHeight) return;
        var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / (CellSize * 0.7f)) + 1;
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps - i; j++)
            {
                var point = a + (b - a) * i / steps + (c - a) * j / steps;
                if (point.Y - height > minHeight && point.Y - height < HeadHeight)
                    isBlocked[(CellOf(point.Z) - near) * width + CellOf(point.X) - left] = true;
            }
    }

    static bool IsAnimated(Transform part, Transform root)
    {
        for (var at = part; at != root && at != null; at = at.Parent)
            if (at.Object.Get<Animator>() != null)
                return true;
        return false;
    }

    static int CellOf(float position) => (int)MathF.Floor(position / CellSize);

    bool Blocks((int X, int Z) cell)
    {
        var (x, z) = (cell.X - left, cell.Z - near);
        return x >= 0 && x < width && z >= 0 && z < depth && isBlocked[z * width + x];
    }

    /// <summary>Adds enclosed cells, such as the inside of a cupboard that is taller than head height.</summary>
    void Fill()
    {
        var isOutside = new bool[isBlocked.Length];
        var edge = new Stack<int>();
        Reach(0);
        while (edge.TryPop(out var at))
        {
            // Beyond the end of a row is the start of the next one, which is outside too.
            Reach(at - 1);
            Reach(at + 1);
            Reach(at - width);
            Reach(at + width);
        }
        for (var i = 0; i < isBlocked.Length; i++) isBlocked[i] = !isOutside[i];

        void Reach(int index)
        {
            if (index < 0 || index >= isBlocked.Length || isBlocked[index] || isOutside[index]) return;
            isOutside[index] = true;
            edge.Push(index);
        }
    }
}
