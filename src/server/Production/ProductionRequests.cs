/*
 * Runs each area's production queue and sells goods. Productions holds the schedule with absolute
 * finish times, where each entry begins when the one before it ends; Waiting holds only recipe ids
 * that did not fit. Start checks and charges a recipe, then Enqueue puts it in one of the two
 * lists. Collect grants what is finished and moves waiting recipes up, while FinishNow pulls the
 * schedule forward.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Production queues, and selling goods.</summary>
sealed class ProductionRequests(ServerState server)
{
    [Request(Net_StartMakingRecipes, "counter recipe mode")]
    Answer Start(Player player, [Row("SceneProductRecipe")] RowData recipe, int mode)
    {
        if (mode is < 1 or > 3) throw Refuse.BadRequest;
        var venue = player.Venue;
        var area = venue.GetArea(recipe.Int("area"));
        area.RequireBuilt();
        // Checked before paying, so a recipe whose facility is missing or has no power costs
        // nothing.
        if (Power(venue, recipe) == 0) throw Refuse.NotReady;
        if (venue.Stars < recipe.Int("scene_star")) throw Refuse.StarShort;
        var slots = server.Tables.Row("SceneNumber", venue.Id).Int("produce_line") + area.BoughtSlots;
        var unfinished = area.Productions.Count(production => production.Finish > server.Now);
        // Finished goods that are not collected take no slot: with 3 slots, one finished, one
        // running and one waiting, 1 + 1 < 3 lets another start.
        if (unfinished + area.Waiting.Count >= slots) throw Refuse.PlaceFull;
        var cash = recipe.Int("need_money");
        // A recipe costs either cash or materials: the material lists are read only if need_money
        // is not positive.
        venue.Pay(cash > 0
            ? new Bundle { Cash = cash }
            : new Bundle { Materials = recipe.Pairs("need_material_list", "need_count_list") });
        Enqueue(area, recipe.Int("id"));
        return
        [
            cash > 0 ? venue.Balances() : null,
            Answer.Updates([.. player.MaterialsChanged(), area.ProductionsChanged()]),
        ];
    }

    [Request(Net_GetProduction, "counter area -1")]
    Answer Collect(Player player, Area area)
    {
        var finished = area.Productions.Where(production => production.Finish <= server.Now).ToList();
        foreach (var production in finished)
        {
            var recipe = server.Tables.Row("SceneProductRecipe", production.Recipe);
            player.Grant(new Bundle { Materials = [(recipe.Int("product"), recipe.Int("count"))] });
            player.Count(Counter.GoodsCollected, recipe.Int("count"));
            player.Count(Counter.GoodsMade, recipe.Int("count"));
        }
        area.Productions.RemoveAll(finished.Contains);
        // A copy is needed because Enqueue puts recipes that still do not fit back into Waiting,
        // in their old order.
        int[] waiting = [.. area.Waiting];
        area.Waiting.Clear();
        foreach (var recipe in waiting) Enqueue(area, recipe);
        return [Answer.Updates([.. player.MaterialsChanged(), area.ProductionsChanged()])];
    }

    /// <param name="finish">
    /// The finish time of the production that the player has chosen. It may end before the request arrives, and the next one can
    /// cost more. By default, the first that is running.
    /// </param>
    [Request(Net_AtOnceFinish, "counter area finish")]
    [Request(Net_AtOnceFinish, "counter area")]
    Answer FinishNow(Area area, long? finish = null)
    {
        // The schedule runs in order, so the first unfinished entry is the one in progress.
        var place = area.Productions.FindIndex(production => production.Finish > server.Now);
        // Compared before paying, so a request for a production that has just ended does not buy
        // the next one.
        if (place < 0 || finish != null && finish != area.Productions[place].Finish) throw Refuse.AlreadyDone;
        var left = area.Productions[place].Finish - server.Now;
        area.Venue.PayDiamonds(server.Economy.FinishProductionPrice(area.Venue.Id, left));
        area.Productions[place] = area.Productions[place] with { Finish = 0 };
        // Later entries move up by the time saved and keep their own length. At time 100 with
        // finishes 130 and 150, left is 30: the first becomes 0 and the second 120, still 20
        // seconds long.
        for (var later = place + 1; later < area.Productions.Count; later++)
            area.Productions[later] = area.Productions[later] with { Finish = area.Productions[later].Finish - left };
        return [area.Venue.Balances(), Answer.Updates(area.ProductionsChanged())];
    }

    [Request(Net_BuyProductionQueue, "counter area")]
    Answer BuySlot(Area area)
    {
        var prices = server.Tables.Row("SceneNumber", area.Venue.Id).Ids("proc_line_price");
        // The price list also sets the limit: with two prices, the second slot costs the second
        // price and a third is refused.
        if (area.BoughtSlots >= prices.Length) throw Refuse.LimitReached;
        area.Venue.PayDiamonds(prices[area.BoughtSlots]);
        area.BoughtSlots++;
        var slots = new SlotsRecord { Region = area.Id, BoughtSlots = area.BoughtSlots };
        return [area.Venue.Balances(), Answer.Updates(new SlotsChanged(slots))];
    }

    [Request(Net_SaleMaterials, "counter map material amount")]
    Answer Sell(Player player, Venue map, [Row("Material")] RowData material, int amount)
    {
        if (amount == 0) throw Refuse.BadRequest;
        // Throws if the player has too few goods, so cash is added only for goods that were
        // deducted.
        map.Pay(new Bundle { Materials = [(material.Int("id"), amount)] });
        // Widened before multiplying, since amount times price can exceed an int.
        map.GrantCash((long)amount * material.Int("price"));
        player.Count(Counter.GoodsSold, amount, map);
        return [Answer.Updates(player.MaterialsChanged()), map.Balances()];
    }

    /// <summary>Schedules a production, or adds it to the waiting list if the schedule is full.</summary>
    void Enqueue(Area area, int id)
    {
        // Finished entries count here until they are collected, unlike in the slot check of Start.
        if (area.Productions.Count >= Economy.MaxScheduledProductions)
        {
            area.Waiting.Add(id);
            return;
        }
        var recipe = server.Tables.Row("SceneProductRecipe", id);
        // Begins when the last entry ends, or now if that is past or the schedule is empty.
        var begin = Math.Max(server.Now, area.Productions.LastOrDefault()?.Finish ?? 0);
        // Rounds up to whole seconds: need_power 100 at power 30 takes 4. The minimum of 1
        // prevents a division by zero, since waiting recipes come here without the power check in
        // Start.
        var seconds = (long)Math.Ceiling(recipe.Number("need_power") / Math.Max(1, Power(area.Venue, recipe)));
        area.Productions.Add(new ProduceRecord { Recipe = id, Finish = begin + seconds });
    }

    /// <summary>The work per second of the facility that produces a recipe; 0 if it has not been bought.</summary>
    int Power(Venue venue, RowData? recipe)
    {
        var id = recipe.Int("area_item");
        // Searches the whole map, so the facility may stand in another area than the recipe's.
        var facility = venue.Areas.SelectMany(area => area.Items).FirstOrDefault(item => item.Id == id);
        return facility == null ? 0 : server.Economy.Facilities.At(facility.Item, facility.Level)?.Power ?? 0;
    }
}
