using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Triangles on the graphics card: at most 65 535 corners, as indexes have two bytes.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    public const int MostCorners = 65535;

    const int Byte = 0x1400;

    readonly uint array;
    readonly uint corners;
    readonly uint indexes;
    readonly int cornerRoom;
    readonly int indexRoom;

    public MeshBuffer(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> triangles, bool changes = false)
    {
        (cornerRoom, indexRoom, Count) = (vertices.Length, triangles.Length, triangles.Length);
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* data = vertices) corners = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(MeshVertex), changes);
        Attribute(0, 3, Rlgl.FLOAT, false, 0);
        Attribute(1, 3, Byte, true, 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, false, 20);
        fixed (ushort* data = triangles) indexes = Rlgl.LoadVertexBufferElement(data, triangles.Length * sizeof(ushort), changes);
        Rlgl.DisableVertexArray();
    }

    /// <summary>The number of indexes in use.</summary>
    public int Count { get; private set; }

    /// <summary>Puts other triangles in, or answers no when there are too many for the room taken at first.</summary>
    public bool TryReplace(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> triangles)
    {
        if (vertices.Length > cornerRoom || triangles.Length > indexRoom) return false;
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* data = vertices) Rlgl.UpdateVertexBuffer(corners, data, vertices.Length * sizeof(MeshVertex), 0);
        fixed (ushort* data = triangles) Rlgl.UpdateVertexBufferElements(indexes, data, triangles.Length * sizeof(ushort), 0);
        Rlgl.DisableVertexArray();
        Count = triangles.Length;
        return true;
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, Count, null);
    }

    /// <summary>Draws some of the triangles several times, each time with another number out of a buffer of floats.</summary>
    public void Draw(int first, int count, uint numbers, int firstNumber, int times)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(numbers);
        Rlgl.SetVertexAttribute(4, 1, Rlgl.FLOAT, false, sizeof(float), firstNumber * sizeof(float));
        Rlgl.EnableVertexAttribute(4);
        Rlgl.SetVertexAttributeDivisor(4, 1);
        Rlgl.DrawVertexArrayElementsInstanced(first, count, null, times);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexBuffer(indexes);
    }

    static void Attribute(uint place, int parts, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(place, parts, type, normalized, Marshal.SizeOf<MeshVertex>(), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
