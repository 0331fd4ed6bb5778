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

    /// <summary>Makes an array of it in which each copy of what is drawn gets the next so many numbers, four by four.</summary>
    public void Bind(uint array, int numbers, int firstCopy = 0)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(Id);
        for (var i = 0; i < numbers / 4; i++)
        {
            Rlgl.SetVertexAttribute((uint)i, 4, Rlgl.FLOAT, false, numbers * sizeof(float), (firstCopy * numbers + i * 4) * sizeof(float));
            Rlgl.EnableVertexAttribute((uint)i);
            Rlgl.SetVertexAttributeDivisor((uint)i, 1);
        }
    }

    public void Dispose()
    {
        if (Id != 0) Rlgl.UnloadVertexBuffer(Id);
    }
}
