using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>One occurrence of a casino activity. Times are server time.</summary>
sealed record Activity(int Id, int Map, long Start, long End, long RankingEnd)
{
    public bool IsOpen(long now) => now >= Start && now < End;

    public bool IsOver(long now) => now >= RankingEnd;
}

/// <summary>The calendar of the casino activities. The client computes the same times from the same table.</summary>
sealed class Activities(ServerState server)
{
    /// <summary>This year's occurrence of the activity.</summary>
    public Activity? Find(int id) => At(id, ServerTime.WallClock(server.Now).Year);

    /// <summary>The occurrence that the map was opened for, which may be in an earlier year.</summary>
    public Activity? Of(Venue venue) =>
        venue.IsActivity ? At(venue.Activity, ServerTime.WallClock(venue.OpenedAt).Year) : null;

    Activity? At(int id, int year)
    {
        if (server.Tables.Rows("ActivityCasino").ElementAtOrDefault(id - 1) is not { } row) return null;
        var start = ServerTime.Stamp(new DateTime(year, 1, 1)
            .AddMonths(row.Int("open_month_time") - 1)
            .AddDays(row.Int("open_day_time") - 1)
            .AddHours(row.Int("open_hour_time"))
            .AddMinutes(row.Int("open_minute_time")));
        var end = start + row.Int("persistent_time") * 3600L;
        return new Activity(id, row.Int("open_scene"), start, end, end + row.Int("show_time") * 60L);
    }
}
