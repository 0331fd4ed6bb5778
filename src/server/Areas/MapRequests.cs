using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Opening maps, going from one to another, and what belongs to a map as a whole.</summary>
sealed class MapRequests(World world)
{
    const int OrdinaryMaps = 5, Zoo = 101;

    [Request(Net_unlockMap, "map")]
    Answer Unlock(Player player, [Row("Scene")] RowData map)
    {
        var id = map.Int("id");
        if (id > OrdinaryMaps && id != Zoo) throw Refuse.NotFound;
        if (player.FindVenue(id) == null)
        {
            var stars = id == Zoo
                ? player.Venue.Stars
                : player.Venues.Where(venue => venue.Id <= OrdinaryMaps).Sum(venue => venue.Stars);
            if (stars < world.Economy.StarsToOpen(id)) throw Refuse.StarShort;
            player.OpenMap(id);
        }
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
        var activity = world.Activities.Find(id) ?? throw Refuse.NotFound;
        if (!activity.IsOpen(world.Now)) throw Refuse.NotReady;
        var venue = player.Venues.Find(venue => venue.IsOf(activity));
        var isNew = venue == null;
        venue ??= player.OpenMap(activity.Map, id);
        player.OpenActivity = id;
        player.GoTo(venue);
        return
        [
            venue.Changed(),
            isNew ? new PlayerValue(PlayerValue.Activity, id) : player.OfflineEarnings(),
            player.SceneChanged(),
        ];
    }

    [Request(Net_StarAward, "map level")]
    Answer ClaimStar(Venue map, int level)
    {
        if (map.Stars < level) throw Refuse.StarShort;
        if (map.StarRewards.Contains(level)) throw Refuse.AlreadyDone;
        var group = world.Tables.Row("Scene", map.Id).Int("star_id");
        var row = world.Tables.Row("SceneStar", "star_id", group, "lv", level) ?? throw Refuse.NotFound;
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

    /// <summary>The night is skipped: the clock jumps to two minutes before everybody wakes up.</summary>
    [Request(Net_skipNight, "counter map")]
    Answer SkipNight(Player player, int map)
    {
        var wakeUp = world.Tables.Row("Config", 4).Int("deploy");
        player.Clock.Set(wakeUp / 100 * 60 + wakeUp % 100 - 2, world.Now);
        return Answer.Acknowledged;
    }
}
