using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>One time that a casino activity takes place, in server time.</summary>
sealed record Activity(int Id, int Map, long Start, long End, long RankingEnd)
{
    public bool IsOpen(long now) => now >= Start && now < End;

    public bool IsOver(long now) => now >= RankingEnd;
}

/// <summary>The calendar of the casino activities. The client reckons the same times from the same table.</summary>
sealed class Activities(World world)
{
    /// <summary>This year's activity of that number.</summary>
    public Activity? Find(int id) => At(id, ServerTime.WallClock(world.Now).Year);

    /// <summary>The activity that a map was opened for, maybe in an earlier year.</summary>
    public Activity? Of(Venue venue) =>
        venue.IsActivity ? At(venue.Activity, ServerTime.WallClock(venue.OpenedAt).Year) : null;

    Activity? At(int id, int year)
    {
        if (world.Tables.Rows("ActivityCasino").ElementAtOrDefault(id - 1) is not { } row) return null;
        var start = ServerTime.Stamp(new DateTime(year, 1, 1)
            .AddMonths(row.Int("open_month_time") - 1)
            .AddDays(row.Int("open_day_time") - 1)
            .AddHours(row.Int("open_hour_time"))
            .AddMinutes(row.Int("open_minute_time")));
        var end = start + row.Int("persistent_time") * 3600L;
        return new Activity(id, row.Int("open_scene"), start, end, end + row.Int("show_time") * 60L);
    }
}
