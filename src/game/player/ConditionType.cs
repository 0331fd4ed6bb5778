namespace Quarnel;

/// <summary>What a main task counts. Progress is reported in the same kinds.</summary>
public enum ConditionType
{
    ItemLevel = 1,
    ItemAmount = 2,
    RegionAmount = 3,
    Cumulative = 4,
    ProduceAmount = 5,
    MarketBuyedAmount = 6,
}
