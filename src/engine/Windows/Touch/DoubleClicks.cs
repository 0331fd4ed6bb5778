using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Detects the second click of a double click. The first one may have opened, closed or changed what is under the pointer, so the
/// second one counts only on a control that takes fast clicks, and only if it is the same control.
/// </summary>
sealed class DoubleClicks
{
    /// <summary>The longest pause between the two clicks, in seconds.</summary>
    const float MaxPause = 0.4f;

    /// <summary>In canvas units.</summary>
    const float MaxDistance = PointerDispatcher.DragThreshold;

    /// <summary>Longer frames count as this long, because a click during one comes before the player sees its result.</summary>
    const float MaxFrameSeconds = 0.1f;

    SceneObject? clicked;
    Vector2 position;
    float sinceRelease = float.PositiveInfinity;

    /// <summary>Whether a press that was ignored as a second click has lasted too long for one.</summary>
    public bool IsHold => sinceRelease > 2 * MaxPause;

    public void Advance(float seconds) => sinceRelease += Math.Min(seconds, MaxFrameSeconds);

    /// <summary>Called on a press. Returns false if the press must be ignored.</summary>
    public bool Accept(SceneObject? under, Vector2 at)
    {
        var target = Handlers.Above<IPointerClick>(under);
        var isSecond = sinceRelease < MaxPause && Vector2.Distance(at, position) <= MaxDistance;
        if (isSecond && !TakesSecond(target, under)) return false;
        clicked = target;
        position = at;
        return true;
    }

    /// <summary>Called on the release of an accepted press. A drag is not the first half of a double click.</summary>
    public void Release(bool isDrag) => sinceRelease = isDrag ? float.PositiveInfinity : 0;

    /// <summary>Objects that react to the press alone, such as dropped money, are always meant.</summary>
    bool TakesSecond(SceneObject? target, SceneObject? under) => target == null
        ? Handlers.Above<IPointerDown>(under) != null
        : target == clicked && Handlers.Of<Button>(target) is not { SingleClick: true };
}
