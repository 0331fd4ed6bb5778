using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Numbers that go to the graphics card anew in every frame.</summary>
sealed unsafe class FloatBuffer : IDisposable
{
    int room;

    public uint Id { get; private set; }

    public void Fill(ReadOnlySpan<float> numbers)
    {
        if (numbers.IsEmpty) return;
        if (numbers.Length > room)
        {
            Dispose();
            room = numbers.Length * 2;
            Id = Rlgl.LoadVertexBuffer(null, room * sizeof(float), true);
        }
        fixed (float* data = numbers) Rlgl.UpdateVertexBuffer(Id, data, numbers.Length * sizeof(float), 0);
    }

    public void Fill(ReadOnlySpan<Vector4> vectors) => Fill(MemoryMarshal.Cast<Vector4, float>(vectors));

    /// <summary>Makes an array of it in which each copy of what is drawn gets the next few vectors.</summary>
    public void Bind(uint array, int vectors, int firstCopy = 0)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(Id);
        for (var i = 0; i < vectors; i++)
        {
            var first = (firstCopy * vectors + i) * sizeof(Vector4);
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
