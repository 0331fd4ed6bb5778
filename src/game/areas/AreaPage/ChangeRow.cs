using Quarnel.Engine;

namespace Quarnel;

/// <summary>A value of a facility and, if it changes, its value at the next level.</summary>
public sealed class ChangeRow : Component
{
    public Image icon = null!;
    public Label captionText = null!, valueText = null!, nextText = null!;
    public SceneObject chevron = null!;

    /// <param name="caption">The name of a UI text.</param>
    public void SetCaption(string sprite, string caption)
    {
        icon.ShowSprite(sprite);
        captionText.Text = Format.Text(caption);
    }

    /// <param name="isCost">A rise is bad for the player.</param>
    /// <param name="isShort">The player cannot afford the rise.</param>
    public void Show(double value, double next, bool isCost = false, bool isShort = false)
    {
        Get<Image>()!.Skin = FindSkin(isShort ? "slotShort" : "plainCard");
        valueText.Text = Number(value);
        nextText.Text = isShort ? AreaColors.Short(Number(next)) : isCost ? Number(next) : AreaColors.Good(Number(next));
        chevron.SetActive(next != value);
        nextText.Object.SetActive(next != value);
    }

    /// <summary>Small earnings rise in fractions.</summary>
    static string Number(double value) => value < 1000 ? Format.Number(value) : Format.Abbreviated(value);
}
