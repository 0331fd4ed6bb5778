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
        var away = Server.Now - venue.LeftAt;
        var isBack = venue.LeftAt > 0;
        venue.LeftAt = 0;
        FinishDueBuildings();
        if (!isBack) return [];
        if (SavePoint >= TutorialOver && away < Server.Settings.AwaySeconds) venue.BookPending();
        var left = SavePoint >= TutorialOver && away >= Server.Settings.AwaySeconds ? BookAbsence(venue, away) : [];
        venue.DiscardPending();
        return left;
    }

    List<Area> BookAbsence(Venue venue, long away)
    {
        var economy = Server.Economy;
        var seconds = Math.Min(away, venue.MaxOfflineSeconds);
        if (Server.Activities.Of(venue) is { } activity) seconds = Math.Clamp(activity.End - (Server.Now - away), 0, seconds);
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
    /// Dismisses the newest staff of the most expensive area until income covers wages. Returns one area per dismissal.
    /// </summary>
    List<Area> DismissUnpaid(Venue venue)
    {
        var left = new List<Area>();
        while (Server.Economy.Pay(venue.Areas) > Server.Economy.Income(venue.Areas, this))
        {
            var area = venue.Areas.MaxBy(Server.Economy.Pay)!;
            area.DismissLast();
            left.Add(area);
        }
        return left;
    }
}
