using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The ground that a thing covers, as squares of the world. What lies lower than a knee is stepped over, what hangs higher than
/// a head is walked under, and what moves makes room.
/// </summary>
public sealed class Footprint
{
    /// <summary>The side of a square.</summary>
    public const float Square = 0.25f;

    const float Knee = 0.2f, Head = 1.6f;

    readonly HashSet<(int X, int Z)> squares = [];
    readonly float height;

    Footprint(float height) => this.height = height;

    /// <summary>The lower corners of its squares.</summary>
    public IEnumerable<Vector2> Squares => squares.Select(square => new Vector2(square.X, square.Z) * Square);

    /// <summary>What the models below an object cover; nothing for a thing that lies flat or hangs high.</summary>
    public static Footprint Of(SceneObject thing)
    {
        var print = new Footprint(thing.Transform.Position.Y);
        foreach (var renderer in thing.GetAllBelow<MeshRenderer>())
        {
            if (renderer.Mesh is not { } full || Moves(renderer.Transform, thing.Transform)) continue;
            var (mesh, place) = (full.Light ?? full, renderer.Transform.LocalToWorld);
            var corners = Array.ConvertAll(mesh.Vertices, corner => Vector3.Transform(corner.Position, place));
            for (var i = 0; i < mesh.Indexes.Length; i += 3)
                print.Add(corners[mesh.Indexes[i]], corners[mesh.Indexes[i + 1]], corners[mesh.Indexes[i + 2]]);
        }
        print.Fill();
        return print;
    }

    /// <summary>How many square units of ground two things share.</summary>
    public float SharedWith(Footprint other) =>
        MathF.Abs(height - other.height) > Head ? 0 : squares.Count(other.squares.Contains) * Square * Square;

    /// <summary>Boxes that cover the same ground, one for each row of squares without a gap.</summary>
    internal IEnumerable<Box> Boxes()
    {
        foreach (var (x, z) in squares)
        {
            if (squares.Contains((x - 1, z))) continue;
            var end = x + 1;
            while (squares.Contains((end, z))) end++;
            yield return new(new(x * Square, height + Knee, z * Square), new(end * Square, height + Head, (z + 1) * Square));
        }
    }

    void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        var (low, high) = (Vector3.Min(Vector3.Min(a, b), c).Y - height, Vector3.Max(Vector3.Max(a, b), c).Y - height);
        if (high < Knee || low > Head) return;
        var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / (Square * 0.7f)) + 1;
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps - i; j++)
            {
                var point = a + (b - a) * i / steps + (c - a) * j / steps;
                if (point.Y - height is > Knee and < Head) squares.Add(SquareAt(point));
            }
    }

    static bool Moves(Transform part, Transform thing)
    {
        for (var at = part; at != thing && at != null; at = at.Parent)
            if (at.Object.Get<Animator>() != null)
                return true;
        return false;
    }

    static (int, int) SquareAt(Vector3 point) => ((int)MathF.Floor(point.X / Square), (int)MathF.Floor(point.Z / Square));

    /// <summary>What is enclosed is covered too: the inside of a cupboard that is higher than a head.</summary>
    void Fill()
    {
        if (squares.Count == 0) return;
        var (left, right) = (squares.Min(square => square.X) - 1, squares.Max(square => square.X) + 1);
        var (near, far) = (squares.Min(square => square.Z) - 1, squares.Max(square => square.Z) + 1);
        var outside = new HashSet<(int, int)> { (left, near) };
        var edge = new Stack<(int X, int Z)>(outside);
        while (edge.TryPop(out var at))
            foreach (var next in ((int X, int Z)[])[(at.X + 1, at.Z), (at.X - 1, at.Z), (at.X, at.Z + 1), (at.X, at.Z - 1)])
            {
                var isNear = next.X >= left && next.X <= right && next.Z >= near && next.Z <= far;
                if (isNear && !squares.Contains(next) && outside.Add(next)) edge.Push(next);
            }
        for (var x = left; x <= right; x++)
            for (var z = near; z <= far; z++)
                if (!outside.Contains((x, z)))
                    squares.Add((x, z));
    }
}
