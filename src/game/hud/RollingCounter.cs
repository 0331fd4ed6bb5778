namespace Quarnel;

/// <summary>A displayed number that equals its target, except while it rolls there at constant speed.</summary>
public sealed class RollingCounter(double value)
{
    double from;
    float elapsed, rollSeconds;

    public double Value { get; private set; } = value;

    public bool IsRolling { get; private set; }

    /// <summary>Starts or restarts a roll from the displayed value.</summary>
    public void StartRoll(float seconds)
    {
        from = Value;
        rollSeconds = seconds;
        elapsed = 0;
        IsRolling = true;
    }

    /// <summary>Advances towards the target, which may change during a roll. Returns true when a roll ends.</summary>
    public bool Advance(float seconds, double target)
    {
        Value = target;
        if (!IsRolling) return false;
        elapsed += seconds;
        IsRolling = elapsed < rollSeconds;
        if (IsRolling) Value = Math.Truncate(from + (target - from) * elapsed / rollSeconds);
        return !IsRolling;
    }
}
