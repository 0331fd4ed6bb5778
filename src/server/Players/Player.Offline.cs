using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int MostOpenRecords = 5;

    /// <summary>Earnings of absences that the player has not seen yet. Their cash is booked already.</summary>
    public List<OfflineRecord> Offline { get; set; } = [];

    public int LastOfflineRecord { get; set; }

    internal OfflineEarnings? OfflineEarnings() => Offline.Count > 0 ? new OfflineEarnings(Offline) : null;

    /// <summary>
    /// The player comes to the current map, from another or from outside: books what it earned meanwhile. Answers the
    /// areas that lost staff because their pay was not there.
    /// </summary>
    internal List<Area> Return()
    {
        var venue = Venue;
        var away = World.Now - venue.LeftAt;
        var isBack = venue.LeftAt > 0;
        venue.LeftAt = 0;
        Settle();
        if (!isBack) return [];
        if (SavePoint >= TutorialOver && away < World.Settings.AwaySeconds) venue.BookOpen();
        var left = SavePoint >= TutorialOver && away >= World.Settings.AwaySeconds ? BookAbsence(venue, away) : [];
        venue.SkipOpen();
        return left;
    }

    List<Area> BookAbsence(Venue venue, long away)
    {
        var economy = World.Economy;
        var seconds = Math.Min(away, venue.MostOfflineSeconds);
        var income = economy.Income(venue.Areas, this);
        var net = (income - economy.Pay(venue.Areas)) * seconds / Economy.Day;
        var left = new List<Area>();
        if (venue.Cash + net < 0 && !Managers.Contains((int)GeneralManager.Offline)) left = DismissUnpaid(venue);
        var counts = left.CountBy(area => area.Id);
        venue.Cash = Math.Clamp(venue.Cash + net, 0, Venue.MostCash);

        Offline.Add(new OfflineRecord
        {
            Map = venue.Id,
            Id = ++LastOfflineRecord,
            Seconds = seconds,
            Cash = net,
            LeftStaff = [.. counts.Select(area => new LeftStaffRecord { Region = area.Key, DayStaff = area.Value })],
        });
        if (Offline.Count(record => record.Map == venue.Id) > MostOpenRecords)
            Offline.Remove(Offline.First(record => record.Map == venue.Id));
        return [.. left.Distinct()];
    }

    /// <summary>Where the pay is highest the last hired leaves, until the map can pay. Names the area of each.</summary>
    List<Area> DismissUnpaid(Venue venue)
    {
        var left = new List<Area>();
        while (World.Economy.Pay(venue.Areas) > World.Economy.Income(venue.Areas, this))
        {
            var area = venue.Areas.MaxBy(World.Economy.Pay)!;
            area.DismissLast();
            left.Add(area);
        }
        return left;
    }
}
