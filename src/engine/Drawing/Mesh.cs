using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>How a surface answers light; the numbers are known to the shaders.</summary>
public enum Surface : byte
{
    Plain = 0,

    /// <summary>Shines by itself, by <see cref="MeshVertex.Value"/>, and more at night.</summary>
    Glow = 1,

    /// <summary>Pool water; the value is the distance to the edge in units × 16.</summary>
    Pool = 2,

    /// <summary>The sea; the value is the distance to the shore in units × 16.</summary>
    Sea = 3,
    Skin = 4,
    Glossy = 5,
    Leaves = 6,
    Grass = 7,
}

/// <summary>A corner of a mesh: 24 bytes, as it goes to the graphics card.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>The normal in three signed bytes (127 = 1).</summary>
    public sbyte NormalX, NormalY, NormalZ;

    public byte Spare;

    /// <summary>Colour, red lowest; the highest byte is opacity.</summary>
    public uint Color;

    public Surface Surface;

    /// <summary>Extra number of the surface.</summary>
    public byte Value;

    /// <summary>The material slot whose tint colours this corner.</summary>
    public byte Slot;

    /// <summary>The bone that carries this corner; 0 where nothing bends.</summary>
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
            (NormalX, NormalY, NormalZ) = ((sbyte)n.X, (sbyte)n.Y, (sbyte)n.Z);
        }
    }
}

/// <summary>Triangles in the engine's axes: three indexes each, clockwise seen from outside.</summary>
public sealed class Mesh(string name, MeshVertex[] vertices, int[] indexes)
{
    public string Name { get; } = name;

    public MeshVertex[] Vertices { get; } = vertices;

    public int[] Indexes { get; } = indexes;

    public int TriangleCount => Indexes.Length / 3;

    public Box Bounds { get; } = Box.Around(vertices);

    /// <summary>The same thing with fewer corners in its round parts, for slower machines and small pictures.</summary>
    public Mesh? Light { get; init; }

    /// <summary>Whatever the drawing side keeps for this mesh.</summary>
    public object? Handle { get; set; }

    /// <summary>Frees what the drawing side keeps. It is made again should something still wear the mesh.</summary>
    public void Release()
    {
        (Handle as IDisposable)?.Dispose();
        Handle = null;
        Light?.Release();
    }
}

/// <summary>A box along the axes.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public Vector3 Centre => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public bool Holds(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public bool Touches(Box other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y &&
        Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    public Box Join(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The box around this one after it was moved, turned and scaled.</summary>
    public Box In(in Matrix4x4 place)
    {
        var centre = Vector3.Transform(Centre, place);
        var half = Size / 2;
        var reach = new Vector3(
            MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y + MathF.Abs(place.M31) * half.Z,
            MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y + MathF.Abs(place.M32) * half.Z,
            MathF.Abs(place.M13) * half.X + MathF.Abs(place.M23) * half.Y + MathF.Abs(place.M33) * half.Z);
        return new(centre - reach, centre + reach);
    }

    public static Box Around(ReadOnlySpan<MeshVertex> vertices)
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
