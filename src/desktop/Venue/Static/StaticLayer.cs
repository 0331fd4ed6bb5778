using System.Numerics;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The cached image of all static geometry. It stores lighting inputs per pixel rather than lit colors, so the hour can change at
/// no cost. When the camera pans, only the newly visible strips are drawn; when a mesh is added or removed, only the region
/// around it. The textures wrap around, so pixels that leave on one side are reused on the other.
/// </summary>
sealed class StaticLayer : IDisposable
{
    /// <summary>Newly visible strips are drawn in multiples of this many pixels.</summary>
    const int Step = 64;

    /// <summary>Regions drawn at reduced quality are refined after the camera has rested for this many frames.</summary>
    const int RefineAfterFrames = 5;

    readonly Quality quality;
    readonly RenderTarget cache;
    readonly Lazy<StaticRegionRenderer> fine;
    readonly Lazy<StaticRegionRenderer> quick;
    readonly List<PixelBox> stale = [];
    readonly List<PixelBox> changed = [];
    StaticGrid grid;
    PixelBox drawn;
    bool isRough;

    public StaticLayer(Quality quality, int width, int height)
    {
        this.quality = quality;
        grid = new StaticGrid(new(width, height), quality.ZoomSlack);
        var extent = new PixelBox(0, 0, width + Step, height + Step).SnappedTo(Step);
        cache = new RenderTarget(extent.Width, extent.Height, withDepth: false,
            RenderTarget.Color, RenderTarget.Color, RenderTarget.Color, RenderTarget.Number);
        cache.Repeating().Smooth(3);
        fine = CreateRenderer(quality.StaticSamples);
        quick = quality.StaticSamples == quality.QuickSamples ? fine : CreateRenderer(quality.QuickSamples);

        Lazy<StaticRegionRenderer> CreateRenderer(int samples) =>
            new(() => new StaticRegionRenderer(quality, samples, extent.Width, extent.Height));
    }

    /// <inheritdoc cref="StaticGrid.IsMagnified"/>
    public bool IsMagnified => grid.IsMagnified;

    /// <summary>Follows the camera. Returns the view snapped to whole pixels, so that panning does not shimmer.</summary>
    public ViewFrame Follow(in ViewFrame view, int layers, bool isFinal)
    {
        if (grid.Follow(view, layers, mayMagnify: !isFinal)) drawn = default;
        return grid.View;
    }

    /// <summary>Schedules a full redraw, which may be spread over several frames.</summary>
    public void Invalidate() => Mark(drawn, stale);

    /// <summary>Schedules a redraw of a region in which meshes were added or removed.</summary>
    /// <param name="cover">Lower left and upper right corner in the view, from −1 to 1.</param>
    public void Invalidate((Vector2 Min, Vector2 Max) cover) => Mark(grid.PixelsOf(cover.Min, cover.Max), changed);

    /// <summary>Updates the visible part: newly visible regions immediately, stale ones within the frame's budget.</summary>
    /// <param name="isFinal">Ignores the budget and draws everything at full quality.</param>
    public void Update(int layers, Scenery scenery, SunShadow shadow, bool isFinal)
    {
        ApplyChanges();
        var wanted = grid.PixelsOf(-Vector2.One, Vector2.One).SnappedTo(Step);
        if (wanted != drawn)
        {
            foreach (var strip in wanted.Subtract(drawn)) Draw(strip, quick.Value, int.MaxValue);
            isRough |= quick != fine;
        }
        drawn = wanted;
        if (stale is [var only] && only == drawn) isRough = false;
        if (isRough && (isFinal || stale.Count == 0 && grid.RestingFrames > RefineAfterFrames))
        {
            isRough = false;
            stale.Add(drawn);
        }
        for (var budget = isFinal ? int.MaxValue : quality.PixelsPerFrame; stale.Count > 0 && budget > 0;)
        {
            var part = stale[^1].Intersect(drawn);
            stale.RemoveAt(stale.Count - 1);
            var rest = Draw(part, fine.Value, budget);
            if (!rest.IsEmpty) stale.Add(rest);
            budget -= part.Width * (part.Height - rest.Height);
        }

        PixelBox Draw(PixelBox part, StaticRegionRenderer renderer, int maxPixels)
        {
            while (!part.IsEmpty && maxPixels > 0)
            {
                var rows = Math.Min(renderer.MaxRows, Math.Max(Step, maxPixels / part.Width));
                var piece = part with { Height = Math.Min(part.Height, rows) };
                renderer.Draw(piece, grid, layers, scenery, shadow, cache);
                maxPixels -= piece.Width * piece.Height;
                part = PixelBox.Between(part.X, piece.Top, part.Right, part.Top);
            }
            return part;
        }
    }

    /// <summary>Binds the layer to a shader.</summary>
    public void Bind(ShaderProgram program)
    {
        var (from, size) = (grid.Shown.From / cache.Size, grid.Shown.Size / cache.Size);
        program.SetTexture("staticColor", cache[0]).SetTexture("staticOpenness", cache[1]).SetTexture("staticLamps", cache[2])
            .SetTexture("staticDistance", cache[3]).Set("staticSize", cache.Size)
            .Set("staticRect", new Vector4(from.X - MathF.Floor(from.X), from.Y - MathF.Floor(from.Y), size.X, size.Y));
    }

    public void Dispose()
    {
        cache.Dispose();
        if (fine.IsValueCreated) fine.Value.Dispose();
        if (quick != fine && quick.IsValueCreated) quick.Value.Dispose();
    }

    /// <summary>
    /// If most of the view changed, for example after a map was built, redraws all of it at once at reduced quality. An
    /// incremental redraw would be visible.
    /// </summary>
    void ApplyChanges()
    {
        if (changed.Exists(part => part.Width * part.Height > drawn.Width * drawn.Height / 2))
        {
            stale.Clear();
            drawn = default;
        }
        foreach (var part in changed) Mark(part, stale);
        changed.Clear();
    }

    /// <summary>Adds a region, merging it with those that it overlaps.</summary>
    void Mark(PixelBox part, List<PixelBox> parts)
    {
        part = part.Intersect(drawn);
        if (part.IsEmpty) return;
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            if (parts[i].Intersect(part).IsEmpty) continue;
            part = part.Union(parts[i]);
            parts.RemoveAt(i);
            i = parts.Count;
        }
        parts.Insert(0, part);
    }
}
