using Quarnel.Rules;

namespace Quarnel;

/// <summary>A production that is running, or finished but not yet collected.</summary>
public sealed class ProduceData
{
    internal ProduceData(ProduceRecord record, double now)
    {
        RecipeId = record.Recipe.ToString();
        FinishTime = record.Finish;
        UpdateTime(now);
    }

    public string RecipeId { get; }

    /// <summary>In server seconds; 0 when it is finished.</summary>
    public double FinishTime { get; }

    /// <summary>Seconds left.</summary>
    public float SurplusTime { get; private set; }

    public bool isAIProduce { get; set; }

    /// <summary>The server time before which its collection is not requested again.</summary>
    internal double NextRequestAt { get; set; }

    internal void UpdateTime(double now) => SurplusTime = (float)Countdown.SecondsTo(FinishTime, now);
}
