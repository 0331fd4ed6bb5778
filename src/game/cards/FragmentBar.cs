using Quarnel.Engine;

namespace Quarnel;

/// <summary>The fragments that the player holds of a card, against those that its next step costs.</summary>
public sealed class FragmentBar : Component
{
    const int GrayFragment = 4;

    public Image fill = null!, icon = null!;
    public Label countText = null!;

    /// <summary>Whether the count is written "(3/5)".</summary>
    public bool InBrackets { get; set; }

    public void Show(CardInfo card)
    {
        var isComplete = card.NextStep == CardStep.None;
        var count = $"{Format.Abbreviated(card.Fragments)}/{card.Price}";
        countText.Text = isComplete ? Format.Text("CardMaxLevel") : InBrackets ? $"({count})" : count;
        fill.FillAmount = TaskViews.Fraction(card.Fragments, card.Price);
        fill.Skin = AreaContext.FindSkin(isComplete ? "barGold" : card.CanAdvance ? "barGreen" : "barBlue");
        icon.ShowSprite($"kp_icon_07_suipian0{(card.IsActivated ? card.Stage : GrayFragment)}");
    }
}
