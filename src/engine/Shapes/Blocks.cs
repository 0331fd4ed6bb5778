/*
 * Builds beveled boxes and superellipsoids, which serve as cushions, balls and the core of plant
 * crowns. A box makes eight corner patches first, because its faces and edge strips add no
 * vertices but reuse those of the corners. The rounded shapes stack rings from bottom to top and
 * join each to the one before.
 */
using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

static class Blocks
{
    /// <summary>
    /// <c>size="w h d"</c>, <c>bevel</c>: a box with rounded edges. The underside is omitted when it stands on the ground.
    /// </summary>
    public static void Box(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Vector("size");
        // The cap keeps opposite corner centers from crossing: a board 0.04 thick gets a bevel of
        // at most 0.0196.
        var bevel = Min(shape.Number("bevel", 0.03f), Min(size.X, Min(size.Y, size.Z)) * 0.49f);
        var steps = bevel >= 0.07f && !mesh.IsLowDetail ? 2 : 1;
        // Tests the middle of the base and a point out along its diagonal, so a box tipped in that
        // direction keeps its underside.
        var stands = mesh.IsOnGround(default) && mesh.IsOnGround(new(size.X, 0, size.Z));
        var corners = new BoxCorner[8];
        for (var i = 0; i < 8; i++)
        {
            // The bits of a corner's index give its side on x, y and z: corner 5 lies at +x, -y,
            // +z. The sums of bits below rely on this.
            var side = new Vector3((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1, (i & 4) == 0 ? -1 : 1);
            var center = new Vector3(0, size.Y / 2, 0) + side * (size / 2 - new Vector3(bevel));
            corners[i] = new BoxCorner(mesh, center, side, bevel, steps, stands && side.Y < 0);
        }
        for (var axis = 0; axis < 3; axis++)
        {
            // The index bits of the other two axes. Adding them to a corner index walks round a
            // face.
            var (u, v) = (1 << (axis + 1) % 3, 1 << (axis + 2) % 3);
            foreach (var side in (int[])[0, 1 << axis])
                if (!stands || axis != 1 || side != 0)
                    mesh.Quad(Tip(side), Tip(side + u), Tip(side + u + v), Tip(side + v));
            // The four edges parallel to the axis. On a standing box the lower horizontal ones
            // must be skipped, since flat corners leave most of their grid unset and Rim would
            // return vertex 0.
            foreach (var edge in (int[])[0, u, v, u + v])
                if (!stands || axis == 1 || (edge & 2) != 0)
                    mesh.Join(corners[edge].Rim(axis), corners[edge + (1 << axis)].Rim(axis));

            int Tip(int corner) => corners[corner].Tip(axis);
        }
    }

    /// <summary>An octant of a sphere at the corner of a box.</summary>
    sealed class BoxCorner
    {
        readonly int[,] points;
        readonly int steps;

        public BoxCorner(MeshBuilder mesh, Vector3 center, Vector3 side, float bevel, int steps, bool isFlat)
        {
            this.steps = steps;
            // A triangular grid where x + y is at most steps; the rest of the square stays 0. One
            // step gives three vertices, two give six.
            points = new int[steps + 1, steps + 1];
            for (var x = 0; x <= steps; x++)
            {
                for (var y = 0; x + y <= steps; y++)
                {
                    // A flat corner keeps just the row with horizontal normals, dropped to the
                    // ground so that the walls reach it without a bevel.
                    if (isFlat && y > 0) continue;
                    var normal = side * Vector3.Normalize(new Vector3(x, y, steps - x - y));
                    var point = center + normal * bevel;
                    points[x, y] = mesh.Vertex(isFlat ? point with { Y = 0 } : point, normal);
                }
            }
            if (isFlat) return;
            for (var x = 0; x < steps; x++)
            {
                for (var y = 0; x + y < steps; y++)
                {
                    mesh.Triangle(points[x, y], points[x + 1, y], points[x, y + 1]);
                    // The triangle between two others, which the last cell of a row has no room
                    // for. Two steps give 3 + 1 triangles.
                    if (x + y < steps - 1) mesh.Triangle(points[x + 1, y], points[x + 1, y + 1], points[x, y + 1]);
                }
            }
        }

        /// <summary>The vertex shared with the face on the given axis.</summary>
        public int Tip(int axis) => axis switch { 0 => points[steps, 0], 1 => points[0, steps], _ => points[0, 0] };

        /// <summary>The vertices shared with the edge along the given axis.</summary>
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
    public static void Soft(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Vector("size");
        Rounded(mesh, new(0, size.Y / 2, 0), size, shape.Number("round", 0.45f), shape.Count("sides", 20));
    }

    /// <summary><c>size="w h d"</c> or <c>radius</c>: an ellipsoid centered on its position.</summary>
    public static void Ball(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Has("radius") ? shape.Vector("radius") * 2 : shape.Vector("size");
        var widest = Max(size.X, Max(size.Y, size.Z));
        Rounded(mesh, default, size, 1, shape.Count("sides", widest < 0.1f ? 8 : widest < 0.3f ? 10 : 14));
    }

    public static void Rounded(MeshBuilder mesh, Vector3 center, Vector3 size, float round, int fullSides)
    {
        // A cushion's four corners are identical only if the side count is a multiple of four.
        var sides = round < 1 ? mesh.Sides((fullSides + 2) / 4, 3) * 4 : mesh.Sides(fullSides, fullSides < 10 ? 6 : 8);
        var rows = Math.Max(3, sides / 2);
        var last = Array.Empty<int>();
        for (var row = 0; row <= rows; row++)
        {
            // Latitude runs from -90 to 90 degrees, so the first and last rings shrink towards the
            // poles.
            var (up, outward) = SinCos((row / (float)rows - 0.5f) * PI);
            var ring = new int[sides];
            for (var i = 0; i < sides; i++)
            {
                var (z, x) = SinCos((i + 0.5f) * 2 * PI / sides);
                var point = Bend(up, outward, x, z, round) * size / 2;
                // On a superellipsoid the normal has the exponent 2 - round and is divided by the
                // size. A ball has 1 for both, a cushion of 0.45 has 1.55 here.
                var normal = Bend(up, outward, x, z, 2 - round) / size;
                ring[i] = mesh.Vertex(center + point, normal.LengthSquared() < 1e-9f ? new(0, up, 0) : normal);
            }
            if (row > 0) mesh.Join(last, ring, closed: true);
            last = ring;
        }
    }

    /// <summary>A point on a unit superellipsoid.</summary>
    static Vector3 Bend(float up, float outward, float x, float z, float power)
    {
        return new(Part(outward) * Part(x), Part(up), Part(outward) * Part(z));

        // An exponent below 1 pushes values outward: 0.5 to the power 0.45 is 0.73. The sign is
        // put back afterwards because a fractional power of a negative number is NaN.
        float Part(float part) => CopySign(Pow(Abs(part), power), part);
    }
}
