using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The steps of a dish in the <see cref="ProductionSlotGrid"/>.</summary>
public enum SlotOperation { Start = 1, Run, Finish, Collect }

/// <summary>
/// A row of dishes that the staff cook side by side, one each. It is shown only while it holds a dish, and takes only the starts
/// that are announced in <see cref="gridProductID"/>. The queue of the area page announces none: it shows its dishes itself.
/// </summary>
public sealed class ProductionSlotGrid : ProductionPart
{
    /// <summary>The customers who have ordered since the window opened.</summary>
    readonly List<AIProductRole> aiProductRole = [];

    /// <summary>The products whose start is awaited, by the position that they will have in the area's queue.</summary>
    public Dictionary<int, string> gridProductID { get; } = [];

    /// <summary>From left to right.</summary>
    public List<ProductionSlot> Slots { get; private set; } = [];

    /// <summary>Takes a dish to its next step.</summary>
    /// <param name="gridIndex">A key of <see cref="gridProductID"/> for a start; otherwise the position of a slot.</param>
    public void FabricateUI(SlotOperation operateIndex, int gridIndex)
    {
        var slot = Slots.ElementAtOrDefault(gridIndex);
        switch (operateIndex)
        {
            case SlotOperation.Start when gridProductID.Remove(gridIndex, out var product):
                Add(Owner.production_Recipe[product]);
                break;
            case SlotOperation.Run when slot is { State: SlotState.Waiting }:
                slot.GridTraShow(SlotState.Running, slot.Recipe);
                break;
            case SlotOperation.Finish when slot is { State: SlotState.Running }:
                slot.GridTraShow(SlotState.Finished, slot.Recipe);
                break;
            case SlotOperation.Collect when slot is { State: SlotState.Finished }:
                Collect(slot);
                break;
        }
    }

    /// <summary>Replaces the dishes by those in the area's queue and waiting list. The game does not use it.</summary>
    public void FabricateUIInit()
    {
        var region = Player.GetRegion(Owner.curAreaName)!;
        var dishes = region.ProduceDatas.Select(dish => (Id: dish.RecipeId, IsDone: dish.SurplusTime <= 0, dish.isAIProduce))
            .Concat(region.ProduceWaitDatas.Select(id => (Id: id, IsDone: false, isAIProduce: false))).ToList();
        foreach (var slot in Slots) slot.GridTraShow(SlotState.Free, null);
        foreach (var (slot, dish) in Slots.Zip(dishes))
        {
            var recipe = Owner.Recipes.All.First(recipe => recipe.formulaId == dish.Id.ToInt());
            slot.GridTraShow(dish.IsDone ? SlotState.Finished : SlotState.Waiting, recipe);
            slot.isAIProduct = dish.isAIProduce;
        }
        Object.SetActive(dishes.Count > 0);
    }

    public override void Tick(float seconds)
    {
        if (!Object.ActiveSelf) return;
        var speed = Owner.rocketsStepUpBtn.Engine.IsEngaged ? Tables.Cost(CostRow.RocketBoost) : 1;
        var idleStaff = Owner.areaEmployeeCount - Slots.Count(slot => slot.State == SlotState.Running);
        foreach (var (index, slot) in Slots.Index())
        {
            if (slot.State == SlotState.Waiting && idleStaff-- > 0) FabricateUI(SlotOperation.Run, index);
            if (slot.State == SlotState.Running && slot.CountDown(seconds * speed)) FabricateUI(SlotOperation.Finish, index);
        }
    }

    protected override void SetUp()
    {
        Slots = Object.GetAllBelow<ProductionSlot>(includeInactive: true);
        foreach (var slot in Slots) slot.collectButton.Clicked = RequestCollect;
        ServerMessages.Instance.Listen<ProductionsChanged>(this, (change, code) => OnQueueChanged(change.Productions, code));
        Bus.On(this, Msg.AIActionEvent, args =>
        {
            if (args is not [AIActionEventType.ProductAcceptOrder, AIProductRole customer]) return;
            aiProductRole.RemoveAll(static role => !role.IsAlive());
            aiProductRole.Add(customer);
        });
    }

    void RequestCollect() => Owner.Send(Player.Counted(SocketMessage.Net_GetProduction, $"{Owner.curAreaId}", "-1"));

    /// <summary>One request collects everything that is finished.</summary>
    void OnQueueChanged(ProductionsRecord queue, string request)
    {
        if (queue.Region != Owner.curAreaId) return;
        if (request == SocketMessage.Net_StartMakingRecipes)
            FabricateUI(SlotOperation.Start, queue.Productions.Count + queue.Waiting.Count - 1);
        if (request != SocketMessage.Net_GetProduction) return;
        for (var index = Slots.Count - 1; index >= 0; index--) FabricateUI(SlotOperation.Collect, index);
    }

    void Add(Production_Recipe recipe)
    {
        if (Slots.Find(slot => slot.State == SlotState.Free) is not { } free) return;
        free.GridTraShow(SlotState.Waiting, recipe);
        free.isAIProduct = true;
        Object.SetActive(true);
    }

    void Collect(ProductionSlot finished)
    {
        if (finished.isAIProduct) Serve(finished.Recipe!);
        else FlyToWarehouse(finished);
        finished.GridTraShow(SlotState.Free, null);
        finished.Transform.SetAsLastSibling();
        Slots.Remove(finished);
        Slots.Add(finished);
        Object.SetActive(Slots.Exists(slot => slot.State != SlotState.Free));
    }

    void Serve(Production_Recipe dish)
    {
        if (aiProductRole.Find(role => role.IsAlive() && role.OrderId.ToInt() == dish.formulaId) is not { } customer) return;
        aiProductRole.Remove(customer);
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.ProductFinishOrder, customer);
    }

    void FlyToWarehouse(ProductionSlot slot) =>
        Hud.Flights.FlyGoods(slot.Transform.Position, Owner.controls.warehouseButton.Transform.Position, slot.item.Sprite);
}
