using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A row of dishes that the staff cook side by side, one each. It is shown only while it holds a dish. The queue of the area page
/// does not use it: its dishes are made one after another on the server's clock.
/// </summary>
public sealed class ProductionSlotGrid : ProductionPart
{
    public IEnumerable<ProductionSlot> Slots => Transform.Children.Select(child => child.Object.Get<ProductionSlot>()!);

    /// <summary>Puts a dish into the first free slot. Returns false if there is none.</summary>
    public bool Add(Production_Recipe recipe)
    {
        if (Slots.FirstOrDefault(slot => slot.State == SlotState.Free) is not { } free) return false;
        free.GridTraShow(SlotState.Waiting, recipe);
        Object.SetActive(true);
        return true;
    }

    /// <summary>Replaces the dishes by those in the area's queue and waiting list.</summary>
    public void FabricateUIInit()
    {
        var region = Player.GetRegion(Owner.curAreaName)!;
        var dishes = region.ProduceDatas.Select(dish => (Id: dish.RecipeId, IsDone: dish.SurplusTime <= 0))
            .Concat(region.ProduceWaitDatas.Select(id => (Id: id, IsDone: false))).ToList();
        foreach (var slot in Slots) slot.GridTraShow(SlotState.Free, null);
        foreach (var (slot, dish) in Slots.Zip(dishes))
            slot.GridTraShow(dish.IsDone ? SlotState.Finished : SlotState.Waiting,
                Owner.Recipes.All.First(recipe => recipe.formulaId == dish.Id.ToInt()));
        Object.SetActive(dishes.Count > 0);
    }

    public override void Tick(float seconds)
    {
        if (!Object.ActiveSelf) return;
        var idleStaff = Owner.areaEmployeeCount - Slots.Count(slot => slot.State == SlotState.Running);
        foreach (var slot in Slots.Where(slot => slot.State == SlotState.Waiting).Take(idleStaff))
            slot.GridTraShow(SlotState.Running, slot.Recipe);

        var speed = Owner.rocketsStepUpBtn.Engine.IsEngaged ? Cost(CostRow.RocketBoost) : 1;
        foreach (var slot in Slots) slot.CountDown(seconds * speed);
    }

    protected override void SetUp()
    {
        foreach (var slot in Slots) slot.collectButton.Clicked = () => Collect(slot);
    }

    void Collect(ProductionSlot finished)
    {
        var warehouse = Owner.controls.warehouseButton.Transform.Position;
        Hud.Flights.FlyGoods(finished.Transform.Position, warehouse, finished.item.Sprite);
        finished.GridTraShow(SlotState.Free, null);
        finished.Transform.SetAsLastSibling();
        Object.SetActive(Slots.Any(slot => slot.State != SlotState.Free));
    }
}
