/*
 * Take draws a piece in three steps: the surfaces of the visible cells, then the corner shade and
 * the lamp light, which are both worked out from those surfaces. Surfaces and lamps hold several
 * samples per pixel each way, while shade holds one value per pixel. Tell and TellLight hand the
 * results to another program and are valid for the piece last taken, so they need the same view
 * and part as that Take.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// What is seen at each point of a piece of the still picture, with the shade in corners and the light of lamps that follow
/// from it. Pieces of any size use the lower left part of the same textures.
/// </summary>
sealed class Notes : IDisposable
{
    readonly int samples;
    readonly Target surfaces;
    readonly Target shade;
    readonly Target softened;
    readonly Target lamps;
    readonly ShaderProgram note = ShaderProgram.Of("still", "surface");
    readonly ShaderProgram findShade;
    readonly ShaderProgram soften = ShaderProgram.Of("screen", "soften");
    readonly ShaderProgram lamp = ShaderProgram.Of("screen", "lamp");

    public Notes(Quality quality, int samples, int width, int height)
    {
        this.samples = samples;
        findShade = ShaderProgram.Of("screen", "shade",
            $"WIDE_POINTS {quality.ShadePoints.Wide}", $"NEAR_POINTS {quality.ShadePoints.Near}");
        surfaces = new(width * samples, height * samples, true, Target.Color, Target.Color);
        lamps = new(width * samples, height * samples, false, Target.Light);
        shade = new Target(width, height, false, Target.Color).Smooth();
        softened = new Target(width, height, false, Target.Color).Smooth();
    }

    /// <summary>
    /// Measured on shade because it has one texel per pixel; the other sizes are multiplied by
    /// samples. A piece given to Take must fit within this.
    /// </summary>
    public int Height => shade.Height;

    public Vector2 Size => shade.Size;

    /// <summary>Notes a piece of that many pixels.</summary>
    public void Take(in ViewFrame view, int width, int height, int layers, StillScene scene, IReadOnlyList<LampSpot> spots)
    {
        // The share of the textures that the piece fills: 256 of 1024 pixels gives 0.25. Programs
        // need it to read only the corner in use, as the rest may hold an earlier, larger piece.
        var part = new Vector2(width, height) / shade.Size;
        NoteSurfaces(view, width, height, layers, scene);
        Rlgl.DisableDepthTest();
        FindShade(view, width, height, part);
        ShineLamps(view, width, height, part, spots);
    }

    /// <summary>Gives the notes to a program that uses them.</summary>
    public void Tell(ShaderProgram program, in ViewFrame view, Vector2 part)
    {
        view.Tell(program);
        program.Set("notePart", part)
            .SetTexture("noteColor", surfaces[0]).SetTexture("noteFace", surfaces[1]).SetTexture("noteDepth", surfaces.Depth);
    }

    public void TellLight(ShaderProgram program) => program.SetTexture("shade", shade[0]).SetTexture("lamps", lamps[0]);

    public void Dispose()
    {
        foreach (var target in new[] { surfaces, shade, softened, lamps }) target.Dispose();
    }

    void NoteSurfaces(in ViewFrame view, int width, int height, int layers, StillScene scene)
    {
        surfaces.Begin(width * samples, height * samples).Clear();
        Rlgl.EnableDepthTest();
        note.Use().Set("toClip", view.ToClip);
        // Glass piles are left out, so that the notes describe what lies behind a pane.
        foreach (var cell in scene.In(view, layers))
        {
            cell.Solid.Draw();
            cell.Shadowless.Draw();
        }
    }

    void FindShade(in ViewFrame view, int width, int height, Vector2 part)
    {
        shade.Begin(width, height);
        Tell(findShade.Use(), view, part);
        FullPicture.Draw();
        // Softening goes sideways into softened and then upwards back into shade, because a
        // texture cannot be read while it is drawn to. The result must end in shade, which
        // TellLight passes on.
        softened.Begin(width, height);
        Tell(soften.Use(), view, part);
        // One pixel as a share of the piece, not of the texture: 0.005 for a width of 200.
        soften.SetTexture("shade", shade[0]).Set("way", new Vector2(1f / width, 0));
        FullPicture.Draw();
        shade.Begin(width, height);
        Tell(soften.Use(), view, part);
        soften.SetTexture("shade", softened[0]).Set("way", new Vector2(0, 1f / height));
        FullPicture.Draw();
    }

    void ShineLamps(in ViewFrame view, int width, int height, Vector2 part, IReadOnlyList<LampSpot> spots)
    {
        // Clearing comes before the scissor test is on, as that would limit the clearing too. It
        // is needed because each lamp is added to what is already there.
        lamps.Begin(width * samples, height * samples).Clear();
        Blending.Add();
        Rlgl.EnableScissorTest();
        Tell(lamp.Use(), view, part);
        var size = new Vector2(width, height) * samples;
        foreach (var spot in spots)
        {
            var (min, max) = view.Cover(spot.Reach);
            // Cover answers in view coordinates from -1 to 1, so a lamp wholly beyond an edge is
            // skipped.
            if (min.X >= 1 || min.Y >= 1 || max.X <= -1 || max.Y <= -1) continue;
            var from = (Vector2.Max(min, -Vector2.One) + Vector2.One) / 2 * size;
            var to = (Vector2.Min(max, Vector2.One) + Vector2.One) / 2 * size;
            // Limits the work to the lamp's reach. With a size of 800, a reach from -1.5 to 0 is
            // cut to -1 to 0, giving 0 to 400 and a width of 401. The extra pixel keeps a reach
            // narrower than one pixel from becoming an empty rectangle.
            Rlgl.Scissor((int)from.X, (int)from.Y, (int)(to.X - from.X) + 1, (int)(to.Y - from.Y) + 1);
            lamp.Set("lampAt", spot.At).Set("lampColor", spot.Color).Set("lampRadius", spot.Radius)
                .Set("roomMin", spot.Room.Min).Set("roomMax", spot.Room.Max);
            FullPicture.Draw();
        }
        // Both are global drawing state; left on, they would clip and add up whatever is drawn
        // next.
        Rlgl.DisableScissorTest();
        Blending.None();
    }
}
