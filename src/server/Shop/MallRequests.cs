/*
 * Shows, refreshes and sells the offers kept in a venue's Mall record, which is changed by
 * replacing it with a modified copy. The offers are row ids of "SceneStore", and a slot is an
 * index into them. The handlers make their own checks before they take payment, and they draw new
 * offers through RefreshMall.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Each map's mall, which sells materials for cash or diamonds.</summary>
sealed class MallRequests(ServerState server)
{
    ShopRules Rules => new(server.Tables);

    [Request(Net_AlpsMallInit, "counter 0 map")]
    Answer Show(Venue map) => [Offers(map)];

    [Request(Net_AlpsMallInit, "counter 1 map")]
    Answer Refresh(Venue map)
    {
        if (map.Mall.NextRefresh > server.Now) throw Refuse.NotReady;
        map.RefreshMall();
        return [Offers(map)];
    }

    [Request(Net_AlpsMallInit, "counter 2 map")]
    Answer RefreshForDiamonds(Venue map)
    {
        var times = map.Mall.PaidRefreshes;
        if (times >= Rules.MaxMallRefreshesPerDay) throw Refuse.LimitReached;
        map.PayDiamonds(Rules.MallRefreshPrice(times));
        // A paid refresh does not restart the countdown to the free one.
        var next = map.Mall.NextRefresh;
        map.RefreshMall();
        // RefreshMall has set a new time if the old one was already due. Putting the old one back
        // keeps a free refresh that was waiting available.
        map.Mall = map.Mall with { NextRefresh = next, LastPaidRefresh = server.Now, PaidRefreshes = times + 1 };
        return [map.Balances(), Offers(map)];
    }

    [Request(Net_AlpsMallBuy, "counter forDiamonds map slot")]
    Answer Buy(Player player, bool forDiamonds, Venue map, int slot)
    {
        if (slot >= map.Mall.Offers.Count) throw Refuse.NotFound;
        if (map.Mall.BoughtSlots.Contains(slot)) throw Refuse.AlreadyDone;
        var offer = server.Tables.Row("SceneStore", map.Mall.Offers[slot]) ?? throw Refuse.NotFound;
        var cash = offer.Int("gold");
        // A gold price above 0 makes this a cash offer, and otherwise it costs diamonds. The
        // request must name the matching currency: with a gold price of 500, forDiamonds must be
        // false.
        if (forDiamonds == cash > 0) throw Refuse.BadRequest;
        map.Pay(forDiamonds ? new Bundle { Diamonds = offer.Int("zuan") } : new Bundle { Cash = cash });
        // Records the slot, not the material, so the offer stays listed but cannot be bought again
        // until a refresh clears the list.
        map.Mall = map.Mall with { BoughtSlots = [.. map.Mall.BoughtSlots, slot] };
        player.Grant(new Bundle { Materials = [(offer.Int("material"), offer.Int("count"))] });
        player.Count(Counter.MallPurchases, where: map);
        return [map.Balances(), Answer.Updates([.. player.MaterialsChanged(), new MallSlotBought(slot)])];
    }

    static Message Offers(Venue map) => Answer.Updates(new MallChanged(map.Mall));
}
