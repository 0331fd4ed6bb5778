using System.Numerics;

namespace Quarnel.Engine;

static class Water
{
    /// <summary>
    /// Water that knows how far its edge is. Inside an <c>outline</c>, <c>size</c> or <c>radius</c> (see <see cref="Slabs"/>)
    /// it is a pool; with <c>land="x z x z …"</c> the sea around that land, <c>size</c> wide. Its smallest pieces are a
    /// <c>cell</c> long.
    /// </summary>
    public static void Fill(MeshBuilder mesh, ShapeNode shape)
    {
        var cell = shape.Number("cell", 0.3f);
        if (shape.Numbers("land") is { } land)
        {
            var coast = new Polygon(land.Chunk(2).Select(point => new Vector2(point[0], point[^1])));
            var half = shape.Pair("size", new(40)) / 2;
            Draw(mesh, Surface.Sea, coast, (-half, half), (cell, cell * 16));
            // Hides hair-fine gaps between large and small pieces.
            mesh.Level(-half, half, -0.03f);
        }
        else
        {
            var edge = new Polygon(Slabs.Outline(mesh, shape));
            var corners = Enumerable.Range(0, edge.Count).Select(i => edge[i]).ToList();
            Draw(mesh, Surface.Pool, edge, (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)), (cell, cell));
        }
    }

    /// <summary>Lays pieces over an area, small ones near the edge, where the colour changes.</summary>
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
            var middle = Depth(at + new Vector2(length / 2));
            if (middle < -length * 0.71f) return;
            var (right, far) = (new Vector2(length, 0), new Vector2(0, length));
            if (length > piece.Smallest * 1.01f && middle < length * 2)
                foreach (var way in (Vector2[])[default, right, far, right + far]) Lay(at + way / 2, length / 2);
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
            return corners[at] = mesh.Corner(new(place.X, 0, place.Y), Vector3.UnitY);
        }

        float Depth(Vector2 at) => Vector2.Distance(edge.NearestOnEdge(at), at) * (edge.Holds(at) == isInside ? 1 : -1);
    }
}
