using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The card page's details of one card: its effects now and at the next level, and its step button.</summary>
public sealed class CardDetailsPanel : Window
{
    public Label titleText = null!, rarityText = null!, stageText = null!, descriptionText = null!;
    public CardTile tile = null!;
    public RectTransform effects = null!;
    public Button upgradeButton = null!;

    CardInfo card;

    public static void Open(CardInfo card, Transform page) =>
        Windows.Open<CardDetailsPanel>(panel => panel.card = card, "CardDetailsUI", page);

    public override void Refresh()
    {
        titleText.Text = card.Name;
        rarityText.Text = card.Rarity.Title;
        rarityText.Color = card.Rarity.TextColor;
        stageText.Text = CardStyle.StageTitle(card.Stage);
        descriptionText.Text = card.Front.Localized("dec_");
        tile.Show(card);
        tile.redIco.SetActive(false);
        tile.fullBarEffect.SetActive(card.CanAdvance);
        CardEffectRow.ShowAll(effects, card, card.CardLevel, card.Stage, "CardEffectComparison");
        upgradeButton.ShowStep(card);
        upgradeButton.Clicked = card.IsActivated ? UpgradeCard : ActivationCard;
    }

    protected override void OnOpen()
    {
        On<CardChanged>(CelebrateStep);
        RefreshOn(Msg.UpdateCardData, Msg.Reconnect);
    }

    void ActivationCard() => Send([SocketMessage.Net_CardStage, $"{card.CardID}"]);

    /// <summary>The server promotes a card whose stage is full on this request too.</summary>
    void UpgradeCard() => Send([SocketMessage.Net_CardUpgrade, $"{card.CardID}"]);

    void CelebrateStep(CardChanged change)
    {
        if (change.Card.Id != card.CardID) return;
        AudioMannager.Instance.PlaySound("card_changes_sound", isMainGame: true);
        OneShotEffects.Play("CardEff", tile.Transform, seconds: 1);
        OneShotEffects.Play("CardLevelEff", tile.levelBadge.Transform, seconds: 1);
        tile.Transform.LocalScale = new(1.1f);
        tile.Transform.ScaleTo(1, 0.35f).Ease(Eases.OutBack);
    }
}
