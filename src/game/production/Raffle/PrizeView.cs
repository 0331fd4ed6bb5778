using Quarnel.Engine;

namespace Quarnel;

/// <summary>A prize of the wheel with its picture and amount.</summary>
public sealed class PrizeView : Component
{
    public Image icon = null!;
    public Label amountText = null!;
    public Label? nameText, descriptionText;

    public void Show(WonPrize prize)
    {
        icon.ShowSprite(prize.Sprite);
        amountText.Text = prize.AmountText;
        nameText?.Text = prize.Name;
        descriptionText?.Text = Format.Text($"raffleHelp{prize.Segment}");
    }
}
