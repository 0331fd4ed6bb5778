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
        var paint = mesh.Paint;
        var cell = shape.Number("cell", 0.3f);
        if (shape.Numbers("land") is { } land)
        {
            var coast = new Polygon(land.Chunk(2).Select(point => new Vector2(point[0], point[^1])));
            var half = shape.Pair("size", new(40)) / 2;
            Draw(Surface.Sea, -half, half, point => coast.DistanceToEdge(point) * (coast.Holds(point) ? -1 : 1), 16);
            // Hides hair-fine gaps between large and small pieces.
            mesh.Face(new(-half.X, -0.03f, -half.Y), new(half.X, -0.03f, -half.Y), new(half.X, -0.03f, half.Y), new(-half.X, -0.03f, half.Y), Vector3.UnitY);
        }
        else
        {
            var edge = new Polygon(Slabs.Outline(mesh, shape));
            var corners = Enumerable.Range(0, edge.Count).Select(i => edge[i]).ToList();
            Draw(Surface.Pool, corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max), point => edge.DistanceToEdge(point) * (edge.Holds(point) ? 1 : -1), 1);
        }

        void Draw(Surface surface, Vector2 low, Vector2 high, Func<Vector2, float> depth, int largest)
        {
            var corners = new Dictionary<Vector2, int>();
            var size = cell * largest;
            for (var x = low.X; x < high.X; x += size)
                for (var z = low.Y; z < high.Y; z += size)
                    Piece(new(x, z), size);

            void Piece(Vector2 at, float length)
            {
                var middle = depth(at + new Vector2(length / 2));
                if (middle < -length * 0.71f) return;
                if (length > cell * 1.01f && middle < length * 2)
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
                mesh.Paint = paint with { Surface = surface, Value = (byte)Math.Clamp(depth(at) * 16, 0, 255) };
                return corners[at] = mesh.Corner(new(at.X, 0, at.Y), Vector3.UnitY);
            }
        }
    }
}
