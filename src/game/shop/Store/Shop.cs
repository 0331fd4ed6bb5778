/*
 * Fills one scrolling list with the shop's sections and brings the player to the right one. OnOpen
 * sets the titles, handlers and message subscriptions; Refresh rebuilds the pack and diamond rows
 * and hides the sections that stay empty. Init only chooses where to scroll and leaves the
 * movement to SectionTabs, which also holds the current tab. The first diamond tile is claimed
 * with a request of its own, while the other tiles are sold at a price.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The values are the tab numbers that other windows pass to the shop's openers.</summary>
public enum ShopTab
{
    /// <summary>
    /// Each value is also an index into the tabButtons and sections arrays of SectionTabs, so a
    /// change of order here needs the same change in both arrays.
    /// </summary>
    Chests,
    Diamonds,
    CardBoxes,
    GiftPacks,
}

/// <summary>One list with the time chests, gift packs, diamond packs and card boxes, and tabs that scroll to them.</summary>
public sealed class Shop : Window
{
    static readonly string[] diamondBoxRequest = [SocketMessage.Net_AdDiamondBox, "1"];

    public SectionTabs tabs = null!;
    public AdSpecialAwards adSpecialAwards = null!;
    public CardBoxRow cardBoxes = null!;
    public RectTransform packList = null!, diamondGrid = null!;
    public TitleItem diamondTitle = null!, cardBoxTitle = null!;

    public ShopTab curIndex => (ShopTab)tabs.Current;

    /// <summary>Shows the requested tab. Without a request, a player who can pay a card box sees the boxes.</summary>
    /// <param name="isCardSkip">Whether the card boxes wobble to attract attention.</param>
    public void Init(bool go, int index, bool isCardSkip)
    {
        if (isCardSkip) cardBoxes.Wobble();
        // The index counts only when go is true. With go false, even index 0 can lead to
        // CardBoxes.
        if (go) GOClickButton((ShopTab)index);
        else GOClickButton(DotConditions.ShopGetCard() ? ShopTab.CardBoxes : ShopTab.Chests);
    }

    public void GOClickButton(ShopTab tab) => tabs.ScrollTo((int)tab);

    public void BackOnClick() => Close();

    public override void Refresh()
    {
        adSpecialAwards.Refresh();
        var packs = packList.ShowRows(StoreProduct.GiftPacks.Index(),
            (Aditem card, (int Index, StoreProduct Pack) each) => card.Init(each.Pack, each.Index));
        var diamonds = diamondGrid.ShowRows<DiamondBuyingItem, (int, StoreProduct)>(
            StoreProduct.DiamondPacks.Index(), ShowDiamonds, "diamondBuyingItem");
        // The section and its tab disappear together, and SectionTabs passes over inactive
        // sections when it follows the list.
        tabs.ShowSection((int)ShopTab.GiftPacks, packs.Count > 0);
        tabs.ShowSection((int)ShopTab.Diamonds, diamonds.Count > 0);
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        cardBoxes.ShowDetails = BoxParticulars.Open;
        diamondTitle.SetItemView(StoreProduct.DiamondPacks.FirstOrDefault()?.Name ?? "");
        cardBoxTitle.SetItemView(Tables.Rows("CardBoxFront").FirstOrDefault().Localized("title_"));
        RefreshOn(Msg.GetOnlinePrizeReturn, Msg.UpdateMapValue, Msg.GetActivityShopData);
        AdManager.OnAdDone(this, AdEventId.DiamondBoxAward, AdDiamondBoxAwardReturn);
    }

    [HudAction("StoreButton"), HudAction("buyIcoButton")]
    static void OpenFromHud(ServiceUpManage hud) => hud.ShopPlanePageInit(go: false, isCardSkip: false, index: 0);

    [HudAction("RapidChangeButton")]
    static void OpenAtGiftPacks(ServiceUpManage hud) => hud.ShopToBx((int)ShopTab.GiftPacks);

    static void AdDiamondBoxAwardReturn() => SocketManager.instance.Resend.Send(diamondBoxRequest);

    void ShowDiamonds(DiamondBuyingItem tile, (int Index, StoreProduct Pack) each)
    {
        var (index, pack) = each;
        // Position alone decides: the row at index 0 becomes the ad box and gets no price or
        // product id, so a pack placed first in the table would not be for sale.
        if (index == 0) tile.ShowAdBox(pack.Picture, SendAdToBuy);
        else tile.ShowDiamondPack(pack.Picture, pack.Diamonds, pack.Price, pack.ProductId);
        tile.AddSparkle(tabs.scrollView.Viewport, isMany: index > 0);
    }

    void SendAdToBuy()
    {
        // Without ads to watch, the claim goes out at once. Otherwise the click only asks for the
        // ad, and AdDiamondBoxAwardReturn sends the same request when the ad is done.
        if (Player.SkipsAds) Send(diamondBoxRequest);
        else AdManager.Instance.AdButtonClick(AdEventId.DiamondBoxAward);
    }
}
