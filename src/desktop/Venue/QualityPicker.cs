using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Finds the finest pictures that come fast enough. It goes down when frames are slow for a while, and tries the next finer step when
/// they are fast for longer; a step that proved too slow is left alone for twice as long each time.
/// </summary>
sealed class QualityPicker
{
    const string Setting = "PictureQuality";
    const float Slow = 1 / 45f, VerySlow = 1 / 15f, LongestCounted = 0.6f, Settling = 1, Judging = 2;

    readonly SettingsStore settings;
    readonly bool isFixed;
    readonly float[] patience = [.. Quality.Steps.Select(_ => 8f)];
    int step;
    float since, total;
    int frames;

    /// <param name="settings">Remembers the step for the next start.</param>
    /// <param name="wanted">The name of a step that is kept whatever happens.</param>
    public QualityPicker(SettingsStore settings, string? wanted)
    {
        this.settings = settings;
        var chosen = Array.FindIndex(Quality.Steps, quality => quality.Name == wanted);
        if (wanted != null && chosen < 0) Log.Error($"There is no picture quality \"{wanted}\"; there are {string.Join(", ", Quality.Steps.Select(quality => quality.Name))}");
        isFixed = chosen >= 0;
        step = isFixed ? chosen : Math.Clamp(settings.GetInt(Setting, 1), 0, Quality.Steps.Length - 1);
    }

    public Quality Current => Quality.Steps[step];

    /// <summary>Takes up how long the last frame took.</summary>
    public void Count(float seconds)
    {
        if (isFixed || seconds > LongestCounted) return;
        since += seconds;
        if (since < Settling) return;
        (total, frames) = (total + seconds, frames + 1);
        if (total < Judging) return;
        var mean = total / frames;
        (total, frames) = (0, 0);
        if (mean > Slow && step > 0)
        {
            patience[step] *= 2;
            Take(mean > VerySlow ? 0 : step - 1);
        }
        else if (mean <= Slow && step < Quality.Steps.Length - 1 && since > patience[step + 1])
        {
            Take(step + 1);
        }
    }

    void Take(int next)
    {
        (step, since) = (next, 0);
        settings.Set(Setting, step);
    }
}
