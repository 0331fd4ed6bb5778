using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>A corner as the graphics card gets it.</summary>
/// <param name="Point">In pixels from the lower left corner of the Picture.</param>
[StructLayout(LayoutKind.Sequential)]
record struct Corner(Vector2 Point, Vector2 At, uint Color, float Manner);

/// <summary>Collects four-cornered pieces and draws them in order, with as few calls as their textures and clips allow.</summary>
sealed unsafe class QuadBatch : IDisposable
{
    const int MostQuads = ushort.MaxValue / 4;
    const int Float = 0x1406, UnsignedByte = 0x1401;

    readonly Atlas atlas;
    readonly Corner[] corners = new Corner[MostQuads * 4];
    readonly List<Run> runs = [];
    readonly uint array, vertices, indices;
    readonly CanvasShader plain = new(hasRoundClip: false), round = new(hasRoundClip: true);
    int quads;

    public QuadBatch(Atlas atlas)
    {
        this.atlas = atlas;
        var order = new ushort[MostQuads * 6];
        for (var i = 0; i < MostQuads; i++)
            for (var j = 0; j < 6; j++)
                order[i * 6 + j] = (ushort)(i * 4 + (j < 3 ? j : (j - 1) % 4));
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        vertices = Rlgl.LoadVertexBuffer(null, corners.Length * sizeof(Corner), true);
        Attribute(0, 2, Float, false, 0);
        Attribute(1, 2, Float, false, 8);
        Attribute(2, 4, UnsignedByte, true, 16);
        Attribute(3, 1, Float, false, 20);
        fixed (ushort* first = order) indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();

        static void Attribute(uint index, int count, int type, bool normalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, normalized, sizeof(Corner), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    readonly record struct Run(uint Texture, Clip Clip, int First, int Count);

    /// <summary>Where the picture is in the window, in pixels from its lower left corner.</summary>
    public PixelBox Picture { get; set; }

    /// <summary>Four corners to fill, running round.</summary>
    public Span<Corner> Add(uint texture, Clip clip)
    {
        if (quads == MostQuads) Draw();
        if (runs.Count == 0 || runs[^1] is var last && (last.Texture != texture || last.Clip != clip))
            runs.Add(new Run(texture, clip, quads, 0));
        var run = CollectionsMarshal.AsSpan(runs);
        run[^1] = run[^1] with { Count = run[^1].Count + 1 };
        return corners.AsSpan(quads++ * 4, 4);
    }

    /// <summary>Draws what has been collected.</summary>
    public void Draw()
    {
        atlas.Upload();
        if (quads == 0) return;
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.Viewport(Picture.X, Picture.Y, Picture.Width, Picture.Height);
        Rlgl.EnableScissorTest();
        Rlgl.EnableVertexArray(array);
        fixed (Corner* first = corners) Rlgl.UpdateVertexBuffer(vertices, first, quads * 4 * sizeof(Corner), 0);
        Rlgl.ActiveTextureSlot(0);
        foreach (var run in runs)
        {
            var box = run.Clip.Box;
            Rlgl.Scissor(Picture.X + box.X, Picture.Y + box.Y, box.Width, box.Height);
            (run.Clip.Radius > 0 ? round : plain).Use(Picture, run.Clip);
            Rlgl.EnableTexture(run.Texture);
            Rlgl.DrawVertexArrayElements(run.First * 6, run.Count * 6, null);
        }
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.DisableScissorTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
        runs.Clear();
        quads = 0;
    }

    public void Dispose()
    {
        plain.Dispose();
        round.Dispose();
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(indices);
    }
}
