/*
 * Collects every flat picture of a frame into one list of numbers and draws it in batches, one
 * batch per billboard source and one for the lamp sparkles. Draw gathers the batches, sorts them,
 * uploads the numbers once, then issues one instanced call per batch. Each picture takes exactly
 * three vectors, so positions in the list divided by three are instance numbers.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws what is flat in the venue: smoke and sparks, bubbles over heads, and the glow round lamps.</summary>
sealed class FlatPictures : IDisposable
{
    readonly PictureTextures textures = new();
    readonly ShaderProgram program = ShaderProgram.Of("flat", "flat");
    readonly FloatBuffer buffer = new();
    readonly uint array = Rlgl.LoadVertexArray();
    readonly List<Vector4> numbers = [];
    readonly List<Batch> batches = [];

    /// <summary>
    /// First and Count are in pictures, not vectors; Distance serves only the sorting.
    /// </summary>
    readonly record struct Batch(uint Texture, bool IsAdditive, Vector3 Right, Vector3 Up, int First, int Count, float Distance);

    public void Draw(DrawList list, IReadOnlyList<LampSpot> lamps, int layers, in ViewFrame view)
    {
        numbers.Clear();
        batches.Clear();
        foreach (var source in list.Billboards)
            if ((1 << source.Layer & layers) != 0)
                Add(source, view);
        AddSparkles(lamps, list.Light.Lamps, view);
        if (batches.Count == 0) return;
        // Blended batches come first, then additive ones, each group from far to near: of
        // distances 5 and 9, the 9 is drawn first, so that nearer pictures cover farther ones.
        batches.Sort(static (a, b) => (a.IsAdditive, b.Distance).CompareTo((b.IsAdditive, a.Distance)));
        buffer.Fill(CollectionsMarshal.AsSpan(numbers));
        // Pictures leave no depth behind, so none can hide another that is drawn after it.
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
        if (billboards.IsEmpty) return;
        var first = numbers.Count / 3;
        var isUpsideDown = source.Picture is RenderTexture;
        foreach (ref readonly var billboard in billboards) Add(billboard, isUpsideDown);
        var (right, up) = source.Facing is { } facing
            ? (Vector3.Transform(Vector3.UnitX, facing), Vector3.Transform(Vector3.UnitY, facing))
            : (view.Right, view.Up);
        // Only the first billboard is measured, so a source is sorted as a whole and its
        // billboards keep their own order.
        var distance = Vector3.Dot(billboards[0].Position - view.Eye, view.Forward);
        batches.Add(new(textures.Find(source.Picture), source.IsAdditive, right, up, first, billboards.Length, distance));
    }

    void AddSparkles(IReadOnlyList<LampSpot> lamps, float strength, in ViewFrame view)
    {
        var first = numbers.Count / 3;
        if (strength <= 0) return;
        foreach (var lamp in lamps)
            if (lamp.Sparkle > 0)
                Add(new(lamp.At, new(lamp.Sparkle), 0, new(1, 0.82f, 0.55f, 0.5f * strength)), false);
        // Lamps without sparkle are skipped, so the count comes from what was really added.
        var count = numbers.Count / 3 - first;
        if (count > 0) batches.Add(new(textures.Find(null), true, view.Right, view.Up, first, count, 0));
    }

    void Add(in Billboard picture, bool isUpsideDown)
    {
        var (at, size, turn, color) = picture;
        var (sine, cosine) = MathF.SinCos(turn * Angles.ToRadians);
        // The layout is position and cosine, half size with sine and flip flag, then color.
        numbers.Add(new(at, cosine));
        numbers.Add(new(size / 2, sine, isUpsideDown ? 1 : 0));
        numbers.Add(color);
    }

    void Draw(in Batch batch, in ViewFrame view)
    {
        if (batch.IsAdditive) Blending.Add();
        else Blending.CoverMultiplied();
        program.Use().Set("toClip", view.ToClip).Set("right", batch.Right).Set("up", batch.Up).Set("toViewer", -view.Forward)
            .SetTexture("picture", batch.Texture);
        buffer.Bind(array, vectors: 3, batch.First);
        // Six vertices make two triangles per picture; the buffer advances per instance and holds
        // no corners.
        Rlgl.DrawVertexArrayInstanced(0, 6, batch.Count);
    }
}
