using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    const int FirstOrders = 3, MaxOrders = 8;

    /// <summary>Adds orders until the board is as full as the map's stars allow.</summary>
    internal void FillOrders()
    {
        var wanted = Math.Min(MaxOrders, FirstOrders + Stars);
        while (Orders.Count < wanted && Server.Tables.Rows("SceneOrder").Count > 0) Orders.Add(DrawOrder());
    }

    /// <summary>Picks an order that is not on the board yet, preferring those whose goods the map can produce.</summary>
    internal OrderRecord DrawOrder()
    {
        var open = Orders.Select(order => order.Id).Append((int)Server.Cost(1000)).ToHashSet();
        var all = Server.Tables.Rows("SceneOrder");
        var free = all.Where(row => !open.Contains(row.Int("id"))).ToList();
        var producible = free.Where(row => row.Ids("materials").All(CanProduce)).ToList();
        var choice = producible.Count > 0 ? producible : free.Count > 0 ? free : all;
        return new OrderRecord { Id = choice[Server.Random.Next(choice.Count)].Int("id") };
    }

    bool CanProduce(int good)
    {
        var recipe = Server.Tables.Rows("SceneProductRecipe", "product", good).FirstOrDefault();
        if (recipe == null || Stars < recipe.Int("scene_star")) return false;
        return FindArea(recipe.Int("area"))?.Items.Exists(item => item.Id == recipe.Int("area_item") && item.Level > 0) ?? false;
    }
}
