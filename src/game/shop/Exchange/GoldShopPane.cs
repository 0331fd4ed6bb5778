/*
 * Fills two grids from the "Shop" rows of type "1" and "2", and shows a bobbing arrow while there
 * is more to scroll to. Show draws both grids through ShowTiles, which hands each row over with
 * its index. Buying a brick is left to the callback given to Show.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The exchange page's list of diamond packs and gold bricks, from the table "Shop".</summary>
public sealed class GoldShopPane : Component, IUpdate
{
    const string DiamondPack = "1", GoldBrick = "2";
    const float ArrowBobDistance = 6, ArrowBobSeconds = 0.3f;

    public ScrollView scrollRect = null!;
    public RectTransform packGrid = null!, brickGrid = null!;

    /// <summary>Points at the tiles below the visible ones.</summary>
    public RectTransform jiantouRt = null!;

    public void Show(Action<RowData> onBuyGold)
    {
        ShowTiles(packGrid, DiamondPack, (tile, pack, index) => tile.ShowDiamondPack(
            // The first picture of the series is the free box.
            $"vq2_shop_icon_009_goumazunshi{index + 2}", pack.Int("num"), Price(pack), pack.Text("purchaseId")));
        // Pictures count from 1, so index 0 takes the one ending in "01". The cast drops any
        // fraction of the price: 9.9 becomes 9.
        ShowTiles(brickGrid, GoldBrick, (tile, brick, index) => tile.ShowGoldBrick(
            $"exchangemall_store_icon_gold_0{index + 1}", brick.Int("num"), (int)Price(brick), () => onBuyGold(brick)));
    }

    /// <summary>
    /// Both conditions are needed: a list that fits has nothing below, and a longer one is at its
    /// end once the position reaches 0.
    /// </summary>
    public void Update() =>
        jiantouRt.Object.SetActive(scrollRect.Content.Size.Y > scrollRect.Viewport.Size.Y && scrollRect.NormalizedPosition.Y > 0);

    /// <summary>
    /// One bob takes 0.6 seconds: 0.3 to move 6 units and 0.3 to return.
    /// </summary>
    protected override void Start() => jiantouRt
        .MoveAnchored(jiantouRt.AnchoredPosition - new Vector2(0, ArrowBobDistance), ArrowBobSeconds)
        .Loops(Tween.Forever, backAndForth: true);

    static float Price(RowData row) => row.Localized("price_").ToFloat();

    void ShowTiles(RectTransform grid, string type, Action<DiamondBuyingItem, RowData, int> show) => grid.ShowRows(
        Tables.Rows("Shop", "type", type).Index(), (DiamondBuyingItem tile, (int Index, RowData Row) each) =>
        {
            show(tile, each.Row, each.Index);
            tile.AddSparkle(scrollRect.Viewport, isMany: each.Index > 0);
        }, "diamondBuyingItem");
}
