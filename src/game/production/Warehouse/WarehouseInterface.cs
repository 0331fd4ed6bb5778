/*
 * Shows two tabbed pages and fills the goods list from the materials the player holds. OnOpen
 * gives each tab a call to GoodsPageOnClick, which switches the page, unfolds it and refreshes;
 * the messages registered there ask for later redraws. A tapped goods row opens a sales window
 * that is handed this window, so it can close along with it or send the player back to page 0.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The warehouse: page 0 makes gift boxes, page 1 lists the player's goods for sale.</summary>
public sealed class WarehouseInterface : Window
{
    public const int GiftPage = 0, GoodsPage = 1;
    const float UnfoldSeconds = 0.3f;

    public Toggle[] tabs = [];
    public RectTransform[] pageItem = [];
    public GiftBoxItemPage giftBoxItemPage = null!;
    public RectTransform contentRt = null!;
    public SceneObject roleTsRt = null!;

    /// <summary>
    /// Indexes both pageItem and tabs, so the two arrays must run in the same order.
    /// </summary>
    int curOnClickId = GiftPage;
    Tween? curTween;

    public override void Refresh()
    {
        giftBoxItemPage.Refresh();
        if (curOnClickId == GoodsPage) RefreshWarehouseGoods();
    }

    public void GoodsPageOnClick(int iIndex)
    {
        if (iIndex == curOnClickId) return;
        curOnClickId = iIndex;
        foreach (var (index, page) in pageItem.Index())
        {
            page.Object.SetActive(index == iIndex);
            tabs[index].Set(index == iIndex);
        }
        UnfoldPage();
        Refresh();
    }

    internal void UnfoldPage()
    {
        // Two taps within 0.3 seconds would otherwise leave two tweens running. A page stopped
        // half unfolded starts from zero height when it is next chosen.
        curTween?.Stop();
        pageItem[curOnClickId].LocalScale = new(1, 0, 1);
        curTween = pageItem[curOnClickId].ScaleTo(Vector3.One, UnfoldSeconds).Ease(Eases.OutCubic);
    }

    protected override void OnOpen()
    {
        Hud.uiMainInterface.SetLowerUiState(false);
        this.LiftCounters();
        foreach (var (page, tab) in tabs.Index()) tab.Clicked = () => GoodsPageOnClick(page);
        giftBoxItemPage.Init(this);
        RefreshOn(Msg.CaiPuSuiPianUpDate, Msg.Production);
    }

    protected override void OnDismiss() => Hud.NextAreaOnClick();

    void RefreshWarehouseGoods()
    {
        // Materials with nothing held get no row. Ids are compared as numbers within a kind, so 9
        // comes before 10.
        var stock = Player.MaterialDic.Keys.Select(id => new GoodsInfo(id)).Where(goods => goods.Held > 0)
            .OrderBy(goods => goods.Kind).ThenBy(goods => goods.Id.ToInt());
        var items = contentRt.ShowRows(stock, (WarehouseGoodsItem item, GoodsInfo goods) =>
            item.SetDataInit(goods, () => LinkUpOnClick(goods)));
        roleTsRt.SetActive(items.Count == 0);
    }

    /// <summary>Opens the sales page for the tapped goods.</summary>
    void LinkUpOnClick(GoodsInfo goods) => Windows.Open<WarehouseSalesInterface>(page => page.Init(goods, this));
}
