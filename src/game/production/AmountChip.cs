/*
 * Shows a picture beside a figure that the caller has already formatted as text.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A small icon with a figure.</summary>
public sealed class AmountChip : Component
{
    public Image icon = null!;
    public Label amountText = null!;

    public void Show(Picture? sprite, string amount)
    {
        icon.Sprite = sprite;
        amountText.Text = amount;
    }
}
