using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>One time that a casino activity takes place this year, in server time.</summary>
sealed record Activity(int Id, int Map, long Start, long End, long RankingEnd)
{
    public bool IsOpen(long now) => now >= Start && now < End;

    public bool IsOver(long now) => now >= RankingEnd;
}

/// <summary>The calendar of the casino activities. The client reckons the same times from the same table.</summary>
sealed class Activities(World world)
{
    public IEnumerable<Activity> All => world.Tables.Rows("ActivityCasino").Select((row, place) => Read(row, place + 1));

    public Activity? Find(int id) => All.FirstOrDefault(activity => activity.Id == id);

    Activity Read(RowData row, int id)
    {
        var start = ServerTime.Stamp(new DateTime(ServerTime.WallClock(world.Now).Year, 1, 1)
            .AddMonths(row.Int("open_month_time") - 1)
            .AddDays(row.Int("open_day_time") - 1)
            .AddHours(row.Int("open_hour_time"))
            .AddMinutes(row.Int("open_minute_time")));
        var end = start + row.Int("persistent_time") * 3600L;
        return new Activity(id, row.Int("open_scene"), start, end, end + row.Int("show_time") * 60L);
    }
}
