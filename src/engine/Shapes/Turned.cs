/*
 * Builds round shapes as rings of vertices and joins each ring to the next. Turn and Cylinder
 * describe a profile as a list of rings and pass it to Join, which places the corners around the
 * axis; rings in one call share their normals across the surface, while separate calls leave a
 * sharp edge. Canopy works panel by panel instead, because its radius varies between ribs and each
 * panel has its own paint.
 */
using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

/// <summary>Surfaces of revolution around the y axis.</summary>
static class Turned
{
    /// <summary>
    /// Out and Up are the normal within the profile: away from the axis, and along it.
    /// </summary>
    readonly record struct Ring(float Radius, float Height, float Out, float Up);

    /// <summary><c>profile="r h  r h …"</c> from bottom to top, <c>sides</c>. Edges of about 55° or more stay sharp.</summary>
    public static void Turn(MeshBuilder mesh, ShapeNode shape)
    {
        if (shape.Numbers("profile") is not { Length: >= 4 } numbers) throw shape.Missing("profile");
        var points = numbers.Chunk(2).Select(pair => new Vector2(pair[0], pair[^1])).ToArray();
        // Turns each segment a quarter to get its normal. Going up from (0.5, 0) to (0.5, 1) gives
        // (1, 0), which points outward; listing the points from top to bottom would turn it
        // inward.
        var directions = points.Zip(points.Skip(1), (a, b) => Vector2.Normalize(new(b.Y - a.Y, a.X - b.X))).ToArray();
        var sides = Sides(mesh, shape, points.Max(point => point.X));
        var smooth = new List<Ring> { At(points[0], directions[0]) };
        for (var i = 0; i < directions.Length; i++)
        {
            // At a gentle corner both segments share one ring with the averaged normal. At a sharp
            // one the run ends with this segment's normal, and a new run starts at the same point
            // with the next segment's normal.
            if (i + 1 < directions.Length && Vector2.Dot(directions[i], directions[i + 1]) > 0.55f)
            {
                smooth.Add(At(points[i + 1], Vector2.Normalize(directions[i] + directions[i + 1])));
                continue;
            }
            smooth.Add(At(points[i + 1], directions[i]));
            Join(mesh, sides, smooth);
            if (i + 1 < directions.Length) smooth = [At(points[i + 1], directions[i + 1])];
        }

        static Ring At(Vector2 point, Vector2 direction) => new(point.X, point.Y, direction.X, direction.Y);
    }

    /// <summary><c>radius</c>, <c>height</c>, <c>bevel</c>, <c>sides</c>: an upright post or disc, open below.</summary>
    public static void Cylinder(MeshBuilder mesh, ShapeNode shape)
    {
        var (radius, height) = (shape.Number("radius", 0.5f), shape.Number("height", 1));
        // The cap keeps the bevel smaller than the post: a disc of height 0.02 gets at most 0.009.
        var bevel = Min(shape.Number("bevel", 0.03f), Min(radius, height) * 0.45f);
        Join(mesh, Sides(mesh, shape, radius),
            [new(radius, 0, 1, 0), new(radius, height - bevel, 1, 0), new(radius - bevel, height, 0, 1), new(0, height, 0, 1)]);
    }

    /// <summary>
    /// <c>radius</c>, <c>height</c>, <c>ribs</c>: the cloth of a parasol, sagging between its ribs, with a hem.
    /// <c>stripe</c> colours every other panel.
    /// </summary>
    public static void Canopy(MeshBuilder mesh, ShapeNode shape)
    {
        var (radius, height, ribs) = (shape.Number("radius", 1), shape.Number("height", 0.45f), shape.Count("ribs", 8));
        var (paint, stripe) = (mesh.Paint, shape.Paint("stripe", mesh.Paint));
        var (columns, rows) = (mesh.IsLowDetail ? 2 : 3, mesh.IsLowDetail ? 3 : 5);
        for (var rib = 0; rib < ribs; rib++)
        {
            mesh.Paint = rib % 2 == 0 ? paint : stripe;
            var last = Row(0);
            for (var row = 1; row <= rows; row++)
            {
                var next = Row(row / (float)rows);
                mesh.Join(last, next);
                last = next;
            }
            // The hem has its own vertices at the rim, so its outward normals do not blend with
            // the upward ones of the cloth.
            mesh.Join(Hem(0), Hem(-0.13f * height / 0.45f));

            int[] Row(float outward) =>
            [
                .. Enumerable.Range(0, columns + 1).Select(i =>
                {
                    var (point, angle) = At(i / (float)columns, outward);
                    return mesh.Vertex(point, new(Cos(angle) * outward * 0.8f, 1.2f, Sin(angle) * outward * 0.8f));
                }),
            ];

            int[] Hem(float down) =>
            [
                .. Enumerable.Range(0, columns + 1).Select(i =>
                {
                    var (point, angle) = At(i / (float)columns, 1);
                    return mesh.Vertex(point + new Vector3(0, down, 0), new(Cos(angle), 0.1f, Sin(angle)), 0.92f);
                }),
            ];

            (Vector3, float) At(float across, float outward)
            {
                var angle = (rib + across) * 2 * PI / ribs;
                // The sag is greatest midway between ribs and grows towards the rim: with radius 1
                // the rim reaches 1 at a rib but 0.94 in the middle. It is zero at both ribs, so
                // neighbouring panels meet.
                var reach = radius * outward * (1 - 0.06f * Sin(PI * across) * outward);
                return (new(Cos(angle) * reach, -height * outward * outward, Sin(angle) * reach), angle);
            }
        }
    }

    static int Sides(MeshBuilder mesh, ShapeNode shape, float radius)
    {
        // Wider shapes get more sides, unless the shape sets its own count; a radius of 0.5 gives
        // 20.
        var usual = radius switch { < 0.04f => 7, < 0.1f => 10, < 0.25f => 14, < 0.6f => 20, < 1 => 28, _ => 38 };
        return mesh.Sides(shape.Count("sides", usual), 6);
    }

    static void Join(MeshBuilder mesh, int sides, List<Ring> rings)
    {
        var last = Array.Empty<int>();
        foreach (var ring in rings)
        {
            var corners = new int[sides];
            for (var i = 0; i < sides; i++)
            {
                // The half step puts flat faces, not corners, towards the axes when there are four
                // sides: the corners lie at 45°, 135° and so on.
                var (sine, cosine) = SinCos((i + 0.5f) * 2 * PI / sides);
                corners[i] = mesh.Vertex(
                    new(cosine * ring.Radius, ring.Height, sine * ring.Radius), new(cosine * ring.Out, ring.Up, sine * ring.Out));
            }
            if (last.Length > 0) mesh.Join(last, corners, closed: true);
            last = corners;
        }
    }
}
