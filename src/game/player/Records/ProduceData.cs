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

    /// <summary>True once its collection has been requested from the server.</summary>
    internal bool IsRequested { get; set; }

    internal void UpdateTime(double now) => SurplusTime = (float)Countdown.SecondsTo(FinishTime, now);
}
