using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The picture of everything that rests, kept from frame to frame. It holds what light finds at each pixel, not the light itself, so
/// the hour may change at no cost. When the camera slides, only the strips that come into view are drawn; when a thing comes or goes,
/// only the place around it. The textures go round: what leaves at one side makes room for what enters at the other.
/// </summary>
sealed class StillPicture : IDisposable
{
    /// <summary>Pixels that come into view at once.</summary>
    const int Step = 64;

    /// <summary>Pixels around a piece that its shade must know.</summary>
    const int Margin = 40;

    const int MostSamples = 1 << 22;

    readonly Quality quality;
    readonly Target kept;
    readonly Notes notes;
    readonly ShaderProgram settle;
    readonly List<PixelBox> waiting = [];
    PixelBox drawn;

    public StillPicture(Quality quality, int width, int height)
    {
        this.quality = quality;
        var room = new PixelBox(0, 0, width + Step, height + Step).InSteps(Step);
        kept = new Target(room.Width, room.Height, false,
            PixelFormat.UncompressedR8G8B8A8, PixelFormat.UncompressedR8G8B8A8, PixelFormat.UncompressedR8G8B8A8, PixelFormat.UncompressedR32).Endless();
        var samples = quality.StillSamples * quality.StillSamples;
        notes = new Notes(quality, room.Width + 2 * Margin, Math.Min(room.Height, MostSamples / samples / room.Width) + 2 * Margin);
        settle = new("screen", "settle", $"SAMPLES {quality.StillSamples}", "SEARCH_POINTS 10", $"BLUR_POINTS {quality.BlurPoints}");
    }

    /// <summary>Forgets everything, after the view turned or zoomed.</summary>
    public void Forget()
    {
        drawn = default;
        waiting.Clear();
    }

    /// <summary>Has a part drawn anew, together with those that it touches.</summary>
    public void Spoil(PixelBox part)
    {
        part = part.Within(drawn);
        if (part.IsEmpty) return;
        for (var i = waiting.Count - 1; i >= 0; i--)
        {
            if (waiting[i].Within(part).IsEmpty) continue;
            part = part.Join(waiting[i]);
            waiting.RemoveAt(i);
            i = waiting.Count;
        }
        waiting.Add(part);
    }

    /// <summary>Brings the part that is shown up to date.</summary>
    /// <param name="shown">The pixels of <paramref name="view"/>, counted so that they stay the same in the world while the camera slides.</param>
    public void Update(in ViewFrame view, PixelBox shown, int layers, StillScene scene, SunShadow shadow, IReadOnlyList<LampSpot> lamps)
    {
        var wanted = shown.InSteps(Step);
        if (wanted != drawn) waiting.AddRange(wanted.Without(drawn));
        drawn = wanted;
        foreach (var part in waiting)
        {
            var rest = part.Within(drawn);
            while (!rest.IsEmpty)
            {
                var piece = rest with { Height = Math.Min(rest.Height, notes.Height - 2 * Margin) };
                rest = PixelBox.Between(rest.X, piece.Top, rest.Right, rest.Top);
                var around = piece.Grown(Margin);
                var frame = view.Part((around.Middle - shown.Middle) / (shown.Size / 2), around.Size / shown.Size);
                notes.Take(frame, around.Width, around.Height, layers, scene, lamps);
                Settle(frame, piece, shadow);
            }
        }
        waiting.Clear();
    }

    /// <summary>Gives the picture to a program that lights it.</summary>
    public void Tell(ShaderProgram program, PixelBox shown)
    {
        var from = new Vector2(Round(shown.X, kept.Width), Round(shown.Y, kept.Height)) / kept.Size;
        var size = shown.Size / kept.Size;
        program.SetTexture("stillColor", kept[0]).SetTexture("stillOpenness", kept[1]).SetTexture("stillLamps", kept[2])
            .SetTexture("stillDistance", kept[3]).Set("stillPlace", new Vector4(from, size.X, size.Y));
    }

    void Settle(in ViewFrame view, PixelBox piece, SunShadow shadow)
    {
        kept.Begin();
        var around = piece.Grown(Margin).Size;
        notes.Tell(settle.Use(), view, around / notes.Size);
        notes.TellLight(settle);
        shadow.Tell(settle);
        settle.Set("inner", new Vector4(new Vector2(Margin) / around, piece.Width / around.X, piece.Height / around.Y))
            .Set("toViewer", -Vector3.Normalize(view.Forward));
        var (left, bottom) = (Round(piece.X, kept.Width), Round(piece.Y, kept.Height));
        for (var x = left; x > -piece.Width; x -= kept.Width)
        {
            for (var y = bottom; y > -piece.Height; y -= kept.Height)
            {
                Rlgl.Viewport(x, y, piece.Width, piece.Height);
                FullPicture.Draw();
            }
        }
    }

    static int Round(int at, int size) => (at % size + size) % size;

    public void Dispose()
    {
        kept.Dispose();
        notes.Dispose();
        settle.Dispose();
    }
}
