using System.Numerics;

namespace Quarnel.Engine;

static class Water
{
    /// <summary>
    /// Water whose vertices store their distance to the edge. With an <c>outline</c>, <c>size</c> or <c>radius</c> (see
    /// <see cref="Slabs"/>) it is a pool; with <c>land="x z x z …"</c> it is the sea around that land, <c>size</c> wide.
    /// <c>cell</c> is the size of the smallest quad.
    /// </summary>
    public static void Fill(MeshBuilder mesh, ShapeNode shape)
    {
        var cell = shape.Number("cell", 0.3f);
        if (shape.Numbers("land") is { } land)
        {
            var coast = new Polygon(land.Chunk(2).Select(point => new Vector2(point[0], point[^1])));
            var half = shape.Pair("size", new(40)) / 2;
            Draw(mesh, Surface.Sea, coast, (-half, half), (cell, cell * 16));
            // Hides hairline gaps between quads of different sizes.
            mesh.Level(-half, half, -0.03f);
        }
        else
        {
            var edge = new Polygon(Slabs.Outline(mesh, shape));
            var corners = Enumerable.Range(0, edge.Count).Select(i => edge[i]).ToList();
            Draw(mesh, Surface.Pool, edge, (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)), (cell, cell));
        }
    }

    /// <summary>
    /// A sheet of water, <c>width</c> by <c>height</c>, that leaves a ledge at the back, falls in folds and faces z. Its vertices
    /// store their height above the foot.
    /// </summary>
    public static void Fall(MeshBuilder mesh, ShapeNode shape)
    {
        const float FoldWidth = 0.3f;
        var (width, height) = (shape.Number("width", 2), shape.Number("height", 4));
        var folds = Math.Max(2, (int)(width / FoldWidth / 2) * 2);
        // The profile from the ledge to the foot: distance from the wall, and height.
        Vector2[] profile =
            [new(-0.3f, height + 0.02f), new(0.1f, height), new(0.26f, height - 0.2f), new(0.36f, height - 0.8f), new(0.46f, 0)];
        var paint = mesh.Paint with { Surface = Surface.Fall };
        int[]? above = null;
        for (var i = 0; i < profile.Length; i++)
        {
            var slope = Vector2.Normalize(profile[Math.Max(i - 1, 0)] - profile[Math.Min(i + 1, profile.Length - 1)]);
            mesh.Paint = paint with { Value = (byte)Math.Clamp(profile[i].Y * 16, 0, 255) };
            var normal = new Vector3(0, -slope.X, slope.Y);
            int[] row = [.. Enumerable.Range(0, folds + 1).Select(fold => Corner(profile[i], normal, fold))];
            if (above != null) mesh.Join(above, row);
            above = row;
        }

        int Corner(Vector2 at, Vector3 normal, int fold)
        {
            // The sheet bends back to the wall at both sides.
            var side = fold == 0 ? -1 : fold == folds ? 1 : 0;
            var depth = side != 0 ? MathF.Min(at.X, 0) : at.X * (fold % 2 == 0 ? 0.8f : 1);
            return mesh.Vertex(new(width * ((float)fold / folds - 0.5f), at.Y, depth), normal + new Vector3(side, 0, 0));
        }
    }

    /// <summary>Covers an area with quads, subdivided near the edge, where the color changes.</summary>
    static void Draw(
        MeshBuilder mesh, Surface surface, Polygon edge, (Vector2 Low, Vector2 High) area, (float Smallest, float Largest) piece)
    {
        var isInside = surface == Surface.Pool;
        var paint = mesh.Paint with { Surface = surface };
        var corners = new Dictionary<Vector2, int>();
        for (var x = area.Low.X; x < area.High.X; x += piece.Largest)
            for (var z = area.Low.Y; z < area.High.Y; z += piece.Largest)
                Lay(new(x, z), piece.Largest);

        void Lay(Vector2 at, float length)
        {
            var center = Depth(at + new Vector2(length / 2));
            if (center < -length * 0.71f) return;
            var (right, far) = (new Vector2(length, 0), new Vector2(0, length));
            if (length > piece.Smallest * 1.01f && center < length * 2)
                foreach (var direction in (Vector2[])[default, right, far, right + far]) Lay(at + direction / 2, length / 2);
            else
                mesh.Quad(Corner(at), Corner(at + right), Corner(at + right + far), Corner(at + far));
        }

        int Corner(Vector2 at)
        {
            if (corners.TryGetValue(at, out var known)) return known;
            var depth = Depth(at);
            // A pool ends at its edge; the sea goes on under the beach.
            var place = depth < 0 && isInside ? edge.NearestOnEdge(at) : at;
            mesh.Paint = paint with { Value = (byte)Math.Clamp(depth * 16, 0, 255) };
            return corners[at] = mesh.Vertex(new(place.X, 0, place.Y), Vector3.UnitY);
        }

        float Depth(Vector2 at) => Vector2.Distance(edge.NearestOnEdge(at), at) * (edge.Contains(at) == isInside ? 1 : -1);
    }
}
