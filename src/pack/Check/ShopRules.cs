/*
 * Checks tables whose row ids are fixed, the level lists of the mini-games, and products that are
 * sold for money. Products are matched across tables by their store id: RechargeGoogle and Shop
 * must both lead to a row in RechargeProduct, and IsSold answers that question for a single id.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks paid products, fixed-length tables and the mini-games.</summary>
sealed class ShopRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string TestProduct = "dc_cz_4";
    const int GiftPack = 2, MinOffers = 12;

    public override void Check()
    {
        ExpectIds("Sign", 1, 7);
        ExpectIds("OnlineTime", 1, 4);
        ExpectIds("ActivityPromo", 1, 6);
        ExpectIds("AdsReward", 1, 2);
        ExpectIds("Roulette", 1, 33);
        ExpectIds("Game", 1, 3);
        // The game's level column names its group in GameLevel. Game 1 needs the levels 1 to 5,
        // the others 1 to 3.
        foreach (var game in Rows("Game"))
            ExpectSequence("GameLevel", Rows("GameLevel", "group", game.GetValue("level")), "level", 1, game.id == "1" ? 5 : 3,
                $"game {game.id}");

        foreach (var product in Rows("RechargeGoogle"))
        {
            // A product without a match gives null, which differs from its price text and so leads
            // to the same finding. Prices are compared as text, so 1.0 and 1.00 would differ.
            var sold = Rows("RechargeProduct", "google_product_id", product.GetValue("productId")).FirstOrDefault();
            Expect(product, "productId", sold?.GetValue("google_amount") == product.GetValue("price_English"),
                "is missing in RechargeProduct or has a different price there");
        }
        // Shop rows of type 1 are the ones that need a purchasable product; other types are not
        // tested here.
        foreach (var pack in Rows("Shop", "type", "1"))
            Expect(pack, "purchaseId", IsSold(pack.GetValue("purchaseId")), "is missing in RechargeProduct");
        Expect("RechargeProduct", IsSold(TestProduct), $"{TestProduct}, which the purchase test buys, is missing");
        Expect("RechargeGoogle", Rows("RechargeGoogle", "type", $"{GiftPack}").Count == 3,
            $"needs exactly three gift packs (type {GiftPack})");
        Expect("SceneStore", Rows("SceneStore").Count >= MinOffers, $"needs {MinOffers} offers at least");
    }

    bool IsSold(string product) => Rows("RechargeProduct", "google_product_id", product).Count > 0;
}
