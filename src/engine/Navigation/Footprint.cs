using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The grid cells that an object blocks. Geometry below knee height, above head height, or animated does not block.
/// </summary>
public sealed class Footprint
{
    public const float CellSize = 0.25f;

    const float KneeHeight = 0.2f, HeadHeight = 1.6f;

    readonly HashSet<(int X, int Z)> cells = [];
    readonly float height, minHeight;

    Footprint(SceneObject root)
    {
        height = root.Transform.Position.Y;
        minHeight = root.Get<NavBarrier>() != null ? 0 : KneeHeight;
    }

    /// <summary>The minimum corner of each cell.</summary>
    public IEnumerable<Vector2> Cells => cells.Select(cell => new Vector2(cell.X, cell.Z) * CellSize);

    /// <summary>Computes the footprint of all meshes under an object.</summary>
    public static Footprint Of(SceneObject root)
    {
        var print = new Footprint(root);
        foreach (var renderer in root.GetAllBelow<MeshRenderer>())
        {
            if (renderer.Mesh is not { } full || IsAnimated(renderer.Transform, root.Transform)) continue;
            var (mesh, place) = (full.LowDetail ?? full, renderer.Transform.LocalToWorld);
            var corners = Array.ConvertAll(mesh.Vertices, corner => Vector3.Transform(corner.Position, place));
            for (var i = 0; i < mesh.Indexes.Length; i += 3)
                print.Add(corners[mesh.Indexes[i]], corners[mesh.Indexes[i + 1]], corners[mesh.Indexes[i + 2]]);
        }
        print.Fill();
        return print;
    }

    /// <summary>The area that two footprints have in common.</summary>
    public float OverlapArea(Footprint other) =>
        MathF.Abs(height - other.height) > HeadHeight ? 0 : cells.Count(other.cells.Contains) * CellSize * CellSize;

    /// <summary>Boxes that cover the footprint, one for each unbroken row of cells.</summary>
    internal IEnumerable<Box> Boxes()
    {
        foreach (var (x, z) in cells)
        {
            if (cells.Contains((x - 1, z))) continue;
            var end = x + 1;
            while (cells.Contains((end, z))) end++;
            yield return new(
                new(x * CellSize, height + KneeHeight, z * CellSize),
                new(end * CellSize, height + HeadHeight, (z + 1) * CellSize));
        }
    }

    void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        var (low, high) = (Vector3.Min(Vector3.Min(a, b), c).Y - height, Vector3.Max(Vector3.Max(a, b), c).Y - height);
        if (high < minHeight || low > HeadHeight) return;
        var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / (CellSize * 0.7f)) + 1;
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps - i; j++)
            {
                var point = a + (b - a) * i / steps + (c - a) * j / steps;
                if (point.Y - height > minHeight && point.Y - height < HeadHeight) cells.Add(CellAt(point));
            }
    }

    static bool IsAnimated(Transform part, Transform root)
    {
        for (var at = part; at != root && at != null; at = at.Parent)
            if (at.Object.Get<Animator>() != null)
                return true;
        return false;
    }

    static (int, int) CellAt(Vector3 point) => ((int)MathF.Floor(point.X / CellSize), (int)MathF.Floor(point.Z / CellSize));

    /// <summary>Adds enclosed cells, such as the inside of a cupboard that is taller than head height.</summary>
    void Fill()
    {
        if (cells.Count == 0) return;
        var (left, right) = (cells.Min(cell => cell.X) - 1, cells.Max(cell => cell.X) + 1);
        var (near, far) = (cells.Min(cell => cell.Z) - 1, cells.Max(cell => cell.Z) + 1);
        var outside = new HashSet<(int, int)> { (left, near) };
        var edge = new Stack<(int X, int Z)>(outside);
        while (edge.TryPop(out var at))
            foreach (var next in ((int X, int Z)[])[(at.X + 1, at.Z), (at.X - 1, at.Z), (at.X, at.Z + 1), (at.X, at.Z - 1)])
            {
                var isNear = next.X >= left && next.X <= right && next.Z >= near && next.Z <= far;
                if (isNear && !cells.Contains(next) && outside.Add(next)) edge.Push(next);
            }
        for (var x = left; x <= right; x++)
            for (var z = near; z <= far; z++)
                if (!outside.Contains((x, z)))
                    cells.Add((x, z));
    }
}
