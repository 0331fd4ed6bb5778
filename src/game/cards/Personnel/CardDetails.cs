using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A card of the special personnel page, with its effects and a level-up button.</summary>
public sealed class CardDetails : Window
{
    /// <summary>Cards up to this quality list as many effects as their quality; the others list all.</summary>
    const int MaxLimitedQuality = 2;

    public SpecialCard curSpecialCard = null!;
    public RectTransform attributeRt = null!;
    public Button levelUpButton = null!;

    CardInfo card;

    public static void Open(CardInfo card) => Windows.Open<CardDetails>(details => details.card = card, "cardDetails");

    public override void Refresh()
    {
        curSpecialCard.Init(card, opensDetails: false);
        var rows = CardEffectRow.ShowAll(attributeRt, card, card.CardLevel, card.Stage, "CardEffectComparison");
        var quality = card.Front.Int("card_quality");
        attributeRt.ShowFirst(quality is > 0 and <= MaxLimitedQuality ? quality : rows.Count);
        levelUpButton.ShowStep(card);
    }

    /// <summary>Shows an effect that the card's quality does not list, until the next refresh.</summary>
    public void SetAttributeOpen(int iIndex) => attributeRt.Children[iIndex].Object.SetActive(true);

    protected override void OnOpen()
    {
        levelUpButton.Clicked = LevelUpOnClick;
        RefreshOn(Msg.UpdateCardData, Msg.Reconnect);
    }

    void LevelUpOnClick() => Send([SocketMessage.Net_CardUpgrade, $"{card.CardID}"], onAccepted: () =>
    {
        Cues.Play("uiCard_upgrate");
        CardStyle.PlayStepEffect(curSpecialCard.Transform, isPromotion: false);
    });
}
