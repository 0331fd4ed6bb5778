using Quarnel.Engine;

namespace Quarnel;

/// <summary>The buy button of a pack that is sold once, and the mark that replaces it.</summary>
public sealed class PackButton : Component
{
    public ShopButton buyButton = null!;
    public SceneObject haveToBuyIco = null!;

    bool wasOffered;

    public void Show(StoreProduct pack, bool isBought)
    {
        buyButton.Show(null, ShopContext.StorePrice(pack.Price));
        buyButton.Clicked = () => AdManager.Instance.BuyButtonClick(pack.ProductId);
        buyButton.Object.SetActive(!isBought);
        haveToBuyIco.SetActive(isBought);
        if (isBought && wasOffered) Celebrate();
        wasOffered = !isBought;
    }

    void Celebrate()
    {
        Flight.Pulse(haveToBuyIco.Rect);
        Hud.EffCaidaiInit();
        Cues.PlayClip("ui_win_resource");
    }
}
