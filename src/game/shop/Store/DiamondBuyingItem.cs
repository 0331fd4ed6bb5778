using Quarnel.Engine;
using static Quarnel.ShopContext;

namespace Quarnel;

/// <summary>A tile of the shop or the exchange page: the free diamond box, a diamond pack or a gold brick.</summary>
public sealed class DiamondBuyingItem : Component
{
    public Image minIco = null!, maxIco = null!;
    public Label minIcoValText = null!, buyValText = null!;
    public ShopButton buyButton = null!;
    public SceneObject freeTag = null!;

    bool isGold, hasSparkle;

    public void ShowAdBox(string picture, Action onOpen)
    {
        var limit = Prices.MaxDiamondBoxesPerDay;
        var left = Math.Max(0, limit - Player.diamondBoxSum);
        ShowGoods(picture, Prices.DiamondsPerBox, gold: false);
        freeTag.SetActive(left > 0);
        buyButton.Show(Player.SkipsAds ? null : "film", $"{left}/{limit}", isUsable: left > 0);
        buyButton.Clicked = onOpen;
    }

    /// <param name="productId">The store's name for the pack.</param>
    public void ShowDiamondPack(string picture, int diamonds, float price, string productId)
    {
        ShowGoods(picture, diamonds, gold: false);
        buyButton.Show(null, StorePrice(price));
        buyButton.Clicked = () => AdManager.Instance.BuyButtonClick(productId);
    }

    /// <param name="price">In diamonds.</param>
    public void ShowGoldBrick(string picture, int gold, int price, Action onBuy)
    {
        ShowGoods(picture, gold, gold: true);
        buyButton.Show("diamond", Format.Number(price), isUsable: price <= Player.m_diamondNum);
        buyButton.Clicked = onBuy;
    }

    /// <summary>Lets the shown goods sparkle. Further calls do nothing.</summary>
    /// <param name="clip">The visible area of the list.</param>
    public void AddSparkle(RectTransform clip, bool isMany)
    {
        if (!hasSparkle) Hud.ShopPropEffectInit(isGold ? 1 : 0, maxIco.Transform, clip, isMany);
        hasSparkle = true;
    }

    void ShowGoods(string picture, int amount, bool gold)
    {
        isGold = gold;
        Get<Image>()!.Skin = FindSkin(gold ? "shopGoldCard" : "shopBlueCard");
        minIco.ShowSprite(gold ? "gold" : "diamond");
        maxIco.ShowSprite(picture);
        minIcoValText.Text = Format.Number(amount);
        buyValText.Text = Format.Text(gold ? "goldText" : "shopDiamond");
        freeTag.SetActive(false);
    }
}
