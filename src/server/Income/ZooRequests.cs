using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>When the animals can be fed for an ad again.</summary>
    public long AdFeedingAt { get; set; }
}

/// <summary>Feeding the animals, which brings love: the cash of the zoo.</summary>
sealed class ZooRequests(World world)
{
    const int Zoo = 101, Now = -1;

    [Request(Net_C_Animal_Feed, "0 0")]
    Answer Look(Player player) => [State(player)];

    [Request(Net_C_Animal_Feed, "1 forDiamonds")]
    Answer Feed(Player player, bool forDiamonds)
    {
        var zoo = player.GetVenue(Zoo);
        if (player.Day.Feeds >= world.Settings.Feeds) throw Refuse.LimitReached;
        if (forDiamonds) zoo.PayDiamonds(world.Settings.FeedPrice);
        else if (player.AdFeedingAt > world.Now) throw Refuse.NotReady;
        else player.AdFeedingAt = world.Now + world.Settings.FeedSeconds;
        player.Day.Feeds++;
        zoo.GrantCash(world.Settings.FeedGain);
        player.Count(Counter.Feedings, where: zoo);
        return [zoo.Balances(), State(player)];
    }

    Feeding State(Player player) => new(
        world.Settings.FeedGain,
        world.Settings.FeedPrice,
        Math.Max(0, world.Settings.Feeds - player.Day.Feeds),
        world.Settings.Feeds,
        player.AdFeedingAt > world.Now ? player.AdFeedingAt - world.Now : Now);
}
