namespace Quarnel.Rules;

/// <summary>Keys of the daily values. The first ones are the task counters.</summary>
public static class DayKey
{
    public const int LastTaskCounter = 21;
    public const int Shares = 26;
    public const int PromotionAds = 47, PromotionStart = 48, PromotionDiamonds = 49;
    public const int SignedIn = 50;
    public const int OnlineSeconds = 51;
    public const int ChestAds = 56;
    public const int DiamondBoxes = 61;
    public const int AdAward = 63;
    public const int AdSkips = 64;

    const int Maps = 4, MapsWithPriceDifferences = 3, Chests = 4;

    /// <summary>Every key that the day's record holds.</summary>
    public static IReadOnlyList<int> All { get; } =
    [
        .. Enumerable.Range(1, LastTaskCounter), Shares,
        .. Enumerable.Range(1, MapsWithPriceDifferences).Select(PriceDifferences), .. Enumerable.Range(1, Maps).Select(MiniGames),
        PromotionAds, PromotionStart, PromotionDiamonds, SignedIn, OnlineSeconds,
        .. Enumerable.Range(1, Chests).Select(ChestReceived), ChestAds, .. Enumerable.Range(1, Chests).Select(ChestState),
        DiamondBoxes, AdAward, AdSkips,
    ];

    /// <summary>Uses of the price difference on maps 1 to 3.</summary>
    public static int PriceDifferences(int map) => 38 + map;

    /// <summary>Mini-games completed on maps 1 to 4.</summary>
    public static int MiniGames(int map) => 42 + map;

    /// <summary>1 if online chest 1 to 4 was claimed today.</summary>
    public static int ChestReceived(int chest) => 51 + chest;

    /// <summary>The state of online chest 1 to 4: 0 waiting, 2 ready, 1 claimed.</summary>
    public static int ChestState(int chest) => 56 + chest;
}
