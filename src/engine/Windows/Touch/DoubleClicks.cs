using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Ignores the second click of a double click where it could do harm. The first click may have opened, closed or changed what is
/// under the pointer, so the second one counts only on a control that takes fast clicks, and only if it is the same control.
/// </summary>
sealed class DoubleClicks
{
    /// <summary>The longest pause between the two clicks, in seconds.</summary>
    const float MaxPause = 0.38f;

    /// <summary>In canvas units.</summary>
    const float MaxDistance = PointerDispatcher.DragThreshold;

    SceneObject? clicked;
    Vector2 position;

    /// <summary>Seconds since the press and the release of the last click that counted.</summary>
    float sincePress = float.PositiveInfinity, sinceRelease = float.PositiveInfinity;

    /// <summary>Seconds since the last ignored press. Such a press does not make the next one a second click.</summary>
    float sinceIgnored;

    /// <summary>
    /// The length of this frame. Its presses came at any time since the last one, so it does not count towards a pause.
    /// </summary>
    float frameSeconds;

    /// <summary>Whether an ignored press has lasted too long for a click.</summary>
    public bool IsHold => sinceIgnored > MaxPause;

    public void Advance(float seconds)
    {
        frameSeconds = seconds;
        sincePress += seconds;
        sinceRelease += seconds;
        sinceIgnored += seconds;
    }

    /// <summary>Called on a press. Returns false if the press must be ignored.</summary>
    public bool Accept(SceneObject? under, Vector2 at)
    {
        var target = Handlers.Above<IPointerClick>(under);
        var isSecond = sinceRelease - frameSeconds < MaxPause && Vector2.Distance(at, position) <= MaxDistance;
        if (isSecond && !TakesSecond(target, under))
        {
            sinceIgnored = 0;
            return false;
        }
        clicked = target;
        position = at;
        sincePress = 0;
        return true;
    }

    /// <summary>Called on the release of an accepted press. A drag is not the first half of a double click.</summary>
    public void Release(bool isDrag) => sinceRelease = isDrag ? float.PositiveInfinity : 0;

    bool TakesSecond(SceneObject? target, SceneObject? under)
    {
        // Objects that react to the press alone, such as dropped money, take every click.
        if (target == null && Handlers.Above<IPointerDown>(under) != null) return true;
        if (target != clicked) return false;

        // Steady clicks on one control, such as "Claim" in a list that moves up, are not double clicks.
        return sincePress - frameSeconds >= MaxPause
            || target != null && Handlers.Of<Button>(target) is not { SingleClick: true };
    }
}
