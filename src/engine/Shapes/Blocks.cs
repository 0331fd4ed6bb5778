using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

static class Blocks
{
    /// <summary><c>size="w h d"</c>, <c>bevel</c>: a box with rounded edges. On the ground it has no underside.</summary>
    public static void Box(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Vector("size");
        var bevel = Min(shape.Number("bevel", 0.03f), Min(size.X, Min(size.Y, size.Z)) * 0.49f);
        var steps = bevel >= 0.07f && !mesh.IsLight ? 2 : 1;
        var stands = mesh.IsOnGround(default) && mesh.IsOnGround(new(size.X, 0, size.Z));
        var corners = new BoxCorner[8];
        for (var i = 0; i < 8; i++)
        {
            var side = new Vector3((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1, (i & 4) == 0 ? -1 : 1);
            var centre = new Vector3(0, size.Y / 2, 0) + side * (size / 2 - new Vector3(bevel));
            corners[i] = new BoxCorner(mesh, centre, side, bevel, steps, stands && side.Y < 0);
        }
        for (var axis = 0; axis < 3; axis++)
        {
            var (u, v) = (1 << (axis + 1) % 3, 1 << (axis + 2) % 3);
            foreach (var side in (int[])[0, 1 << axis])
                if (!stands || axis != 1 || side != 0)
                    mesh.Quad(corners[side].Tip(axis), corners[side + u].Tip(axis), corners[side + u + v].Tip(axis), corners[side + v].Tip(axis));
            foreach (var edge in (int[])[0, u, v, u + v])
                if (!stands || axis == 1 || (edge & 2) != 0)
                    mesh.Join(corners[edge].Rim(axis), corners[edge + (1 << axis)].Rim(axis));
        }
    }

    /// <summary>An eighth of a ball at the corner of a box.</summary>
    sealed class BoxCorner
    {
        readonly int[,] points;
        readonly int steps;

        public BoxCorner(MeshBuilder mesh, Vector3 centre, Vector3 side, float bevel, int steps, bool isFlat)
        {
            this.steps = steps;
            points = new int[steps + 1, steps + 1];
            for (var x = 0; x <= steps; x++)
            {
                for (var y = 0; x + y <= steps; y++)
                {
                    if (isFlat && y > 0) continue;
                    var normal = side * Vector3.Normalize(new Vector3(x, y, steps - x - y));
                    var point = centre + normal * bevel;
                    points[x, y] = mesh.Corner(isFlat ? point with { Y = 0 } : point, normal);
                }
            }
            if (isFlat) return;
            for (var x = 0; x < steps; x++)
            {
                for (var y = 0; x + y < steps; y++)
                {
                    mesh.Triangle(points[x, y], points[x + 1, y], points[x, y + 1]);
                    if (x + y < steps - 1) mesh.Triangle(points[x + 1, y], points[x + 1, y + 1], points[x, y + 1]);
                }
            }
        }

        /// <summary>The corner of the face on that axis.</summary>
        public int Tip(int axis) => axis switch { 0 => points[steps, 0], 1 => points[0, steps], _ => points[0, 0] };

        /// <summary>The row at the end of the edge along that axis.</summary>
        public int[] Rim(int axis) =>
        [
            .. Enumerable.Range(0, steps + 1).Select(i => axis switch
            {
                0 => points[0, i],
                1 => points[i, 0],
                _ => points[i, steps - i],
            }),
        ];
    }

    /// <summary><c>size="w h d"</c>, <c>round</c>: a cushion, from nearly a box (0.2) to a ball (1).</summary>
    public static void Soft(MeshBuilder mesh, ShapeNode shape) =>
        Rounded(mesh, shape.Vector("size"), shape.Number("round", 0.45f), shape.Count("sides", 20));

    /// <summary><c>size="w h d"</c> or <c>radius</c>: a ball around its place.</summary>
    public static void Ball(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Has("radius") ? shape.Vector("radius") * 2 : shape.Vector("size");
        mesh.Place = Matrix4x4.CreateTranslation(0, -size.Y / 2, 0) * mesh.Place;
        var widest = Max(size.X, Max(size.Y, size.Z));
        Rounded(mesh, size, 1, shape.Count("sides", widest < 0.1f ? 8 : widest < 0.3f ? 10 : 14));
    }

    static void Rounded(MeshBuilder mesh, Vector3 size, float round, int fullSides)
    {
        // A cushion has four corners alike only when its sides are a multiple of four.
        var sides = round < 1 ? mesh.Sides((fullSides + 2) / 4, 3) * 4 : mesh.Sides(fullSides, fullSides < 10 ? 6 : 8);
        var rows = Math.Max(3, sides / 2);
        var last = Array.Empty<int>();
        for (var row = 0; row <= rows; row++)
        {
            var up = (row / (float)rows - 0.5f) * PI;
            var ring = new int[sides];
            for (var i = 0; i < sides; i++)
            {
                var along = (i + 0.5f) * 2 * PI / sides;
                var way = new Vector3(Cos(up) * Cos(along), Sin(up), Cos(up) * Sin(along));
                var point = new Vector3(Bend(Cos(up)) * Bend(Cos(along)), Bend(Sin(up)), Bend(Cos(up)) * Bend(Sin(along)));
                var normal = new Vector3(Flat(Cos(up)) * Flat(Cos(along)), Flat(Sin(up)), Flat(Cos(up)) * Flat(Sin(along))) / size;
                ring[i] = mesh.Corner(point * size / 2 + new Vector3(0, size.Y / 2, 0), normal.LengthSquared() < 1e-9f ? way : normal);
            }
            if (row > 0) mesh.Join(last, ring, closed: true);
            last = ring;
        }

        float Bend(float part) => CopySign(Pow(Abs(part), round), part);
        float Flat(float part) => CopySign(Pow(Abs(part), 2 - round), part);
    }
}
