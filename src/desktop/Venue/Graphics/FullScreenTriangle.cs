using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A single triangle that covers the viewport, for screen-space passes.</summary>
static unsafe class FullScreenTriangle
{
    static uint vertexArray;

    public static void Draw()
    {
        if (vertexArray == 0) Load();
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
    }

    /// <summary>The vertex array belongs to one graphics context; call this before the window closes.</summary>
    public static void Unload()
    {
        if (vertexArray != 0) Rlgl.UnloadVertexArray(vertexArray);
        vertexArray = 0;
    }

    static void Load()
    {
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        var positions = stackalloc float[] { -1, -1, 0, 3, -1, 0, -1, 3, 0 };
        Rlgl.LoadVertexBuffer(positions, 9 * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }
}
