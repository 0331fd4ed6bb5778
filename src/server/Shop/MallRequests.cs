using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>Draws new offers for the map's mall.</summary>
    internal void RefreshMall()
    {
        var offers = World.Tables.Rows("SceneStore").Select(row => row.Int("id")).ToArray();
        World.Random.Shuffle(offers);
        Mall = Mall with { Map = Id, Offers = [.. offers.Take(World.Settings.MallSlots)], BoughtSlots = [] };
        if (Mall.NextRefresh <= World.Now) Mall = Mall with { NextRefresh = World.Now + World.Settings.MallSeconds };
    }
}

/// <summary>Each map's mall, where material changes hands for cash or diamonds.</summary>
sealed class MallRequests(World world)
{
    [Request(Net_AlpsMallInit, "counter 0 map")]
    Answer Look(Venue map) => [Offers(map)];

    [Request(Net_AlpsMallInit, "counter 1 map")]
    Answer Refresh(Venue map)
    {
        if (map.Mall.NextRefresh > world.Now) throw Refuse.NotReady;
        map.RefreshMall();
        return [Offers(map)];
    }

    [Request(Net_AlpsMallInit, "counter 2 map")]
    Answer RefreshForDiamonds(Venue map)
    {
        var times = map.Mall.PaidRefreshes;
        if (times >= world.Cost(2105)) throw Refuse.LimitReached;
        map.PayDiamonds((long)(world.Cost(2103) + times * world.Cost(2104)));
        // The countdown to the free refresh goes on as it was.
        var next = map.Mall.NextRefresh;
        map.RefreshMall();
        map.Mall = map.Mall with { NextRefresh = next, LastPaidRefresh = world.Now, PaidRefreshes = times + 1 };
        return [map.Balances(), Offers(map)];
    }

    [Request(Net_AlpsMallBuy, "counter forDiamonds map slot")]
    Answer Buy(Player player, bool forDiamonds, Venue map, int slot)
    {
        if (slot >= map.Mall.Offers.Count) throw Refuse.NotFound;
        if (map.Mall.BoughtSlots.Contains(slot)) throw Refuse.AlreadyDone;
        var offer = world.Tables.Row("SceneStore", map.Mall.Offers[slot]) ?? throw Refuse.NotFound;
        var cash = offer.Int("gold");
        if (forDiamonds == cash > 0) throw Refuse.BadRequest;
        map.Pay(forDiamonds ? new Bundle { Diamonds = offer.Int("zuan") } : new Bundle { Cash = cash });
        map.Mall = map.Mall with { BoughtSlots = [.. map.Mall.BoughtSlots, slot] };
        player.Grant(new Bundle { Materials = [(offer.Int("material"), offer.Int("count"))] });
        player.Count(Counter.MallPurchases, where: map);
        return [map.Balances(), Answer.Updates([.. player.MaterialsChanged(), new MallSlotBought(slot)])];
    }

    static Message Offers(Venue map) => Answer.Updates(new MallChanged(map.Mall));
}
