/*
 * Advances each passed player by the online seconds since the previous call. PassTime handles a
 * day change first, then adds those seconds to the day's counter, which ReadyNextChest reads, and
 * passes the same number to FillVault. The client gets a message only where a value has changed or
 * is still unsent.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Per-second updates of a connected player: day change, online chests, vault and deferred messages.</summary>
sealed class DayClock(ServerState server)
{
    const int SecondsBetweenActivityIncome = 5;

    [EverySecond]
    void PassTime(Player player)
    {
        if (player.StartDay())
        {
            player.Send(new Midnight());
            player.Send(player.DayChanged());
            player.Send(new GiftChanged(player.DailyGift()));
        }
        if (player.EndCarriedPromotion()) player.Send(player.DayChanged());
        player.FinishDueBuildings();
        player.SeenAt = server.Now;
        var seconds = player.TakeOnlineSeconds();
        // Must come before ReadyNextChest, which compares this counter with the chest's start.
        player.Day[DayKey.OnlineSeconds] += seconds;
        if (player.ReadyNextChest()) player.Send(player.DayChanged());
        FillVault(player, seconds);
        if (player.Venue.HasUnsentBalances) player.Send(player.Venue.Balances());
        player.SendCounters();
        SendActivityIncome(player.Venue);
    }

    void FillVault(Player player, long seconds)
    {
        player.VaultSeconds += seconds;
        // Only whole periods pay; the remainder stays in VaultSeconds for later calls. A period is
        // used up even when the vault is full. With room for 100 gold, two periods and a VaultFill
        // of 80, the reserve gains 100, not 160.
        var times = (int)(player.VaultSeconds / Economy.Day);
        player.VaultSeconds %= Economy.Day;
        var venue = player.Venue;
        var gold = (int)Math.Clamp(server.Cost(CostRow.MaxReservedGold) - venue.ReservedGold, 0,
            times * server.Settings.VaultFill);
        if (gold == 0) return;
        venue.ReservedGold += gold;
        player.Send(venue.Balances());
        player.Send(new GameValue(venue.Id, "ug", $"0#{gold}"));
    }

    void SendActivityIncome(Venue venue)
    {
        // After a message at second 100, the next can go out at 105. Income earned in between is
        // not lost, since the total is sent.
        var isEarly = server.Now < venue.ActivityIncomeSentAt + SecondsBetweenActivityIncome;
        if (isEarly || venue.ActivityIncome == venue.ActivityIncomeSent) return;
        venue.ActivityIncomeSent = venue.ActivityIncome;
        venue.ActivityIncomeSentAt = server.Now;
        venue.Player.Send(new GameValue(venue.Id, "te", venue.ActivityIncome.ToString()));
    }
}
