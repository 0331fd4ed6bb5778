/*
 * Decides whether a player may enter a map and moves them there, and also handles star rewards and
 * the game clock. Unlock opens a permanent map if the stars suffice and then passes on to Change,
 * which makes the move. OpenActivity does both steps itself, because an activity depends on its
 * opening period instead of stars. Checks come before changes, so a refusal thrown by one of them
 * leaves the player as before.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Unlocking and switching maps, star rewards and skipping the night.</summary>
sealed class MapRequests(ServerState server)
{
    [Request(Net_unlockMap, "map")]
    Answer Unlock(Player player, [Row("Scene")] RowData map)
    {
        var id = map.Int("id");
        if (!MapIds.IsPermanent(id) || id == MapIds.Closed) throw Refuse.NotFound;
        if (player.FindVenue(id) == null)
        {
            // The zoo looks only at the stars of the current venue. Other maps add up the ordinary
            // venues, so two of them with 12 and 8 stars count as 20.
            var stars = id == MapIds.Zoo
                ? player.Venue.Stars
                : player.Venues.Where(venue => MapIds.IsOrdinary(venue.Id)).Sum(venue => venue.Stars);
            if (stars < server.Economy.StarsToOpen(id)) throw Refuse.StarShort;
            player.OpenMap(id);
        }
        // Reached for maps that were already open too, so repeating the request only switches to
        // the map.
        return Change(player, id);
    }

    [Request(Net_changeMap, "map")]
    Answer Change(Player player, int map)
    {
        var venue = player.FindVenue(map);
        if (venue == null || venue.IsActivity) throw Refuse.Locked;
        player.GoTo(venue);
        return [venue.Changed(), player.OfflineEarnings(), player.SceneChanged()];
    }

    [Request(Net_activityUnlockScene, "id")]
    [Request(Net_activityOpenScene, "id")]
    Answer OpenActivity(Player player, int id)
    {
        var activity = server.Activities.Find(id) ?? throw Refuse.NotFound;
        if (!activity.IsOpen(server.Now)) throw Refuse.NotReady;
        var venue = player.Venues.Find(venue => venue.IsOf(activity));
        // Has to be noted before the venue is filled in below, after which it is no longer null.
        var isNew = venue == null;
        // The removal runs only for a new venue, because && stops at isNew. Returning to a running
        // activity therefore keeps the record of packs bought.
        var isRestocked = isNew && player.Purchases.RemoveAll(Activity.PacksOf(server.Tables, activity.Map).Contains) > 0;
        venue ??= player.OpenMap(activity.Map, id);
        player.OpenActivity = id;
        player.GoTo(venue);
        return
        [
            venue.Changed(),
            isNew ? new PlayerValue(PlayerValue.Activity, id) : player.OfflineEarnings(),
            isRestocked ? new GiftChanged(player.PurchasesGift()) : null,
            player.SceneChanged(),
        ];
    }

    [Request(Net_StarAward, "map level")]
    Answer ClaimStar(Venue map, int level)
    {
        // Levels need not be claimed in order: with 3 stars, level 2 can come before level 1, but
        // level 4 is refused.
        if (map.Stars < level) throw Refuse.StarShort;
        if (map.StarRewards.Contains(level)) throw Refuse.AlreadyDone;
        var group = server.Tables.Row("Scene", map.Id).Int("star_id");
        var row = server.Tables.Row("SceneStar", "star_id", group, "lv", level) ?? throw Refuse.NotFound;
        // Recorded only after the reward row has been found, so an unknown level is not marked as
        // claimed.
        map.StarRewards.Add(level);
        var value = row.Int("reward_value");
        map.Grant(row.Int("reward_type") switch
        {
            1 => new Bundle { Cash = value },
            2 => new Bundle { Gold = value },
            3 => new Bundle { Diamonds = value },
            _ => Bundle.Nothing,
        });
        return [new GameValue(map.Id, "sr", WireJson.Write(map.StarRewards)), map.Balances()];
    }

    /// <summary>Sets the game clock to two minutes before the wake-up time.</summary>
    [Request(Net_skipNight, "counter map")]
    Answer SkipNight(Player player, int map)
    {
        player.Clock.Set(server.Tables.MorningMinute(), server.Now);
        return Answer.Acknowledged;
    }
}
