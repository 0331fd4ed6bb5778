namespace Quarnel;

/// <summary>The goal of a main task and the progress towards it.</summary>
public sealed class TaskCondition
{
    /// <summary>What is measured: a facility's item id, an area id or a counter id.</summary>
    public string id { get; init; } = "";
    public int nowAmount { get; set; }
    public int targetAmount { get; init; }

    /// <summary>Whether the target had been reached at the last event.</summary>
    public bool isFinish { get; private set; }
    public ConditionType type { get; init; }

    /// <summary>Applies a progress event.</summary>
    public void Check(ConditionType eventType, string eventId, int amount)
    {
        if (eventId == id) nowAmount = AmountAfter(eventType, amount);
        nowAmount = Math.Max(0, nowAmount);
        isFinish = nowAmount >= targetAmount;
    }

    /// <param name="amount">The facility's level in both kinds of item event; the running total in counter events.</param>
    int AmountAfter(ConditionType eventType, int amount) => (type, eventType) switch
    {
        (ConditionType.ItemLevel, ConditionType.ItemLevel or ConditionType.ItemAmount) => Math.Max(nowAmount, amount),
        (ConditionType.ItemAmount, ConditionType.ItemAmount) => nowAmount + 1,
        (ConditionType.ItemAmount, ConditionType.ItemLevel) when amount == 1 => nowAmount + 1,
        (ConditionType.RegionAmount, ConditionType.RegionAmount) when amount == 1 => nowAmount + 1,
        (ConditionType.Cumulative or ConditionType.ProduceAmount or ConditionType.MarketBuyedAmount, _)
            when eventType == type => amount,
        _ => nowAmount,
    };
}
