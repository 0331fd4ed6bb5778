using Quarnel.Rules;

namespace Quarnel;

/// <summary>A temporary income multiplier for a map.</summary>
public sealed class BuffData
{
    readonly double end;

    internal BuffData(BuffRecord record, double now)
    {
        Id = record.Id.ToString();
        end = now + record.Seconds;
        UpdateTime(now);
    }

    /// <summary>"1" doubles the income, "0" is none.</summary>
    public string Id { get; }

    /// <summary>Seconds left.</summary>
    public float Seconds { get; private set; }

    internal void UpdateTime(double now) => Seconds = (float)Countdown.SecondsTo(end, now);
}
