using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Grants the contents of store products.</summary>
static class Products
{
    const int DiamondPack = 0;

    enum Content { Cash = 1, Diamonds, Material, CardItem, Manager, Gold }

    public static void Grant(Player player, string product)
    {
        var tables = player.Server.Tables;
        if (tables.Find("RechargeGoogle")?.FindAll("productId", product).FirstOrDefault() is { } row)
        {
            var id = row.Int("id");
            if (!player.Purchases.Contains(id)) player.Purchases.Add(id);
            if (row.Int("type") == DiamondPack) player.Venue.Grant(new Bundle { Diamonds = row.Int("num") });
            foreach (var part in row.GetValue("contents").Split('#', StringSplitOptions.RemoveEmptyEntries))
                GrantPart(player.Venue, part);
        }
        else if (tables.Find("Shop")?.FindAll("purchaseId", product).FirstOrDefault() is { } pack)
        {
            player.Venue.Grant(new Bundle { Diamonds = pack.Int("num") });
        }
        else throw Refuse.NotFound;
    }

    static void GrantPart(Venue venue, string part)
    {
        if (part.Split('_').Select(int.Parse).ToArray() is not [var kind, var id, var count]) return;
        venue.Grant((Content)kind switch
        {
            Content.Cash => new Bundle { Cash = count },
            Content.Diamonds => new Bundle { Diamonds = count },
            Content.Material => new Bundle { Materials = [(id, count)] },
            Content.CardItem => new Bundle { CardItems = [(id, count)] },
            Content.Manager => new Bundle { Manager = id },
            Content.Gold => new Bundle { Gold = count },
            _ => Bundle.Nothing,
        });
    }
}
