/*
 * Draws a stage through its own scenery and a camera renderer that is kept between calls. Each
 * call adapts the preset, replaces the camera renderer if it no longer fits the quality or size,
 * applies scene changes and draws. The shared passes belong to the caller, so they are not
 * disposed here.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Renders one stage into a texture, with the same passes as the venue.</summary>
sealed class StageRenderer(Stage stage, SharedPasses passes) : IDisposable
{
    const int MinShadowSize = 256, MaxShadowSize = 2048;

    readonly Scenery scenery = new(stage.Contents, stage.World.Time, passes);
    CameraRenderer? renderer;

    /// <summary>Returns a texture with premultiplied alpha, valid until the next call.</summary>
    public uint Render(Quality preset, int width, int height)
    {
        // Rounds the longer side up to a power of two, clamped below: 300 by 200 gives 512, while
        // 100 by 80 gives 128 and so 256.
        var shadowSize = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(width, height));
        var quality = preset with
        {
            QuickSamples = preset.StaticSamples,
            Samples = 1,
            ShadowSize = Math.Clamp(shadowSize, MinShadowSize, MaxShadowSize),
            PixelsPerFrame = int.MaxValue,
            ZoomSlack = 1,
            HasBloom = false,
            IsLowDetail = false,
        };
        if (renderer?.Fits(quality, new(width, height)) != true)
        {
            renderer?.Dispose();
            renderer = new CameraRenderer(quality, width, height);
        }
        scenery.Update(quality);
        renderer.Draw(stage.Camera, scenery, default, isFinal: true);
        return (uint)stage.Camera.Target!.Handle!;
    }

    public void Dispose()
    {
        renderer?.Dispose();
        scenery.Dispose();
    }
}
