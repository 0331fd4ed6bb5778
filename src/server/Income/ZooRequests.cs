/*
 * Reports and performs feedings, which are capped per day and paid for either in diamonds or by an
 * ad with a waiting time.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Feeding the animals earns love, the zoo's currency.</summary>
sealed class ZooRequests(ServerState server)
{
    const int Now = -1;

    [Request(Net_C_Animal_Feed, "0 0")]
    Answer Show(Player player) => [State(player)];

    [Request(Net_C_Animal_Feed, "1 forDiamonds")]
    Answer Feed(Player player, bool forDiamonds)
    {
        var zoo = player.GetVenue(MapIds.Zoo);
        if (player.Day.Feeds >= server.Settings.Feeds) throw Refuse.LimitReached;
        // Paying diamonds neither checks nor restarts the ad's waiting time.
        if (forDiamonds) zoo.PayDiamonds(server.Settings.FeedPrice);
        else if (player.AdFeedingAt > server.Now) throw Refuse.NotReady;
        else player.AdFeedingAt = server.Now + server.Settings.FeedSeconds;
        player.Day.Feeds++;
        zoo.GrantCash(Gain(zoo));
        player.Count(Counter.Feedings, where: zoo);
        return [zoo.Balances(), State(player)];
    }

    /// <summary>
    /// Multiplies before the integer division so that less is lost to rounding: an income of 250 at
    /// a share of 10 gives 25, unless the minimum is higher.
    /// </summary>
    long Gain(Venue zoo) => Math.Max(server.Settings.MinFeedGain, zoo.DailyIncome * server.Settings.FeedShare / 100);

    /// <summary>
    /// Without a zoo the gain is shown as 0.
    /// </summary>
    Feeding State(Player player) => new(
        player.FindVenue(MapIds.Zoo) is { } zoo ? Gain(zoo) : 0,
        server.Settings.FeedPrice,
        Math.Max(0, server.Settings.Feeds - player.Day.Feeds),
        server.Settings.Feeds,
        player.AdFeedingAt > server.Now ? player.AdFeedingAt - server.Now : Now);
}
