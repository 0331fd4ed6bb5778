/*
 * Fills one mall tile from an offer and animates its entrance. DataInit wires the click, writes
 * the goods and price, then lets SetSellOutState choose the card's final look. PopIn touches only
 * the icon's scale.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A tile of the mall. The whole tile is its button.</summary>
public sealed class SpecialShopItem : Component
{
    const float PopInScale = 0.3f, PopInSeconds = 0.5f;

    public Image goodsIco = null!, costIco = null!, pricePlate = null!;
    public Label nameText = null!, sumTex = null!, stockText = null!, diamondsTex = null!;
    public SceneObject sellOutRt = null!;

    public void DataInit(MallOffer offer, Action itemOnClick)
    {
        var button = Get<Button>()!;
        button.Clicked = itemOnClick;
        // Only a sold-out offer blocks the click. One that the player cannot afford gets a gray
        // price plate but still calls itemOnClick.
        button.Interactable = !offer.isSellOut;
        goodsIco.Sprite = offer.Goods.Icon;
        nameText.Text = offer.Goods.Name;
        sumTex.Text = $"×{offer.Count}";
        stockText.Text = Format.Text("mallStock", Format.Abbreviated(offer.Goods.Held));
        costIco.ShowSprite(offer.CostsDiamonds ? "diamond" : CashIcon);
        diamondsTex.Text = Format.Number(offer.Price);
        pricePlate.Object.SetGray(!offer.IsAffordable);
        SetSellOutState(offer.isSellOut);
    }

    public void PopIn()
    {
        goodsIco.Transform.LocalScale = new(PopInScale);
        // OutBack overshoots, so the icon grows from 0.3 to slightly beyond full size, then
        // settles at 1.
        goodsIco.Transform.ScaleTo(1, PopInSeconds).Ease(Eases.OutBack);
    }

    void SetSellOutState(bool isSoldOut)
    {
        Get<Image>()!.Skin = FindSkin(isSoldOut ? "doneCard" : "plainCard");
        goodsIco.Object.SetGray(isSoldOut);
        pricePlate.Object.SetActive(!isSoldOut);
        sellOutRt.SetActive(isSoldOut);
    }
}
