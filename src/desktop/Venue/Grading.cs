/*
 * Turns the lit picture of the venue into the final image. Draw first finds the glow at a quarter
 * of the size, then grades the whole view with the plain program and once more, with outlines,
 * just the rectangles that need them. If those rectangles are large, the outlined pass alone
 * covers everything. Both programs get the same inputs through the local Bind.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;
using Color = Quarnel.Engine.Color;

namespace Quarnel.Desktop.Venue;

/// <summary>Post-processing: bloom, outlines around moving objects, tone mapping and color grading.</summary>
sealed class Grading : IDisposable
{
    /// <summary>Above this share, one outlined pass over the whole view is cheaper than two passes.</summary>
    const float MaxOutlinedShare = 0.55f;

    const int OutlinePixels = 2;

    /// <summary>The whole view, from its lower left to its upper right corner.</summary>
    static readonly Vector4[] wholeView = [new(-1, -1, 1, 1)];

    readonly ShaderProgram plain;
    readonly ShaderProgram outlined;
    readonly FloatBuffer rectangles = new();
    readonly uint array = Rlgl.LoadVertexArray();
    readonly ShaderProgram bright = ShaderProgram.Of("screen", "bright");
    readonly ShaderProgram spread = ShaderProgram.Of("screen", "spread");
    readonly RenderTarget glow;
    readonly RenderTarget spreading;
    readonly bool hasBloom;

    public Grading(Quality quality, int width, int height)
    {
        hasBloom = quality.HasBloom;
        string[] symbols = [$"SAMPLES {quality.Samples}", hasBloom ? "BLOOM" : "NO_BLOOM"];
        plain = ShaderProgram.Of("screen", "grade", symbols);
        outlined = ShaderProgram.Of("cover", "grade", [.. symbols, "OUTLINES"]);
        glow = Small().Smooth();
        spreading = Small().Smooth();
        // Without bloom nothing else draws into this target, yet both grading programs still
        // receive it as a texture, so it has to start black.
        glow.Begin().Clear();

        // At least one pixel remains, even for a view less than four pixels wide or high.
        RenderTarget Small() => new(Math.Max(1, width / 4), Math.Max(1, height / 4), withDepth: false, RenderTarget.Light);
    }

    /// <param name="output">Receives the final image. If null, it is drawn to the window at <paramref name="viewport"/>.</param>
    /// <param name="covers">The parts of the view that contain moving objects; only they need the costly outlines.</param>
    public void Draw(RenderTarget light, ReadOnlySpan<Vector4> covers, ViewFrame view, DayLight hour, Color background,
        RenderTarget? output, PixelBox viewport)
    {
        if (hasBloom) FindGlow(light, hour);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(viewport.X, viewport.Y, viewport.Width, viewport.Height);
        // Replaces the window's framebuffer and the viewport set just above, so the viewport
        // argument matters only without an output.
        output?.Begin();
        // A cover of the left half, (-1, -1, 0, 1), has a share of 0.5 and gets both passes. At
        // 0.6 the plain pass is skipped and one rectangle replaces all covers.
        if (ShareOfView(covers) > MaxOutlinedShare)
        {
            covers = wholeView;
        }
        else
        {
            Bind(plain);
            FullScreenTriangle.Draw();
        }
        if (covers.IsEmpty) return;
        // Clip space is 2 units across, so a pixel is 2 / size: at a width of 800 the margin is 4
        // / 800 = 0.005.
        Bind(outlined).Set("margin", new Vector2(2 * OutlinePixels) / light.Size);
        rectangles.Fill(covers);
        rectangles.Bind(array, vectors: 1);
        Rlgl.DrawVertexArrayInstanced(0, 6, covers.Length);
        Rlgl.DisableVertexArray();

        // Uniforms belong to a program, so each pass sets them all. The vignette is only for the
        // window: 0.16 at Night 0, 0.24 at Night 0.5, and 0 with an output.
        ShaderProgram Bind(ShaderProgram program)
        {
            view.Bind(program.Use());
            return program.SetTexture("picture", light[0]).SetTexture("depth", light.Depth).SetTexture("bloom", glow[0])
                .Set("exposure", hour.Exposure).Set("bloomStrength", hour.Bloom).Set("saturation", hour.Saturation)
                .Set("vignette", output == null ? 0.16f * (1 + hour.Night) : 0).Set("background", background)
                .Set("pictureSize", light.Size);
        }
    }

    public void Dispose()
    {
        // The shader programs stay loaded, because they belong to the shared cache of
        // ShaderProgram.
        foreach (var target in new[] { glow, spreading }) target.Dispose();
        rectangles.Dispose();
        Rlgl.UnloadVertexArray(array);
    }

    /// <summary>Counts overlapping parts twice, as drawing them does.</summary>
    static float ShareOfView(ReadOnlySpan<Vector4> covers)
    {
        var share = 0f;
        // Corners run from -1 to 1, so the whole view has an area of 2 * 2 = 4.
        foreach (var cover in covers) share += (cover.Z - cover.X) * (cover.W - cover.Y) / 4;
        return share;
    }

    void FindGlow(RenderTarget light, in DayLight hour)
    {
        glow.Begin();
        // The threshold falls from 0.98 at Night 0 to 0.75 at Night 1, so dimmer light glows at
        // night.
        bright.Use().SetTexture("picture", light[0]).Set("texel", new Vector2(2) / light.Size)
            .Set("threshold", float.Lerp(0.98f, 0.75f, hour.Night));
        FullScreenTriangle.Draw();
        // Each round blurs sideways into the second target and upright back into the first, since
        // a target cannot be read while it is drawn into. The steps widen from 1 to 2.6 to 4.2
        // texels, and the result ends in glow, where Bind reads it.
        for (var i = 0; i < 3; i++)
        {
            var step = new Vector2(1 + i * 1.6f) / glow.Size;
            spreading.Begin();
            spread.Use().SetTexture("picture", glow[0]).Set("direction", step with { Y = 0 });
            FullScreenTriangle.Draw();
            glow.Begin();
            spread.Use().SetTexture("picture", spreading[0]).Set("direction", step with { X = 0 });
            FullScreenTriangle.Draw();
        }
    }
}
