/*
 * Keeps the running dispatches in player.Dispatches, keyed by place, so a place holds one team at
 * a time. Send checks the staff, the place and the reward before it stores a record with its
 * finish time. After that, either Recall or Receive removes the record, and the finish time
 * decides which of the two is accepted.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Dispatches: two staff members of one map work at a place on another map and return with a reward.</summary>
sealed class DispatchRequests(ServerState server)
{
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
        var away = player.Dispatches.Values.Where(dispatch => dispatch.Map == map.Id).SelectMany(dispatch => dispatch.Staff);
        // The two must differ, belong to this map and not be out already. Dispatches from other
        // maps are left out of the comparison, as staff numbers are checked per map.
        if (first == second || staff.Except(map.Staff).Any() || staff.Intersect(away).Any()) throw Refuse.NotFound;
        var id = place.Int("id");
        // The first digit of the place id is its map and the last digit its number there: 203 is
        // place 3 on map 2.
        var (placeMap, number) = (int.Parse(place.id[..1]), id % 10);
        if (placeMap == map.Id || player.FindVenue(placeMap) == null) throw Refuse.Locked;
        if (number > server.Tables.Row("SceneNumber", placeMap).Int("init_place_count")) throw Refuse.Locked;
        if (player.Dispatches.ContainsKey(id)) throw Refuse.PlaceFull;
        if (!place.Ids("reward_list").Contains(reward.Int("id"))) throw Refuse.NotFound;

        player.Dispatches[id] = new DispatchRecord
        {
            Staff = staff,
            Map = map.Id,
            Place = id,
            Reward = reward.Int("id"),
            Finish = server.Now + server.Economy.DispatchSeconds(reward.Int("time"), staff),
        };
        return [Answer.Updates(new DispatchStarted(player.Dispatches[id]))];
    }

    /// <summary>A recalled team brings no reward, so one that has just finished must be received instead.</summary>
    [Request(Net_RecallDispatch, "counter place")]
    Answer Recall(Player player, int place)
    {
        if (!player.Dispatches.TryGetValue(place, out var dispatch)) throw Refuse.NotFound;
        // With Finish at 1000, a recall works up to 999 and Receive from 1000 on, so one moment
        // never allows both.
        if (dispatch.Finish <= server.Now) throw Refuse.AlreadyDone;
        player.Dispatches.Remove(place);
        return [Answer.Updates(new DispatchEnded(place))];
    }

    [Request(Net_ReceiveDispatch, "counter place")]
    Answer Receive(Player player, int place)
    {
        if (!player.Dispatches.TryGetValue(place, out var dispatch)) throw Refuse.NotFound;
        if (dispatch.Finish > server.Now) throw Refuse.NotReady;
        // The record goes before the grant, so a repeated request finds nothing to pay. The local
        // variable still serves the lines below.
        player.Dispatches.Remove(place);
        var reward = server.Tables.Row("CardDispatchReward", dispatch.Reward);
        player.Grant(new Bundle
        {
            Diamonds = WithBonus(reward.Int("zuan")),
            Gold = WithBonus(reward.Int("gold")),
            Materials = reward.Pairs("material_list", "count_list").Select(part => (part.Id, WithBonus(part.Count))),
            CardItems = reward.Pairs("item_list", "item_count_list").Select(part => (part.Id, WithBonus(part.Count))),
        });
        player.Count(Counter.Dispatches, where: player.FindVenue(dispatch.Map));
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            player.CardItemsGained(),
            Answer.Primary(player.Venue.Balances()),
            Answer.Updates(new DispatchEnded(place)),
        ];

        int WithBonus(int count) => server.Economy.DispatchAmount(count, dispatch.Staff);
    }
}
