using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What is counted for tasks and achievements.</summary>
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

sealed partial class Player
{
    const int SecondsBetweenCounts = 2;

    readonly HashSet<(Venue Venue, int Counter)> counted = [];
    long countersSentAt;

    /// <summary>Counts something for the day and for the map where it happened.</summary>
    internal void Count(int counter, long times = 1, Venue? where = null)
    {
        if (times == 0) return;
        where ??= Venue;
        Day[counter] += times;
        if (counter <= Counter.Last) where.Counters[counter] = where.Counters.GetValueOrDefault(counter) + times;
        counted.Add((where, counter));
    }

    /// <summary>Tells what was counted, not too often and never inside an answer.</summary>
    internal void SendCounters()
    {
        if (counted.Count == 0 || World.Now < countersSentAt + SecondsBetweenCounts) return;
        Send(new CountersChanged(new CountersRecord { Values = Venue.Counters }));
        var ofDay = counted.Select(count => count.Counter).Distinct();
        var elsewhere = counted.Where(count => count.Venue != Venue && count.Counter <= Counter.Last);
        Send(Answer.Updates(
        [
            .. ofDay.Select(counter => new DayCounterChanged(counter, 0, Day[counter])),
            .. elsewhere.Select(count => new MapCounterChanged(count.Venue.Id, count.Counter, 0, count.Venue.Counters[count.Counter])),
        ]));
        counted.Clear();
        countersSentAt = World.Now;
    }
}
