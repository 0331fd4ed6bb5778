/*
 * Fills one entry with the icon found through the item id and the count as given, so 3 reads "×3".
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One product on the banner <see cref="GetRawProduct"/>.</summary>
public sealed class FinishedProductItem : Component
{
    public Image finishedProductIco = null!;
    public Label finishedSumTex = null!;

    public void SetFinishedProductItemData(int itemId, int count)
    {
        finishedProductIco.Sprite = new GoodsInfo(itemId).Icon;
        finishedSumTex.Text = $"×{count}";
    }
}
