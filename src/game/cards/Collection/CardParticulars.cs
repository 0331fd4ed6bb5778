/*
 * Shows one card and raises it through a single button. The handler is set once, in OnOpen,
 * because it works out the step from the live card when clicked. Refresh redraws the texts,
 * effects and button after the player's data has changed.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One staff card in full, with the button that upgrades or promotes it.</summary>
public sealed class CardParticulars : Window
{
    public Image title = null!;
    public Label titleText = null!, nameText = null!, quality = null!, hint = null!, lv = null!;
    public CardFace face = null!;
    public FragmentBar fragments = null!;
    public RectTransform effects = null!;
    public Button PromotionButton = null!;

    CardInfo card;

    public static CardParticulars? Open(CardInfo card) => Windows.Open<CardParticulars>(popup => popup.card = card);

    public override void Refresh()
    {
        // Only a promotion has its own title; activation and the top level appear under the
        // upgrade title.
        var titleKey = card.NextStep == CardStep.Promote ? "cardPromotion" : "cardUpgrade";
        title.Sprite = Hud.GetLanguageSprite(titleKey);
        titleText.Text = Format.Text(titleKey);
        face.Show(card, card.Stage);
        nameText.Text = card.Name;
        quality.Text = CardStyle.StageAndMap(card);
        hint.Text = card.Front.Localized("dec_");
        lv.Text = CardStyle.LevelText(card.CardLevel);
        lv.Transform.Parent!.Object.SetActive(card.IsActivated);
        fragments.Show(card);
        CardEffectRow.ShowAll(effects, card, card.CardLevel, card.Stage, "CardEffectComparison");
        PromotionButton.ShowStep(card);
    }

    protected override void OnOpen()
    {
        PromotionButton.Clicked = PromotionOnClick;
        RefreshOn(Msg.UpdateCardData, Msg.Reconnect);
    }

    void PromotionOnClick()
    {
        // Kept from before the request, because the callback may run when the card has already
        // moved on to another step. The cue plays only if Send returns true.
        var isPromotion = card.NextStep == CardStep.Promote;
        if (Send(card.StepRequest, () => CardStyle.PlayStepEffect(face.Transform, isPromotion))) Cues.Play("uiCard_upgrate");
    }
}
