using Quarnel.Engine;

namespace Quarnel;

/// <summary>The card of a gift pack.</summary>
public sealed class Aditem : Component
{
    static readonly string[] skins = ["shopTealCard", "shopCoralCard", "shopVioletCard"];

    public Image imag = null!;
    public Label nameText = null!;
    public RectTransform gifts = null!;
    public PackButton buy = null!;

    /// <param name="position">Its place in the list, which chooses the card's color.</param>
    public void Init(StoreProduct pack, int position)
    {
        Get<Image>()!.Skin = AreaContext.FindSkin(skins[position % skins.Length]);
        imag.ShowSprite(pack.Picture);
        nameText.Text = pack.Name;
        PackGift.ShowAll(gifts, pack);
        buy.Show(pack, pack.IsBought);
    }
}
