using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;
using Color = Quarnel.Engine.Color;

namespace Quarnel.Desktop.Venue;

/// <summary>Post-processing: bloom, outlines around moving objects, tone mapping and color grading.</summary>
sealed class Grading : IDisposable
{
    readonly ShaderProgram grade;
    readonly ShaderProgram bright = ShaderProgram.Of("screen", "bright");
    readonly ShaderProgram spread = ShaderProgram.Of("screen", "spread");
    readonly RenderTarget glow;
    readonly RenderTarget spreading;
    readonly bool hasBloom;

    public Grading(Quality quality, int width, int height)
    {
        hasBloom = quality.HasBloom;
        grade = ShaderProgram.Of("screen", "grade", $"SAMPLES {quality.Samples}");
        glow = Small().Smooth();
        spreading = Small().Smooth();
        glow.Begin().Clear();

        RenderTarget Small() => new(Math.Max(1, width / 4), Math.Max(1, height / 4), false, RenderTarget.Light);
    }

    /// <param name="output">Receives the final image. If null, it is drawn to the window at <paramref name="viewport"/>.</param>
    public void Draw(
        RenderTarget light, in ViewFrame view, in DayLight hour, Color background, RenderTarget? output, PixelBox viewport)
    {
        if (hasBloom) FindGlow(light, hour);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(viewport.X, viewport.Y, viewport.Width, viewport.Height);
        output?.Begin();
        view.Bind(grade.Use());
        grade.SetTexture("picture", light[0]).SetTexture("depth", light.Depth).SetTexture("bloom", glow[0])
            .Set("exposure", hour.Exposure).Set("bloomStrength", hour.Bloom).Set("saturation", hour.Saturation)
            .Set("vignette", output == null ? 0.16f * (1 + hour.Night) : 0).Set("background", background);
        FullScreenTriangle.Draw();
    }

    public void Dispose()
    {
        foreach (var target in new[] { glow, spreading }) target.Dispose();
    }

    void FindGlow(RenderTarget light, in DayLight hour)
    {
        glow.Begin();
        bright.Use().SetTexture("picture", light[0]).Set("texel", new Vector2(2) / light.Size)
            .Set("threshold", float.Lerp(0.98f, 0.75f, hour.Night));
        FullScreenTriangle.Draw();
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
