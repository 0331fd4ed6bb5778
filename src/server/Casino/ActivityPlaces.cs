using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The income ranking of an activity: real players and simulated rivals. A rival's income grows linearly to a total seeded by the
/// activity's start time, so it needs no storage.
/// </summary>
sealed class ActivityPlaces(ServerState server)
{
    const int MaxPlaces = 50;

    bool hasLoadedPlayers;

    public readonly record struct Place(int Rank, string Name, int Head, long Income, Player? Player);

    public IReadOnlyList<Place> Of(Activity activity)
    {
        // After a restart, the server knows only those who have logged in since.
        if (!hasLoadedPlayers) server.LoadActivityPlayers();
        hasLoadedPlayers = true;
        var players = server.Players
            .SelectMany(player => player.Venues)
            .Where(venue => venue.IsOf(activity))
            .Select(venue => new Place(
                0, venue.Player.Name, venue.Player.Head, venue.ActivityIncome + venue.IncomeAway, venue.Player));
        return
        [
            .. players.Concat(Rivals(activity))
                .Where(place => place.Income > 0)
                .OrderByDescending(place => place.Income)
                .Select((place, rank) => place with { Rank = rank + 1 })
                .Take(MaxPlaces),
        ];
    }

    IEnumerable<Place> Rivals(Activity activity)
    {
        var points = Activity.TrackOf(server.Tables, activity.Map).Select(row => row.Number("progress")).ToList();
        if (points.Count < 2) yield break;
        var passed = Math.Clamp((double)(server.Now - activity.Start) / (activity.End - activity.Start), 0, 1);
        var random = new Random((int)activity.Start);
        for (var rival = 0; rival < server.Settings.Rivals; rival++)
        {
            var final = 0.2 * points[1] + random.NextDouble() * (1.2 * points[^1] - 0.2 * points[1]);
            yield return new Place(0, SimulatedPlayers.Name(rival), rival % Heads, (long)(final * passed), null);
        }
    }

    int Heads => Math.Max(1, server.Tables.Rows("Head").Count);
}
