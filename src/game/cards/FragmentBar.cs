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

    public void Show(CardInfo card) => Show(card, card.Fragments);

    /// <summary>Fills the bar with fragments that the player has just received.</summary>
    public Tween CountUp(CardInfo card, int received, float seconds)
    {
        var before = Math.Max(0, card.Fragments - received);
        Show(card, before);
        return Tweens.Number(this, before, card.Fragments, seconds, held => Show(card, held));
    }

    void Show(CardInfo card, float held)
    {
        var isComplete = card.NextStep == CardStep.None;
        var count = $"{Format.Abbreviated((int)held)}/{card.Price}";
        countText.Text = isComplete ? Format.Text("CardMaxLevel") : InBrackets ? $"({count})" : count;
        fill.FillAmount = held >= card.Price ? 1 : held / card.Price;
        fill.Skin = FindSkin(isComplete ? "barGold" : held >= card.Price ? "barGreen" : "barBlue");
        icon.ShowSprite($"kp_icon_07_suipian0{(card.IsActivated ? card.Stage : GrayFragment)}");
    }
}
