using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Products for money, tables of a fixed length, and the mini-games.</summary>
sealed class ShopRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string TestProduct = "dc_cz_4";
    const int GiftPack = 2, FewestOffers = 12;

    public override void Check()
    {
        ExpectIds("Sign", 1, 7);
        ExpectIds("OnlineTime", 1, 4);
        ExpectIds("ActivityPromo", 1, 6);
        ExpectIds("AdsReward", 1, 2);
        ExpectIds("Roulette", 1, 33);
        ExpectIds("Game", 1, 3);
        foreach (var game in Rows("Game"))
            ExpectCounting("GameLevel", Rows("GameLevel", "group", game.GetValue("level")), "level", 1, game.id == "1" ? 5 : 3,
                $"game {game.id}");

        foreach (var product in Rows("RechargeGoogle"))
        {
            var sold = Rows("RechargeProduct", "google_product_id", product.GetValue("productId")).FirstOrDefault();
            Expect(product, "productId", sold?.GetValue("google_amount") == product.GetValue("price_English"),
                "RechargeProduct lacks it or has another price");
        }
        foreach (var pack in Rows("Shop", "type", "1"))
            Expect(pack, "purchaseId", IsSold(pack.GetValue("purchaseId")), "is missing in RechargeProduct");
        Expect("RechargeProduct", IsSold(TestProduct), $"{TestProduct}, which the purchase test buys, is missing");
        Expect("RechargeGoogle", Rows("RechargeGoogle", "type", $"{GiftPack}").Count == 3,
            $"needs exactly three gift packs (type {GiftPack})");
        Expect("SceneStore", Rows("SceneStore").Count >= FewestOffers, $"needs {FewestOffers} offers at least");
    }

    bool IsSold(string product) => Rows("RechargeProduct", "google_product_id", product).Count > 0;
}
