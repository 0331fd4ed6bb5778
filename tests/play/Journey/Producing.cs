/*
 * Visits the kitchen when goods are finished or a run is worth starting, and then not again for an
 * interval of game time. TryDo empties the finished goods and fills open slots one by one, asking
 * NextRun before each. NextRun plans from the queue, the stock and the board without a tap, and
 * Start turns its recipe into a drag.
 */
using Quarnel.Pace;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Collects finished goods, and fills the production queue with what the orders on the board need.</summary>
sealed class Producing(Persona persona) : Chore(persona)
{
    const float IntervalSeconds = 60;

    DateTime nextVisit;

    /// <summary>
    /// Recurses through the materials, so one locked or unplaced recipe at any depth rules out the
    /// whole product.
    /// </summary>
    public static bool CanMake(GoodsAmount need) => need.Goods is { Kind: GoodsKind.Product, Recipe: { Region: not null } recipe }
        && recipe.LockReason == "" && recipe.consumableMaterial.All(CanMake);

    public override bool TryDo()
    {
        if (Kitchen is not { Region: { } region } kitchen || Game.Now < nextVisit) return false;
        var queue = new QueueState(region);
        if (queue.Finished.Count == 0 && NextRun(queue) == null) return false;
        nextVisit = Game.Now.AddSeconds(IntervalSeconds);

        var page = Navigator.OpenArea(kitchen);
        if (!page.productionSide.Object.IsActive) Hands.Tap(page.productionButton);
        var panel = page.productionInterface!;
        if (queue.Finished.Count > 0) Hands.Tap(panel.completeRt);
        // The queue is read anew for each slot, so that a run just started counts as on its way
        // before the next is chosen.
        for (var slot = 0; slot < queue.OpenSlots && NextRun(new(kitchen.Region!)) is { } recipe; slot++) Start(panel, recipe);
        return true;
    }

    static ProductInformationPage? NextRun(QueueState queue)
    {
        if (!queue.IsFreeProductionQueue) return null;
        if (Goal == Counting(Counter.GoodsMade)) return ProductInformationPage.OfArea($"{Kitchen!.id}")[0];
        if (!Hud.isThreeLvUnlock) return null;

        // What is held or on its way, less what earlier orders will take.
        var spare = new Dictionary<GoodsInfo, int>();
        return OrderInfo.OnBoard().Where(order => !order.isRefreshTime && order.Needs.All(CanMake))
            .SelectMany(order => order.Needs).SelectMany(RunsFor).FirstOrDefault(recipe => recipe.IsManufacture);

        IEnumerable<ProductInformationPage> RunsFor(GoodsAmount need)
        {
            var (goods, recipe) = (need.Goods, need.Goods.Recipe!);
            // Stock is counted only at the first need for these goods; later orders find what
            // earlier ones left.
            spare.TryAdd(goods, goods.Held + recipe.productionVal * queue.Queued.Concat(queue.Finished).Count(recipe.Equals));
            // With 2 held, 5 needed and 2 made per run, spare goes to -3, -1, then 1: two runs,
            // each after the runs for its own materials.
            for (spare[goods] -= need.Count; spare[goods] < 0; spare[goods] += recipe.productionVal)
                foreach (var run in recipe.consumableMaterial.SelectMany(RunsFor).Append(recipe))
                    yield return run;
        }
    }

    void Start(ProductionInterface panel, ProductInformationPage recipe)
    {
        if (Dish() == null) Hands.Tap(panel.recipes.selectItemBut[RecipeTabs.TabOf(recipe)]);
        Hands.Drag(Dish() ?? throw new MishapException($"{recipe.name} is not listed"), "ItemsBox0");

        Drag? Dish() => panel.Object.GetAllBelow<Drag>().Find(dish => dish.Recipe == recipe);
    }
}
