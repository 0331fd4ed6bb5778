/*
 * Draws the mall whose sceneId is the current map's, and sends purchases and restocks to the
 * server. Refresh rebuilds the tiles when the window's messages arrive, while Update rewrites only
 * the countdown and the restock button in between. Both read the mall afresh through alpsMallData,
 * which is null if the map has none. Sounds and flying goods follow only after the server has
 * accepted a request.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.ShopContext;

namespace Quarnel;

/// <summary>The current map's mall: materials for cash or diamonds, and new offers after a countdown or for diamonds.</summary>
public sealed class SpecialShopInterface : Window, IUpdate
{
    const string FreeRefresh = "1", DiamondRefresh = "2";
    const float CountdownIntervalSeconds = 0.5f;

    public MallPager pager = null!;
    public Label timeText = null!, diamondSumText = null!, refreshesLeftText = null!;
    public Button operationPartButton = null!;
    public SceneObject costDataRt = null!, freeTag = null!, emptyNote = null!;

    MaterialInformationDetails materialDetails = null!;
    List<SpecialShopItem> tiles = [];
    IReadOnlyList<int> shownOffers = [];
    float timeCount;

    static AlpsMallData? alpsMallData => Player.curAlpsMallData.Find(mall => mall.sceneId == Player.m_mapId);

    static float SecondsToFreeRefresh => alpsMallData?.refreshTime ?? 0;

    static int RefreshesToday => alpsMallData?.DiamondRefreshesOn(Player.ServerNow) ?? 0;

    /// <summary>
    /// Clamped so that a count above the daily maximum gives 0, the value OperationPartOnClick
    /// tests for.
    /// </summary>
    static int RefreshesLeft => Math.Max(0, Prices.MaxMallRefreshesPerDay - RefreshesToday);

    public void Update()
    {
        timeCount += World.Time.RealDelta;
        // Rewriting the texts twice a second is enough for a clock in seconds.
        // DiamondRefreshUpdate resets timeCount itself, so a Refresh also restarts the interval.
        if (timeCount >= CountdownIntervalSeconds) DiamondRefreshUpdate();
    }

    public override void Refresh()
    {
        var offers = alpsMallData is { } mall ? MallOffer.In(mall) : [];
        tiles = pager.contentRt.ShowRows(offers, (SpecialShopItem tile, MallOffer offer) =>
            tile.DataInit(offer, itemOnClick: () => ItemOnClick(offer)));
        emptyNote.SetActive(tiles.Count == 0);
        DiamondRefreshUpdate();
        // A purchase changes haveBoughtId but not haveId, so the tiles above are redrawn while the
        // player stays on the same page. Only a changed list of ids goes on to return to the first
        // page and pop the tiles in.
        if (alpsMallData == null || alpsMallData.haveId.SequenceEqual(shownOffers)) return;

        shownOffers = alpsMallData.haveId;
        pager.PageSetupInit(tiles.Count);
        foreach (var tile in tiles) tile.PopIn();
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        materialDetails = MaterialInformationDetails.Create(this);
        operationPartButton.Clicked = OperationPartOnClick;
        RefreshOn(Msg.UpdateMapValue, Msg.ServerReturn);
    }

    [HudAction("SpecialShopButton")]
    [HudAction("DockMarketButton")]
    static void OpenFromHud() => Windows.Open<SpecialShopInterface>();

    void DiamondRefreshUpdate()
    {
        timeCount = 0;
        var isFree = SecondsToFreeRefresh <= 0;
        // Rounded up, so 0.4 seconds left still reads as 1 and the clock reaches zero only when
        // the refresh is free.
        timeText.Text = Format.Clock(Math.Ceiling(SecondsToFreeRefresh));
        diamondSumText.Text = Format.Number(Prices.MallRefreshPrice(RefreshesToday));
        refreshesLeftText.Text = isFree ? Format.Text("mallFreeReady") : Format.Text("mallRefreshesLeft", RefreshesLeft);
        freeTag.SetActive(isFree);
        costDataRt.SetActive(!isFree && RefreshesLeft > 0);
    }

    void OperationPartOnClick()
    {
        // The free case comes first, so an ended countdown restocks even when the day's diamond
        // refreshes are used up.
        if (SecondsToFreeRefresh <= 0) Restock();
        else if (RefreshesLeft == 0) CostConfirmationPage.Notify(this, Format.Text("refreshIsFull"));
        else
            CostConfirmationPage.Ask(this, () => Prices.MallRefreshPrice(RefreshesToday), Format.Text("refreshMarket"), Restock,
                title: "refreshMarketTex");
    }

    /// <summary>The countdown may have ended while the player was confirming; the refresh is then free.</summary>
    void Restock() => Send(
        Player.Counted(SocketMessage.Net_AlpsMallInit, SecondsToFreeRefresh <= 0 ? FreeRefresh : DiamondRefresh, Player.m_mapId),
        onAccepted: RefreshReturn);

    static void RefreshReturn() => Cues.Play("restockSound");

    /// <summary>
    /// A map without trucks gets its materials only here, so a tile that is too dear asks the server, whose refusal names what is
    /// missing.
    /// </summary>
    void ItemOnClick(MallOffer offer)
    {
        // With trucks, a tile that is too dear opens the material's details. An affordable cash
        // offer is bought at once, and only an affordable diamond offer asks for confirmation.
        if (!offer.IsAffordable && !StarLevels.HasTrucks(Player.m_mapId)) Buy(offer);
        else if (!offer.IsAffordable) materialDetails.SetData(offer.Goods.Id);
        else if (!offer.CostsDiamonds) Buy(offer);
        else CostConfirmationPage.Ask(this, () => offer.Price, Format.Text("onPurchase"), () => Buy(offer), "purchaseTitleTex");
    }

    /// <summary>
    /// The slot identifies the offer to the server and also indexes tiles. That list is read when
    /// the acceptance arrives, so the picture comes from the tiles as last rebuilt.
    /// </summary>
    void Buy(MallOffer offer) => Send(
        Player.Counted(SocketMessage.Net_AlpsMallBuy, offer.CostsDiamonds ? "1" : "0", Player.m_mapId, $"{offer.Slot}"),
        onAccepted: () => BuyReturn(tiles[offer.Slot].goodsIco));

    static void BuyReturn(Image goods)
    {
        Cues.Play("uiSelect");
        FlyToWarehouse(goods.Rect, goods.Sprite);
    }
}
