/*
 * Draws flat pictures in the scene as instanced quads, one batch for each source. Draw collects
 * the sources on the wanted layers and the lamp sparkles into two shared lists, sorts the batches,
 * uploads all instances at once and then draws batch by batch. The lists are only valid within one
 * call. The caller sets up the render target and the depth test; this code only switches depth
 * writing and blending, and resets both.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws the venue's billboards: smoke, sparks, speech bubbles and lamp halos.</summary>
sealed class BillboardPass(BillboardTextures textures) : IDisposable
{
    readonly ShaderProgram program = ShaderProgram.Of("billboard", "billboard");
    readonly FloatBuffer buffer = new();
    readonly uint array = Rlgl.LoadVertexArray();
    /// <summary>
    /// Three vectors for each billboard: position and cosine, half size with sine and flip flag,
    /// then color. Code that counts billboards divides by 3.
    /// </summary>
    readonly List<Vector4> instances = [];
    readonly List<Batch> batches = [];

    /// <summary>
    /// First and Count are in billboards, not vectors. Right and Up span the plane of the quads.
    /// </summary>
    readonly record struct Batch(uint Texture, bool IsAdditive, Vector3 Right, Vector3 Up, int First, int Count, float Distance);

    public void Draw(DrawList list, IReadOnlyList<LampSpot> lamps, int layers, in ViewFrame view)
    {
        instances.Clear();
        batches.Clear();
        foreach (var source in list.Billboards)
            if ((1 << source.Layer & layers) != 0)
                Add(source, view);
        AddSparkles(lamps, list.Light.Lamps, view);
        if (batches.Count == 0) return;
        // Blended batches come first, from far to near, because each covers what is behind it;
        // additive ones follow. Blended batches at 5 and 9 and an additive one at 7 are drawn as
        // 9, 5, 7.
        batches.Sort(static (a, b) => (a.IsAdditive, b.Distance).CompareTo((b.IsAdditive, a.Distance)));
        buffer.Fill(CollectionsMarshal.AsSpan(instances));
        // Billboards are still tested against the scene's depth but write none, so their
        // transparent parts cannot cut holes into later ones.
        Rlgl.DisableDepthMask();
        foreach (var batch in batches) Draw(batch, view);
        Rlgl.DisableVertexArray();
        Rlgl.EnableDepthMask();
        Blending.None();
    }

    public void Dispose()
    {
        textures.Dispose();
        buffer.Dispose();
        Rlgl.UnloadVertexArray(array);
    }

    void Add(IBillboards source, in ViewFrame view)
    {
        var billboards = source.Billboards;
        // A sprite that is not ready is left out of this frame, before any instance is added.
        if (billboards.IsEmpty || textures.Find(source.Picture) is not { } texture) return;
        var first = instances.Count / 3;
        // OpenGL stores a rendered image with its bottom row first, so the shader is told to flip
        // it.
        var isUpsideDown = source.Picture is RenderTexture;
        foreach (ref readonly var billboard in billboards) Add(billboard, isUpsideDown);
        var (right, up) = source.Facing is { } facing
            ? (Vector3.Transform(Vector3.UnitX, facing), Vector3.Transform(Vector3.UnitY, facing))
            : (view.Right, view.Up);
        // The first billboard stands for the whole batch, so the billboards within a source keep
        // the order the source gives them.
        var distance = Vector3.Dot(billboards[0].Position - view.Origin, view.Forward);
        batches.Add(new(texture, source.IsAdditive, right, up, first, billboards.Length, distance));
    }

    void AddSparkles(IReadOnlyList<LampSpot> lamps, float strength, in ViewFrame view)
    {
        var first = instances.Count / 3;
        if (strength <= 0) return;
        foreach (var lamp in lamps)
            if (lamp.Sparkle > 0)
                Add(new(lamp.At, new(lamp.Sparkle), 0, new(1, 0.82f, 0.55f, 0.5f * strength)), isUpsideDown: false);
        // With 3 vectors before and 9 after, first is 1 and count is 2.
        var count = instances.Count / 3 - first;
        if (count > 0) batches.Add(new(textures.Spot, IsAdditive: true, view.Right, view.Up, first, count, 0));
    }

    void Add(in Billboard picture, bool isUpsideDown)
    {
        var (at, size, angle, color) = picture;
        var (sine, cosine) = MathF.SinCos(angle * Angles.ToRadians);
        instances.Add(new(at, cosine));
        // Half the size, because the quad extends to both sides of its position.
        instances.Add(new(size / 2, sine, isUpsideDown ? 1 : 0));
        instances.Add(color);
    }

    void Draw(in Batch batch, in ViewFrame view)
    {
        if (batch.IsAdditive) Blending.Add();
        else Blending.Premultiplied();
        program.Use().Set("toClip", view.ToClip).Set("right", batch.Right).Set("up", batch.Up).Set("toViewer", -view.Forward)
            .SetTexture("picture", batch.Texture);
        buffer.Bind(array, vectors: 3, batch.First);
        Rlgl.DrawVertexArrayInstanced(0, 6, batch.Count);
    }
}
