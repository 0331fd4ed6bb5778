/*
 * Draws what one camera sees, from a still picture that is kept between frames and moving things
 * that are drawn anew. Draw first brings the still picture and the shadows up to date, then
 * composes them into the light target. Water, moving things and flat pictures are added on top,
 * tested against the same depth, and grading turns the result into the final colors. Size and
 * quality are fixed at construction, so the owner asks Fits whether it needs another instance.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Everything that the picture of one camera needs, at one size and quality.</summary>
sealed class CameraPicture : IDisposable
{
    /// <summary>As the library counts them.</summary>
    enum CullMode
    {
        Front,
        Back,
    }

    readonly Quality quality;
    readonly int width;
    readonly int height;
    readonly SunShadow shadow;
    readonly StillPicture still;
    readonly MovingShade shade;
    readonly Grading grading;
    readonly Target light;
    /// <summary>
    /// Created at the first draw for a camera with a target; a camera that draws to the window
    /// needs none.
    /// </summary>
    Target? output;
    readonly ShaderProgram compose = ShaderProgram.Of("screen", "compose");
    readonly ShaderProgram cast = ShaderProgram.Of("moving", "cast", [.. PoseSheet.Defines, "ONLY_DEPTH"]);
    /// <summary>
    /// Built in the constructor, because the quality decides whether light is computed by corner or
    /// by pixel.
    /// </summary>
    readonly ShaderProgram moving;
    readonly ShaderProgram ripple = ShaderProgram.Of("still", "ripple");

    public CameraPicture(Quality quality, int width, int height)
    {
        (this.quality, this.width, this.height) = (quality, width, height);
        shadow = new(quality.ShadowSize);
        still = new(quality, width, height);
        shade = new(quality, width, height);
        grading = new(quality, width, height);
        // Samples multiplies each side: with 2, a picture of 800 x 600 is lit at 1600 x 1200.
        light = new(width * quality.Samples, height * quality.Samples, true, Target.Light);
        moving = ShaderProgram.Of("moving", "moving",
            [.. PoseSheet.Defines, "SEARCH_POINTS 4", "BLUR_POINTS 4", quality.LightsCorners ? "BY_CORNER" : "BY_PIXEL"]);
    }

    /// <summary>
    /// Both must match exactly. A size with a fraction never fits, as width and height are whole
    /// numbers.
    /// </summary>
    public bool Fits(Quality wanted, Vector2 size) => wanted == quality && size == new Vector2(width, height);

    /// <param name="place">Where the picture goes in the window, unless the camera has a target.</param>
    public void Draw(Camera camera, Scenery scenery, PixelBox place, bool isFinal)
    {
        var hour = scenery.List.Light;
        // Sends out what the library has batched so far; otherwise it would be drawn later with
        // the state set below.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetCullFace((int)CullMode.Front); // the engine's triangles run the other way round
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();

        // Comes first, because every later step uses the view it returns.
        var view = UpdateStill(camera, scenery, isFinal);
        // Gather has to precede the shadow, the shade and DrawMoving, which all use what it
        // collected.
        scenery.Moving.Gather(scenery.List, scenery.Still, scenery.Lamps, camera.LayerMask, view, quality.IsLight);
        if (!quality.HasRoundShadows) DrawMovingShadow(scenery.Moving);
        shade.Draw(view, still, shadow, scenery.Moving.Spots);

        light.Begin();
        // Needed even for the full picture: OpenGL writes depth only while the test is on, and the
        // passes after it are tested against the depth of the still things.
        Rlgl.EnableDepthTest();
        Rlgl.ClearScreenBuffers();
        TellLight(compose.Use(), view, hour);
        TellStill(compose);
        FullPicture.Draw();
        DrawWater(camera, view, scenery);
        DrawMoving(camera, view, scenery);
        scenery.Flat.Draw(scenery.List, scenery.Lamps.Spots, camera.LayerMask, view);
        Rlgl.DisableDepthTest();
        if (camera.Target is { } target)
        {
            // The texture stays owned by this object. The camera's target only gets its handle,
            // which becomes invalid on Dispose.
            output ??= new Target(width, height, false, Target.Color).Smooth();
            target.Handle = output[0];
        }
        grading.Draw(light, view, hour, camera.Background, output, place);
        // From here on, the state that was changed at the start is set back for the library's own
        // drawing.
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetCullFace((int)CullMode.Back);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        shadow.Dispose();
        still.Dispose();
        shade.Dispose();
        grading.Dispose();
        light.Dispose();
        output?.Dispose();
    }

    ViewFrame UpdateStill(Camera camera, Scenery scenery, bool isFinal)
    {
        var view = still.Follow(ViewFrame.Of(camera, new(width, height)), camera.LayerMask);
        // A changed shadow can touch any place, so the whole still picture is spoiled. The changes
        // below spoil only the areas they cover. All of this must precede still.Update, which
        // redraws.
        if (shadow.Update(scenery.List.Light.ToSun, view, scenery.Still, camera.LayerMask)) still.Spoil();
        foreach (var change in scenery.Still.Changes) still.Spoil(view.Cover(Around(change)));
        foreach (var change in scenery.Lamps.Changes) still.Spoil(view.Cover(change));
        still.Update(camera.LayerMask, scenery, shadow, isFinal);
        return view;
    }

    /// <summary>
    /// The box in which a resting thing changes the picture when it comes or goes, with its shadow and the shade near it.
    /// </summary>
    Box Around(in Box box)
    {
        // Moves the box away from the sun until its top is below its bottom. With height 2 and a
        // sun direction of (0.6, 0.8, 0), the factor is 3 / 0.8 = 3.75 and the shift (2.25, 3, 0).
        // The minimum of 0.3 keeps a low sun from stretching the box without limit.
        var toGround = shadow.ToSun * ((box.Size.Y + 1) / MathF.Max(shadow.ToSun.Y, 0.3f));
        var all = box.Join(new(box.Min - toGround, box.Max - toGround));
        return new(all.Min - Vector3.One, all.Max + Vector3.One);
    }

    void DrawWater(Camera camera, in ViewFrame view, Scenery scenery)
    {
        // A little nearer than the same water in the still picture, so that it is not hidden by it.
        var toClip = view.ToClip * Matrix4x4.CreateTranslation(0, 0, -1e-4f);
        // Copies, because a local function cannot capture an in parameter.
        var (frame, cells) = (view, scenery.Still.In(view, camera.LayerMask));
        // Where one water lies over another only the upper one may add its light: the first round finds it.
        Rlgl.ColorMask(false, false, false, false);
        // Writes only depth. The second round repeats the same matrix and time, so just the
        // uppermost water matches that depth and adds its color.
        DrawAll();
        Rlgl.ColorMask(true, true, true, true);
        Blending.Add();
        DrawAll();
        Blending.None();

        void DrawAll()
        {
            TellLight(ripple.Use(), frame, scenery.List.Light);
            TellStill(ripple);
            // The time wraps at 3600 to stay precise as a float: 7250 becomes 50.
            ripple.Set("toClip", toClip).Set("size", light.Size).Set("time", (float)(scenery.Time.Now % 3600));
            foreach (var cell in cells) cell.Shadowless.Draw();
        }
    }

    void DrawMovingShadow(MovingThings things)
    {
        // Runs before light.Begin, which then directs drawing to the light target again.
        shadow.BeginMoving();
        Rlgl.EnableDepthTest();
        cast.Use().Set("toClip", shadow.Frame.ToClip);
        things.Draw(cast);
        Rlgl.DisableDepthTest();
    }

    void DrawMoving(Camera camera, in ViewFrame view, Scenery scenery)
    {
        // A little nearer, so that a thing which has just begun to move hides what the still picture has of it.
        var (frame, toClip) = (view, view.ToClip * Matrix4x4.CreateTranslation(0, 0, -2e-5f));
        // Opaque things come first, so that the glass blends over what is behind it.
        scenery.Moving.Draw(Use());
        Blending.Cover();
        scenery.Moving.DrawGlass(Use(), scenery.Still.In(view, camera.LayerMask));
        Blending.None();

        ShaderProgram Use()
        {
            TellLight(moving.Use(), frame, scenery.List.Light);
            shadow.Tell(moving);
            return moving.Set("toClip", toClip).Set("toViewer", -frame.Forward);
        }
    }

    void TellStill(ShaderProgram program)
    {
        still.Tell(program);
        // Holds this frame's shade only after shade.Draw has run.
        program.SetTexture("movingShade", shade.Texture);
    }

    static void TellLight(ShaderProgram program, in ViewFrame view, in DayLight hour)
    {
        view.Tell(program);
        // The distance along the view direction from the eye to height 0. An eye at height 20 with
        // a forward Y of -0.5 gives 40, so the first haze value is 30.
        var middle = -view.Eye.Y / view.Forward.Y;
        program.Set("sunLight", hour.Sun).Set("skyLight", hour.Sky).Set("groundLight", hour.Ground).Set("hazeColor", hour.Haze)
            .Set("lampLight", hour.Lamps).Set("glowLight", hour.Glow).Set("night", hour.Night)
            .Set("haze", new Vector2(middle - 10, hour.HazeStrength));
    }
}
