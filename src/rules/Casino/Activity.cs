namespace Quarnel.Rules;

/// <summary>One occurrence of the casino activity. Times are server time.</summary>
/// <param name="Id">The position of its row in "ActivityCasino", from 1.</param>
public sealed record Activity(int Id, int Map, long WarmUpStart, long Start, long End, long RankingEnd)
{
    public const string Table = "ActivityCasino";

    /// <summary>The activity's occurrence in the same year as the given time.</summary>
    public static Activity? InYearOf(ExcelData tables, int id, long time)
    {
        if (tables.Rows(Table).ElementAtOrDefault(id - 1) is not { } row) return null;
        var start = ServerTime.Stamp(new DateTime(ServerTime.WallClock(time).Year, 1, 1)
            .AddMonths(row.Int("open_month_time") - 1)
            .AddDays(row.Int("open_day_time") - 1)
            .AddHours(row.Int("open_hour_time"))
            .AddMinutes(row.Int("open_minute_time")));
        var end = start + row.Int("persistent_time") * 3600L;
        return new Activity(
            id, row.Int("open_scene"), start - row.Int("warming_times") * 60L, start, end, end + row.Int("show_time") * 60L);
    }

    /// <summary>The reward track of an activity map, in table order.</summary>
    public static IReadOnlyList<RowData> TrackOf(ExcelData tables, int map) =>
        Group(tables, map, "ActivityCasinoTask", "act_proc");

    /// <summary>The "RechargeGoogle" ids of the packs that an activity map sells.</summary>
    public static List<int> PacksOf(ExcelData tables, int map) =>
        [.. Group(tables, map, "ActivityCasinoShop", "act_shop").Select(row => row.Int("buy_id"))];

    /// <summary>The diamonds that a rank wins; null if it wins nothing.</summary>
    public static int? PrizeFor(ExcelData tables, int map, int rank) => Group(tables, map, "ActivityCasinoRank", "act_rank")
        .FirstOrDefault(band => rank >= band.Int("rank_start") && rank <= band.Int("rank_end"))?.Int("show_zuan");

    public bool IsOpen(long now) => now >= Start && now < End;

    public bool IsOver(long now) => now >= RankingEnd;

    static IReadOnlyList<RowData> Group(ExcelData tables, int map, string table, string groupColumn) =>
        tables.Rows(table, "group", tables.Row("ActivityCasinoScene", map).Int(groupColumn));
}
