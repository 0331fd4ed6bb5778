/*
 * Keeps vertices and indexes in two GPU buffers, tied together by a vertex array that records
 * their layout. The constructor fixes the capacity; TryReplace can later swap the contents within
 * it, and both Draw methods use what was uploaded last. The caller binds a shader before drawing,
 * and the vertex array stays bound afterwards.
 */
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A mesh on the GPU. Limited to 65,535 vertices, because indexes are 16-bit.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    public const int MaxVertices = 65535;

    /// <summary>
    /// The type code for signed bytes, which normalizing maps to the range from -1 to 1.
    /// </summary>
    const int Byte = 0x1400;

    readonly uint array;
    readonly uint vertexBuffer;
    readonly uint indexes;
    readonly int vertexCapacity;
    readonly int indexCapacity;

    public MeshBuffer(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> triangles, bool isDynamic = false)
    {
        vertexCapacity = vertices.Length;
        indexCapacity = triangles.Length;
        Count = triangles.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* data = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(MeshVertex), isDynamic);
        // Offsets must match the fields of MeshVertex: 12 bytes of floats, 3 signed bytes, then
        // two groups of 4 bytes at 16 and 20. The last group is not normalized, so the shader
        // reads values from 0 to 255 instead of 0 to 1.
        Attribute(0, 3, Rlgl.FLOAT, normalized: false, 0);
        Attribute(1, 3, Byte, normalized: true, 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, normalized: true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, normalized: false, 20);
        // The vertex array remembers the index buffer that is bound while it is active, so this
        // must happen before it is disabled.
        fixed (ushort* data = triangles)
            indexes = Rlgl.LoadVertexBufferElement(data, triangles.Length * sizeof(ushort), isDynamic);
        Rlgl.DisableVertexArray();
    }

    /// <summary>The number of indexes in use.</summary>
    public int Count { get; private set; }

    /// <summary>Replaces the contents. Returns false if they exceed the buffer's initial capacity.</summary>
    public bool TryReplace(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> triangles)
    {
        // Both sizes are checked before anything is written, so a refused call leaves the old mesh
        // intact. A mesh built with 300 indexes and cut to 90 can still return to 300, but not to
        // 301.
        if (vertices.Length > vertexCapacity || triangles.Length > indexCapacity) return false;
        // Updating indexes binds their buffer, which would otherwise change whichever vertex array
        // is active.
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* data = vertices) Rlgl.UpdateVertexBuffer(vertexBuffer, data, vertices.Length * sizeof(MeshVertex), 0);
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

    /// <summary>Draws a range of indexes instanced, with one float per instance from a vertex buffer.</summary>
    public void Draw(int first, int count, uint numbers, int firstNumber, int instances)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(numbers);
        // Set on every call, as buffer and start may differ: firstNumber 5 begins at byte 20. The
        // divisor moves on by one float per instance, and the buffer stays the caller's.
        Rlgl.SetVertexAttribute(4, 1, Rlgl.FLOAT, false, sizeof(float), firstNumber * sizeof(float));
        Rlgl.EnableVertexAttribute(4);
        Rlgl.SetVertexAttributeDivisor(4, 1);
        Rlgl.DrawVertexArrayElementsInstanced(first, count, null, instances);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexes);
    }

    static void Attribute(uint location, int parts, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(location, parts, type, normalized, Marshal.SizeOf<MeshVertex>(), offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
