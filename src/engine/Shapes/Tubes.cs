/*
 * Sweeps a ring of vertices along a path to form a tube. Tube reads the shape's settings, rounds
 * or smooths the path and hands it to Draw, which can also be called directly with a ready path.
 * Draw collects rings from the start of the path to its end, with extra ones at open ends, then
 * joins neighbours in the list, so the order of the list decides the surface.
 */
using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

static class Tubes
{
    /// <summary>
    /// <c>path="x y z  x y z …"</c>, <c>radius</c> (one, or one at each end), <c>round</c> corners or a <c>smooth</c> line,
    /// <c>closed</c>, <c>sides</c>: a tube with round ends.
    /// </summary>
    public static void Tube(MeshBuilder mesh, ShapeNode shape)
    {
        if (shape.Numbers("path") is not { Length: >= 6 } numbers || numbers.Length % 3 != 0) throw shape.Missing("path");
        var closed = shape.Is("closed");
        var points = numbers.Chunk(3).Select(point => new Vector3(point[0], point[1], point[2])).ToList();
        points = Curves.Round(points, shape.Number("round", 0), mesh.IsLowDetail ? 2 : 4, closed);
        if (shape.Is("smooth")) points = Curves.Smooth(points, mesh.IsLowDetail ? 3 : 5, closed);
        var radius = shape.Pair("radius", new(0.03f));
        Draw(mesh, points, radius.X, radius.Y, closed, shape.Count("sides", Max(radius.X, radius.Y) < 0.03f ? 6 : 9));
    }

    /// <summary>
    /// Needs at least two points, and neighbours that differ, because the directions are normalized
    /// and the radius divides by the last index.
    /// </summary>
    public static void Draw(MeshBuilder mesh, List<Vector3> path, float from, float to, bool closed, int fullSides)
    {
        var sides = mesh.Sides(fullSides, 4);
        var across = Vector3.Zero;
        var rings = new List<int[]>();
        var last = path.Count - 1;
        for (var i = 0; i <= last; i++)
        {
            var before = i > 0 ? path[i] - path[i - 1] : closed ? path[0] - path[last] : path[1] - path[0];
            var after = i < last ? path[i + 1] - path[i] : closed ? path[0] - path[last] : path[last] - path[last - 1];
            before = Vector3.Normalize(before);
            after = Vector3.Normalize(after);
            var along = Vector3.Normalize(before + after);
            // In a bend the ring is wider, so that the tube keeps its thickness.
            var bend = before - after is var turn && turn.Length() > 0.01f ? Vector3.Normalize(turn) : Vector3.Zero;
            // A 90° bend gives 1 / 0.707 - 1 = 0.41, so the ring is 1.41 times as wide along the
            // bend; the 0.4 limits sharp turns to 2.5 times.
            var widen = 1 / Max(0.4f, Vector3.Dot(along, after)) - 1;
            if (i == 0) across = Vector3.Cross(Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, along);
            // Carrying the previous ring's direction over, made perpendicular again, keeps corners
            // lined up so the tube does not twist between rings.
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            var radius = from + (to - from) * i / last;
            if (i == 0 && !closed) End(-1);
            rings.Add(Ring(0, 0));
            if (i == last && !closed) End(1);

            void End(int side)
            {
                float[] steps = mesh.IsLowDetail || radius < 0.03f ? [90] : [45, 90];
                // The start cap goes from its tip (90°) towards the path and the end cap the other
                // way, so that consecutive rings stay neighbours.
                foreach (var step in side < 0 ? steps.Reverse() : steps) rings.Add(Ring(step * Angles.ToRadians, side));
            }

            int[] Ring(float tilt, int side)
            {
                var up = Vector3.Cross(along, across);
                var (sine, cosine) = SinCos(tilt);
                var ring = new int[sides];
                for (var corner = 0; corner < sides; corner++)
                {
                    var (height, width) = SinCos(corner * 2 * PI / sides);
                    var normal = (across * width + up * height) * cosine + along * (sine * side);
                    ring[corner] = mesh.Vertex(path[i] + (normal + bend * (Vector3.Dot(normal, bend) * widen)) * radius, normal);
                }
                return ring;
            }
        }
        for (var i = 1; i < rings.Count; i++) mesh.Join(rings[i - 1], rings[i], closed: true);
        if (closed) mesh.Join(rings[^1], rings[0], closed: true);
    }
}
