/*
 * Queues quads on the CPU and sends them to the GPU through one vertex buffer and one index
 * buffer. Add groups neighboring quads with equal texture and clip into a run and hands out their
 * vertices. Draw uploads the filled vertices, issues one draw call per run in the order of the
 * calls to Add, then empties the queue. Viewport must be set before Draw, which may also start
 * from within Add when the buffer is full.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>A vertex in GPU layout.</summary>
/// <param name="Point">In pixels from the viewport's lower left corner.</param>
[StructLayout(LayoutKind.Sequential)]
record struct QuadVertex(Vector2 Point, Vector2 At, uint Color, float Effect);

/// <summary>Collects quads and draws them in order, in as few calls as their textures and clips allow.</summary>
sealed unsafe class QuadBatch : IDisposable
{
    /// <summary>
    /// Indices are 16 bits wide, so 65535 / 4 = 16383 quads, whose last vertex has index 65531.
    /// </summary>
    const int MaxQuads = ushort.MaxValue / 4;
    const int Float = 0x1406, UnsignedByte = 0x1401;

    readonly Atlas atlas;
    readonly QuadVertex[] corners = new QuadVertex[MaxQuads * 4];
    readonly List<Run> runs = [];
    readonly uint array, vertices, indices;
    readonly CanvasShader plain = new(hasRoundClip: false), round = new(hasRoundClip: true);
    int quads;

    public QuadBatch(Atlas atlas)
    {
        this.atlas = atlas;
        var order = new ushort[MaxQuads * 6];
        // Two triangles share each quad's diagonal: j from 0 to 5 gives vertices 0, 1, 2, 2, 3, 0,
        // plus 4 for each earlier quad.
        for (var i = 0; i < MaxQuads; i++)
            for (var j = 0; j < 6; j++)
                order[i * 6 + j] = (ushort)(i * 4 + (j < 3 ? j : (j - 1) % 4));
        array = Rlgl.LoadVertexArray();
        // The vertex array must stay bound until the index buffer is loaded, because it records
        // both the attributes and that buffer.
        Rlgl.EnableVertexArray(array);
        vertices = Rlgl.LoadVertexBuffer(null, corners.Length * sizeof(QuadVertex), true);
        // Offsets follow the fields of QuadVertex: 8 + 8 + 4 + 4 bytes make a stride of 24.
        Attribute(0, 2, Float, normalized: false, 0);
        Attribute(1, 2, Float, normalized: false, 8);
        Attribute(2, 4, UnsignedByte, normalized: true, 16);
        Attribute(3, 1, Float, normalized: false, 20);
        fixed (ushort* first = order) indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();

        static void Attribute(uint index, int count, int type, bool normalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, normalized, sizeof(QuadVertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    /// <summary>
    /// First and Count are in quads; Draw multiplies them by 6 to get indices.
    /// </summary>
    readonly record struct Run(uint Texture, Clip Clip, int First, int Count);

    /// <summary>The game's area within the window, in pixels from the lower left corner.</summary>
    public PixelBox Viewport { get; set; }

    /// <summary>Adds a quad and returns its four vertices, to be filled in winding order.</summary>
    public Span<QuadVertex> Add(uint texture, Clip clip)
    {
        // Drawing restarts at the first vertex, so callers must fill a returned span before they
        // call Add again.
        if (quads == MaxQuads) Draw();
        // Only the last run is compared; joining an earlier one would change which quad lies on
        // top.
        if (runs.Count == 0 || runs[^1] is var last && (last.Texture != texture || last.Clip != clip))
            runs.Add(new Run(texture, clip, quads, 0));
        var run = CollectionsMarshal.AsSpan(runs);
        run[^1] = run[^1] with { Count = run[^1].Count + 1 };
        return corners.AsSpan(quads++ * 4, 4);
    }

    /// <summary>Draws and clears the collected quads.</summary>
    public void Draw()
    {
        atlas.Upload();
        if (quads == 0) return;
        // Flushes what raylib itself has batched, so that it ends up below these quads.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.Viewport(Viewport.X, Viewport.Y, Viewport.Width, Viewport.Height);
        Rlgl.EnableScissorTest();
        Rlgl.EnableVertexArray(array);
        fixed (QuadVertex* first = corners) Rlgl.UpdateVertexBuffer(vertices, first, quads * 4 * sizeof(QuadVertex), 0);
        Rlgl.ActiveTextureSlot(0);
        foreach (var run in runs)
        {
            var box = run.Clip.Box;
            // Clip boxes are relative to the viewport, but the scissor counts from the window's
            // corner.
            Rlgl.Scissor(Viewport.X + box.X, Viewport.Y + box.Y, box.Width, box.Height);
            (run.Clip.Radius > 0 ? round : plain).Use(Viewport, run.Clip);
            Rlgl.EnableTexture(run.Texture);
            // A run with First 2 and Count 3 draws 18 indices from index 12 on.
            Rlgl.DrawVertexArrayElements(run.First * 6, run.Count * 6, null);
        }
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.DisableScissorTest();
        // Raylib's own drawing expects its default blending and culling again.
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
