using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int MaxOfflineRecords = 5;

    /// <summary>Offline earnings that the player has not claimed yet. Their cash is already booked.</summary>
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
            venue.CountActivityIncome(venue.ActivityIncomeAway);
            venue.DiscardPending();
            venue.LeftAt = Server.Now;
        }
    }

    List<Area> BookAbsence(Venue venue)
    {
        var economy = Server.Economy;
        var seconds = venue.PaidSecondsAway;
        var income = economy.Income(venue.Areas, this);
        venue.CountActivityIncome(income * seconds / Economy.Day);
        var net = (income - economy.Pay(venue.Areas)) * seconds / Economy.Day;
        var left = new List<Area>();
        if (venue.Cash + net < 0 && !Managers.Contains((int)GeneralManager.Offline)) left = DismissUnpaid(venue);
        var counts = left.CountBy(area => area.Id);
        venue.Cash = Math.Clamp(venue.Cash + net, 0, Venue.MaxCash);

        Offline.Add(new OfflineRecord
        {
            Map = venue.Id,
            Id = ++LastOfflineRecord,
            Seconds = seconds,
            Cash = net,
            LeftStaff = [.. counts.Select(area => new LeftStaffRecord { Region = area.Key, DayStaff = area.Value })],
        });
        if (Offline.Count(record => record.Map == venue.Id) > MaxOfflineRecords)
            Offline.Remove(Offline.First(record => record.Map == venue.Id));
        return [.. left.Distinct()];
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
