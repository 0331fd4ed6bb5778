/*
 * Runs the queue panel of one production area from snapshots of the player state. Init must come
 * first: it picks the area, and until then Update and Start do nothing. After that RefreshQueue
 * replaces the snapshot every quarter second, redraws, and animates the difference from the one
 * before. Taps and drops send requests to the server, whose success callbacks refresh the panel.
 * If an ordered product is waiting when the panel starts, Start points at its recipe.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The production queue on the page of a production area: recipes go in, finished goods come out.</summary>
public sealed class ProductionInterface : Component, IUpdate
{
    const float RefreshSeconds = 0.25f, TipSeconds = 1.5f, DeliverySeconds = 0.4f;

    /// <summary>The last field of a start request.</summary>
    const string StartNow = "1", StartWaiting = "2", StartInTutorial = "3";

    public ProductionLine line = null!;
    public RecipeTabs recipes = null!;
    public RecipeCard informationPage = null!;
    public OrderJumpToInformationPage orderJumpToInformationPage = null!;
    public ItemsBox[] completeAreaList = [];
    public Button completeRt = null!, atOnceCompleteBut = null!;
    public Label timeText = null!, buyText = null!, queueFullRtTxt = null!, adviceText = null!;
    public SceneObject queueFullRt = null!, timer = null!;

    string curAreaId = "";
    /// <summary>
    /// The snapshot of the last refresh, null until Init.
    /// </summary>
    QueueState state = null!;
    double nextRefresh;
    Routine? tipTimer;
    CostConfirmationPage? costConfirmationPage;

    public string areaName { get; private set; } = "";

    /// <summary>
    /// The first match wins: a full area for finished goods is reported before goods that can be
    /// collected.
    /// </summary>
    string AdviceText =>
        state.IsCompleteProductionFull ? "queueStopped"
        : state.Finished.Count > 0 ? "queueCollect"
        : state.IsWorking ? "queueWorking"
        : "queueIdle";

    public void Init(string regionName)
    {
        curAreaId = Player.GetRegion(regionName)!.RegionId;
        areaName = regionName;
        // Read before RefreshQueue, which compares with it, so that goods already in the queue do
        // not animate on opening. It needs areaName to be set.
        state = ReadState();
        completeRt.Clicked = FinishedProductOnClick;
        atOnceCompleteBut.Clicked = AtOnceCompleteOnClick;
        recipes.LocalProductsInit(ProductInformationPage.OfArea(curAreaId));
        RefreshQueue();
    }

    public void Update()
    {
        if (areaName != "" && World.Time.RealNow >= nextRefresh) RefreshQueue();
    }

    /// <summary>Draws the panel from the player state, and animates what has changed since the last call.</summary>
    public void RefreshQueue()
    {
        nextRefresh = World.Time.RealNow + RefreshSeconds;
        var before = state;
        state = ReadState();
        QueueDataRefresh();
        timer.SetActive(state.Queued.Count > 0);
        timeText.Text = Format.Clock(Math.Ceiling(state.SecondsLeft));
        atOnceCompleteBut.Object.SetActive(state.IsWorking);
        buyText.Text = Format.Number(state.FinishPrice);
        adviceText.Text = Format.Text(AdviceText);
        line.SetWorking(state.IsWorking && Object.IsActive);
        recipes.Refresh();

        // The open question concerns the run that was current when it was asked, and a new finish
        // time makes it obsolete.
        if (state.FinishTime != before.FinishTime) costConfirmationPage.OrNull()?.Close();
        // From 1 finished product to 2, the second place gets the arriving icon. The pop in the
        // queue is skipped then, even if the queue grew too.
        if (state.Finished.Count > before.Finished.Count) ProduceNextOne();
        else if (state.Queued.Count > before.Queued.Count) line.itemsBoxList.ElementAtOrDefault(state.Queued.Count - 1)?.Pop();
    }

    /// <summary>Asks the server to start a recipe, or shows why it cannot start. Returns whether a request was sent.</summary>
    public bool TryStart(ProductInformationPage recipe, Action onAccepted, Action onFailed)
    {
        // The checks below would otherwise use a snapshot up to 0.25 seconds old.
        RefreshQueue();
        if (!recipe.IsManufacture || !state.IsFreeProductionQueue)
        {
            // If both conditions fail, the missing payment is named, not the full queue.
            SetQueueFullRtTs(recipe.IsManufacture ? "queueFull" : "conditionsIsNot");
            return false;
        }
        Cues.Play("materialsDropSound");
        var mode = TutorialManager.IsTutorial ? StartInTutorial : state.IsQueueWait ? StartWaiting : StartNow;
        // The caller's action runs first, then the refresh.
        return Requests.Send(this, Player.Counted(SocketMessage.Net_StartMakingRecipes, recipe.Id, mode),
            onAccepted + RefreshQueue, onFailed);
    }

    /// <summary>Ends the pointing at an ordered product.</summary>
    public void OrderJumpToInformationPageHide()
    {
        recipes.WantedProduct = null;
        orderJumpToInformationPage.SetActive(false);
    }

    /// <summary>Scrolling to the ordered product needs the layout, which the panel has only once it is shown.</summary>
    protected override void Start()
    {
        if (areaName != "") OrderProductIdInit();
    }

    /// <summary>
    /// Otherwise the next panel would point at the same product again.
    /// </summary>
    protected override void OnDestroy() => ServiceUpManage.instance?.CurOrderJumpToManufacture.Initialize();

    QueueState ReadState() => new(Player.GetRegion(areaName)!);

    void OrderProductIdInit()
    {
        if (Hud.CurOrderJumpToManufacture is not { isJumpTo: true } jump) return;
        if (new GoodsInfo(jump.productId).Recipe is not { } recipe) return;
        recipes.PointAt(recipe);
        // A recipe of level 1 is pointed at without a note.
        if (recipe.Level != 1) orderJumpToInformationPage.Init(recipe, recipes);
    }

    /// <summary>Fills the slots and the places for finished goods. Of the locked slots only the next is visible.</summary>
    void QueueDataRefresh()
    {
        foreach (var (slot, box) in line.itemsBoxList.Index())
        {
            // With 3 open slots, boxes 0 to 2 are usable, box 3 shows its price and the rest are
            // hidden; without a next price box 3 is hidden too.
            if (slot < state.OpenSlots) box.Show(state.Queued.ElementAtOrDefault(slot));
            else if (slot == state.OpenSlots && state.NextSlotPrice is { } price) box.ShowLocked(price, ProductionCasingOnClick);
            else box.Object.SetActive(false);
        }
        foreach (var (place, box) in completeAreaList.Index()) box.Show(state.Finished.ElementAtOrDefault(place));
    }

    /// <summary>Moves the finished product out and the queue up.</summary>
    void ProduceNextOne()
    {
        line.ManufacturingProcessUptate(state.Queued.Count);
        // The newest goods lie in the last filled place; if there is no box for it, nothing flies.
        completeAreaList.ElementAtOrDefault(state.Finished.Count - 1)
            ?.ArriveFrom(DeliverySeconds, delay: 0, line.itemsBoxList[0].Transform.Position);
    }

    void SetQueueFullRtTs(string text)
    {
        queueFullRtTxt.Text = Format.Text(text);
        queueFullRt.SetActive(true);
        // A timer still running from an earlier tip would hide the new one too early.
        tipTimer?.Stop();
        tipTimer = After(TipSeconds, () => queueFullRt.SetActive(false));
    }

    /// <summary>One request collects everything that is finished.</summary>
    void FinishedProductOnClick()
    {
        // Kept for the callback, because polls replace state while the request is under way.
        if (state.Finished is not { Count: > 0 } finished) return;
        TutorialManager.Notify(Msg.TutorialGainProduce);
        Requests.Send(this, Player.Counted(SocketMessage.Net_GetProduction, curAreaId, "-1"),
            () => FinishedProductRuturn(finished));
    }

    void FinishedProductRuturn(IEnumerable<ProductInformationPage> collected)
    {
        Cues.Play("getMaterialsSound");
        // Zip ends with the shorter list, so goods without a box fly no icon.
        foreach (var (recipe, box) in collected.Zip(completeAreaList))
            Hud.RewardGoodsEffectInit(box.Transform.Position, Hud.uiMainInterface.warehouseRt.Position, recipe.Product.Icon);
        RefreshQueue();
    }

    void AtOnceCompleteOnClick()
    {
        // The finish time is fixed at the tap, so the request names the run that was shown, while
        // the price is read anew from state.
        var finish = $"{state.FinishTime}";
        costConfirmationPage = CostConfirmationPage.Ask(this, () => state.FinishPrice,
            Format.Text("stepUpProduction", state.Queued[0].name),
            () => Requests.Send(this, Player.Counted(SocketMessage.Net_AtOnceFinish, curAreaId, finish), RefreshQueue));
    }

    void ProductionCasingOnClick() => CostConfirmationPage.Ask(this, () => state.NextSlotPrice ?? 0, Format.Text("addQueue"),
        () => Requests.Send(this, Player.Counted(SocketMessage.Net_BuyProductionQueue, curAreaId), ProductionCasingReturn));

    void ProductionCasingReturn()
    {
        Cues.Play("newSlotSound");
        // Refreshed first so that OpenSlots counts the bought slot: when it goes from 3 to 4, the
        // effect plays on box 3.
        RefreshQueue();
        OneShotEffects.Play("EFF_goods_unlock", line.itemsBoxList[state.OpenSlots - 1].Transform, Vector3.Zero, seconds: 1);
    }
}
