using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Orders: each is filled on one map, and no map ever runs out of them.</summary>
sealed class OrderRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int FewestOrders = 9, FewestAtStart = 4, LongestDrive = 28;

    public override void Check()
    {
        var tutorial = Row("Cost", 1000)?.GetValue("numValue") ?? "";
        Expect("SceneOrder", Row("SceneOrder", tutorial)?.GetValue("materials") == "2001",
            $"the tutorial's order {tutorial} must ask for 2001");
        var orders = Rows("SceneOrder").Where(order => order.id != tutorial).ToList();
        foreach (var order in orders)
        {
            Expect(order, "materials", MakersOf(order) is [_], "not all of it is made in one production area");
            Expect(order, "need_seconds", order.Int("need_seconds") > LongestDrive,
                $"the truck drives for {LongestDrive} seconds alone");
        }
        foreach (var area in new[] { "1014", "2037" })
        {
            var own = orders.Where(order => MakersOf(order) is [var maker] && maker == area).ToList();
            Expect("SceneOrder", own.Count >= FewestOrders, $"needs {FewestOrders} orders for area {area}");
            Expect("SceneOrder", own.Count(CanBeMadeAtStart) >= FewestAtStart,
                $"needs {FewestAtStart} orders with goods that area {area} can make from the start");
        }
    }

    List<string> MakersOf(RowData order) => [.. RecipesOf(order).Select(recipe => recipe?.GetValue("area") ?? "none").Distinct()];

    bool CanBeMadeAtStart(RowData order) =>
        RecipesOf(order).All(recipe => Row("SceneAreaFacility", recipe?.GetValue("area_item") ?? "").Int("isOpen") == 0);

    IEnumerable<RowData?> RecipesOf(RowData order) =>
        order.Ids("materials").Select(good => Rows("SceneProductRecipe", "product", $"{good}").FirstOrDefault());
}
