using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    long onlineSince;

    /// <summary>Online seconds since gold last went into a reserve.</summary>
    public long VaultSeconds { get; set; }

    /// <summary>The online seconds that have passed since this was last asked.</summary>
    internal long TakeOnlineSeconds()
    {
        var seconds = World.Now - onlineSince;
        onlineSince = World.Now;
        return seconds;
    }
}

/// <summary>What happens to a connected player by the clock alone.</summary>
sealed class DayClock(World world)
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
        player.Settle();
        player.SeenAt = world.Now;
        var seconds = player.TakeOnlineSeconds();
        player.Day[DayKey.OnlineSeconds] += seconds;
        if (player.ReadyNextChest()) player.Send(player.DayChanged());
        FillVault(player, seconds);
        if (player.Venue.OwesBalances) player.Send(player.Venue.Balances());
        player.SendCounters();
        SendActivityIncome(player.Venue);
    }

    void FillVault(Player player, long seconds)
    {
        player.VaultSeconds += seconds;
        var times = (int)(player.VaultSeconds / Economy.Day);
        player.VaultSeconds %= Economy.Day;
        var venue = player.Venue;
        var gold = (int)Math.Clamp(world.Cost(501) - venue.ReservedGold, 0, times * world.Settings.VaultFill);
        if (gold == 0) return;
        venue.ReservedGold += gold;
        player.Send(venue.Balances());
        player.Send(new GameValue(venue.Id, "ug", $"0#{gold}"));
    }

    void SendActivityIncome(Venue venue)
    {
        var isEarly = world.Now < venue.ActivityIncomeSentAt + SecondsBetweenActivityIncome;
        if (isEarly || venue.ActivityIncome == venue.ActivityIncomeSent) return;
        venue.ActivityIncomeSent = venue.ActivityIncome;
        venue.ActivityIncomeSentAt = world.Now;
        venue.Player.Send(new GameValue(venue.Id, "te", venue.ActivityIncome.ToString()));
    }
}
