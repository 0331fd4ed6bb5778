/*
 * Moves gold out of a venue's reserve into its balance, and turns the venue's cash into reserved
 * gold, which must then be withdrawn like the rest.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Each map's gold reserve. Cash can be exchanged into it, and it is withdrawn in portions.</summary>
sealed class VaultRequests(ServerState server)
{
    ShopRules Rules => new(server.Tables);

    [Request(Net_gainChestGold, "_")]
    [Request(Net_activityChestGold, "1 activity")]
    Answer Withdraw(Venue venue)
    {
        // With 30 in reserve and a limit of 20, the first request brings 20 and the next 10. An
        // empty reserve brings 0 and is not refused.
        var gold = Math.Min(venue.ReservedGold, Rules.MaxGoldPerExtraction);
        venue.ReservedGold -= gold;
        venue.Grant(new Bundle { Gold = gold });
        return [venue.Balances()];
    }

    [Request(Net_exchangeGold, "_")]
    [Request(Net_activityChestGold, "2 activity")]
    Answer Exchange(Venue venue)
    {
        if (venue.Stars < ShopRules.MinStarsToExchange) throw Refuse.StarShort;
        var price = Rules.CashPerGold(venue.Id);
        // Only whole pieces are bought: 2500 cash at a price of 1000 gives 2 gold and leaves 500
        // cash. The second bound is the room left in the reserve.
        var gold = Math.Min(venue.Cash / price, Player.MaxGoods - venue.ReservedGold);
        if (gold == 0) throw Refuse.CashShort;
        venue.PayCash(gold * price);
        venue.ReservedGold += (int)gold;
        return [venue.Balances()];
    }
}
