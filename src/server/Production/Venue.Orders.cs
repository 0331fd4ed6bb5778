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
    /// Picks an order whose goods this map can produce, or on a map without production any of the player's maps. Its goods take
    /// no more stars than this map has, so that the goods of an older map cannot buy out a new one. An order is repeated only if
    /// all of those are on the board.
    /// </summary>
    internal OrderRecord DrawOrder()
    {
        var fitting = Server.Tables.Rows("SceneOrder")
            .Where(row => row.Int("id") != (int)Server.Cost(CostRow.TutorialOrder) && row.Ids("materials").All(FitsStars))
            .ToList();
        var producible = fitting.FindAll(CanFill);
        if (producible.Count == 0) producible = fitting.FindAll(row => Player.Venues.Exists(venue => venue.CanFill(row)));
        if (producible.Count == 0) producible = fitting;
        var unused = producible.FindAll(row => !Orders.Exists(order => order.Id == row.Int("id")));
        var choice = unused.Count > 0 ? unused : producible;
        return new OrderRecord { Id = choice[Server.Random.Next(choice.Count)].Int("id") };
    }

    bool CanFill(RowData order) => order.Ids("materials").All(CanProduce);

    bool CanProduce(int good)
    {
        var recipe = RecipeOf(good);
        if (recipe == null || !FitsStars(good)) return false;
        return FindArea(recipe.Int("area"))?.Items.Exists(item => item.Id == recipe.Int("area_item") && item.Level > 0) ?? false;
    }

    bool FitsStars(int good) => Stars >= RecipeOf(good).Int("scene_star");

    RowData? RecipeOf(int good) => Server.Tables.Rows("SceneProductRecipe", "product", good).FirstOrDefault();
}
