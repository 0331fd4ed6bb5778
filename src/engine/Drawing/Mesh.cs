using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>How a surface is shaded. The values must match the shaders.</summary>
public enum Surface : byte
{
    Plain = 0,

    /// <summary>Emissive, with strength <see cref="MeshVertex.Value"/>; brighter at night.</summary>
    Glow = 1,

    /// <summary>Pool water; the value is the distance to the edge in units × 16.</summary>
    Pool = 2,

    /// <summary>The sea; the value is the distance to the shore in units × 16.</summary>
    Sea = 3,
    Skin = 4,
    Glossy = 5,
    Leaves = 6,
    Grass = 7,

    /// <summary>Falling water and its foam; the value is the height above the foot in units × 16.</summary>
    Fall = 8,
}

/// <summary>A vertex in GPU layout, 24 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>The normal in three signed bytes (127 = 1).</summary>
    public sbyte NormalX, NormalY, NormalZ;

    public byte Spare;

    /// <summary>RGBA bytes with red in the lowest byte.</summary>
    public uint Color;

    public Surface Surface;

    /// <summary>A parameter whose meaning depends on <see cref="Surface"/>.</summary>
    public byte Value;

    /// <summary>The material slot that tints this vertex.</summary>
    public byte Slot;

    /// <summary>The bone that this vertex follows; 0 for rigid meshes.</summary>
    public byte Bone;

    public MeshVertex(
        Vector3 position, Vector3 normal, Color color, Surface surface = Surface.Plain, byte value = 0,
        byte bone = 0, byte slot = 0)
    {
        Position = position;
        Normal = normal;
        Color = color.Packed;
        Surface = surface;
        Value = value;
        Bone = bone;
        Slot = slot;
    }

    public Vector3 Normal
    {
        readonly get => new(NormalX / 127f, NormalY / 127f, NormalZ / 127f);
        set
        {
            var n = Vector3.Normalize(value) * 127;
            NormalX = (sbyte)n.X;
            NormalY = (sbyte)n.Y;
            NormalZ = (sbyte)n.Z;
        }
    }
}

/// <summary>Indexed triangles, clockwise when seen from outside.</summary>
public sealed class Mesh(string name, MeshVertex[] vertices, int[] indexes)
{
    public string Name { get; } = name;

    public MeshVertex[] Vertices { get; } = vertices;

    public int[] Indexes { get; } = indexes;

    public int TriangleCount => Indexes.Length / 3;

    public Box Bounds { get; } = Box.Enclosing(vertices);

    /// <summary>A version with fewer vertices in its round parts, for low quality presets.</summary>
    public Mesh? LowDetail { get; init; }

    /// <summary>Reserved for the renderer's cached data.</summary>
    public object? Handle { get; set; }

    /// <summary>Frees the renderer's cached data. It is recreated if the mesh is drawn again.</summary>
    public void Release()
    {
        (Handle as IDisposable)?.Dispose();
        Handle = null;
        LowDetail?.Release();
    }
}

/// <summary>An axis-aligned box.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public bool Intersects(Box other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y &&
        Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    public Box Union(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The axis-aligned box around this one after a transform.</summary>
    public Box Transformed(in Matrix4x4 transform)
    {
        var center = Vector3.Transform(Center, transform);
        var half = Size / 2;
        var extents = new Vector3(
            MathF.Abs(transform.M11) * half.X + MathF.Abs(transform.M21) * half.Y + MathF.Abs(transform.M31) * half.Z,
            MathF.Abs(transform.M12) * half.X + MathF.Abs(transform.M22) * half.Y + MathF.Abs(transform.M32) * half.Z,
            MathF.Abs(transform.M13) * half.X + MathF.Abs(transform.M23) * half.Y + MathF.Abs(transform.M33) * half.Z);
        return new(center - extents, center + extents);
    }

    public static Box Enclosing(ReadOnlySpan<MeshVertex> vertices)
    {
        if (vertices.IsEmpty) return default;
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return new(min, max);
    }
}
