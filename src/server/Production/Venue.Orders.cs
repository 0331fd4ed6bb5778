using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    const int FirstOrders = 3, MostOrders = 8;

    /// <summary>Adds orders until the board is as full as the map's stars allow.</summary>
    internal void FillOrders()
    {
        var wanted = Math.Min(MostOrders, FirstOrders + Stars);
        while (Orders.Count < wanted && World.Tables.Rows("SceneOrder").Count > 0) Orders.Add(DrawOrder());
    }

    /// <summary>An order that is not on the board yet, if possible one whose goods the map can make.</summary>
    internal OrderRecord DrawOrder()
    {
        var open = Orders.Select(order => order.Id).Append((int)World.Cost(1000)).ToHashSet();
        var all = World.Tables.Rows("SceneOrder");
        var free = all.Where(row => !open.Contains(row.Int("id"))).ToList();
        var makeable = free.Where(row => row.Ids("materials").All(CanMake)).ToList();
        var choice = makeable.Count > 0 ? makeable : free.Count > 0 ? free : all;
        return new OrderRecord { Id = choice[World.Random.Next(choice.Count)].Int("id") };
    }

    bool CanMake(int good)
    {
        var recipe = World.Tables.Rows("SceneProductRecipe", "product", good).FirstOrDefault();
        if (recipe == null || Stars < recipe.Int("scene_star")) return false;
        return FindArea(recipe.Int("area"))?.Items.Exists(item => item.Id == recipe.Int("area_item") && item.Level > 0) ?? false;
    }
}
