using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;
using Color = Quarnel.Engine.Color;

namespace Quarnel.Desktop.Venue;

/// <summary>Turns light into the finished picture: bloom, edges round what moves, and the colours of the hour.</summary>
sealed class Grading : IDisposable
{
    readonly ShaderProgram grade;
    readonly ShaderProgram bright = ShaderProgram.Of("screen", "bright");
    readonly ShaderProgram spread = ShaderProgram.Of("screen", "spread");
    readonly Target glow;
    readonly Target spreading;
    readonly bool hasBloom;

    public Grading(Quality quality, int width, int height)
    {
        hasBloom = quality.HasBloom;
        grade = ShaderProgram.Of("screen", "grade", $"SAMPLES {quality.Samples}");
        glow = Small().Smooth();
        spreading = Small().Smooth();
        glow.Begin().Clear();

        Target Small() => new(Math.Max(1, width / 4), Math.Max(1, height / 4), false, Target.Light);
    }

    /// <param name="output">Gets the finished picture; none puts it into the window, at <paramref name="place"/>.</param>
    public void Draw(Target light, in ViewFrame view, in DayLight hour, Color background, Target? output, PixelBox place)
    {
        if (hasBloom) FindGlow(light, hour);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(place.X, place.Y, place.Width, place.Height);
        output?.Begin();
        view.Tell(grade.Use());
        grade.SetTexture("picture", light[0]).SetTexture("depth", light.Depth).SetTexture("bloom", glow[0])
            .Set("exposure", hour.Exposure).Set("bloomStrength", hour.Bloom).Set("saturation", hour.Saturation)
            .Set("night", hour.Night).Set("background", background);
        FullPicture.Draw();
    }

    public void Dispose()
    {
        foreach (var target in new[] { glow, spreading }) target.Dispose();
    }

    void FindGlow(Target light, in DayLight hour)
    {
        glow.Begin();
        bright.Use().SetTexture("picture", light[0]).Set("texel", new Vector2(2) / light.Size)
            .Set("threshold", float.Lerp(0.98f, 0.75f, hour.Night));
        FullPicture.Draw();
        for (var i = 0; i < 3; i++)
        {
            var step = new Vector2(1 + i * 1.6f) / glow.Size;
            spreading.Begin();
            spread.Use().SetTexture("picture", glow[0]).Set("way", step with { Y = 0 });
            FullPicture.Draw();
            glow.Begin();
            spread.Use().SetTexture("picture", spreading[0]).Set("way", step with { X = 0 });
            FullPicture.Draw();
        }
    }
}
