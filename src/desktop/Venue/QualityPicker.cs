using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Picks the highest quality that keeps the frame rate. Starts at the lowest, steps up after several seconds of fast frames and
/// steps down when frames are slow. Each time a preset proves too slow, the wait before retrying it quadruples.
/// </summary>
sealed class QualityPicker
{
    const string Setting = "PictureQuality";
    const float Slow = 1 / 45f, VerySlow = 1 / 15f, MaxFrameSeconds = 0.6f, SettleSeconds = 1, SampleSeconds = 2;

    readonly SettingsStore settings;
    readonly float[] retrySeconds = [.. Quality.Steps.Select(_ => 3f)];
    readonly int maxStep;
    bool isLocked;
    int step;
    float since, total;
    int frames;

    /// <param name="settings">Stores the chosen preset for the next start.</param>
    /// <param name="isSoftwareRendered">Rules out the presets that redraw the whole static layer within one frame.</param>
    public QualityPicker(SettingsStore settings, bool isSoftwareRendered = false)
    {
        this.settings = settings;
        maxStep = Array.FindLastIndex(Quality.Steps, quality => !isSoftwareRendered || quality.PixelsPerFrame < int.MaxValue);
        step = Math.Clamp(settings.GetInt(Setting), 0, maxStep);
    }

    public Quality Current => Quality.Steps[step];

    /// <summary>Locks the quality to the named preset. Null restores automatic selection.</summary>
    public void Lock(string? name)
    {
        string[] names = [.. Quality.Steps.Select(quality => quality.Name)];
        var wanted = Array.IndexOf(names, name);
        isLocked = wanted >= 0;
        if (isLocked) step = wanted;
        else if (name != null) Log.Error($"Unknown picture quality \"{name}\"; expected one of {string.Join(", ", names)}");
    }

    /// <summary>Records the duration of the last frame.</summary>
    public void RecordFrame(float seconds)
    {
        if (isLocked || seconds > MaxFrameSeconds) return;
        since += seconds;
        if (since < SettleSeconds) return;
        total += seconds;
        frames++;
        if (total < SampleSeconds) return;
        var mean = total / frames;
        total = 0;
        frames = 0;
        if (mean > Slow && step > 0)
        {
            retrySeconds[step] *= 4;
            Select(mean > VerySlow ? 0 : step - 1);
        }
        else if (mean <= Slow && step < maxStep && since > retrySeconds[step + 1])
        {
            Select(step + 1);
        }
    }

    void Select(int next)
    {
        step = next;
        since = 0;
        settings.Set(Setting, step);
    }
}
