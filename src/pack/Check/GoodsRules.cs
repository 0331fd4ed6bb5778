using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Recipes, goods and orders.</summary>
static class GoodsRules
{
    const int GiftBoxes = 1008, SecretRecipe = 101, SecretPrice = 1011, FewestOrders = 9, FewestAtStart = 4, ShortestTrip = 28;

    public static void Check(ExcelData tables, Findings findings)
    {
        var economy = new Economy(tables);
        var recipes = tables.Rows("SceneProductRecipe");
        foreach (var twice in recipes.GroupBy(recipe => recipe.Int("product")).Where(same => same.Count() > 1))
            findings.Add(twice.Last(), "product", "is made by two recipes");
        foreach (var recipe in recipes.Where(recipe => recipe.Int("area") is not (GiftBoxes or 0))) CheckRecipe(tables, findings, economy, recipe);
        foreach (var id in new[] { SecretRecipe, 1001 })
            if (tables.Row("SceneProductRecipe", id) == null) findings.Add("SceneProductRecipe", $"recipe {id} is missing");
        CheckGiftBoxes(findings, [.. recipes.Where(recipe => recipe.Int("area") == GiftBoxes)]);

        var facades = tables.Rows("MaterialFacade").Select(row => row.id).ToHashSet();
        if (!facades.SetEquals(tables.Rows("Material").Select(row => row.id).Where(id => id != $"{SecretPrice}")))
            findings.Add("MaterialFacade", "must have the same rows as Material");
        foreach (var row in tables.Rows("MaterialFacade"))
            findings.Expect(row.GetValue("string") == $"Material_{row.id}", row, "string", $"must be Material_{row.id}");

        foreach (var map in new[] { 1, 2, 3 })
        {
            var levels = tables.Find("RecipeProductLevel")!.FindAll("scene", $"{map}").Select(row => row.Int("lv"));
            if (!levels.SequenceEqual(Enumerable.Range(0, 11))) findings.Add("RecipeProductLevel", $"map {map} needs the levels 0 to 10 in this order");
        }
        foreach (var (table, count) in new[] { ("RecipeRoulette", 10), ("RecipeRouletteReward", 10), ("Flyingtreasure", 1) })
            if (tables.Rows(table).Count != count) findings.Add(table, $"needs {count} rows");
        CheckOrders(tables, findings);
    }

    static void CheckRecipe(ExcelData tables, Findings findings, Economy economy, RowData recipe)
    {
        var maker = tables.Find("SceneAreaFacility")?.Find(recipe.GetValue("area_item"));
        findings.Expect(tables.Find("SceneArea")?.Find(recipe.GetValue("area")) != null, recipe, "area", "is no area");
        findings.Expect(maker.Int("regionId") == recipe.Int("area"), recipe, "area_item", "stands in another area");
        findings.Expect(economy.Facilities.Line(maker.Int("itemId")).All(step => step.Power > 0), recipe, "area_item", "does not work at every level");
        findings.Expect(recipe.Int("need_money") > 0, recipe, "need_money", "must be above 0");
        findings.Expect(recipe.Int("product") != SecretPrice, recipe, "product", "this number is taken by the secret recipe");
        findings.Expect(recipe.Ids("need_count_list") is [> 0], recipe, "need_count_list", "must be one number above 0");
    }

    static void CheckGiftBoxes(Findings findings, List<RowData> boxes)
    {
        if (boxes.Count != 3)
        {
            findings.Add("SceneProductRecipe", "needs exactly three gift boxes (area 1008)");
            return;
        }
        findings.Expect(boxes[0].Int("roulette_get") == 1, boxes[0], "roulette_get", "everybody has the first gift box");
        foreach (var box in boxes.Skip(1))
            findings.Expect(box.Int("diamond") > 0 != box.Int("need_ad_count") > 0, box, "diamond", "a locked box needs a price or an ad, not both");
    }

    static void CheckOrders(ExcelData tables, Findings findings)
    {
        var makers = tables.Rows("SceneProductRecipe").ToLookup(recipe => recipe.Int("product"));
        var tutorial = tables.Row("Cost", 1000)?.GetValue("numValue");
        var doable = new Dictionary<int, (int All, int AtStart)>();
        foreach (var order in tables.Rows("SceneOrder"))
        {
            var recipes = order.Ids("materials").Select(good => makers[good].FirstOrDefault()).ToList();
            var areas = recipes.Select(recipe => recipe.Int("area")).Distinct().ToList();
            findings.Expect(areas is [> 0 and not GiftBoxes], order, "materials", "not all of it is made in one production area");
            findings.Expect(order.Int("need_seconds") > ShortestTrip, order, "need_seconds", $"the truck needs more than {ShortestTrip} seconds on the road");
            if (order.id == tutorial)
            {
                findings.Expect(order.GetValue("materials") == "2001", order, "materials", "the tutorial has only made 2001");
                continue;
            }
            var (all, atStart) = doable.GetValueOrDefault(areas[0] / 1000);
            var stands = recipes.All(recipe => tables.Find("SceneAreaFacility")?.Find(recipe?.GetValue("area_item") ?? "") is { } maker && maker.Int("isOpen") == 0);
            doable[areas[0] / 1000] = (all + 1, atStart + (stands ? 1 : 0));
        }
        foreach (var map in new[] { 1, 2 })
            if (doable.GetValueOrDefault(map) is var (all, atStart) && (all < FewestOrders || atStart < FewestAtStart))
                findings.Add("SceneOrder", $"map {map} needs {FewestOrders} orders, {FewestAtStart} of them with goods that can be made from the start");
    }
}
