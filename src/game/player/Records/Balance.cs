namespace Quarnel;

/// <summary>A currency amount. Gains can be held back until they have been animated into the HUD counter.</summary>
sealed class Balance
{
    public long Shown { get; private set; }

    public long HeldBack { get; private set; }

    /// <summary>Sets the total amount.</summary>
    /// <param name="holdGain">Holds back any increase until <see cref="Release"/>.</param>
    public void Set(long total, bool holdGain)
    {
        if (!holdGain || total < Shown + HeldBack) Shown = Math.Max(0, total - HeldBack);
        HeldBack = total - Shown;
    }

    public void Release()
    {
        Shown += HeldBack;
        HeldBack = 0;
    }
}
