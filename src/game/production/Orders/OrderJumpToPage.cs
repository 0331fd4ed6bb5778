using Quarnel.Engine;

namespace Quarnel;

/// <summary>One input of an ordered product, with a tick or a button that leads to its recipe.</summary>
public sealed class OrderJumpToPage : Component
{
    public Image icoImg = null!;
    public Label sumValTest = null!;
    public Button coToButton = null!;
    public SceneObject adequateIcoRt = null!;

    public void Init(Picture? icon, string amount, bool isEnough, Action? onGoTo)
    {
        icoImg.Sprite = icon;
        sumValTest.Text = amount;
        adequateIcoRt.SetActive(isEnough);
        coToButton.Object.SetActive(!isEnough && onGoTo != null);
        coToButton.Clicked = onGoTo;
    }
}
