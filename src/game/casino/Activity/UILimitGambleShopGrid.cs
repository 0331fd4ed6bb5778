/*
 * Fills one shop entry from a StoreProduct: picture, name, the gifts' texts with one on each line,
 * and a buy button that gets the pack and its bought state.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A pack of the activity's shop.</summary>
public sealed class UILimitGambleShopGrid : Component
{
    public Image itemBg = null!;
    public Label nameTxt = null!, introduceTxt = null!;
    public PackButton buyBtn = null!;

    public void InitGridData(StoreProduct pack, bool isBought)
    {
        itemBg.ShowSprite(pack.Picture);
        nameTxt.Text = pack.Name;
        introduceTxt.Text = string.Join('\n', pack.Gifts.Select(gift => gift.Text));
        buyBtn.Show(pack, isBought);
    }
}
