/*
 * Builds leaf clusters, crowns and palm fronds out of many small surfaces. The public methods
 * choose a direction and color per leaf, set mesh.Paint and leave the geometry to a helper. Leaves
 * and fronds are grown step by step along a bending midrib, while a crown scatters flat shingles
 * over an ellipsoid. Variation comes from mesh.Random, so adding, removing or reordering a draw
 * changes the leaves that follow.
 */
using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

/// <summary>Plant shapes. The second color, <c>tips</c>, applies to the outer and upper leaves.</summary>
static class Plants
{
    /// <summary>
    /// About 137.5 degrees in radians. Turning by it each time spreads leaves evenly for any count,
    /// without lining them up.
    /// </summary>
    const float GoldenAngle = 2.39996f;

    /// <summary>
    /// <c>count</c> long leaves from one root: <c>length</c>, <c>width</c>, <c>rise</c> (0 flat, 2 steep; two values give a range
    /// from the first leaf to the last), <c>droop</c>, <c>spread</c> of their bases.
    /// </summary>
    public static void Leaves(MeshBuilder mesh, ShapeNode shape)
    {
        var (count, length, width) = (shape.Count("count", 12), shape.Number("length", 0.85f), shape.Number("width", 0.26f));
        var (rise, droop) = (shape.Pair("rise", new(0.9f, 2.3f)), shape.Number("droop", 1.9f));
        var spread = shape.Number("spread", 0.05f);
        // The base paint is kept because the loop overwrites mesh.Paint, which afterwards holds
        // the last leaf's color.
        var (paint, tips) = (mesh.Paint, shape.Paint("tips", mesh.Paint).Color);
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = SinCos(i * GoldenAngle + mesh.Random.NextSingle() * 0.3f);
            // Four shades in turn: 0, 1/3, 2/3 and all of the tips color.
            mesh.Paint = paint with { Color = Color.Mix(paint.Color, tips, i % 4 / 3f), Surface = Surface.Leaves };
            // The slope approaches the second rise value without reaching it: the last of 12
            // default leaves gets 0.9 + 1.4 * 11 / 12 = 2.18.
            var direction = new Vector3(cosine, rise.X + (rise.Y - rise.X) * i / count, sine);
            var reach = length * (0.9f + 0.2f * mesh.Random.NextSingle());
            Leaf(mesh, new(cosine * spread, 0, sine * spread), direction, reach, width, droop);
        }
    }

    /// <summary>Two halves folded along the midrib, bending down towards the tip.</summary>
    static void Leaf(MeshBuilder mesh, Vector3 root, Vector3 direction, float length, float width, float droop)
    {
        const float Fold = 0.2f;
        var steps = length < 0.4f ? 2 : mesh.IsLowDetail ? 3 : 5;
        direction = Vector3.Normalize(direction);
        // For a vertical leaf the cross product is zero, and the small offset keeps Normalize from
        // returning NaN.
        var side = Vector3.Normalize(Vector3.Cross(direction, Vector3.UnitY) + new Vector3(1e-4f, 0, 0));
        var at = root;
        var (left, right) = (Array.Empty<int>(), Array.Empty<int>());
        for (var step = 0; step <= steps; step++)
        {
            var t = step / (float)steps;
            // Starts at 31 % of the half width, is widest just before the middle and ends in a
            // point. There the two vertices of a half coincide, and mesh.Triangle drops the empty
            // triangles.
            var half = step == steps ? 0 : width / 2 * Sin(PI * Min(1, t * 0.86f + 0.1f));
            var up = Vector3.Normalize(Vector3.Cross(side, direction));
            if (up.Y < 0) up = -up;
            var light = 0.85f + 0.25f * t;
            var edge = up * (half * Fold);
            // The midrib gets a vertex for each half, since their normals differ; sharing one
            // would smooth the fold away.
            int[] nextLeft =
            [
                mesh.Vertex(at - side * half - edge, up - side * Fold, light), mesh.Vertex(at, up - side * Fold, light),
            ];
            int[] nextRight =
            [
                mesh.Vertex(at, up + side * Fold, light * 0.94f),
                mesh.Vertex(at + side * half - edge, up + side * Fold, light * 0.94f),
            ];
            if (step > 0)
            {
                mesh.Join(left, nextLeft);
                mesh.Join(right, nextRight);
            }
            left = nextLeft;
            right = nextRight;
            at += direction * length / steps;
            // Bends after moving, so the first segment follows the given direction. A droop of 1.9
            // over 5 steps pulls down by 0.38 each time.
            direction = Vector3.Normalize(direction - Vector3.UnitY * droop / steps);
        }
    }

    /// <summary><c>size="w h d"</c>, <c>leaf</c> length: a crown or bush of leaves laid like shingles, tips down.</summary>
    public static void Crown(MeshBuilder mesh, ShapeNode shape)
    {
        var half = shape.Vector("size") / 2;
        var leaf = shape.Number("leaf", 0.34f) * (mesh.IsLowDetail ? 1.15f : 1);
        var (paint, tips) = (mesh.Paint with { Surface = Surface.Leaves }, shape.Paint("tips", mesh.Paint).Color);
        var center = new Vector3(0, half.Y, 0);
        mesh.Paint = paint with { Color = Color.Mix(paint.Color, tips, 0.22f) };
        // A solid core at 90 % of the size closes the gaps between shingles, which sit at 93 %.
        Blocks.Rounded(mesh, center, half * 1.8f, 1, 12);
        // Shingles overlap because their squares add up to 1.7 times the surface. A crown of size
        // 1 with the default leaf gets 46, or 34 in low detail, where leaves are larger.
        var count = (int)(SurfaceOf(half) * 1.7f / (leaf * leaf));
        for (var i = 0; i < count; i++)
        {
            // Stop a little above the bottom, which is never visible.
            var height = 1 - 1.72f * (i + 0.5f) / count;
            var (sine, cosine) = SinCos(i * GoldenAngle);
            // Equal steps in height cover equal areas of a sphere, and height stays between -0.72
            // and 1, so the root is real.
            var reach = Sqrt(1 - height * height);
            var ball = new Vector3(reach * cosine, height, reach * sine);
            var normal = Vector3.Normalize(ball / half);
            var down = -Vector3.UnitY + new Vector3(mesh.Random.NextSingle() - 0.5f, 0, mesh.Random.NextSingle() - 0.5f) * 0.7f;
            // Near the top, down runs almost against the normal and little would be left of it
            // below, so these leaves point outward.
            if (normal.Y > 0.93f) down = new(cosine, -0.2f, sine);
            // Removes the part along the normal, which lays the leaf flat on the surface.
            var tip = Vector3.Normalize(down - normal * Vector3.Dot(down, normal));
            // Upper leaves take more of the tips color: about 0.9 at the top and 0.13 at the
            // lowest, give or take 0.16.
            var sunny = (height / 2 + 0.5f) * 0.9f + (mesh.Random.NextSingle() - 0.5f) * 0.32f;
            mesh.Paint = paint with { Color = Color.Mix(paint.Color, tips, Math.Clamp(sunny, 0, 1)) };
            Shingle(mesh, center + ball * half * 0.93f, normal, tip, leaf * (0.9f + 0.25f * mesh.Random.NextSingle()));
        }
    }

    /// <summary>
    /// The outline in order round the leaf, as fractions of its length. Lift rises from -0.05 at
    /// the base to 0.19 at the tip, so tips stand out over the leaves below.
    /// </summary>
    static readonly (float Along, float Aside, float Lift, float Light)[] shingle =
    [
        (-0.55f, 0, -0.05f, 0.9f), (-0.2f, 0.35f, 0.04f, 0.95f), (0.3f, 0.34f, 0.12f, 1.03f), (0.6f, 0.13f, 0.19f, 1.07f),
        (0.6f, -0.13f, 0.19f, 1.07f), (0.3f, -0.34f, 0.12f, 1.03f), (-0.2f, -0.35f, 0.04f, 0.95f),
    ];

    static void Shingle(MeshBuilder mesh, Vector3 at, Vector3 normal, Vector3 tip, float length)
    {
        var side = Vector3.Cross(normal, tip);
        Span<int> corners = stackalloc int[shingle.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var (along, aside, lift, light) = shingle[i];
            corners[i] = mesh.Vertex(at + (tip * along + side * aside + normal * lift) * length, normal + tip * 0.1f, light);
        }
        // A fan from the base corner: seven corners make five triangles, so the outline's order
        // matters.
        for (var i = 2; i < corners.Length; i++) mesh.Triangle(corners[0], corners[i - 1], corners[i]);
    }

    /// <summary>Approximate surface area of an ellipsoid.</summary>
    static float SurfaceOf(Vector3 half)
    {
        // Averages the products of the half axes with the exponent 1.6. For a ball this comes to
        // exactly 4 * PI * r * r.
        var pairs = Pow(half.X * half.Y, 1.6f) + Pow(half.X * half.Z, 1.6f) + Pow(half.Y * half.Z, 1.6f);
        return 4 * PI * Pow(pairs / 3, 1 / 1.6f);
    }

    /// <summary>
    /// <c>count</c> palm leaves round the top of a stem: <c>length</c>, <c>width</c>, <c>rise</c>, <c>droop</c>
    /// </summary>
    public static void Fronds(MeshBuilder mesh, ShapeNode shape)
    {
        var (count, length, width) = (shape.Count("count", 9), shape.Number("length", 2.1f), shape.Number("width", 0.62f));
        var (rise, droop) = (shape.Number("rise", 0.45f), shape.Number("droop", 2.1f));
        var (paint, tips) = (mesh.Paint with { Surface = Surface.Leaves }, shape.Paint("tips", mesh.Paint).Color);
        for (var i = 0; i < count; i++)
        {
            mesh.Paint = paint with { Color = Color.Mix(paint.Color, tips, mesh.Random.NextSingle() * 0.5f) };
            // Even spacing with at most 0.1 radians of jitter either way; nine fronds are 0.7
            // apart and can't change places.
            var (sine, cosine) = SinCos(i * 2 * PI / count + (mesh.Random.NextSingle() - 0.5f) * 0.2f);
            Frond(mesh, new(cosine, rise, sine), length, width, droop);
        }
    }

    static void Frond(MeshBuilder mesh, Vector3 direction, float length, float width, float droop)
    {
        var steps = mesh.IsLowDetail ? 7 : 9;
        direction = Vector3.Normalize(direction);
        // Needs a direction that isn't vertical. Fronds ensures this with a horizontal part of
        // length 1.
        var side = Vector3.Normalize(Vector3.Cross(direction, Vector3.UnitY));
        var at = Vector3.Zero;
        for (var step = 0; step < steps; step++)
        {
            var t = (step + 0.5f) / steps;
            var up = Vector3.Normalize(Vector3.Cross(side, direction));
            if (up.Y < 0) up = -up;
            // Leaflets have two thirds of the full reach at the stem, all of it a little before
            // the middle and one third at the end.
            var reach = width * Pow(Sin(PI * (t * 0.8f + 0.16f)), 0.8f);
            var along = direction * length / steps;
            var light = 0.86f + 0.14f * t;
            // One leaflet on each side. The mirrored one needs no reversed corner order, as
            // mesh.Triangle winds by the normals.
            foreach (var hand in (int[])[-1, 1])
            {
                var tip = at + along * 1.9f + side * (hand * reach * 0.62f) - up * (reach * 0.3f);
                var (near, far) = (up + side * (hand * 0.35f), up * 0.8f + side * (hand * 0.6f));
                // The leaflet's foot covers 1.25 steps of the midrib, so neighbors overlap and
                // leave no gap as the frond bends.
                mesh.Quad(
                    mesh.Vertex(at, near, light), mesh.Vertex(at + along * 1.25f, near, light),
                    mesh.Vertex(tip, far, light * 1.12f),
                    mesh.Vertex(at + (tip - at) * 0.72f - along * 0.25f, far, light * 1.05f));
            }
            at += along;
            direction = Vector3.Normalize(direction - Vector3.UnitY * droop / steps);
        }
    }
}
