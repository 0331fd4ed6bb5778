namespace Quarnel.Desktop;

/// <summary>Finds the clicks that began and ended between two frames, which the window library does not report.</summary>
/// <param name="count">The current <see cref="QuickClicks.Count"/>.</param>
sealed class MissedClicks(int count)
{
    /// <summary>The count at which every reported press has been released.</summary>
    int expected = count;

    /// <summary>Called when the window library reports a press.</summary>
    public void OnPress() => expected++;

    /// <summary>Called once per frame. Returns true if the window has missed a click.</summary>
    /// <param name="count">The current <see cref="QuickClicks.Count"/>.</param>
    /// <param name="isInWindow">Whether the pointer is in the window; clicks elsewhere are not the game's.</param>
    /// <param name="isHeld">Whether a reported press has not been released yet. It may have left the window.</param>
    public bool Check(int count, bool isInWindow, bool isHeld)
    {
        if (!isInWindow)
        {
            expected = isHeld ? count + 1 : count;
            return false;
        }
        if (count <= expected) return false;
        expected = count;
        return !isHeld;
    }
}
