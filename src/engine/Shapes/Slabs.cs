/*
 * Builds flat plates and bands from a two-dimensional outline. Slab and Board differ in
 * orientation and in whether the underside is closed; both pass through Cut, which reads the
 * attributes, gets the points from Outline and chooses between Plate and Frame. An open line with
 * a thickness is first widened by Band into a closed outline and then treated as a plate.
 * Surfaces.Masonry uses Outline too, for the line its stones follow.
 */
using System.Numerics;
using static System.MathF;

namespace Quarnel.Engine;

/// <summary>
/// Plates extruded from an <c>outline</c> (see <see cref="Curves.ReadOutline"/>), or from a centered <c>size="w d"</c> or
/// <c>radius</c>, with <c>round</c> corners or a <c>smooth</c> line and a <c>bevel</c>; <c>edge</c> colors the sides. With
/// <c>thick</c>, the plate is a band of that thickness to the left of the outline, or inside it if it is <c>closed</c>.
/// </summary>
static class Slabs
{
    /// <summary><c>height</c>: lies flat, with the outline in x and z.</summary>
    public static void Slab(MeshBuilder mesh, ShapeNode shape) =>
        Cut(mesh, shape, shape.Number("height", 0.1f), bothFaces: false);

    /// <summary><c>depth</c>: stands upright, with the outline in x and y, centered in z.</summary>
    public static void Board(MeshBuilder mesh, ShapeNode shape)
    {
        var depth = shape.Number("depth", 0.1f);
        // Swaps y and z, so the extrusion runs along z and the outline's second axis points up,
        // then shifts by half the depth to center the board. ShapeWalker has already chosen the
        // bone from the determinant of Place, so this swap does not affect it.
        mesh.Place = new Matrix4x4(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, -depth / 2, 1) * mesh.Place;
        Cut(mesh, shape, depth, bothFaces: true);
    }

    static void Cut(MeshBuilder mesh, ShapeNode shape, float height, bool bothFaces)
    {
        var thick = shape.Number("thick", 0);
        // "closed" is read only when there is a thickness, so CheckAllRead rejects it on a plain
        // plate.
        var isLine = thick > 0 && !shape.Is("closed") && shape.Has("outline");
        var points = Outline(mesh, shape, closed: !isLine);
        // At most 45 % of the height, so that bevels on both faces still leave a straight side
        // between them: a height of 0.04 turns the default 0.03 into 0.018.
        var bevel = Min(shape.Number("bevel", 0.03f), height * 0.45f);
        var edge = shape.Paint("edge", mesh.Paint);
        // The same limit across the band keeps its two rounded edges from meeting on the top.
        if (thick > 0 && !isLine) Frame(mesh, new Polygon(points), thick, height, Min(bevel, thick * 0.45f));
        else Plate(mesh, new Polygon(isLine ? Band(points, thick) : points), height, bevel, edge, bothFaces);
    }

    public static List<Vector2> Outline(MeshBuilder mesh, ShapeNode shape, bool closed = true)
    {
        var points = new List<Vector3>();
        if (shape.Text("outline") is { } text)
        {
            try
            {
                points = Curves.ReadOutline(text, mesh.IsLowDetail ? 7 : 12);
            }
            catch (FormatException error)
            {
                throw shape.Error(error.Message);
            }
        }
        else if (shape.Has("radius"))
        {
            var (radius, sides) = (shape.Number("radius", 1), mesh.Sides(30));
            for (var i = 0; i < sides; i++)
            {
                // The half step puts the middle of a side, not a corner, on the +x axis; four
                // sides give a square parallel to the axes. The radius reaches to the corners.
                var (sine, cosine) = SinCos((i + 0.5f) * 2 * PI / sides);
                points.Add(new Vector3(cosine, sine, 0) * radius);
            }
        }
        else
        {
            if (!shape.Has("size")) throw shape.Missing("outline, size or radius");
            var half = shape.Pair("size", default) / 2;
            points = [new(-half.X, -half.Y, 0), new(half.X, -half.Y, 0), new(half.X, half.Y, 0), new(-half.X, half.Y, 0)];
        }
        // Rounding and smoothing apply to all three sources, so a size with "round" gives a plate
        // with rounded corners.
        points = Curves.Round(points, shape.Number("round", 0), mesh.IsLowDetail ? 3 : 5, closed);
        if (shape.Is("smooth")) points = Curves.Smooth(points, mesh.IsLowDetail ? 4 : 7, closed);
        return [.. points.Select(point => new Vector2(point.X, point.Y))];
    }

