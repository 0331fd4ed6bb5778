using Quarnel.Engine;

namespace Quarnel;

/// <summary>A material that the selected order asks for, with the held and the needed count.</summary>
public sealed class OrderItem : Component
{
    public Image icon = null!;
    public Label countText = null!;
    public SceneObject enoughMark = null!, shortMark = null!;

    public void Show(GoodsAmount need, Action createAction)
    {
        Get<Image>()!.Skin = FindSkin(need.IsHeld ? "slot" : "slotShort");
        icon.Sprite = need.Goods.Icon;
        countText.Text = Format.Stock(need.Goods.Held, need.Count);
        enoughMark.SetActive(need.IsHeld);
        shortMark.SetActive(!need.IsHeld);
        Get<Button>()!.Clicked = createAction;
    }
}
