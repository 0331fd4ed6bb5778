using Quarnel.Engine;

namespace Quarnel;

/// <summary>One input of a recipe: an icon and a count.</summary>
public sealed class MaterialItem : Component
{
    public Image ico = null!;
    public Label needCount = null!;

    public void SetData(Picture? icoSprite, string sum)
    {
        ico.Sprite = icoSprite;
        needCount.Text = "×" + sum;
    }
}
