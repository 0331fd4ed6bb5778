using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The vertex attributes applied to the shape being built.</summary>
public readonly record struct Paint(Color Color, Surface Surface = Surface.Plain, byte Value = 0, byte Slot = 0, byte Bone = 0);

/// <summary>Collects the vertices and triangles of one mesh.</summary>
/// <param name="roundness">1 for full detail; lower values give round parts fewer sides.</param>
public sealed class MeshBuilder(float roundness = 1)
{
    /// <summary>Shapes are darker at the bottom than at the top by this fraction.</summary>
    const float FootShade = 0.06f;

    readonly List<MeshVertex> vertices = [];
    readonly List<int> indexes = [];
    Matrix4x4 place = Matrix4x4.Identity;
    Matrix4x4 normalPlace = Matrix4x4.Identity;

    /// <summary>Transforms the current shape into mesh space.</summary>
    public Matrix4x4 Place
    {
        get => place;
        set
        {
            place = value;
            Matrix4x4.Invert(value, out var inverse);
            normalPlace = Matrix4x4.Transpose(inverse);
        }
    }

    public Paint Paint { get; set; } = new(Color.White);

    /// <summary>Seeded per shape, so that builds are deterministic.</summary>
    public Random Random { get; private set; } = new(0);

    public bool IsLowDetail => roundness < 1;

    /// <summary>Scales a round part's side count by the roundness.</summary>
    public int Sides(int full, int min = 5) => Math.Max(Math.Min(min, full), (int)MathF.Round(full * roundness));

    public bool IsOnGround(Vector3 point) => Paint.Bone == 0 && MathF.Abs(Vector3.Transform(point, place).Y) < 0.005f;

    /// <summary>Adds a vertex. <paramref name="brightness"/> multiplies the paint's brightness.</summary>
    public int Vertex(Vector3 position, Vector3 normal, float brightness = 1)
    {
        vertices.Add(new(
            Vector3.Transform(position, place), Vector3.TransformNormal(normal, normalPlace),
            Paint.Color.Lit(brightness), Paint.Surface, Paint.Value, Paint.Bone, Paint.Slot));
        return vertices.Count - 1;
    }

    /// <summary>Adds a triangle, wound so that it faces the same side as its vertex normals.</summary>
    public void Triangle(int a, int b, int c)
    {
        var at = vertices[a].Position;
        var front = Vector3.Cross(vertices[b].Position - at, vertices[c].Position - at);
        if (front.LengthSquared() < 1e-12f) return;
        var isFront = Vector3.Dot(front, vertices[a].Normal + vertices[b].Normal + vertices[c].Normal) > 0;
        indexes.AddRange(isFront ? [a, b, c] : [a, c, b]);
    }

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Connects two vertex rows of equal length with quads.</summary>
    public void Join(ReadOnlySpan<int> row, ReadOnlySpan<int> next, bool closed = false)
    {
        for (var i = 0; i < row.Length - 1; i++) Quad(row[i], row[i + 1], next[i + 1], next[i]);
        if (closed) Quad(row[^1], row[0], next[0], next[^1]);
    }

    /// <summary>Adds a flat-shaded quad.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal) =>
        Quad(Vertex(a, normal), Vertex(b, normal), Vertex(c, normal), Vertex(d, normal));

    /// <summary>Adds a horizontal quad that faces up.</summary>
    public void Level(Vector2 low, Vector2 high, float y = 0) =>
        Face(new(low.X, y, low.Y), new(high.X, y, low.Y), new(high.X, y, high.Y), new(low.X, y, high.Y), Vector3.UnitY);

    /// <summary>Builds one shape with its own random seed and darkens its bottom. Returns false if it is degenerate.</summary>
    public bool Shape(int seed, Action build)
    {
        Random = new Random(seed);
        var first = vertices.Count;
        build();
        var corners = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices)[first..];
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (ref var corner in corners)
        {
            low = MathF.Min(low, corner.Position.Y);
            high = MathF.Max(high, corner.Position.Y);
        }
        if (!float.IsFinite(high - low)) return false;
        if (high - low < 0.05f) return true;
        foreach (ref var corner in corners)
        {
            var shade = 1 - FootShade * (high - corner.Position.Y) / (high - low);
            corner.Color = Color.FromPacked(corner.Color).Lit(shade).Packed;
        }
        return true;
    }

    public Mesh ToMesh(string name, Mesh? brightness = null) => new(name, [.. vertices], [.. indexes]) { LowDetail = brightness };
}
