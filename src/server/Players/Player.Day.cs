using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What counts for one server day and starts anew at midnight.</summary>
sealed class Day
{
    public long Date { get; init; }

    /// <summary>Day values and counters by the numbers that the client knows them by.</summary>
    public SortedDictionary<int, long> Values { get; set; } = [];

    /// <summary>Daily tasks received.</summary>
    public List<int> Tasks { get; set; } = [];

    public bool IsChestTaken { get; set; }

    /// <summary>Openings of the first card box.</summary>
    public int FreeBoxes { get; set; }
    public int AdBoxes { get; set; }

    public int Feeds { get; set; }

    /// <summary>Online seconds at which the wait for the next online chest began, less what ads took off.</summary>
    public long ChestWaitFrom { get; set; }

    public long ChestAdAt { get; set; }

    public long RouletteWon { get; set; }

    internal long this[int key]
    {
        get => Values.GetValueOrDefault(key);
        set => Values[key] = value;
    }
}

sealed partial class Player
{
    public Day Day { get; set; } = new();

    /// <summary>Ads that raise the income as long as the promotion runs; 0 when it does not.</summary>
    internal int RunningPromotion => (int)Day[DayKey.PromotionAds] is > 0 and var ads
        && Day[DayKey.PromotionStart] + World.Tables.Row("ActivityPromo", 1).Int("Duration") > World.Now ? ads : 0;

    /// <summary>Begins a new day when the date has changed.</summary>
    internal bool StartDay()
    {
        var today = ServerTime.Day(World.Now);
        if (Day.Date == today) return false;
        Day = new Day { Date = today };
        foreach (var venue in Venues) venue.Mall = venue.Mall with { PaidRefreshes = 0 };
        return true;
    }

    internal DayChanged DayChanged() => new(DayRecord());

    internal DayRecord DayRecord()
    {
        var values = Enumerable.Range(1, DayKey.Last).Where(IsDayKey).ToDictionary(key => key, key => Day[key]);
        return new DayRecord { Now = World.Now, Values = values };
    }

    internal DailyGift DailyGift() => new() { Now = World.Now, Tasks = Day.Tasks, Chest = Day.IsChestTaken ? 1 : 0 };

    static bool IsDayKey(int key) => key is <= Counter.Last or Counter.Shares or >= 39 and <= 41 or >= 43 and <= 61 or 63 or 64;
}
