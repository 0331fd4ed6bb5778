using Quarnel.Engine;

namespace Quarnel;

/// <summary>An icon with an amount, such as "×3".</summary>
public sealed class RewardSlot : Component
{
    public Image icon = null!;
    public Label count = null!;

    /// <summary>Stands before the amount.</summary>
    public string Times { get; set; } = "×";

    /// <summary>An unknown sprite shows no icon.</summary>
    public void Show(string sprite, long amount)
    {
        icon.ShowSprite(sprite);
        icon.Object.SetActive(icon.Sprite != null);
        count.Text = Times + Format.Number(amount);
    }
}
