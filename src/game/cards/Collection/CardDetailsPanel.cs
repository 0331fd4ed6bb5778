/*
 * Shows one card and sends the request for its next step. Refresh redraws everything from the live
 * card, both for the messages named in OnOpen and for a reconnect. The celebration is separate: it
 * hangs on the CardChanged event, not on the redraw, so a mere refresh plays nothing.
 */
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

    /// <summary>
    /// Levels, stage and fragments are read from the player's data at each access, so this value
    /// stays current without being assigned again.
    /// </summary>
    CardInfo nowCardInfo;

    public static void Open(CardInfo nowCardInfo, Transform page) =>
        Windows.Open<CardDetailsPanel>(panel => panel.nowCardInfo = nowCardInfo, "CardDetailsUI", page);

    public override void Refresh()
    {
        titleText.Text = nowCardInfo.Name;
        rarityText.Text = nowCardInfo.Rarity.Title;
        rarityText.Color = nowCardInfo.Rarity.TextColor;
        stageText.Text = CardStyle.StageAndMap(nowCardInfo);
        descriptionText.Text = nowCardInfo.Front.Localized("dec_");
        tile.Show(nowCardInfo);
        // Must follow tile.Show, which turns the dot on for a staff card that can advance.
        tile.redIco.SetActive(false);
        tile.fullBarEffect.SetActive(nowCardInfo.CanAdvance);
        CardEffectRow.ShowAll(effects, nowCardInfo, nowCardInfo.CardLevel, nowCardInfo.Stage, "CardEffectComparison");
        upgradeButton.ShowStep(nowCardInfo);
        // Chosen again at each refresh, because a card activated while the panel is open must
        // switch to the upgrade request.
        upgradeButton.Clicked = nowCardInfo.IsActivated ? UpgradeCard : ActivationCard;
    }

    protected override void OnOpen()
    {
        On<CardChanged>(CelebrateStep);
        RefreshOn(Msg.UpdateCardData, Msg.Reconnect);
    }

    void ActivationCard() => Send([SocketMessage.Net_CardStage, $"{nowCardInfo.CardID}"]);

    /// <summary>The server promotes a card whose stage is full on this request too.</summary>
    void UpgradeCard() => Send([SocketMessage.Net_CardUpgrade, $"{nowCardInfo.CardID}"]);

    void CelebrateStep(CardChanged change)
    {
        if (change.Card.Id != nowCardInfo.CardID) return;
        Cues.PlayClip("card_changes_sound");
        OneShotEffects.Play("CardEff", tile.Transform, seconds: 1);
        OneShotEffects.Play("CardLevelEff", tile.levelBadge.Transform, seconds: 1);
        CardStyle.Pop(tile.Transform);
    }
}
