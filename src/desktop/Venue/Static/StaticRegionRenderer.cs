using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Renders regions of the static layer at one supersampling factor.</summary>
sealed class StaticRegionRenderer : IDisposable
{
    /// <summary>Extra pixels around a region that ambient occlusion needs.</summary>
    const int Margin = 40;

    const int MaxSamples = 1 << 22;

    readonly GBuffer gBuffer;
    readonly ShaderProgram resolve;

    public StaticRegionRenderer(Quality quality, int samples, int width, int height)
    {
        var rows = Math.Min(height, MaxSamples / (samples * samples) / width);
        gBuffer = new GBuffer(quality, samples, width + 2 * Margin, rows + 2 * Margin);
        resolve = ShaderProgram.Of("screen", "resolve",
            $"SAMPLES {samples}", "SEARCH_POINTS 10", $"BLUR_POINTS {quality.BlurPoints}");
    }

    /// <summary>The height of the tallest region that can be drawn at once.</summary>
    public int MaxRows => gBuffer.Height - 2 * Margin;

    public void Draw(PixelBox piece, in StaticGrid grid, int layers, Scenery scenery, SunShadow shadow, RenderTarget into)
    {
        var around = piece.Grown(Margin);
        var view = grid.ViewOf(around);
        gBuffer.Render(view, around.Width, around.Height, layers, scenery.Static, scenery.Lamps.Spots);
        into.Begin();
        gBuffer.Bind(resolve.Use(), view, around.Size / gBuffer.Size);
        gBuffer.BindLight(resolve);
        shadow.Bind(resolve);
        var (corner, inner) = (new Vector2(Margin) / around.Size, piece.Size / around.Size);
        resolve.Set("inner", new Vector4(corner, inner.X, inner.Y)).Set("toViewer", -Vector3.Normalize(view.Forward));

        // The textures wrap around, so a region can be split into up to four parts.
        for (var x = Wrap(piece.X, into.Width); x > -piece.Width; x -= into.Width)
        {
            for (var y = Wrap(piece.Y, into.Height); y > -piece.Height; y -= into.Height)
            {
                Rlgl.Viewport(x, y, piece.Width, piece.Height);
                FullScreenTriangle.Draw();
            }
        }

        static int Wrap(int at, int size) => (at % size + size) % size;
    }

    public void Dispose()
    {
        gBuffer.Dispose();
    }
}
