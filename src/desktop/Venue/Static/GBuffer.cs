/*
 * Draws the static surfaces of a region and derives shade and lamp light from them in screen
 * space. Render fills the surface textures first, because the shade and lamp passes read them
 * through Bind; afterwards BindLight offers both results to other shaders. The textures hold only
 * the latest region, so its results must be used before the next Render. Surfaces and lamps are
 * stored per sample, shade per pixel.
 */
using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The G-buffer for a region of the static layer, with the ambient occlusion and lamp light derived from it. Regions of any size
/// use the lower left part of the same textures.
/// </summary>
sealed class GBuffer : IDisposable
{
    /// <summary>
    /// Samples along each side of a pixel, so 2 gives surfaces and lamps four times as many texels
    /// as shade.
    /// </summary>
    readonly int samples;
    readonly RenderTarget surfaces;
    readonly RenderTarget shade;
    readonly RenderTarget softened;
    readonly RenderTarget lamps;
    readonly ShaderProgram surface = ShaderProgram.Of("static", "surface");
    /// <summary>
    /// Indexed by kind in the same order as the water batches of a cell, which DrawSurfaces relies
    /// on.
    /// </summary>
    readonly ShaderProgram[] water = [.. WaterPass.Kinds.Select(kind => ShaderProgram.Of("static", "surface", kind))];
    readonly ShaderProgram findShade;
    readonly ShaderProgram soften;
    readonly ShaderProgram lamp = ShaderProgram.Of("screen", "lamp");

    public GBuffer(Quality quality, int samples, int width, int height)
    {
        this.samples = samples;
        soften = ShaderProgram.Of("screen", "soften", $"RADIUS {quality.SoftenRadius}");
        findShade = ShaderProgram.Of("screen", "shade",
            $"WIDE_POINTS {quality.ShadePoints.Wide}", $"NEAR_POINTS {quality.ShadePoints.Near}");
        surfaces = new(width * samples, height * samples, withDepth: true, RenderTarget.Color, RenderTarget.Color);
        lamps = new(width * samples, height * samples, withDepth: false, RenderTarget.Light);
        shade = new RenderTarget(width, height, withDepth: false, RenderTarget.Color).Smooth();
        softened = new RenderTarget(width, height, withDepth: false, RenderTarget.Color).Smooth();
    }

    public int Height => shade.Height;

    public Vector2 Size => shade.Size;

    /// <summary>Renders a region of the given size in pixels.</summary>
    public void Render(in ViewFrame view, int width, int height, int layers, StaticScene scene, IReadOnlyList<LampSpot> spots)
    {
        // The fraction of the textures that the region fills: 128 by 64 pixels in textures for 512
        // by 256 give 0.25 on both axes. It holds for the supersampled targets too, because region
        // and texture grow by the same factor.
        var part = new Vector2(width, height) / shade.Size;
        DrawSurfaces(view, width, height, layers, scene);
        Rlgl.DisableDepthTest();
        FindShade(view, width, height, part);
        DrawLamps(view, width, height, part, spots);
    }

    /// <summary>Binds the G-buffer to a shader.</summary>
    public void Bind(ShaderProgram program, in ViewFrame view, Vector2 part)
    {
        view.Bind(program);
        program.Set("gExtent", part)
            .SetTexture("gColor", surfaces[0]).SetTexture("gNormal", surfaces[1]).SetTexture("gDepth", surfaces.Depth);
    }

    public void BindLight(ShaderProgram program) => program.SetTexture("shade", shade[0]).SetTexture("lamps", lamps[0]);

    public void Dispose()
    {
        foreach (var target in new[] { surfaces, shade, softened, lamps }) target.Dispose();
    }

    void DrawSurfaces(in ViewFrame view, int width, int height, int layers, StaticScene scene)
    {
        surfaces.Begin(width * samples, height * samples).Clear();
        Rlgl.EnableDepthTest();
        var cells = scene.In(view, layers);
        surface.Use().Set("toClip", view.ToClip);
        foreach (var cell in cells) cell.Solid.Draw();
        // A renderer's shadow setting decides what it casts, not whether it is seen, so both
        // opaque batches are drawn with the same shader.
        foreach (var cell in cells) cell.Shadowless.Draw();
        for (var kind = 0; kind < water.Length; kind++)
        {
            water[kind].Use().Set("toClip", view.ToClip);
            foreach (var cell in cells) cell.Water[kind].Draw();
        }
    }

    void FindShade(in ViewFrame view, int width, int height, Vector2 part)
    {
        // Two targets alternate, so that no pass reads the texture it writes: raw shade goes to
        // shade, the horizontal softening to softened, and the vertical one back to shade, where
        // BindLight expects the result.
        shade.Begin(width, height);
        Bind(findShade.Use(), view, part);
        FullScreenTriangle.Draw();
        softened.Begin(width, height);
        Bind(soften.Use(), view, part);
        soften.SetTexture("shade", shade[0]).Set("direction", new Vector2(1f / width, 0));
        FullScreenTriangle.Draw();
        shade.Begin(width, height);
        Bind(soften.Use(), view, part);
        soften.SetTexture("shade", softened[0]).Set("direction", new Vector2(0, 1f / height));
        FullScreenTriangle.Draw();
    }

    void DrawLamps(in ViewFrame view, int width, int height, Vector2 part, IReadOnlyList<LampSpot> spots)
    {
        // Lamps add up where they overlap, so the sum has to start from a cleared target.
        lamps.Begin(width * samples, height * samples).Clear();
        Blending.Add();
        Rlgl.EnableScissorTest();
        Bind(lamp.Use(), view, part);
        var size = new Vector2(width, height) * samples;
        foreach (var spot in spots)
        {
            var (min, max) = view.Cover(spot.Reach);
            // Cover uses view coordinates from −1 to 1, so these lamps lie wholly outside the
            // region.
            if (min.X >= 1 || min.Y >= 1 || max.X <= -1 || max.Y <= -1) continue;
            // Maps −1 to 1 onto samples: with a size of 200, a lamp from −0.5 to 0.5 spans 50 to
            // 150. Clamping keeps the rectangle inside the region, and the 1 added below keeps a
            // lamp thinner than a sample from getting an empty scissor.
            var from = (Vector2.Max(min, -Vector2.One) + Vector2.One) / 2 * size;
            var to = (Vector2.Min(max, Vector2.One) + Vector2.One) / 2 * size;
            Rlgl.Scissor((int)from.X, (int)from.Y, (int)(to.X - from.X) + 1, (int)(to.Y - from.Y) + 1);
            lamp.Set("lampAt", spot.At).Set("lampColor", spot.Color).Set("lampRadius", spot.Radius)
                .Set("roomMin", spot.Room.Min).Set("roomMax", spot.Room.Max);
            FullScreenTriangle.Draw();
        }
        Rlgl.DisableScissorTest();
        Blending.None();
    }
}
