using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Finds the finest pictures that come fast enough. It begins plainly, tries the next finer step when frames have been fast for
/// some seconds, and goes back when they are slow; a step that proved too slow is left alone for four times as long each time.
/// </summary>
sealed class QualityPicker
{
    const string Setting = "PictureQuality";
    const float Slow = 1 / 45f, VerySlow = 1 / 15f, LongestCounted = 0.6f, Settling = 1, Judging = 2;

    readonly SettingsStore settings;
    readonly float[] patience = [.. Quality.Steps.Select(_ => 3f)];
    bool isKept;
    int step;
    float since, total;
    int frames;

    /// <param name="settings">Remembers the step for the next start.</param>
    public QualityPicker(SettingsStore settings)
    {
        this.settings = settings;
        step = Math.Clamp(settings.GetInt(Setting), 0, Quality.Steps.Length - 1);
    }

    public Quality Current => Quality.Steps[step];

    /// <summary>Stays at the step of that name; none lets it choose again.</summary>
    public void Keep(string? name)
    {
        string[] names = [.. Quality.Steps.Select(quality => quality.Name)];
        var wanted = Array.IndexOf(names, name);
        isKept = wanted >= 0;
        if (isKept) step = wanted;
        else if (name != null) Log.Error($"There is no picture quality \"{name}\", only {string.Join(", ", names)}");
    }

    /// <summary>Takes up how long the last frame took.</summary>
    public void Count(float seconds)
    {
        if (isKept || seconds > LongestCounted) return;
        since += seconds;
        if (since < Settling) return;
        (total, frames) = (total + seconds, frames + 1);
        if (total < Judging) return;
        var mean = total / frames;
        (total, frames) = (0, 0);
        if (mean > Slow && step > 0)
        {
            patience[step] *= 4;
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
