namespace Quarnel;

/// <summary>
/// An amount of money, of which a part may still have to fly into the HUD's counter before it is shown.
/// </summary>
sealed class Balance
{
    public long Shown { get; private set; }

    public long HeldBack { get; private set; }

    /// <summary>Sets the whole amount.</summary>
    /// <param name="holdGain">What it has grown by waits for the counter.</param>
    public void Set(long total, bool holdGain)
    {
        if (!holdGain || total < Shown + HeldBack) Shown = Math.Max(0, total - HeldBack);
        HeldBack = total - Shown;
    }

    /// <summary>The counter has rolled.</summary>
    public void Release() => (Shown, HeldBack) = (Shown + HeldBack, 0);
}
