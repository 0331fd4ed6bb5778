/*
 * Renders one camera by combining a cached static layer with everything that changes from frame to
 * frame. Draw updates the cache and the shadows, composes them into the multisampled light target,
 * and draws water, moving meshes and billboards over that with a shared depth buffer. Grading then
 * writes the result to the window or to the camera's own texture. The passes depend on this order,
 * as each one reads what earlier ones have prepared. An instance serves one size and quality,
 * which Fits compares.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Owns the render targets and passes of one camera, at one size and quality.</summary>
sealed class CameraRenderer : IDisposable
{
    /// <summary>Matches the graphics library's numbering.</summary>
    enum CullMode
    {
        Front,
        Back,
    }

    readonly Quality quality;
    readonly int width;
    readonly int height;
    readonly SunShadow shadow;
    readonly StaticLayer staticLayer;
    readonly MovingShade shade;
    readonly Grading grading;
    readonly RenderTarget light;
    RenderTarget? output;
    readonly ShaderProgram compose, composeFiltered;
    readonly ShaderProgram cast = ShaderProgram.Of("moving", "cast", [.. PoseTexture.Defines, "ONLY_DEPTH"]);
    readonly ShaderProgram moving;
    readonly WaterPass water;
    /// <summary>
    /// Kept in a field so that passing the method to the water pass does not allocate a delegate in
    /// each frame.
    /// </summary>
    readonly Action<ShaderProgram> bindWater;
    (ViewFrame View, DayLight Light, float Time) current;
    /// <summary>
    /// False until the first composition, which is forced to use the filtered shader.
    /// </summary>
    bool hasComposed;

    public CameraRenderer(Quality quality, int width, int height)
    {
        this.quality = quality;
        this.width = width;
        this.height = height;
        shadow = new(quality.ShadowSize, quality.SunStepDegrees);
        // The shaders are compiled for the same sample count that enlarges the light target below,
        // so the two must change together.
        var samples = $"SAMPLES {quality.Samples}";
        compose = ShaderProgram.Of("screen", "compose", samples);
        composeFiltered = ShaderProgram.Of("screen", "compose", samples, "FILTERED");
        water = new(samples);
        bindWater = BindWater;
        staticLayer = new(quality, width, height);
        shade = new(quality, width, height);
        grading = new(quality, width, height);
        // With 4 samples, a width of 500 becomes 2000, and the height grows likewise, which makes
        // 16 times the pixels.
        light = new(width * quality.Samples, height * quality.Samples, withDepth: true, RenderTarget.Light);
        moving = ShaderProgram.Of("moving", "moving",
            [.. PoseTexture.Defines, "SEARCH_POINTS 4", "BLUR_POINTS 4", quality.LightsPerVertex ? "PER_VERTEX" : "PER_PIXEL"]);
    }

    /// <summary>
    /// Compares for equality, with no tolerance: a window that is one pixel wider needs another
    /// renderer.
    /// </summary>
    public bool Fits(Quality wanted, Vector2 size) => wanted == quality && size == new Vector2(width, height);

    /// <param name="viewport">Position of the image in the window; ignored if the camera has a target.</param>
    public void Draw(Camera camera, Scenery scenery, PixelBox viewport, bool isFinal)
    {
        var hour = scenery.List.Light;
        // Flushes the library's pending batch before the OpenGL state changes under it.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetCullFace((int)CullMode.Front); // the engine uses clockwise winding
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();

        // Settles the view for this frame. The passes below must use this one, not one computed
        // afresh from the camera, to line up with the static layer.
        var view = UpdateStatic(camera, scenery, isFinal);
        scenery.Moving.Gather(scenery.List, scenery.Static, scenery.Lamps, camera.LayerMask, view, quality.IsLowDetail);
        // Skipped at qualities with round shadows. Gather must have run, since it selects the
        // meshes to draw.
        if (!quality.HasRoundShadows) DrawMovingShadow(scenery.Moving);
        shade.Draw(view, staticLayer, shadow, scenery.Moving.Spots);

        light.Begin();
        // Enabled before composing, because without the test OpenGL would not write the static
        // depth that hides water and meshes behind walls.
        Rlgl.EnableDepthTest();
        Rlgl.ClearScreenBuffers();
        Compose(view, hour);
        // Must be set before water.Draw, which calls back into BindWater. The wrapped time keeps
        // its precision as a float.
        current = (view, hour, (float)(scenery.Time.Now % 3600));
        water.Draw(scenery.Static.In(view, camera.LayerMask), view, height, bindWater);
        DrawMoving(camera, view, scenery);
        scenery.Billboards.Draw(scenery.List, scenery.Lamps.Spots, camera.LayerMask, view);
        Rlgl.DisableDepthTest();
        if (camera.Target is { } target)
        {
            // Allocated once and reused, since the size cannot change. The handle is assigned at
            // each draw, so a new target object on the camera gets it too.
            output ??= new RenderTarget(width, height, withDepth: false, RenderTarget.Color).Smooth();
            target.Handle = output[0];
        }
        grading.Draw(light, scenery.Moving.Covers, view, hour, camera.Background, output, viewport);
        // Returns the shader, blending and culling to what the library's own drawing expects.
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetCullFace((int)CullMode.Back);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        shadow.Dispose();
        staticLayer.Dispose();
        shade.Dispose();
        grading.Dispose();
        light.Dispose();
        output?.Dispose();
    }

    ViewFrame UpdateStatic(Camera camera, Scenery scenery, bool isFinal)
    {
        var view = staticLayer.Follow(ViewFrame.Of(camera, new(width, height)), camera.LayerMask, isFinal);
        // Null if the camera draws to the window or its target has no stage.
        var bounds = camera.Target?.Stage?.VisibleBounds;
        // New shadows invalidate the whole layer, while changed meshes and lamps invalidate only
        // the region they cover. Update comes last, so that it redraws all of this in the same
        // frame.
        if (shadow.Update(scenery.List.Light.ToSun, view, bounds, scenery.Static, camera.LayerMask)) staticLayer.Invalidate();
        foreach (var change in scenery.Static.Changes) staticLayer.Invalidate(view.Cover(AffectedBy(change)));
        foreach (var change in scenery.Lamps.Changes) staticLayer.Invalidate(view.Cover(change));
        staticLayer.Update(camera.LayerMask, scenery, shadow, isFinal);
        return view;
    }

    /// <summary>
    /// The region that changes when a static mesh is added or removed, including its shadow and ambient occlusion.
    /// </summary>
    Box AffectedBy(in Box box)
    {
        // The shift that takes the top of the box past its bottom, away from the sun. For height 5
        // and a sun direction with Y 0.6, the factor is 6 / 0.6 = 10. With Y 0.1 the divisor stays
        // at 0.3, so the factor is 20 and not 60, which limits the area to redraw.
        var toGround = shadow.ToSun * ((box.Size.Y + 1) / MathF.Max(shadow.ToSun.Y, 0.3f));
        var all = box.Union(new(box.Min - toGround, box.Max - toGround));
        // One more unit on each side, for the occlusion around the mesh and its shadow.
        return new(all.Min - Vector3.One, all.Max + Vector3.One);
    }

    void Compose(in ViewFrame view, in DayLight hour)
    {
        // The first frame is filtered so that the driver compiles that shader now, not in the middle of the first zoom.
        var program = staticLayer.IsMagnified || !hasComposed ? composeFiltered : compose;
        // Set after the choice above, so that only the first call is forced to filter.
        hasComposed = true;
        BindLight(program.Use(), view, hour);
        BindStatic(program);
        FullScreenTriangle.Draw();
    }

    void BindWater(ShaderProgram program)
    {
        // Reads the state from current, because the callback receives nothing but the program.
        BindLight(program, current.View, current.Light);
        BindStatic(program);
        program.Set("size", light.Size).Set("time", current.Time);
    }

    void DrawMovingShadow(MovingPass items)
    {
        // Selects the shadow target, so this has to be finished before light.Begin.
        shadow.BeginMoving();
        Rlgl.EnableDepthTest();
        cast.Use().Set("toClip", shadow.Frame.ToClip);
        items.Draw(cast);
        Rlgl.DisableDepthTest();
    }

    void DrawMoving(Camera camera, in ViewFrame view, Scenery scenery)
    {
        // Depth bias, so that a mesh that has just started moving covers its stale copy in the static layer.
        var (frame, toClip) = (view, view.ToClip * Matrix4x4.CreateTranslation(0, 0, -2e-5f));
        // Opaque meshes go first and fill the depth buffer; glass then blends over them. The
        // second call includes the static cells in view.
        scenery.Moving.Draw(Use());
        Blending.Alpha();
        scenery.Moving.DrawGlass(Use(), scenery.Static.In(view, camera.LayerMask));
        Blending.None();

        ShaderProgram Use()
        {
            BindLight(moving.Use(), frame, scenery.List.Light);
            shadow.Bind(moving);
            return moving.Set("toClip", toClip).Set("toViewer", -frame.Forward);
        }
    }

    void BindStatic(ShaderProgram program)
    {
        staticLayer.Bind(program);
        // Refers to the texture that shade.Draw fills earlier in the same frame.
        program.SetTexture("movingShade", shade.Texture);
    }

    static void BindLight(ShaderProgram program, in ViewFrame view, in DayLight hour)
    {
        view.Bind(program);
        // How far along the view direction the camera's center ray meets height 0: from height 30
        // with a forward Y of -0.6 it is 50, which puts the first haze value at 40. Without haze
        // the division is skipped, so a level camera does not yield an infinite value.
        var center = hour.HazeStrength > 0 ? -view.Origin.Y / view.Forward.Y : 0;
        program.Set("sunLight", hour.Sun).Set("skyLight", hour.Sky).Set("groundLight", hour.Ground).Set("hazeColor", hour.Haze)
            .Set("lampLight", hour.Lamps).Set("glowLight", hour.Glow).Set("night", hour.Night)
            .Set("haze", new Vector2(center - 10, hour.HazeStrength));
    }
}
