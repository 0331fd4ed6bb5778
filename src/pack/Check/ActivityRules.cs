/*
 * Tests the casino tables in two stages. Check first follows each scene to its reward track and
 * its ranking bands through the group ids in act_proc and act_rank. It then has CheckCalendar lay
 * out the nights for two years, where Occurrence turns each row into a period that must not
 * overlap the next one.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks the casino nights: calendar, reward track, shop and ranking.</summary>
sealed class ActivityRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    /// <summary>Windows read the reward track's cells by column position.</summary>
    static readonly string[] trackColumns =
    [
        "id", "group", "progress", "zuan", "box", "general", "card", "box_picture", "name_Chinese", "desc_Chinese",
        "name_English", "desc_English",
    ];

    public override void Check()
    {
        // A missing table passes here, because the comparison then yields null.
        Expect("ActivityCasinoTask", Tables.Find("ActivityCasinoTask")?.Columns.SequenceEqual(trackColumns) ?? true,
            $"the columns must be in this order: {string.Join(", ", trackColumns)}");
        Expect("ActivityCasinoShop", Rows("ActivityCasinoShop", "group", "4").Count > 0, "shop group 4 is missing");
        foreach (var scene in Rows("ActivityCasinoScene"))
        {
            var track = Rows("ActivityCasinoTask", "group", scene.GetValue("act_proc"));
            Expect(scene, "act_proc", track.FirstOrDefault()?.GetValue("progress") == "0", "the track must begin with 0");
            ExpectIncreasing(track, "progress");
            var bands = Rows("ActivityCasinoRank", "group", scene.GetValue("act_rank"));
            Expect(scene, "act_rank", bands.FirstOrDefault().Int("rank_start") == 1, "the ranking must begin with 1");
            // Pairs each band with the next, so table order matters: after a band that ends at 3,
            // the next must start at 4.
            foreach (var (above, below) in bands.Zip(bands.Skip(1)))
                Expect(below, "rank_start", below.Int("rank_start") == above.Int("rank_end") + 1,
                    "leaves a gap to the band above");
        }
        // Rows hold a month and a day but no year, so the calendar is tried for this year and the
        // next.
        var thisYear = DateTime.Now.Year;
        CheckCalendar(thisYear);
        CheckCalendar(thisYear + 1);
    }

    void CheckCalendar(int year)
    {
        // Sorting by start makes it enough to compare neighbours. A night may begin at the very
        // moment the earlier one ends.
        var nights = Rows("ActivityCasino").Select(row => Occurrence(row, year)).OrderBy(night => night.From).ToList();
        foreach (var (row, from, to) in nights)
            Expect(row, "open_month_time", from.Year == year && to.Year == year, "must not span New Year");
        foreach (var (earlier, later) in nights.Zip(nights.Skip(1)))
            Expect(later.Row, "open_day_time", earlier.To <= later.From, $"begins before row {earlier.Row.id} is over");
    }

    /// <summary>The period from the first announcement to the end of the ranking display.</summary>
    static (RowData Row, DateTime From, DateTime To) Occurrence(RowData row, int year)
    {
        // The month and day must form a real date in the given year, or the constructor throws.
        var start = new DateTime(year, row.Int("open_month_time"), row.Int("open_day_time"))
            + new TimeSpan(row.Int("open_hour_time"), row.Int("open_minute_time"), 0);
        // A start at 20:00 with 60 warming minutes, 3 hours of play and 30 minutes of display
        // gives 19:00 to 23:30.
        return (row, start.AddMinutes(-row.Int("warming_times")),
            start.AddHours(row.Int("persistent_time")).AddMinutes(row.Int("show_time")));
    }
}
