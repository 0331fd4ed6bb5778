/*
 * Looks a product up among the "RechargeGoogle" rows first, then among the "Shop" rows, and
 * refuses one that is in neither. The first kind can bring diamonds and a list of items, each
 * turned into a bundle, while the second brings diamonds only. Nothing here stops a second grant
 * of the same purchase, so the caller must check receipts first.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Grants the contents of store products.</summary>
static class Products
{
    const int DiamondPack = 0;

    public static void Grant(Player player, string product)
    {
        var tables = player.Server.Tables;
        if (tables.Find("RechargeGoogle")?.FindAll("productId", product).FirstOrDefault() is { } row)
        {
            var id = row.Int("id");
            // The id is listed once, but a repeated purchase still gets its full contents below.
            if (!player.Purchases.Contains(id)) player.Purchases.Add(id);
            if (row.Int("type") == DiamondPack) player.Venue.Grant(new Bundle { Diamonds = row.Int("num") });
            // The zoo's cash is love, and that of an activity's map is gone when the activity ends.
            foreach (var item in PackItem.In(row)) player.Hotel.Grant(ToBundle(item));
        }
        else if (tables.Find("Shop")?.FindAll("purchaseId", product).FirstOrDefault() is { } pack)
        {
            player.Venue.Grant(new Bundle { Diamonds = pack.Int("num") });
        }
        else throw Refuse.NotFound;
    }

    static Bundle ToBundle(PackItem item) => item.Kind switch
    {
        PackItemKind.Cash => new Bundle { Cash = item.Count },
        PackItemKind.Diamonds => new Bundle { Diamonds = item.Count },
        PackItemKind.Material => new Bundle { Materials = [(item.Id, item.Count)] },
        PackItemKind.CardItem => new Bundle { CardItems = [(item.Id, item.Count)] },
        PackItemKind.Manager => new Bundle { Manager = item.Id },
        PackItemKind.Gold => new Bundle { Gold = item.Count },
        _ => Bundle.Nothing,
    };
}
