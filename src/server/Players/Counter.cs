using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Ids of the progress counters for tasks and achievements.</summary>
static class Counter
{
    public const int LevelsBought = 1, AreasBuilt = 2, StaffHired = 3;
    public const int GoodsCollected = 4, ProductionsStarted = 5, OrdersShipped = 6, GoodsSold = 7;
    public const int RaffleDraws = 8, EnergyBalls = 9, RecipesUnlocked = 10;
    public const int BoxesOpened = 11, CardsRaised = 12, Dispatches = 13;
    public const int MiniGamesWon = 14, MainTasks = 15, EventsAccepted = 16, GuestPayments = 17;
    public const int RouletteRounds = 18, MallPurchases = 19, AdsWatched = 20, Feedings = 21;

    public const int Last = 21;

    /// <summary>Counted for the day only.</summary>
    public const int Shares = DayKey.Shares;
}
