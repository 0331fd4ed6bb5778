using Quarnel.Engine;

namespace Quarnel;

/// <summary>The card of a gift pack.</summary>
public sealed class Aditem : Component
{
    static readonly string[] skins = ["shopTealCard", "shopCoralCard", "shopVioletCard"];

    public Image imag = null!;
    public Label nameText = null!;

    /// <summary>The row of the pack's contents.</summary>
    public RectTransform icoRt = null!;
    public PackButton buy = null!;

    /// <param name="position">Its place in the list, which chooses the card's color.</param>
    public void Init(StoreProduct pack, int position)
    {
        Get<Image>()!.Skin = FindSkin(skins[position % skins.Length]);
        imag.ShowSprite(pack.Picture);
        nameText.Text = pack.Name;
        PackGift.ShowAll(icoRt, pack);
        buy.Show(pack, pack.IsBought);
    }
}
