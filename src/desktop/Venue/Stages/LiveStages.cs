using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Renders the stages that windows show. The canvas asks for a texture while it draws; the stage is rendered before the next
/// frame's canvas, and only for as long as the canvas keeps asking.
/// </summary>
sealed class LiveStages(SharedPasses passes) : IDisposable
{
    /// <summary>Views up to this size are supersampled on every preset. Larger ones only smooth their static geometry.</summary>
    const int MaxSupersampledPixels = 64_000;

    /// <summary>A hidden stage keeps its render targets for this many frames, so that scrolling back does not stall.</summary>
    const int MaxHiddenFrames = 600;

    const int MaxStagesPerFrame = 2;

    readonly Dictionary<Stage, Entry> entries = [];
    int frame, visibleCount;

    /// <summary>Whether the canvas has asked for a stage that has no current image.</summary>
    public bool HasPending { get; private set; }

    /// <summary>The stage's image, or null in the first frame that it is visible.</summary>
    public uint? Find(Stage stage, int width, int height)
    {
        if (!entries.TryGetValue(stage, out var entry)) entries[stage] = entry = new Entry(new StageRenderer(stage, passes));
        entry.Size = (width, height);
        entry.HiddenFrames = 0;
        HasPending |= entry.Texture == null;
        return entry.Texture;
    }

    public void Render(Quality preset)
    {
        HasPending = false;

        // On the lowest preset, the stages of a list take turns: each is rendered in every other frame.
        var takesTurns = preset.LightsPerVertex && visibleCount > MaxStagesPerFrame;
        frame++;
        visibleCount = 0;
        foreach (var (stage, entry) in entries)
        {
            var isVisible = entry.HiddenFrames++ == 0 && stage.IsActiveAndEnabled;
            if (isVisible) visibleCount++;
            if (!isVisible) entry.Texture = null;
            else if (entry.Texture == null || !takesTurns || (frame + visibleCount) % 2 == 0)
                entry.Texture = Render(entry, preset);
            if (!stage.IsDestroyed && entry.HiddenFrames <= MaxHiddenFrames) continue;
            entry.Renderer.Dispose();
            entries.Remove(stage);
        }
    }

    public void Dispose()
    {
        foreach (var entry in entries.Values) entry.Renderer.Dispose();
    }

    static uint Render(Entry entry, Quality preset)
    {
        var (width, height) = entry.Size;
        return width * height <= MaxSupersampledPixels || preset.Samples > 1
            ? entry.Renderer.Render(preset with { StaticSamples = 1 }, 2 * width, 2 * height)
            : entry.Renderer.Render(preset, width, height);
    }

    sealed record Entry(StageRenderer Renderer)
    {
        public (int Width, int Height) Size { get; set; }

        public int HiddenFrames { get; set; }

        public uint? Texture { get; set; }
    }
}
