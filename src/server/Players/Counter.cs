using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Ids of the progress counters for tasks and achievements, whose texts must say exactly what is counted.</summary>
static class Counter
{
    public const int LevelsBought = 1, AreasBuilt = 2, StaffHired = 3;

    /// <summary>Counts gift boxes too.</summary>
    public const int GoodsCollected = 4;

    /// <summary>Counts only goods from the queue of a production area, when they reach the warehouse.</summary>
    public const int GoodsMade = 5;

    public const int OrdersShipped = 6, GoodsSold = 7, RaffleDraws = 8, EnergyBalls = 9, RecipesLearned = 10;
    public const int BoxesOpened = 11, CardsRaised = 12, Dispatches = 13;
    public const int MiniGamesWon = 14, MainTasks = 15;

    /// <summary>Counts sponsors, VIPs and tourist buses.</summary>
    public const int VisitsAccepted = 16;

    public const int GuestPayments = 17;
    public const int RouletteRounds = 18, MallPurchases = 19, AdsWatched = 20, Feedings = 21;

    public const int Last = DayKey.LastTaskCounter;

    /// <summary>Counted for the day only.</summary>
    public const int Shares = DayKey.Shares;
}
