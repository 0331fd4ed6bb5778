using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Everything that the picture of one camera needs, at one size and quality.</summary>
sealed class CameraPicture : IDisposable
{
    readonly Quality quality;
    readonly int width;
    readonly int height;
    readonly SunShadow shadow;
    readonly StillPicture still;
    readonly MovingShade shade;
    readonly Grading grading;
    readonly Target light;
    readonly ShaderProgram compose = new("screen", "compose");
    readonly ShaderProgram cast = new("moving", "cast", PoseSheet.Defines);
    readonly ShaderProgram moving;
    readonly ShaderProgram ripple = new("still", "ripple");
    readonly FlatPictures flat = new();
    (Vector3, Vector3, Vector2, Vector2, Vector3, int) look;

    public CameraPicture(Quality quality, int width, int height)
    {
        (this.quality, this.width, this.height) = (quality, width, height);
        shadow = new(quality.ShadowSize);
        still = new(quality, width, height);
        shade = new(quality, width, height);
        grading = new(quality, width, height);
        light = new(width * quality.Samples, height * quality.Samples, true, PixelFormat.UncompressedR16G16B16A16);
        moving = new("moving", "moving", [.. PoseSheet.Defines, "SEARCH_POINTS 4", "BLUR_POINTS 4"]);
    }

    public bool Fits(Quality wanted, Vector2 size) => wanted == quality && size == new Vector2(width, height);

    /// <param name="begin">Makes the place ready where the finished picture goes.</param>
    public void Draw(Camera camera, Scenery scenery, Action begin)
    {
        var (view, shown) = See(camera);
        var hour = scenery.List.Light;
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();

        UpdateStill(camera, view, shown, scenery);
        scenery.Moving.Gather(scenery.List, scenery.Still, scenery.Lamps, camera.LayerMask, view, quality.IsLight);
        shadow.BeginMoving();
        Rlgl.EnableDepthTest();
        cast.Use().Set("toClip", shadow.Frame.ToClip);
        scenery.Moving.Draw(cast);
        Rlgl.DisableDepthTest();
        shade.Draw(view, shown, still, shadow, scenery.Moving.Spots);

        light.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.ClearScreenBuffers();
        TellLight(compose.Use(), view, hour);
        TellStill(compose, shown);
        FullPicture.Draw();
        DrawWater(camera, view, shown, scenery);
        DrawMoving(camera, view, scenery);
        flat.Draw(scenery.List, scenery.Lamps.Spots, camera.LayerMask, view);
        Rlgl.DisableDepthTest();
        grading.Draw(light, view, hour, begin);
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }

    public void Dispose()
    {
        shadow.Dispose();
        still.Dispose();
        shade.Dispose();
        grading.Dispose();
        light.Dispose();
        flat.Dispose();
        foreach (var program in new[] { compose, cast, moving, ripple }) program.Dispose();
    }

    /// <summary>
    /// The camera's view, moved to whole pixels, and which pixels of the world it shows: without perspective these stay the same while
    /// the camera slides.
    /// </summary>
    (ViewFrame View, PixelBox Shown) See(Camera camera)
    {
        var size = new Vector2(width, height);
        var view = ViewFrame.Of(camera, size);
        if (!camera.IsOrthographic) return (view, new(0, 0, width, height));
        var pixel = view.Spread * 2 / size;
        var corner = new Vector2(Vector3.Dot(view.Eye, view.Right), Vector3.Dot(view.Eye, view.Up)) / pixel - size / 2;
        var shown = new PixelBox((int)MathF.Round(corner.X), (int)MathF.Round(corner.Y), width, height);
        var shift = (shown.Middle - corner - size / 2) * pixel / view.Spread;
        return (view.Part(shift, Vector2.One), shown);
    }

    void UpdateStill(Camera camera, in ViewFrame view, PixelBox shown, Scenery scenery)
    {
        var newLook = (view.Right, view.Up, view.Spread, view.Fan, camera.IsOrthographic ? default : view.Eye, camera.LayerMask);
        if (newLook != look) still.Forget();
        look = newLook;
        if (shadow.Update(scenery.List.Light.ToSun, view, scenery.Still, camera.LayerMask)) still.Forget();
        foreach (var change in scenery.Still.Changes) still.Spoil(Around(change, view, shown));
        still.Update(view, shown, camera.LayerMask, scenery.Still, shadow, scenery.Lamps.Spots);
    }

    /// <summary>The pixels that a resting thing changes when it comes or goes, with its shadow and the shade around it.</summary>
    PixelBox Around(in Box box, in ViewFrame view, PixelBox shown)
    {
        var shadowed = shadow.ToSun * ((box.Size.Y + 1) / MathF.Max(shadow.ToSun.Y, 0.3f));
        var all = box.Join(new(box.Min - shadowed, box.Max - shadowed));
        var (min, max) = view.Cover(new(all.Min - Vector3.One, all.Max + Vector3.One));
        var (low, high) = (shown.Middle + min * shown.Size / 2, shown.Middle + max * shown.Size / 2);
        return PixelBox.Between((int)low.X, (int)low.Y, (int)high.X + 1, (int)high.Y + 1);
    }

    void DrawWater(Camera camera, in ViewFrame view, PixelBox shown, Scenery scenery)
    {
        Rlgl.DisableDepthMask();
        Blending.Add();
        TellLight(ripple.Use(), view, scenery.List.Light);
        TellStill(ripple, shown);
        // A little nearer than the same water in the still picture, so that it is not hidden by it.
        ripple.Set("toClip", view.ToClip * Matrix4x4.CreateTranslation(0, 0, -1e-4f)).Set("size", light.Size)
            .Set("time", (float)(scenery.Time.Now % 3600));
        foreach (var cell in scenery.Still.In(view, camera.LayerMask)) cell.Shadowless.Draw();
        Blending.None();
        Rlgl.EnableDepthMask();
    }

    void DrawMoving(Camera camera, in ViewFrame view, Scenery scenery)
    {
        Tell(view);
        scenery.Moving.Draw(moving);
        Blending.Cover();
        Tell(view);
        scenery.Moving.DrawGlass(moving, scenery.Still.In(view, camera.LayerMask));
        Blending.None();

        void Tell(in ViewFrame view)
        {
            TellLight(moving.Use(), view, scenery.List.Light);
            shadow.Tell(moving);
            moving.Set("toClip", view.ToClip).Set("toViewer", -view.Forward);
        }
    }

    void TellStill(ShaderProgram program, PixelBox shown)
    {
        still.Tell(program, shown);
        program.SetTexture("movingShade", shade.Texture);
    }

    static void TellLight(ShaderProgram program, in ViewFrame view, in DayLight hour)
    {
        view.Tell(program);
        var middle = -view.Eye.Y / view.Forward.Y;
        program.Set("sunLight", hour.Sun).Set("skyLight", hour.Sky).Set("groundLight", hour.Ground).Set("hazeColor", hour.Haze)
            .Set("lampLight", hour.Lamps).Set("glowLight", hour.Glow).Set("night", hour.Night)
            .Set("haze", new Vector2(middle - 10, hour.HazeStrength));
    }
}
