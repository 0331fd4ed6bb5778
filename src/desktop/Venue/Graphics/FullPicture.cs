using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>One triangle that covers the whole picture, for work on finished pictures.</summary>
static unsafe class FullPicture
{
    static uint corners;

    public static void Draw()
    {
        if (corners == 0) Load();
        Rlgl.EnableVertexArray(corners);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Belongs to a window; the next one needs its own.</summary>
    public static void Release()
    {
        if (corners != 0) Rlgl.UnloadVertexArray(corners);
        corners = 0;
    }

    public static void Unload()
    {
        if (corners != 0) Rlgl.UnloadVertexArray(corners);
        corners = 0;
    }

    static void Load()
    {
        corners = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(corners);
        var places = stackalloc float[] { -1, -1, 0, 3, -1, 0, -1, 3, 0 };
        Rlgl.LoadVertexBuffer(places, 9 * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }
}