    /// <summary>The outline of a band: the line, then its offset copy in reverse.</summary>
    static IEnumerable<Vector2> Band(List<Vector2> line, float thick)
    {
        var back = new List<Vector2>();
        for (var i = 0; i < line.Count; i++)
        {
            // An end of the line has one segment, which serves as both directions, so the band is
            // cut off square there.
            var before = Vector2.Normalize(i > 0 ? line[i] - line[i - 1] : line[1] - line[0]);
            var after = i < line.Count - 1 ? Vector2.Normalize(line[i + 1] - line[i]) : before;
            var along = Vector2.Normalize(before + after);
            // Offsets to the left, lengthened at bends as in Polygon.Inset to keep the thickness
            // even, and at most 2.5 times.
            back.Add(line[i] + new Vector2(-along.Y, along.X) * (thick / Max(0.4f, Vector2.Dot(along, after))));
        }
        back.Reverse();
        return line.Concat(back);
    }

    static void Plate(MeshBuilder mesh, Polygon outline, float height, float bevel, Paint edge, bool bothFaces)
    {
        var paint = mesh.Paint;
        Vector2[] outer = [.. Enumerable.Range(0, outline.Count).Select(i => outline[i])], inner = outline.Inset(bevel);
        mesh.Paint = edge;
        // Without a bottom face, the sides reach down to 0; otherwise they stop where the lower
        // bevel starts.
        Sides(mesh, outline, outer, bothFaces ? bevel : 0, height - bevel);
        // Restored before the faces, so the bevels take the color of the face and not that of the
        // edge.
        mesh.Paint = paint;
        Face(height - bevel, height, 1);
        if (bothFaces) Face(bevel, 0, -1);

        void Face(float from, float to, int up)
        {
            // Cap and rim have separate vertices with their own normals, which lets the light
            // change across the bevel. Both follow the outline's corner order, as Join pairs them
            // by position.
            var cap = inner.Select(point => mesh.Vertex(new(point.X, to, point.Y), new(0, up, 0))).ToArray();
            if (bevel > 0)
            {
                var rim = Enumerable.Range(0, outline.Count).Select(i =>
                {
                    var outward = Vector2.Normalize(outline.Outward(i - 1) + outline.Outward(i));
                    return mesh.Vertex(new(outer[i].X, from, outer[i].Y), new(outward.X, 0.2f * up, outward.Y));
                }).ToArray();
                mesh.Join(rim, cap, closed: true);
            }
            // The triangles are found on the full outline and reused for the inset cap, which has
            // the same corner numbering.
            foreach (var (a, b, c) in outline.Triangles()) mesh.Triangle(cap[a], cap[b], cap[c]);
        }
    }

    /// <summary>The vertical faces, smooth-shaded where the outline bends gently.</summary>
    static void Sides(MeshBuilder mesh, Polygon outline, Vector2[] corners, float from, float to, float inward = 1)
    {
        for (var i = 0; i < outline.Count; i++)
        {
            var (own, before, after) = (outline.Outward(i), outline.Outward(i - 1), outline.Outward(i + 1));
            // 0.7 is the cosine of about 45.6 degrees: an octagon's sides, 45 degrees apart,
            // blend, while a square's keep hard edges. Both sides at a bend make the same test, so
            // their normals agree.
            var start = (Vector2.Dot(before, own) > 0.7f ? Vector2.Normalize(before + own) : own) * inward;
            var end = (Vector2.Dot(after, own) > 0.7f ? Vector2.Normalize(after + own) : own) * inward;
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            mesh.Quad(Corner(a, from, start), Corner(b, from, end), Corner(b, to, end), Corner(a, to, start));
        }

        int Corner(Vector2 at, float height, Vector2 direction) =>
            mesh.Vertex(new(at.X, height, at.Y), new(direction.X, 0, direction.Y));
    }

    /// <summary>A closed band with both its upper edges rounded.</summary>
    static void Frame(MeshBuilder mesh, Polygon outline, float thick, float height, float bevel)
    {
        var outer = outline.Inset(0);
        var inner = outline.Inset(thick);
        Sides(mesh, outline, outer, 0, height - bevel);
        Sides(mesh, outline, inner, 0, height - bevel, -1);
        // The rings run from the outer wall over the top to the inner wall, and joining neighbors
        // gives the outer bevel, the flat top and the inner bevel. With thick 0.2 and bevel 0.03,
        // they are inset by 0, 0.03, 0.17 and 0.2.
        var rows = new[]
        {
            Row(outer, height - bevel, 1, 0.2f), Row(outline.Inset(bevel), height, 0, 1),
            Row(outline.Inset(thick - bevel), height, 0, 1), Row(inner, height - bevel, -1, 0.2f),
        };
        for (var i = 1; i < rows.Length; i++) mesh.Join(rows[i - 1], rows[i], closed: true);

        int[] Row(Vector2[] at, float y, float outward, float up) =>
        [
            .. at.Select((point, i) =>
            {
                // A factor of 0 leaves a normal that points straight up, and -1 leans it towards
                // the hole.
                var direction = Vector2.Normalize(outline.Outward(i - 1) + outline.Outward(i)) * outward;
                return mesh.Vertex(new(point.X, y, point.Y), new(direction.X, up, direction.Y));
            }),
        ];
    }
}
