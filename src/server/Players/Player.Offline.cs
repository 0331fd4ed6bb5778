using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>Offline earnings that the player has not claimed yet, one report a map. Their cash is already booked.</summary>
    public List<OfflineRecord> Offline { get; set; } = [];

    public int LastOfflineRecord { get; set; }

    internal OfflineEarningsReport? OfflineEarnings() => Offline.Count > 0 ? new OfflineEarningsReport(Offline) : null;

    /// <summary>
    /// Books what the current map earned while the player was offline or on another map. Returns the areas that lost staff
    /// because of unpaid wages.
    /// </summary>
    internal List<Area> BookTimeAway()
    {
        var venue = Venue;
        FinishDueBuildings();
        if (venue.LeftAt == 0) return [];
        var isShort = Server.Now - venue.LeftAt < Server.Settings.AwaySeconds;
        if (SavePoint >= TutorialOver && isShort) venue.BookPending();
        var left = SavePoint >= TutorialOver && !isShort ? BookAbsence(venue) : [];
        venue.DiscardPending();
        // What the absence earned also pays the wages that were owed before it.
        venue.BookPending();
        venue.LeftAt = 0;
        return left;
    }

    /// <summary>
    /// Books what the activity maps earned until their activity ended. It counts for the ranking only, because their cash can no
    /// longer be spent.
    /// </summary>
    internal void BookEndedActivities()
    {
        foreach (var venue in Venues.Where(venue => !venue.IsEarning))
        {
            if (venue.LeftAt == 0)
            {
                venue.BookPending();
                continue;
            }
            venue.CountActivityIncome(venue.IncomeAway);
            venue.DiscardPending();
            venue.LeftAt = Server.Now;
        }
    }

    /// <summary>Books an absence. Unpaid staff are dismissed only if it is long enough to be reported.</summary>
    List<Area> BookAbsence(Venue venue)
    {
        var seconds = venue.PaidSecondsAway;
        var income = venue.IncomeAway;
        venue.CountActivityIncome(income);
        var net = income - Server.Economy.Pay(venue.Areas) * seconds / Economy.Day;
        var isReported = Server.Now - venue.LeftAt >= Server.Settings.ReportedAwaySeconds;
        var isUnpaid = venue.Cash + net < 0 && !Managers.Contains((int)GeneralManager.Offline);
        var left = isReported && isUnpaid ? DismissUnpaid(venue) : [];
        venue.Cash = Math.Clamp(venue.Cash + net, 0, Venue.MaxCash);
        if (isReported) Report(venue, seconds, net, left);
        return [.. left.Distinct()];
    }

    /// <summary>Adds an absence to the map's report. Reports of earlier builds, which kept several, are merged.</summary>
    void Report(Venue venue, long seconds, long cash, IEnumerable<Area> left)
    {
        var open = Offline.Where(record => record.Map == venue.Id).ToList();
        var leftStaff = left.Select(area => new LeftStaffRecord { Region = area.Id, DayStaff = 1 })
            .Concat(open.SelectMany(record => record.LeftStaff));
        Offline.RemoveAll(open.Contains);
        Offline.Add(new OfflineRecord
        {
            Map = venue.Id,
            Id = open.FirstOrDefault()?.Id ?? ++LastOfflineRecord,
            Seconds = seconds + open.Sum(record => record.Seconds),
            Cash = cash + open.Sum(record => record.Cash),
            LeftStaff =
            [
                .. leftStaff.GroupBy(staff => staff.Region).Select(area => new LeftStaffRecord
                {
                    Region = area.Key,
                    DayStaff = area.Sum(staff => staff.DayStaff),
                    NightStaff = area.Sum(staff => staff.NightStaff),
                }),
            ],
        });
    }

    /// <summary>
    /// Dismisses the newest staff of the most expensive area until income covers wages. The first cook stays, so that the player
    /// can always earn again. Returns one area per dismissal.
    /// </summary>
    List<Area> DismissUnpaid(Venue venue)
    {
        var left = new List<Area>();
        while (Server.Economy.Pay(venue.Areas) > Server.Economy.Income(venue.Areas, this))
        {
            var area = venue.Areas.Where(area => area.Staff.Count > area.StartingStaff).MaxBy(Server.Economy.Pay);
            if (area == null) break;
            area.DismissLast();
            left.Add(area);
        }
        return left;
    }
}
