/*
 * Fills one row for a card and handles its two buttons. Show stores the card, which the click
 * handlers and the enclosing CardView read later, so it has to run before them. The step button
 * sends its request through that view, whose scroll area also clips the effects.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A row of the card view.</summary>
public sealed class CardItem : Component
{
    const int NewCardEffect = 5;

    public CardFace face = null!;
    public Label nameText = null!, levelText = null!, earningsHint = null!;
    public RectTransform areaIcons = null!, numericalHint = null!;
    public FragmentBar needNum = null!;
    public Button LvButton = null!, buyButton = null!;
    public SceneObject newMark = null!;

    public CardInfo Card { get; private set; }

    CardView View => Object.GetAbove<CardView>()!;

    public void Show(CardInfo card)
    {
        Card = card;
        Object.Name = $"Card{card.CardID}";
        Get<Image>()!.Skin = FindSkin(card.CanAdvance ? "readyCard" : "plainCard");
        face.Show(card, card.Stage);
        nameText.Text = card.Name;
        levelText.Text = CardStyle.LevelText(card.CardLevel);
        levelText.Transform.Parent!.Object.SetActive(card.IsActivated);
        earningsHint.Text = CardStyle.StageAndMap(card);
        // An inactive card has stage 0, which would yield no icons; it shows the areas of its
        // first effect instead.
        areaIcons.ShowIcons(card.AreaIcons(Math.Max(card.Stage, 1)));
        CardEffectRow.ShowAll(numericalHint, card, card.CardLevel, card.Stage, "CardEffectLine");
        needNum.Show(card);
        LvButton.ShowStep(card);
        LvButton.Clicked = ShowLevel;
        buyButton.Clicked = ShowParticular;
    }

    /// <summary>Marks the card as just received. The label stays; the sparkles end.</summary>
    public void MarkNew(float sparkleSeconds)
    {
        newMark.SetActive(true);
        OneShotEffects.Play(OneShotEffects.CardEffect(NewCardEffect), face.Transform, seconds: sparkleSeconds)
            ?.Get<EffectClip>()!.SetInit(View.rectTransRt, face.Transform);
    }

    void ShowParticular() => CardParticulars.Open(Card);

    void ShowLevel()
    {
        // Read before sending: once the step has changed the player's record, NextStep describes
        // the following step. After a promotion it may already be Upgrade, which would select the
        // wrong effect.
        var isPromotion = Card.NextStep == CardStep.Promote;
        var view = View;
        if (view.Send(Card.StepRequest, () => CardStyle.PlayStepEffect(face.Transform, isPromotion, view.rectTransRt)))
            Cues.Play("uiCard_upgrate");
    }
}
