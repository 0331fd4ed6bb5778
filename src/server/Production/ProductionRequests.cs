using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The queues in which a production area makes its goods.</summary>
sealed class ProductionRequests(World world)
{
    /// <summary>Productions with a time of their own; more of them wait.</summary>
    const int MostTimed = 7;

    [Request(Net_StartMakingRecipes, "counter recipe mode")]
    Answer Start(Player player, [Row("SceneProductRecipe")] RowData recipe, int mode)
    {
        if (mode is < 1 or > 3) throw Refuse.BadRequest;
        var venue = player.Venue;
        var area = venue.GetArea(recipe.Int("area"));
        area.MustBeBuilt();
        if (Power(venue, recipe) == 0) throw Refuse.NotReady;
        if (venue.Stars < recipe.Int("scene_star")) throw Refuse.StarShort;
        var slots = world.Tables.Row("SceneNumber", venue.Id).Int("produce_line") + area.BoughtSlots;
        if (area.Productions.Count + area.Waiting.Count >= slots) throw Refuse.PlaceFull;
        var cash = recipe.Int("need_money");
        venue.Pay(cash > 0
            ? new Bundle { Cash = cash }
            : new Bundle { Materials = recipe.Pairs("need_material_list", "need_count_list") });
        Enqueue(area, recipe.Int("id"));
        player.Count(Counter.ProductionsStarted);
        return
        [
            cash > 0 ? venue.Balances() : null,
            Answer.Updates([.. player.MaterialsChanged(), area.ProductionsChanged()]),
        ];
    }

    [Request(Net_GetProduction, "counter area -1")]
    Answer Collect(Player player, Area area)
    {
        var finished = area.Productions.Where(production => production.Finish <= world.Now).ToList();
        foreach (var production in finished)
        {
            var recipe = world.Tables.Row("SceneProductRecipe", production.Recipe);
            player.Grant(new Bundle { Materials = [(recipe.Int("product"), recipe.Int("count"))] });
            player.Count(Counter.GoodsCollected, recipe.Int("count"));
        }
        area.Productions.RemoveAll(finished.Contains);
        int[] waiting = [.. area.Waiting];
        area.Waiting.Clear();
        foreach (var recipe in waiting) Enqueue(area, recipe);
        return [Answer.Updates([.. player.MaterialsChanged(), area.ProductionsChanged()])];
    }

    [Request(Net_AtOnceFinish, "counter area")]
    Answer FinishNow(Area area)
    {
        var place = area.Productions.FindIndex(production => production.Finish > world.Now);
        if (place < 0) throw Refuse.AlreadyDone;
        var left = area.Productions[place].Finish - world.Now;
        area.Venue.PayDiamonds(world.Economy.FinishProductionPrice(area.Venue.Id, left));
        area.Productions[place] = area.Productions[place] with { Finish = 0 };
        for (var later = place + 1; later < area.Productions.Count; later++)
            area.Productions[later] = area.Productions[later] with { Finish = area.Productions[later].Finish - left };
        return [area.Venue.Balances(), Answer.Updates(area.ProductionsChanged())];
    }

    [Request(Net_BuyProductionQueue, "counter area")]
    Answer BuySlot(Area area)
    {
        var prices = world.Tables.Row("SceneNumber", area.Venue.Id).Ids("proc_line_price");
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
        map.Pay(new Bundle { Materials = [(material.Int("id"), amount)] });
        map.GrantCash((long)amount * material.Int("price"));
        player.Count(Counter.GoodsSold, amount, map);
        return [Answer.Updates(player.MaterialsChanged()), map.Balances()];
    }

    /// <summary>Appends a production: with a time of its own where there is room, else it waits.</summary>
    void Enqueue(Area area, int id)
    {
        if (area.Productions.Count >= MostTimed)
        {
            area.Waiting.Add(id);
            return;
        }
        var recipe = world.Tables.Row("SceneProductRecipe", id);
        var begin = Math.Max(world.Now, area.Productions.LastOrDefault()?.Finish ?? 0);
        var seconds = (long)Math.Ceiling(recipe.Number("need_power") / Math.Max(1, Power(area.Venue, recipe)));
        area.Productions.Add(new ProduceRecord { Recipe = id, Finish = begin + seconds });
    }

    /// <summary>The work a second of the facility that makes a recipe; 0 when it is not bought.</summary>
    int Power(Venue venue, RowData? recipe)
    {
        var id = recipe.Int("area_item");
        var facility = venue.Areas.SelectMany(area => area.Items).FirstOrDefault(item => item.Id == id);
        return facility == null ? 0 : world.Economy.Facilities.At(facility.Item, facility.Level)?.Power ?? 0;
    }
}
