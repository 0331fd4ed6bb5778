/*
 * Moves online chests from Waiting through Ready to Received and grants their contents. The states
 * and the timer's start, ChestWaitFrom, live in the player's day record, where
 * Player.ReadyNextChest also turns a waiting chest ready as online time passes. Claim and
 * ClaimAtOnce differ only in the states they accept, and both end in Open.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Four chests a day for time spent online.</summary>
sealed class OnlineChests(ServerState server)
{
    public const int Waiting = 0, Received = 1, Ready = 2;

    [Request(Net_OnlinePrize, "1 chest")]
    Answer Claim(Player player, [Row("OnlineTime")] RowData chest) =>
        player.Day[DayKey.ChestState(chest.Int("id"))] == Ready ? Open(player, chest) : throw Refuse.NotReady;

    /// <summary>With the advertising manager, a chest can be claimed before its time is up.</summary>
    [Request(Net_OnlinePrize, "3 chest")]
    Answer ClaimAtOnce(Player player, [Row("OnlineTime")] RowData chest)
    {
        if (!player.Managers.Contains((int)GeneralManager.Advertising)) throw Refuse.Locked;
        return player.Day[DayKey.ChestState(chest.Int("id"))] != Received ? Open(player, chest) : throw Refuse.AlreadyDone;
    }

    [Request(Net_OnlinePrize, "2 chest")]
    Answer ShortenWait(Player player, int chest)
    {
        if (chest != player.WaitingChest) throw Refuse.NotReady;
        // Moving the start back makes the wait look longer: 5 minutes take 300 off ChestWaitFrom.
        // The check that follows lets the answer already show the chest as ready.
        player.Day.ChestWaitFrom -= (long)(server.Cost(CostRow.ChestAdMinutes) * 60);
        player.Day[DayKey.ChestAds]++;
        player.ReadyNextChest();
        return [player.DayChanged()];
    }

    static Answer Open(Player player, RowData chest)
    {
        var id = chest.Int("id");
        // Read before the chest is marked as received, because WaitingChest depends on the states.
        // The next timer starts now, unless another chest is still waiting: claiming chest 3 early
        // while chest 1 waits must not restart chest 1's timer.
        if (player.WaitingChest is var waiting && (waiting == 0 || waiting == id))
            player.Day.ChestWaitFrom = player.Day[DayKey.OnlineSeconds];
        player.Day[DayKey.ChestState(id)] = Received;
        player.Day[DayKey.ChestReceived(id)] = 1;
        player.Venue.Grant(new Bundle
        {
            Cash = chest.Int("gold"),
            Diamonds = chest.Int("zuan"),
            Energy = chest.Int("energynumber"),
            Materials = chest.IdAndCount("material_list"),
        });
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            Answer.Primary(player.Venue.Balances()),
            player.EnergyGained(),
            player.DayChanged(),
        ];
    }
}
