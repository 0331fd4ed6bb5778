using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Feeding the animals earns love, the zoo's currency.</summary>
sealed class ZooRequests(ServerState server)
{
    const int Zoo = 101, Now = -1;

    [Request(Net_C_Animal_Feed, "0 0")]
    Answer Show(Player player) => [State(player)];

    [Request(Net_C_Animal_Feed, "1 forDiamonds")]
    Answer Feed(Player player, bool forDiamonds)
    {
        var zoo = player.GetVenue(Zoo);
        if (player.Day.Feeds >= server.Settings.Feeds) throw Refuse.LimitReached;
        if (forDiamonds) zoo.PayDiamonds(server.Settings.FeedPrice);
        else if (player.AdFeedingAt > server.Now) throw Refuse.NotReady;
        else player.AdFeedingAt = server.Now + server.Settings.FeedSeconds;
        player.Day.Feeds++;
        zoo.GrantCash(server.Settings.FeedGain);
        player.Count(Counter.Feedings, where: zoo);
        return [zoo.Balances(), State(player)];
    }

    Feeding State(Player player) => new(
        server.Settings.FeedGain,
        server.Settings.FeedPrice,
        Math.Max(0, server.Settings.Feeds - player.Day.Feeds),
        server.Settings.Feeds,
        player.AdFeedingAt > server.Now ? player.AdFeedingAt - server.Now : Now);
}
