using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Each map's reserve of gold. Cash can be exchanged into it, and it is taken out in portions.</summary>
sealed class VaultRequests(World world)
{
    const int StarsToExchange = 5;

    [Request(Net_gainChestGold, "_")]
    [Request(Net_activityChestGold, "1 activity")]
    [Request(Net_activityChestGold, "activity 1 activity")]
    Answer Take(Venue venue)
    {
        var gold = Math.Min(venue.ReservedGold, (int)world.Cost(501));
        venue.ReservedGold -= gold;
        venue.Grant(new Bundle { Gold = gold });
        return [venue.Balances()];
    }

    [Request(Net_exchangeGold, "_")]
    [Request(Net_activityChestGold, "2 activity")]
    [Request(Net_activityChestGold, "activity 2 activity")]
    Answer Exchange(Venue venue)
    {
        if (venue.Stars < StarsToExchange) throw Refuse.StarShort;
        var price = Math.Max(1, world.Tables.Row("Scene", venue.Id).Int("gold_percent"));
        var gold = Math.Min(venue.Cash / price, Player.MostGoods - venue.ReservedGold);
        if (gold == 0) throw Refuse.CashShort;
        venue.PayCash(gold * price);
        venue.ReservedGold += (int)gold;
        return [venue.Balances()];
    }
}
