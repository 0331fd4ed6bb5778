using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Player state that resets at server midnight.</summary>
sealed class Day
{
    public long Date { get; init; }

    /// <summary>Values and counters by <see cref="DayKey"/> or <see cref="Counter"/> id.</summary>
    public SortedDictionary<int, long> Values { get; set; } = [];

    /// <summary>Daily tasks that were claimed.</summary>
    public List<int> Tasks { get; set; } = [];

    public bool IsChestTaken { get; set; }

    /// <summary>Openings of the first card box.</summary>
    public int FreeBoxes { get; set; }
    public int AdBoxes { get; set; }

    public int Feeds { get; set; }

    /// <summary>The online seconds at which the current chest's timer started, minus the time that ads removed.</summary>
    public long ChestWaitFrom { get; set; }

    public long RouletteWon { get; set; }

    /// <summary>While a promotion of the day before runs, the ads watched for it since midnight; otherwise null.</summary>
    public int? PromotionAdsSinceMidnight { get; set; }

    internal long this[int key]
    {
        get => Values.GetValueOrDefault(key);
        set => Values[key] = value;
    }
}

sealed partial class Player
{
    public Day Day { get; set; } = new();

    /// <summary>The number of ads that boost the income while the promotion runs; otherwise 0.</summary>
    internal int RunningPromotion => PromotionEnd > Server.Now ? (int)Day[DayKey.PromotionAds] : 0;

    internal long PromotionEnd => Day[DayKey.PromotionStart] + Server.Tables.Row("ActivityPromo", 1).Int("Duration");

    /// <summary>
    /// Moves times that lie ahead to now, after the clock was set back. Only for times without <see cref="StoredTimeAttribute"/>,
    /// which the player's record corrects when it is read.
    /// </summary>
    internal void CorrectTimesAhead()
    {
        Day[DayKey.PromotionStart] = Math.Min(Day[DayKey.PromotionStart], Server.Now);
        // An activity's map that was opened while the clock was ahead belongs to this year's occurrence.
        foreach (var venue in Venues) venue.OpenedAt = Math.Min(venue.OpenedAt, Server.Now);
    }

    /// <summary>Resets the day if the date has changed, and returns whether it did.</summary>
    internal bool StartDay()
    {
        var today = ServerTime.Day(Server.Now);
        if (Day.Date == today) return false;
        Day = NextDay(today);
        foreach (var venue in Venues) venue.Mall = venue.Mall with { PaidRefreshes = 0 };
        return true;
    }

    /// <summary>When a promotion of the day before runs out, only today's ads still count. Returns whether it did.</summary>
    internal bool EndCarriedPromotion()
    {
        if (Day.PromotionAdsSinceMidnight is not { } ads || RunningPromotion > 0) return false;
        Day[DayKey.PromotionAds] = ads;
        Day[DayKey.PromotionDiamonds] = 0;
        Day.PromotionAdsSinceMidnight = null;
        return true;
    }

    internal DayChanged DayChanged() => new(DayRecord());

    internal DayRecord DayRecord() =>
        new() { Now = Server.Now, Values = DayKey.All.ToDictionary(key => key, key => Day[key]) };

    internal DailyGift DailyGift() => new() { Now = Server.Now, Tasks = Day.Tasks, Chest = Day.IsChestTaken ? 1 : 0 };

    /// <summary>
    /// An empty day, except that a running promotion lasts its full time and an award whose ad was watched can still be claimed.
    /// </summary>
    Day NextDay(long date)
    {
        var next = new Day { Date = date };
        next[DayKey.AdAward] = Day[DayKey.AdAward];
        if (RunningPromotion == 0) return next;
        next.PromotionAdsSinceMidnight = 0;
        foreach (var key in new[] { DayKey.PromotionAds, DayKey.PromotionStart, DayKey.PromotionDiamonds }) next[key] = Day[key];
        return next;
    }
}
