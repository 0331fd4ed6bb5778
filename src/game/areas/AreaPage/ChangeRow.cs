using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>A value of a facility and, if it changes, its value at the next level.</summary>
public sealed class ChangeRow : Component
{
    public Image icon = null!;
    public Label valueText = null!, nextText = null!;
    public SceneObject chevron = null!;

    /// <param name="isCost">A rise is bad for the player.</param>
    /// <param name="isShort">The player cannot afford the rise.</param>
    public void Show(string sprite, double value, double next, bool isCost = false, bool isShort = false)
    {
        Get<Image>()!.Skin = FindSkin(isShort ? "slotShort" : "plainCard");
        icon.Sprite = FindSprite(sprite);
        valueText.Text = Number(value);
        nextText.Text = isShort ? AreaColors.Short(Number(next)) : isCost ? Number(next) : AreaColors.Good(Number(next));
        chevron.SetActive(next != value);
        nextText.Object.SetActive(next != value);
    }

    /// <summary>Small earnings rise in fractions.</summary>
    static string Number(double value) => value < 1000 ? Format.Number(value) : Format.Abbreviated(value);
}
