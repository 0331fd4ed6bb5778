using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Detects the second click of a double click. The first one may have opened, closed or changed what is under the pointer, so the
/// second one counts only on the same target.
/// </summary>
sealed class DoubleClicks
{
    /// <summary>The longest pause between the two clicks, in real seconds.</summary>
    const float MaxPause = 0.4f;

    /// <summary>In canvas units.</summary>
    const float MaxDistance = PointerDispatcher.DragThreshold;

    object? target;
    Vector2 position;
    double releasedAt = double.NegativeInfinity;

    /// <summary>Called on a press. Returns false if the press must be ignored.</summary>
    /// <param name="pressed">What a click would reach; null if no second click counts there.</param>
    public bool Accept(object? pressed, Vector2 at, double now)
    {
        var isSecond = now - releasedAt < MaxPause && Vector2.Distance(at, position) <= MaxDistance;
        if (isSecond && (pressed == null || !pressed.Equals(target) || IsSingleClick(pressed))) return false;
        target = pressed;
        position = at;
        return true;
    }

    /// <summary>Called on the release of an accepted press. A drag is not the first half of a double click.</summary>
    public void Release(bool isDrag, double now) => releasedAt = isDrag ? double.NegativeInfinity : now;

    static bool IsSingleClick(object pressed) => pressed is SceneObject control && Handlers.Of<Button>(control)?.SingleClick == true;
}
