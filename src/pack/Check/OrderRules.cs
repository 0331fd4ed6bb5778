/*
 * Checks SceneOrder by tracing the goods of an order to their recipes and from there to the areas
 * that make them. RecipesOf does the lookup, and ProductionAreasOf and CanBeMadeAtStart build on
 * it. The tutorial's order is tested separately and then left out of the general rules and the
 * minimum counts.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks that each order can be filled on a single map and that every map has enough orders.</summary>
sealed class OrderRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int MinOrders = 9, MinOrdersAtStart = 4, MaxDriveSeconds = 28;

    public override void Check()
    {
        var tutorial = Row("Cost", CostRow.TutorialOrder)?.GetValue("numValue") ?? "";
        Expect("SceneOrder", Row("SceneOrder", tutorial)?.GetValue("materials") == "4001",
            $"the tutorial's order {tutorial} must ask for the first gift box, 4001");
        var orders = Rows("SceneOrder").Where(order => order.id != tutorial).ToList();
        foreach (var order in orders)
        {
            // The pattern matches a list of exactly one area. Goods from two areas fail, and so
            // does an order without goods.
            Expect(order, "materials", ProductionAreasOf(order) is [_], "must all be made in one production area");
            Expect(order, "need_seconds", order.Int("need_seconds") > MaxDriveSeconds,
                $"must exceed the truck's driving time of {MaxDriveSeconds} seconds");
        }
        foreach (var area in new[] { "1014", "2037" })
        {
            var own = orders.Where(order => ProductionAreasOf(order) is [var maker] && maker == area).ToList();
            Expect("SceneOrder", own.Count >= MinOrders, $"needs {MinOrders} orders for area {area}");
            Expect("SceneOrder", own.Count(CanBeMadeAtStart) >= MinOrdersAtStart,
                $"needs {MinOrdersAtStart} orders with goods that area {area} can make from the start");
        }
    }

    /// <summary>
    /// A good without a recipe counts as the area "none", so mixing it with a good that has one
    /// gives two entries.
    /// </summary>
    List<string> ProductionAreasOf(RowData order) =>
        [.. RecipesOf(order).Select(recipe => recipe?.GetValue("area") ?? "none").Distinct()];

    /// <summary>
    /// All would also hold for an order without goods, but the caller has already kept just those
    /// with one production area.
    /// </summary>
    bool CanBeMadeAtStart(RowData order) =>
        RecipesOf(order).All(recipe => Row("SceneAreaFacility", recipe?.GetValue("area_item") ?? "").Int("isOpen") == 0);

    /// <summary>
    /// Keeps a null for a good without a recipe instead of dropping it, so the callers still see
    /// the gap.
    /// </summary>
    IEnumerable<RowData?> RecipesOf(RowData order) =>
        order.Ids("materials").Select(good => Rows("SceneProductRecipe", "product", $"{good}").FirstOrDefault());
}
