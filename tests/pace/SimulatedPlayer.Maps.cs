using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class SimulatedPlayer
{
    const int Zoo = 101, ActivityMap = 102, ActivityGateMap = 4, ActivityGateStars = 3;

    /// <summary>The simulation starts on the first of a month, and all its months are this long.</summary>
    const int DaysPerMonth = 30;

    static readonly int[] laterMaps = [2, 4, 5];

    /// <summary>A map's share of a session, relative to the others.</summary>
    double AttentionFor(SimulatedMap venue) =>
        Habits.AttentionFor(venue.Map == ActivityMap, hasTasks: CurrentTask(venue) != null);

    void OpenMaps()
    {
        var ordinary = venues.Where(venue => venue.Map < Zoo).ToList();
        foreach (var map in laterMaps)
            if (ordinary.Sum(venue => venue.Stars) >= economy.StarsToOpen(map))
                Open(map);
        if (ordinary.Max(venue => venue.Stars) >= economy.StarsToOpen(Zoo)) Open(Zoo);
    }

    void Open(int map)
    {
        if (venues.Exists(venue => venue.Map == map)) return;
        venues.Add(new SimulatedMap(tables, map));
        PaceLog.Note($"map {map}", now, played);
    }

    /// <summary>Opens the activity's map while the activity runs; afterwards notes the result and discards the map.</summary>
    void FollowActivity()
    {
        var schedule = tables.Rows("ActivityCasino")[0];
        var start = (schedule.Int("open_day_time") - 1) * 24 + schedule.Int("open_hour_time");
        var hours = now / 3600 % (DaysPerMonth * 24) - start;
        if (hours >= 0 && hours < schedule.Int("persistent_time"))
        {
            if (venues.Exists(venue => venue is { Map: ActivityGateMap, Stars: >= ActivityGateStars })) Open(ActivityMap);
        }
        else if (venues.Find(venue => venue.Map == ActivityMap) is { } venue)
        {
            var track = tables.Rows("ActivityCasinoTask").Where(point => point.Number("progress") > 0).ToList();
            var reached = track.Count(point => point.Number("progress") <= venue.Earned);
            PaceLog.NoteActivity(venue.Earned, reached, track.Count);
            venues.Remove(venue);
        }
    }
}
