namespace Quarnel.Rules;

/// <summary>The prices and limits of the diamond box, the mall and the vault.</summary>
public sealed class ShopRules(ExcelData tables)
{
    public const int MinStarsToExchange = 5;

    /// <summary>Rows of "AdsReward".</summary>
    public const int AdvertiserAward = 1, ChestAdAward = 2;

    public int MaxDiamondBoxesPerDay => Cost(CostRow.DiamondBoxesPerDay);

    public int DiamondsPerBox => Cost(CostRow.DiamondsPerBox);

    public int MaxMallRefreshesPerDay => Cost(CostRow.MallRefreshesPerDay);

    public int MaxGoldPerExtraction => Cost(CostRow.MaxReservedGold);

    /// <summary>The diamonds for new offers in the mall, after that many paid refreshes today.</summary>
    public int MallRefreshPrice(int refreshesToday) =>
        Cost(CostRow.MallRefreshPrice) + refreshesToday * Cost(CostRow.MallRefreshPriceStep);

    /// <summary>The cash that one gold costs in a map's vault.</summary>
    public int CashPerGold(int map) => Math.Max(1, tables.Row("Scene", map).Int("gold_percent"));

    int Cost(int row) => tables.Row("Cost", row).Int("numValue");
}
