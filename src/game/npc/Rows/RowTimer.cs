namespace Quarnel;

/// <summary>A one-shot countdown.</summary>
sealed class RowTimer
{
    float? secondsLeft;

    public bool IsRunning => secondsLeft != null;

    public void Start(float seconds) => secondsLeft = seconds;

    public void Stop() => secondsLeft = null;

    /// <summary>Returns true, and stops, in the frame in which the time runs out.</summary>
    public bool Advance(float deltaSeconds)
    {
        secondsLeft -= deltaSeconds;
        if (secondsLeft is not <= 0) return false;
        Stop();
        return true;
    }
}
