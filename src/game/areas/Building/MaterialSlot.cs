using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>A material on the build page, with the stock against the need.</summary>
public sealed class MaterialSlot : Component
{
    public Image icon = null!;
    public Label countText = null!;
    public SceneObject tick = null!, plus = null!;
    public Button button = null!;

    /// <param name="onTap">Leads to the material's source; null while there is none.</param>
    public void Show(MaterialNeed need, Action? onTap)
    {
        Get<Image>()!.Skin = FindSkin(need.IsMet ? "slot" : "slotShort");
        icon.Sprite = FindSprite(need.Icon);
        countText.Text = Format.Stock(need.Held, need.Count);
        tick.SetActive(need.IsMet);
        plus.SetActive(!need.IsMet && onTap != null);
        button.Object.SetActive(onTap != null);
        button.Clicked = onTap;
    }
}
