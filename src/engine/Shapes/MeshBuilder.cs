using System.Numerics;

namespace Quarnel.Engine;

/// <summary>How the shapes that are being built are coloured.</summary>
public readonly record struct Paint(Color Color, Surface Surface = Surface.Plain, byte Value = 0, byte Slot = 0, byte Bone = 0);

/// <summary>Collects the corners and triangles of one mesh while shapes are placed and painted.</summary>
/// <param name="roundness">1 for full roundness; less gives round parts fewer corners.</param>
public sealed class MeshBuilder(float roundness = 1)
{
    /// <summary>The foot of a thing is a little darker than its top.</summary>
    const float FootShade = 0.06f;

    readonly List<MeshVertex> vertices = [];
    readonly List<int> indexes = [];
    Matrix4x4 place = Matrix4x4.Identity;
    Matrix4x4 normalPlace = Matrix4x4.Identity;

    /// <summary>From the shape being built to the mesh.</summary>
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

    /// <summary>Chance for the shape being built: the same in every build, whatever stands around it.</summary>
    public Random Dice { get; private set; } = new(0);

    public bool IsLight => roundness < 1;

    /// <summary>How many sides a round part gets that has this many at full roundness.</summary>
    public int Sides(int full, int least = 5) => Math.Max(Math.Min(least, full), (int)MathF.Round(full * roundness));

    public bool IsOnGround(Vector3 point) => Paint.Bone == 0 && MathF.Abs(Vector3.Transform(point, place).Y) < 0.005f;

    /// <summary>Adds a corner. <paramref name="light"/> makes it darker or lighter than the paint.</summary>
    public int Corner(Vector3 position, Vector3 normal, float light = 1)
    {
        vertices.Add(new(
            Vector3.Transform(position, place), Vector3.TransformNormal(normal, normalPlace),
            Paint.Color.Lit(light), Paint.Surface, Paint.Value, Paint.Bone, Paint.Slot));
        return vertices.Count - 1;
    }

    /// <summary>Adds a triangle, whose front is the side that the normals of its corners point to.</summary>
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

    /// <summary>Joins two rows of corners with the same number of them.</summary>
    public void Join(ReadOnlySpan<int> row, ReadOnlySpan<int> next, bool closed = false)
    {
        for (var i = 0; i < row.Length - 1; i++) Quad(row[i], row[i + 1], next[i + 1], next[i]);
        if (closed) Quad(row[^1], row[0], next[0], next[^1]);
    }

    /// <summary>A flat four-sided face with a normal of its own.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal) =>
        Quad(Corner(a, normal), Corner(b, normal), Corner(c, normal), Corner(d, normal));

    /// <summary>A level face that looks up.</summary>
    public void Level(Vector2 low, Vector2 high, float y = 0) =>
        Face(new(low.X, y, low.Y), new(high.X, y, low.Y), new(high.X, y, high.Y), new(low.X, y, high.Y), Vector3.UnitY);

    /// <summary>Builds one shape: gives it dice of its own and darkens its foot. False when its numbers make no shape.</summary>
    public bool Shape(int seed, Action build)
    {
        Dice = new Random(seed);
        var first = vertices.Count;
        build();
        var corners = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices)[first..];
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (ref var corner in corners) (low, high) = (MathF.Min(low, corner.Position.Y), MathF.Max(high, corner.Position.Y));
        if (!float.IsFinite(high - low)) return false;
        if (high - low < 0.05f) return true;
        foreach (ref var corner in corners)
        {
            var shade = 1 - FootShade * (high - corner.Position.Y) / (high - low);
            corner.Color = Color.FromPacked(corner.Color).Lit(shade).Packed;
        }
        return true;
    }

    public Mesh ToMesh(string name, Mesh? light = null) => new(name, [.. vertices], [.. indexes]) { Light = light };
}
