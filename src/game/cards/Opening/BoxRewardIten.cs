using Quarnel.Engine;

namespace Quarnel;

/// <summary>A slot of <see cref="BoxReward"/>. Its item stays hidden until the popup flies it in.</summary>
public sealed class BoxRewardIten : Component
{
    public RectTransform item = null!;
    public Image icon = null!;
    public Label amountText = null!;

    public void Show(Picture? picture, string amount)
    {
        item.Object.SetActive(false);
        icon.Sprite = picture;
        amountText.Text = amount;
    }
}
