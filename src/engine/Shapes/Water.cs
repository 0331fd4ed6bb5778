using System.Numerics;

namespace Quarnel.Engine;

static class Water
{
    /// <summary>
    /// Water that knows how far its edge is. Inside an <c>outline</c> or <c>size</c> (as for <see cref="Slabs"/>) it is a pool; with
    /// <c>land="x z x z …"</c> it is the sea around that land, <c>size</c> wide. <c>cell</c> is the length of its smallest pieces.
    /// </summary>
    public static void Fill(MeshBuilder mesh, ShapeNode shape)
    {
        var cell = shape.Number("cell", 0.3f);
        if (shape.Numbers("land") is { } land)
        {
            var coast = new Polygon(land.Chunk(2).Select(point => new Vector2(point[0], point[^1])));
            var half = shape.Pair("size", new(40)) / 2;
            Draw(mesh, Surface.Sea, coast, isInside: false, -half, half, cell, cell * 16);
            // Hides hair-fine gaps between large and small pieces.
            mesh.Face(new(-half.X, -0.03f, -half.Y), new(half.X, -0.03f, -half.Y), new(half.X, -0.03f, half.Y), new(-half.X, -0.03f, half.Y), Vector3.UnitY);
        }
        else
        {
            var edge = new Polygon(Slabs.Outline(mesh, shape));
            var corners = Enumerable.Range(0, edge.Count).Select(i => edge[i]).ToList();
            Draw(mesh, Surface.Pool, edge, isInside: true, corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max), cell, cell);
        }
    }

    static void Draw(MeshBuilder mesh, Surface surface, Polygon edge, bool isInside, Vector2 low, Vector2 high, float smallest, float largest)
    {
        var paint = mesh.Paint with { Surface = surface };
        var corners = new Dictionary<Vector2, int>();
        for (var x = low.X; x < high.X; x += largest)
            for (var z = low.Y; z < high.Y; z += largest)
                Piece(new(x, z), largest);

        void Piece(Vector2 at, float length)
        {
            var middle = Depth(at + new Vector2(length / 2));
            if (middle < -length * 0.71f) return;
            if (length > smallest * 1.01f && middle < length * 2)
            {
                var half = length / 2;
                Piece(at, half);
                Piece(at + new Vector2(half, 0), half);
                Piece(at + new Vector2(0, half), half);
                Piece(at + new Vector2(half), half);
                return;
            }
            mesh.Quad(Corner(at), Corner(at + new Vector2(length, 0)), Corner(at + new Vector2(length)), Corner(at + new Vector2(0, length)));
        }

        int Corner(Vector2 at)
        {
            if (corners.TryGetValue(at, out var known)) return known;
            var depth = Depth(at);
            // A pool ends at its edge; the sea goes on under the beach.
            var place = depth < 0 && isInside ? edge.NearestOnEdge(at) : at;
            mesh.Paint = paint with { Value = (byte)Math.Clamp(depth * 16, 0, 255) };
            return corners[at] = mesh.Corner(new(place.X, 0, place.Y), Vector3.UnitY);
        }

        float Depth(Vector2 at) => Vector2.Distance(edge.NearestOnEdge(at), at) * (edge.Holds(at) == isInside ? 1 : -1);
    }
}
