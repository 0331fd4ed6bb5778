/*
 * Redraws the order board at short intervals: Update calls Refresh, which reads the orders again
 * and shows either the details or the wait of the one at CurSendId. The buttons send requests for
 * that order and leave the order data alone, so results appear with a later refresh. Which note an
 * order is pinned to is kept in hideId and in the saved UI data, so that it lasts beyond this
 * window.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The order board. The player ships the selected order, deletes it, or ends the wait that a deletion causes.</summary>
public sealed class OrderInterface : Window, IUpdate
{
    const float RefreshSeconds = 0.25f;

    public OrderTask[] orderTasksRt = [];
    public OrderDetails details = null!;
    public RectTransform giftBoxRt = null!;
    public SceneObject refreshTimeBgRt = null!, truckProgress = null!;
    public Button shipmentsButton = null!, refreshButton = null!, refreshTimeEndBut = null!, warehouseButton = null!;
    public Label timeText = null!, refreshDiamondTex = null!, trucksText = null!;
    public Image truckProgressBarIco = null!;

    OrderInfo[] orders = [];
    /// <summary>
    /// The index is an order's position on the board, the value the index of its note in
    /// orderTasksRt.
    /// </summary>
    int[] hideId = [];
    double nextRefresh;

    /// <summary>The building material that the player came for, or "".</summary>
    public string buildingMaterialsId { get; set; } = "";

    public int CurSendId { get; private set; }

    static TruckFleet Trucks => new(Map);

    /// <summary>The price of ending a wait.</summary>
    static int curRefreshDiamond => Tables.Cost(CostRow.EndOrderWaitPrice);

    public void Update()
    {
        if (IsOpen && World.Time.RealNow >= nextRefresh) Refresh();
    }

    public override void Refresh()
    {
        // A refresh caused by a tap restarts the interval too.
        nextRefresh = World.Time.RealNow + RefreshSeconds;
        GetData();
        GiftBoxDataInit();
        // Has to run before ShowOrder, which reads from truckProgress whether the ship button gets
        // a label.
        SetTruckProgressBarState();

        // The selection can lie past the end of the list; order is then null and both the details
        // and the wait are hidden.
        var order = orders.ElementAtOrDefault(CurSendId);
        details.Object.SetActive(order is { isRefreshTime: false });
        refreshTimeBgRt.SetActive(order is { isRefreshTime: true });
        if (order is { isRefreshTime: true }) ShowWait(order);
        else if (order != null) ShowOrder(order);
    }

    protected override void OnOpen()
    {
        TutorialManager.Notify(Msg.TutorialOpenUI);
        Closing += NotifyTutorialOfClose;
        this.LiftCounters();
        shipmentsButton.Clicked = ShipmentsOnClick;
        refreshButton.Clicked = RefreshOnClick;
        refreshTimeEndBut.Clicked = RefreshTimeEndOnClick;
        refreshButton.Interactable = warehouseButton.Interactable = !TutorialManager.IsTutorial;
        warehouseButton.Clicked = GotoWarehouseProduction;
        // Reading the slots takes a random source, so the result is saved at once to keep the
        // notes in place for the next opening.
        SaveHideId(OrderSlots.Read(Saved.orderIndex, orderTasksRt.Length, World.Random));
        if (buildingMaterialsId != "" && !TutorialManager.IsTutorial) IsHaveBuildingMaterial();
    }

    [HudAction("TrucksButton")]
    static void OpenFromHud(ServiceUpManage hud) => hud.OrderInterfaceInit("");

    [HudAction("LockedTrucks")]
    static void ExplainLock(ServiceUpManage hud) => hud.FunctionNotOpen(Format.Text("ordersLocked"));

    static void NotifyTutorialOfClose() => TutorialManager.Notify(Msg.TutorialCloseUI);

    void IsHaveBuildingMaterial()
    {
        var wanted = new GoodsInfo(buildingMaterialsId);
        // Slots that are still waiting are skipped, since their order cannot be shipped. GoodsInfo
        // is a record struct holding just an id, so == compares ids.
        var jumpOrder = Array.Find(OrderInfo.OnBoard(),
            order => !order.isRefreshTime && order.Rewards.Any(reward => reward.Goods == wanted));
        // SendId doubles as the index into orders, which works because it is the position in the
        // map's order list. If no order gives the material, the selection stays as it was.
        if (jumpOrder != null) CurSendId = jumpOrder.SendId;
        else CostConfirmationPage.Notify(this, Format.Text("orderNoneGives", wanted.Name));
    }

    void SaveHideId(int[] slots)
    {
        hideId = slots;
        Saved.orderIndex = OrderSlots.Write(slots);
        UiDataManager.Instance.SaveDataToSettingsStore();
    }

    void SendTaskOnClick(int sendId)
    {
        Cues.Play("uiSelect");
        CurSendId = sendId;
        Refresh();
    }

    void ShowOrder(OrderInfo order)
    {
        details.RefreshOrderInformation(order, buildingMaterialsId, OrderItemOnClick);
        // While a truck is awaited, the progress bar replaces the label. Otherwise the label tells
        // what a tap does: ship the order, or go to a missing material.
        var label = truckProgress.ActiveSelf ? "" : Format.Text(order.isEnoughMaterial ? "sendTex" : "gotoTex");
        shipmentsButton.Get<Label>()!.Text = label;
    }

    void ShowWait(OrderInfo order)
    {
        // Rounded up, so 0.4 seconds left still shows as one second and a running wait does not
        // read zero.
        timeText.Text = Format.Clock(Math.Ceiling(order.WaitSeconds));
        refreshDiamondTex.Text = Format.Number(curRefreshDiamond);
        refreshTimeEndBut.Interactable = Player.m_diamondNum >= curRefreshDiamond;
    }

    /// <summary>With all trucks out, the ship button follows the one that returns first.</summary>
    void SetTruckProgressBarState()
    {
        var trucks = Trucks;
        // Set only while no truck is free, so the progress bar and an enabled ship button exclude
        // each other.
        var awaited = trucks.FindFreeTruchIndex == null ? trucks.FirstToReturn : null;
        // Free trucks out of all: with 3 trucks and 1 under way it reads "2/3". Max keeps the
        // first figure from falling below zero.
        trucksText.Text = $"{Math.Max(0, trucks.truckSum - trucks.GetInTransitTrucksSum())}/{trucks.truckSum}";
        shipmentsButton.Interactable = trucks.FindFreeTruchIndex != null;
        truckProgress.SetActive(awaited != null);
        if (awaited != null) truckProgressBarIco.FillAmount = awaited.Progress;
    }

    void GiftBoxDataInit() => giftBoxRt.ShowRows(
        GiftBoxRecipe.All().Select(box => box.Recipe.Product).Where(box => box.Held > 0),
        (AmountChip chip, GoodsInfo box) => chip.Show(box.Icon, Format.Abbreviated(box.Held)));

    void GotoWarehouseProduction()
    {
        Close();
        GoodsSources.LookAtStorehouse();
        Hud.WarehouseInterfaceInit();
    }

    /// <summary>Deletes the selected order.</summary>
    void RefreshOnClick() => SendForSelected(SocketMessage.Net_DelOneOrderData, "uiDelete");

    void RefreshTimeEndOnClick() => SendForSelected(SocketMessage.Net_EndWaitTime, "restockSound");

    void SendForSelected(string code, string cue)
    {
        // The sound depends on the result of Send, so a refused request stays silent.
        if (Send(Player.Counted(code, Player.m_mapId, $"{CurSendId}"))) Cues.Play(cue);
    }

    void ShipmentsOnClick()
    {
        Cues.Play("uiSend");
        var order = orders[CurSendId];
        if (!order.isEnoughMaterial)
        {
            // Leads to the first need that is short: with the first material in stock and the
            // second and third missing, it goes to the second.
            OrderItemOnClick(order.Needs.First(need => !need.IsHeld).Goods);
            return;
        }
        // The button's state dates from the last refresh, so the free truck is looked up again at
        // the tap.
        if (Trucks.FindFreeTruchIndex is not { } truck) return;
        var isTutorial = TutorialManager.IsTutorial ? "1" : "0";
        // The callback holds the order from the moment of the tap, because the selection and the
        // list may have changed by the time it runs.
        Send(Player.Counted(SocketMessage.Net_OrderTransport, Player.m_mapId, $"{order.SendId}", $"{truck}", isTutorial),
            onAccepted: () => ShipmentsReturn(order));
    }

    /// <summary><see cref="TruckSchedule"/> starts the truck, so that it also leaves when this window is gone.</summary>
    void ShipmentsReturn(OrderInfo shipped)
    {
        SaveHideId(OrderSlots.RefreshOrder(hideId, orders.Length, shipped.SendId));
        GoodsSources.LookAtStorehouse();
        // Zip stops at the shorter list, so a reward without a chip gets no effect. The effects
        // start at the chips' positions, which are read before the window closes.
        foreach (var (reward, chip) in shipped.Rewards.Zip(details.materialRt))
            Hud.RewardGoodsEffectInit(chip.icon.Transform.Position, Hud.uiMainInterface.warehouseRt.Position, reward.Goods.Icon);
        Close();
    }

    /// <summary>Reads the orders and puts them on their notes.</summary>
    void GetData()
    {
        orders = OrderInfo.OnBoard();
        // With hideId [2, 0], order 0 goes on note 2 and order 1 on note 0. An entry beyond the
        // last order hides its note, and a note that no entry names is left untouched.
        foreach (var (sendId, slot) in hideId.Index())
        {
            var card = orderTasksRt[slot];
            card.Object.SetActive(sendId < orders.Length);
            if (sendId < orders.Length) card.Show(orders[sendId], sendId == CurSendId, () => SendTaskOnClick(sendId));
        }
    }

    /// <summary>
    /// Passes this window along so that GoTo closes it only if the source can be reached; otherwise
    /// the board stays open under the tip.
    /// </summary>
    void OrderItemOnClick(GoodsInfo goods) => GoodsSources.GoTo(goods, this);
}
