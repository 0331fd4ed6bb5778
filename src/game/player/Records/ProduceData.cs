using Quarnel.Rules;

namespace Quarnel;

/// <summary>Something in production, or finished and not collected yet.</summary>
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

    /// <summary>The server has been asked to hand it over.</summary>
    internal bool IsAskedFor { get; set; }

    internal void UpdateTime(double now) => SurplusTime = (float)Countdown.SecondsTo(FinishTime, now);
}
