namespace Quarnel;

/// <summary>The kind of progress that a main task counts.</summary>
public enum ConditionType
{
    ItemLevel = 1,
    ItemAmount = 2,
    RegionAmount = 3,
    Cumulative = 4,
    ProduceAmount = 5,
    MarketBuyedAmount = 6,
}
