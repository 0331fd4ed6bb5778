/*
 * Holds per-instance numbers in one GPU buffer that grows when needed and never shrinks. Fill
 * comes before Bind, because growing replaces the buffer and its Id, and attributes bound earlier
 * would still refer to the old one.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A vertex buffer of floats that is uploaded every frame.</summary>
sealed unsafe class FloatBuffer : IDisposable
{
    int capacity;

    public uint Id { get; private set; }

    public void Fill(ReadOnlySpan<float> numbers)
    {
        // Empty input leaves the former contents and Id as they are.
        if (numbers.IsEmpty) return;
        if (numbers.Length > capacity)
        {
            Dispose();
            // Twice the need is reserved, so slow growth seldom reallocates: 100 floats make room
            // for 200.
            capacity = numbers.Length * 2;
            Id = Rlgl.LoadVertexBuffer(null, capacity * sizeof(float), true);
        }
        fixed (float* data = numbers) Rlgl.UpdateVertexBuffer(Id, data, numbers.Length * sizeof(float), 0);
    }

    public void Fill(ReadOnlySpan<Vector4> vectors) => Fill(MemoryMarshal.Cast<Vector4, float>(vectors));

    /// <summary>Binds the buffer as per-instance attributes, <paramref name="vectors"/> vectors per instance.</summary>
    public void Bind(uint array, int vectors, int firstInstance = 0)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(Id);
        for (var i = 0; i < vectors; i++)
        {
            // With 3 vectors per instance, instance 10 starts at byte 10 * 3 * 16 = 480.
            var first = (firstInstance * vectors + i) * sizeof(Vector4);
            Rlgl.SetVertexAttribute((uint)i, 4, Rlgl.FLOAT, false, vectors * sizeof(Vector4), first);
            Rlgl.EnableVertexAttribute((uint)i);
            Rlgl.SetVertexAttributeDivisor((uint)i, 1);
        }
    }

    public void Dispose()
    {
        if (Id != 0) Rlgl.UnloadVertexBuffer(Id);
    }
}
