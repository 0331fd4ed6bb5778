/*
 * Gives names to rows of the table and reads them through Cost, which finds a row by its id and
 * returns its column "numValue" as it stands. The constants are keys into the data, not amounts:
 * BuildMinutePrice is 302, while the price is whatever row 302 holds. An id must therefore change
 * together with the table, or the lookup hits another row or none.
 */
namespace Quarnel.Rules;

/// <summary>The row ids of "Cost", the table of single prices, durations and limits.</summary>
public static class CostRow
{
    // Building and income
    public const int OfflineSeconds = 201;
    public const int BuildAdSeconds = 301;
    public const int BuildMinutePrice = 302;
    public const int FirstEventPrice = 303;
    /// <summary>
    /// Groups follow the use of a row, not its number, so look through the whole class before
    /// giving out an id.
    /// </summary>
    public const int FirstHirePrice = 1023;

    // Gold
    public const int RouletteMinGold = 102;
    public const int MaxReservedGold = 501;

    // Gifts and tasks
    public const int ShareDiamonds = 1001;
    public const int DailyChestPoints = 1002;
    public const int PromotionDiamonds = 1005;
    public const int TutorialRewards = 1019;
    public const int TutorialRewardSteps = 1020;
    public const int NewcomerGiftSeconds = 4005;
    /// <summary>
    /// Cost converts no units: a caller has to treat this value as minutes, but that of
    /// NewcomerGiftSeconds as seconds.
    /// </summary>
    public const int ChestAdMinutes = 5006;

    // The wheel
    public const int AdMultiplier = 1009;
    public const int PaidMultiplier = 1010;
    public const int AdDraws = 1013;
    public const int PaidDraws = 1014;
    public const int MultiplierPrice = 1015;
    public const int MultiplierOfferSeconds = 1016;
    public const int RestoredEnergy = 1018;
    public const int MinRaffleIncome = 10002;

    // Production and orders
    public const int TutorialOrder = 1000;
    public const int EndOrderWaitPrice = 2000;
    public const int ProductionPriceSeconds = 2001;
    public const int RocketBurnSeconds = 5001;
    public const int RocketRefillSeconds = 5002;
    public const int RocketBoost = 5003;
    public const int RocketRechargePrice = 5004;
    public const int RecipePagePrice = 7001;
    /// <summary>
    /// A neighbour of MinRaffleIncome, 10002, by number only.
    /// </summary>
    public const int RecipeAds = 10001;
    public const int FirstFlyingBoxSeconds = 8001;
    public const int NextFlyingBoxSeconds = 8002;

    // Shop and mall
    public const int MallRefreshPrice = 2103;
    public const int MallRefreshPriceStep = 2104;
    public const int MallRefreshesPerDay = 2105;
    public const int DiamondBoxesPerDay = 9001;
    public const int DiamondsPerBox = 9002;

    // Mini-games
    public const int HintPrice = 4002;
    public const int MiniGameOfferSeconds = 4006;
    public const int SkipPrice = 4008;

    /// <summary>The whole number in a row of "Cost".</summary>
    public static int Cost(this ExcelData tables, int row) => tables.Row("Cost", row).Int("numValue");
}
