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

    /// <summary>
    /// Picks an order whose goods this map can produce, or on a map without production any of the player's maps. An order is
    /// repeated only if all of those are on the board.
    /// </summary>
    internal OrderRecord DrawOrder()
    {
        var all = Server.Tables.Rows("SceneOrder").Where(row => row.Int("id") != (int)Server.Cost(CostRow.TutorialOrder))
            .ToList();
        var producible = all.FindAll(CanFill);
        if (producible.Count == 0) producible = all.FindAll(row => Player.Venues.Exists(venue => venue.CanFill(row)));
        if (producible.Count == 0) producible = all;
        var unused = producible.FindAll(row => !Orders.Exists(order => order.Id == row.Int("id")));
        var choice = unused.Count > 0 ? unused : producible;
        return new OrderRecord { Id = choice[Server.Random.Next(choice.Count)].Int("id") };
    }

    bool CanFill(RowData order) => order.Ids("materials").All(CanProduce);

    bool CanProduce(int good)
    {
        var recipe = Server.Tables.Rows("SceneProductRecipe", "product", good).FirstOrDefault();
        if (recipe == null || Stars < recipe.Int("scene_star")) return false;
        return FindArea(recipe.Int("area"))?.Items.Exists(item => item.Id == recipe.Int("area_item") && item.Level > 0) ?? false;
    }
}
