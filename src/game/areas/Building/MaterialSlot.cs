using Quarnel.Engine;

namespace Quarnel;

/// <summary>A material on the build page, with the stock against the need.</summary>
public sealed class MaterialSlot : Component
{
    public Image icon = null!;
    public Label countText = null!;
    public SceneObject tick = null!, plus = null!;
    public Button button = null!;

    /// <param name="onTap">Leads to the material's source; null while there is none.</param>
    public void Show(GoodsAmount need, Action? onTap)
    {
        Get<Image>()!.Skin = FindSkin(need.IsHeld ? "slot" : "slotShort");
        icon.Sprite = need.Goods.Icon;
        countText.Text = Format.Stock(need.Goods.Held, need.Count);
        tick.SetActive(need.IsHeld);
        plus.SetActive(!need.IsHeld && onTap != null);
        button.Object.SetActive(onTap != null);
        button.Clicked = onTap;
    }
}
