using Quarnel.Engine;

namespace Quarnel;

/// <summary>One kind of goods in the warehouse, with its stock.</summary>
public sealed class WarehouseGoodsItem : Component
{
    public Image goodsIco = null!;
    public Label nameText = null!, sumTex = null!;

    public void SetDataInit(GoodsInfo goods, Action onTap)
    {
        goodsIco.Sprite = goods.Icon;
        nameText.Text = goods.Name;
        sumTex.Text = "×" + Format.Abbreviated(goods.Held);
        Get<Button>()!.Clicked = onTap;
    }
}
