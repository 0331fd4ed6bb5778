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

    public void Dispose()
    {
        if (Id != 0) Rlgl.UnloadVertexBuffer(Id);
    }
}
