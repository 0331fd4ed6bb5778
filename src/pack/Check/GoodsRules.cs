/*
 * Checks the recipes, the goods they yield and a few tables of fixed size, and reports to the
 * shared findings. Check splits the recipes by their area: those of the gift box area are judged
 * together, as they are compared with one another, those with area 0 skip the checks of a single
 * recipe, and the rest are checked one by one against their facility and its production power.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks recipes and the goods they produce.</summary>
sealed class GoodsRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int GiftBoxes = 1008, FirstDish = 1001;
    const string SecretPrice = "1011";

    readonly Economy economy = new(tables);

    public override void Check()
    {
        ExpectDistinct(Rows("SceneProductRecipe"), "product");
        foreach (var id in new[] { RecipeBook.SecretRecipe, FirstDish })
            Expect("SceneProductRecipe", Row("SceneProductRecipe", id) != null, $"recipe {id} is missing");
        foreach (var recipe in Rows("SceneProductRecipe").Where(recipe => recipe.Int("area") is not (GiftBoxes or 0)))
            CheckRecipe(recipe);
        CheckGiftBoxes(Rows("SceneProductRecipe", "area", $"{GiftBoxes}"));

        // The id 1011 is left out of the goods but not of MaterialFacade, so a row for it there is
        // reported.
        var goods = Rows("Material").Select(good => good.id).Where(id => id != SecretPrice).ToHashSet();
        Expect("MaterialFacade", goods.SetEquals(Rows("MaterialFacade").Select(row => row.id)),
            "must have the same rows as Material");
        foreach (var row in Rows("MaterialFacade"))
            Expect(row, "string", row.GetValue("string") == $"Material_{row.id}", $"must be Material_{row.id}");

        foreach (var map in new[] { "1", "2", "3" })
            ExpectSequence("RecipeProductLevel", Rows("RecipeProductLevel", "scene", map), "lv", 0, 10, $"map {map}");
        ExpectIds("RecipeRouletteReward", 1, 10);
        Expect("RecipeRoulette", Rows("RecipeRoulette").Count == 10, "needs 10 rows");
        Expect("Flyingtreasure", Rows("Flyingtreasure").Count == 1, "needs 1 row");
    }

    void CheckRecipe(RowData recipe)
    {
        var maker = Row("SceneAreaFacility", recipe.GetValue("area_item"));
        Expect(recipe, "area", Row("SceneArea", recipe.GetValue("area")) != null, "is not an area");
        Expect(recipe, "area_item", maker.Int("regionId") == recipe.Int("area"), "is in a different area");
        var works = economy.Facilities.Line(maker.Int("itemId")).All(step => step.Power > 0);
        Expect(recipe, "area_item", works, "has no production power at some level");
        Expect(recipe, "need_money", recipe.Int("need_money") > 0, "must be above 0");
        // The pattern takes exactly one entry: 5 passes, while 0, an empty list or two numbers
        // fail.
        Expect(recipe, "need_count_list", recipe.Ids("need_count_list") is [> 0], "must be one number above 0");
        Expect(recipe, "product", recipe.GetValue("product") != SecretPrice, "this id is reserved for the secret recipe");
    }

    void CheckGiftBoxes(IReadOnlyList<RowData> boxes)
    {
        Expect("SceneProductRecipe", boxes.Count == 3, $"needs exactly three gift boxes (area {GiftBoxes})");
        foreach (var (index, box) in boxes.Index())
        {
            // Reads as (roulette_get == 1) == (index == 0), so the value must be 1 on the first
            // box and anything else on the others.
            Expect(box, "roulette_get", box.Int("roulette_get") == 1 == (index == 0),
                "only the first gift box is unlocked from the start");
            // Counts the columns above 0. The first box must have none and the others one, so a
            // price of 20 together with an ad count of 3 gives 2 and is reported.
            var unlockOptions = new[] { "diamond", "need_ad_count" }.Count(column => box.Int(column) > 0);
            Expect(box, "diamond", unlockOptions == (index == 0 ? 0 : 1), "a locked box needs a price or an ad, not both");
        }
        foreach (var (previous, next) in boxes.Zip(boxes.Skip(1)))
            Expect(next, "need_power", EarnedPerSecond(next) >= EarnedPerSecond(previous),
                $"earns less in the same time than box {previous.id}");

        // A price of 30, a count of 4 and a need_power of 60 give 30 × 4 / 60 = 2. A box may earn
        // as much as the one before it, but not less.
        double EarnedPerSecond(RowData box) =>
            Row("Material", box.GetValue("product")).Number("price") * box.Int("count") / box.Int("need_power");
    }
}
