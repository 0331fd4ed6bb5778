namespace Quarnel.Rules;

/// <summary>The prices and limits of the diamond box, the mall and the vault.</summary>
public sealed class ShopRules(ExcelData tables)
{
    public const int MinStarsToExchange = 5;

    /// <summary>Rows of "AdsReward".</summary>
    public const int AdvertiserAward = 1, ChestAdAward = 2;

    public int MaxDiamondBoxesPerDay => tables.Cost(CostRow.DiamondBoxesPerDay);

    public int DiamondsPerBox => tables.Cost(CostRow.DiamondsPerBox);

    public int MaxMallRefreshesPerDay => tables.Cost(CostRow.MallRefreshesPerDay);

    public int MaxGoldPerExtraction => tables.Cost(CostRow.MaxReservedGold);

    /// <summary>The diamonds for new offers in the mall, after that many paid refreshes today.</summary>
    public int MallRefreshPrice(int refreshesToday) =>
        tables.Cost(CostRow.MallRefreshPrice) + refreshesToday * tables.Cost(CostRow.MallRefreshPriceStep);

    /// <summary>The cash that one gold costs in a map's vault.</summary>
    public int CashPerGold(int map) => Math.Max(1, tables.Row("Scene", map).Int("gold_percent"));
}
