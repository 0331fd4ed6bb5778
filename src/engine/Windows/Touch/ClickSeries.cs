using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Ignores clicks that the player did not mean for what they hit. Quick clicks on one spot are a series, which is meant for what
/// was there at its first click. Anything that a click opens, uncovers or changes there counts only after a pause. On the same
/// control, steady clicks all count unless it needs a pause, and the second half of a double click only if it takes fast clicks.
/// </summary>
sealed class ClickSeries
{
    /// <summary>The pause that ends a series: half a second, less a margin for rounding.</summary>
    const float EndPause = 0.499f;

    /// <summary>In seconds from press to press. Quicker clicks are double clicks.</summary>
    const float MinSteadyPace = 0.25f;

    /// <summary>In canvas units. The hand can slip this far in a double click, also while the button is down.</summary>
    public const float MaxDistance = 40;

    /// <summary>The age of a series, in seconds, from which a button that takes ongoing clicks begins a new one.</summary>
    const float MaxIgnoredSeconds = 0.6f;

    Aim first;
    Vector2 position;

    /// <summary>Seconds since the last press that counted, the last press that was ignored, and the release of either.</summary>
    float sinceCounted, sinceIgnored, sinceRelease = float.PositiveInfinity;

    /// <summary>Seconds since the press that began the series.</summary>
    float sinceFirst;

    /// <summary>
    /// The length of this frame. Its presses came at any time since the last one, so it does not count towards a pause.
    /// </summary>
    float frameSeconds;

    /// <summary>
    /// What a click is meant for. A button whose words have changed, such as from "Buy" to "Upgrade", is another aim.
    /// </summary>
    readonly record struct Aim(object? Target, string Words, bool TakesFastClicks);

    /// <summary>Whether an ignored press has lasted too long for a click.</summary>
    public bool IsHold => sinceIgnored > EndPause;

    public void Advance(float seconds)
    {
        frameSeconds = seconds;
        sinceFirst += seconds;
        sinceCounted += seconds;
        sinceIgnored += seconds;
        sinceRelease += seconds;
    }

    /// <summary>Called on a press. Returns false if the press must be ignored.</summary>
    /// <param name="venue">Stands for what a click beside all windows does.</param>
    public bool Accept(SceneObject? under, object? venue, Vector2 at)
    {
        var control = Handlers.Above<IPointerClick>(under);
        var touched = control == null ? Handlers.Above<IPointerDown>(under) : null;
        var button = control == null ? null : Handlers.Of<Button>(control);
        var words = string.Concat(button?.Get<Label>()?.Text.Where(char.IsLetter) ?? []);
        var aim = new Aim(control ?? touched ?? venue, words, control != null && button?.SingleClick != true);

        var isFirst = sinceRelease - frameSeconds >= EndPause || Vector2.Distance(at, position) > MaxDistance
            || button?.TakesOngoingClicks == true && sinceFirst - frameSeconds >= MaxIgnoredSeconds;
        position = at;
        if (isFirst)
        {
            first = aim;
            sinceFirst = 0;
        }

        // Objects that react to the press alone, such as dropped money, take every click.
        var counts = isFirst || touched != null
            || aim == first && button?.NeedsPause != true
                && (aim.TakesFastClicks || sinceCounted - frameSeconds >= MinSteadyPace);
        if (counts) sinceCounted = 0;
        else sinceIgnored = 0;
        return counts;
    }

    /// <summary>Called on a release. A drag ends the series.</summary>
    public void Release(bool isDrag) => sinceRelease = isDrag ? float.PositiveInfinity : 0;
}
