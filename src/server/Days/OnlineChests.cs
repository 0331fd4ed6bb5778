using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    const int Chests = 4;

    /// <summary>The chest whose wait runs, or 0: one waits only when all before it were received.</summary>
    internal int WaitingChest
    {
        get
        {
            for (var chest = 1; chest <= Chests; chest++)
                if (Day[DayKey.ChestState(chest)] != OnlineChests.Received)
                    return Day[DayKey.ChestState(chest)] == OnlineChests.Waiting ? chest : 0;
            return 0;
        }
    }

    /// <summary>Makes the next chest ready when its wait is over.</summary>
    internal bool ReadyNextChest()
    {
        if (WaitingChest is not (> 0 and var chest) || World.Tables.Row("OnlineTime", chest) is not { } row) return false;
        if (Day[DayKey.OnlineSeconds] - Day.ChestWaitFrom < row.Int("times")) return false;
        Day[DayKey.ChestState(chest)] = OnlineChests.Ready;
        return true;
    }
}

/// <summary>Four chests a day for time spent online.</summary>
sealed class OnlineChests(World world)
{
    public const int Waiting = 0, Received = 1, Ready = 2;

    const int SecondsBetweenAds = 10;

    [Request(Net_OnlinePrize, "1 chest")]
    Answer Claim(Player player, [Row("OnlineTime")] RowData chest) =>
        player.Day[DayKey.ChestState(chest.Int("id"))] == Ready ? Open(player, chest) : throw Refuse.NotReady;

    /// <summary>The advertising manager opens chests that still wait.</summary>
    [Request(Net_OnlinePrize, "3 chest")]
    Answer ClaimAtOnce(Player player, [Row("OnlineTime")] RowData chest)
    {
        if (!player.Managers.Contains((int)GeneralManager.Advertising)) throw Refuse.Locked;
        return player.Day[DayKey.ChestState(chest.Int("id"))] != Received ? Open(player, chest) : throw Refuse.AlreadyDone;
    }

    [Request(Net_OnlinePrize, "2 chest")]
    Answer ShortenWait(Player player, int chest)
    {
        if (chest != player.WaitingChest || world.Now < player.Day.ChestAdAt + SecondsBetweenAds) throw Refuse.NotReady;
        player.Day.ChestAdAt = world.Now;
        player.Day.ChestWaitFrom -= (long)(world.Cost(5006) * 60);
        player.Day[DayKey.ChestAds]++;
        player.ReadyNextChest();
        return [player.DayChanged()];
    }

    /// <summary>The form after a reconnect leaves out which chest was meant: the first that is not received.</summary>
    [Request(Net_OnlinePrize, "activity kind activity")]
    Answer ClaimAgain(Player player, int kind)
    {
        var next = world.Tables.Rows("OnlineTime").FirstOrDefault(row => player.Day[DayKey.ChestState(row.Int("id"))] != Received)
            ?? throw Refuse.AlreadyDone;
        return kind switch
        {
            1 => Claim(player, next),
            2 => ShortenWait(player, next.Int("id")),
            3 => ClaimAtOnce(player, next),
            _ => throw Refuse.BadRequest,
        };
    }

    static Answer Open(Player player, RowData chest)
    {
        var id = chest.Int("id");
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
            Answer.Naming(player.Venue.Balances()),
            player.EnergyGot(),
            player.DayChanged(),
        ];
    }
}
