/*
 * Counts what the player does, by day and by map, and reports the changed counters later in
 * batches. Count stores the new values at once and only notes the map and counter in counted, so
 * the throttle in SendCounters delays messages but loses no counts.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int SecondsBetweenCounts = 2;

    readonly HashSet<(Venue Venue, int Counter)> counted = [];
    long countersSentAt;

    /// <summary>Increments a counter for the day and for a map, by default the current one.</summary>
    internal void Count(int counter, long times = 1, Venue? where = null)
    {
        if (times == 0) return;
        where ??= Venue;
        Day[counter] += times;
        // Ids above Counter.Last get a day value only. SendCounters filters by the same limit,
        // since the map holds no entry for them.
        if (counter <= Counter.Last) where.Counters[counter] = where.Counters.GetValueOrDefault(counter) + times;
        counted.Add((where, counter));
    }

    /// <summary>Sends the changed counters. Throttled, and never part of a reply.</summary>
    internal void SendCounters()
    {
        if (counted.Count == 0 || Server.Now < countersSentAt + SecondsBetweenCounts) return;
        Send(new CountersChanged(new CountersRecord { Values = Venue.Counters }));
        // A counter raised on two maps is noted twice but has one day value.
        var ofDay = counted.Select(count => count.Counter).Distinct();
        var elsewhere = counted.Where(count => count.Venue != Venue && count.Counter <= Counter.Last);
        Send(Answer.Updates(
        [
            .. ofDay.Select(counter => new DayCounterChanged(counter, 0, Day[counter])),
            .. elsewhere.Select(count =>
                new MapCounterChanged(count.Venue.Id, count.Counter, 0, count.Venue.Counters[count.Counter])),
        ]));
        counted.Clear();
        countersSentAt = Server.Now;
    }
}
