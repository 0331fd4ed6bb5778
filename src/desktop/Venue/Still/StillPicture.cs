using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The picture of everything that rests, kept from frame to frame. It holds what light finds at each pixel, not the light
/// itself, so the hour may change at no cost. When the camera slides, only the strips that come into view are drawn; when a
/// thing comes or goes, only the place around it. The textures go round: what leaves at one side makes room for what enters at
/// the other.
/// </summary>
sealed class StillPicture : IDisposable
{
    /// <summary>Pixels that come into view at once.</summary>
    const int Step = 64;

    /// <summary>Frames at rest after which what was drawn quickly is drawn finely.</summary>
    const int Patience = 5;

    readonly Quality quality;
    readonly Target kept;
    readonly Lazy<StillWorkshop> fine;
    readonly Lazy<StillWorkshop> quick;
    readonly List<PixelBox> stale = [];
    readonly List<PixelBox> changed = [];
    StillGrid grid;
    PixelBox drawn;
    bool isRough;

    public StillPicture(Quality quality, int width, int height)
    {
        this.quality = quality;
        grid = new StillGrid(new(width, height), quality.ZoomSlack);
        var room = new PixelBox(0, 0, width + Step, height + Step).InSteps(Step);
        kept = new Target(room.Width, room.Height, false,
            Target.Color, Target.Color, Target.Color, Target.Number);
        kept.Endless().Smooth(3);
        fine = Workshop(quality.StillSamples);
        quick = quality.StillSamples == quality.QuickSamples ? fine : Workshop(quality.QuickSamples);

        Lazy<StillWorkshop> Workshop(int samples) => new(() => new StillWorkshop(quality, samples, room.Width, room.Height));
    }

    /// <summary>
    /// Turns to what the camera sees now. Answers the view moved to whole pixels, so that what slides does not flicker.
    /// </summary>
    public ViewFrame Follow(in ViewFrame view, int layers)
    {
        if (grid.Follow(view, layers)) drawn = default;
        return grid.View;
    }

    /// <summary>Has all of it drawn anew, bit by bit if need be.</summary>
    public void Spoil() => Mark(drawn, stale);

    /// <summary>Has a part drawn anew in which things came or went.</summary>
    /// <param name="cover">Its lower left and upper right corner in the view, from −1 to 1.</param>
    public void Spoil((Vector2 Min, Vector2 Max) cover) => Mark(grid.PixelsOf(cover.Min, cover.Max), changed);

    /// <summary>
    /// Brings the part that is shown up to date: what has come into view at once, what is out of date little by little.
    /// </summary>
    /// <param name="isFinal">Takes the time to draw everything as fine as it gets.</param>
    public void Update(int layers, Scenery scenery, SunShadow shadow, bool isFinal)
    {
        TakeChanges();
        var wanted = grid.PixelsOf(-Vector2.One, Vector2.One).InSteps(Step);
        if (wanted != drawn)
        {
            foreach (var strip in wanted.Without(drawn)) Draw(strip, quick.Value, int.MaxValue);
            isRough |= quick != fine;
        }
        drawn = wanted;
        if (stale is [var only] && only == drawn) isRough = false;
        if (isRough && (isFinal || stale.Count == 0 && grid.RestingFrames > Patience))
        {
            isRough = false;
            stale.Add(drawn);
        }
        for (var budget = isFinal ? int.MaxValue : quality.PixelsAtOnce; stale.Count > 0 && budget > 0;)
        {
            var part = stale[^1].Within(drawn);
            stale.RemoveAt(stale.Count - 1);
            var rest = Draw(part, fine.Value, budget);
            if (!rest.IsEmpty) stale.Add(rest);
            budget -= part.Width * (part.Height - rest.Height);
        }

        PixelBox Draw(PixelBox part, StillWorkshop workshop, int most)
        {
            while (!part.IsEmpty && most > 0)
            {
                var rows = Math.Min(workshop.MostRows, Math.Max(Step, most / part.Width));
                var piece = part with { Height = Math.Min(part.Height, rows) };
                workshop.Draw(piece, grid, layers, scenery, shadow, kept);
                most -= piece.Width * piece.Height;
                part = PixelBox.Between(part.X, piece.Top, part.Right, part.Top);
            }
            return part;
        }
    }

    /// <summary>Gives the picture to a program that lights it.</summary>
    public void Tell(ShaderProgram program)
    {
        var (from, size) = (grid.Shown.From / kept.Size, grid.Shown.Size / kept.Size);
        program.SetTexture("stillColor", kept[0]).SetTexture("stillOpenness", kept[1]).SetTexture("stillLamps", kept[2])
            .SetTexture("stillDistance", kept[3])
            .Set("stillPlace", new Vector4(from.X - MathF.Floor(from.X), from.Y - MathF.Floor(from.Y), size.X, size.Y));
    }

    public void Dispose()
    {
        kept.Dispose();
        if (fine.IsValueCreated) fine.Value.Dispose();
        if (quick != fine && quick.IsValueCreated) quick.Value.Dispose();
    }

    /// <summary>
    /// Where things changed nearly everywhere, as when a map has just been built, all is drawn quickly at once: bit by bit they
    /// would be seen to appear.
    /// </summary>
    void TakeChanges()
    {
        if (changed.Exists(part => part.Width * part.Height > drawn.Width * drawn.Height / 2))
        {
            stale.Clear();
            drawn = default;
        }
        foreach (var part in changed) Mark(part, stale);
        changed.Clear();
    }

    /// <summary>Parts that touch are drawn as one.</summary>
    void Mark(PixelBox part, List<PixelBox> parts)
    {
        part = part.Within(drawn);
        if (part.IsEmpty) return;
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            if (parts[i].Within(part).IsEmpty) continue;
            part = part.Join(parts[i]);
            parts.RemoveAt(i);
            i = parts.Count;
        }
        parts.Insert(0, part);
    }
}
