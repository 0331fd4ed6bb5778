using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Two people of one map can be sent to places of another for a while.</summary>
sealed class DispatchRequests(World world)
{
    /// <summary>Attributes that shorten the time away; those above raise the reward.</summary>
    const int Quicker = 21;

    [Request(Net_DispatchConfirm, "counter map place reward 2 first second")]
    Answer Send(
        Player player,
        Venue map,
        [Row("CardDispatchPlace")] RowData place,
        [Row("CardDispatchReward")] RowData reward,
        int first,
        int second)
    {
        int[] staff = [first, second];
        var away = player.Dispatches.Values.SelectMany(dispatch => dispatch.Staff);
        if (first == second || staff.Except(map.Staff).Any() || staff.Intersect(away).Any()) throw Refuse.NotFound;
        var id = place.Int("id");
        var (placeMap, number) = (int.Parse(place.id[..1]), id % 10);
        if (placeMap == map.Id || player.FindVenue(placeMap) == null) throw Refuse.Locked;
        if (number > world.Tables.Row("SceneNumber", placeMap).Int("init_place_count")) throw Refuse.Locked;
        if (player.Dispatches.ContainsKey(id)) throw Refuse.PlaceFull;
        if (!place.Ids("reward_list").Contains(reward.Int("id"))) throw Refuse.NotFound;

        var seconds = reward.Int("time") * Math.Max(0, 1 - Percent(staff, attribute => attribute == Quicker));
        player.Dispatches[id] = new DispatchRecord
        {
            Staff = staff,
            Map = map.Id,
            Place = id,
            Reward = reward.Int("id"),
            Finish = world.Now + (long)Math.Ceiling(seconds),
        };
        return [Answer.Updates(new DispatchStarted(player.Dispatches[id]))];
    }

    [Request(Net_RecallDispatch, "counter place")]
    Answer Recall(Player player, int place) =>
        player.Dispatches.Remove(place) ? [Answer.Updates(new DispatchEnded(place))] : throw Refuse.NotFound;

    [Request(Net_ReceiveDispatch, "counter place")]
    Answer Receive(Player player, int place)
    {
        if (!player.Dispatches.TryGetValue(place, out var dispatch)) throw Refuse.NotFound;
        if (dispatch.Finish > world.Now) throw Refuse.NotReady;
        player.Dispatches.Remove(place);
        var reward = world.Tables.Row("CardDispatchReward", dispatch.Reward);
        var factor = 1 + Percent(dispatch.Staff, attribute => attribute > Quicker);
        player.Grant(new Bundle
        {
            Diamonds = More(reward.Int("zuan")),
            Gold = More(reward.Int("gold")),
            Materials = reward.Pairs("material_list", "count_list").Select(part => (part.Id, More(part.Count))),
            CardItems = reward.Pairs("item_list", "item_count_list").Select(part => (part.Id, More(part.Count))),
        });
        player.Count(Counter.Dispatches);
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            player.CardItemsGot(),
            Answer.Naming(player.Venue.Balances()),
            Answer.Updates(new DispatchEnded(place)),
        ];

        int More(int count) => (int)(count * factor + 1e-6);
    }

    /// <summary>What the chosen attributes of these people add up to, as a part of 1.</summary>
    double Percent(IEnumerable<int> staff, Func<int, bool> isMeant) => staff
        .SelectMany(person => world.Tables.Row("StaffList", person).Ids("attributes_ids"))
        .Where(isMeant)
        .Sum(attribute => world.Tables.Row("StaffAttributes", attribute).Number("number")) / 100;
}
