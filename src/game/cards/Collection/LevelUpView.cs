/*
 * Compares a card with its state after a step. The opener chooses the kind of step, and Refresh
 * shows either the single sheet with two level texts or the pair of sheets. Nothing here sends a
 * request.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Shows an activated card around its next step: with its next level, or beside itself at the next star stage. No button opens
/// this window.
/// </summary>
public sealed class LevelUpView : Window
{
    public SceneObject SinglecardObj = null!, DoublecardObj = null!;
    public CardSheet single = null!, left = null!, right = null!;
    public Label titleText = null!, lastLv = null!, level = null!;

    CardInfo card;
    bool isLevelStep;

    public static LevelUpView? Open(CardInfo card, bool isLevelStep) => Windows.Open<LevelUpView>(view =>
    {
        view.card = card;
        view.isLevelStep = isLevelStep;
    });

    public override void Refresh()
    {
        titleText.Text = Format.Text(isLevelStep ? "cardUpgrade" : "cardPromotion");
        SinglecardObj.SetActive(isLevelStep);
        DoublecardObj.SetActive(!isLevelStep);
        if (isLevelStep) ShowLevelStep();
        else ShowStarStep();
    }

    /// <summary>
    /// Redraws the particulars window, if it is open, when this one closes.
    /// </summary>
    protected override void OnOpen() => Closing += () => Windows.Find<CardParticulars>()?.Refresh();

    void ShowLevelStep()
    {
        single.Show(card, card.Stage);
        lastLv.Text = CardStyle.LevelText(card.CardLevel);
        level.Text = CardStyle.LevelText(card.CardLevel + 1);
    }

    void ShowStarStep()
    {
        // At stage 3 only the left sheet remains. Otherwise both sheets show the same level, and
        // just the stage differs, which lights the effects that the next star unlocks.
        var hasNextStage = card.Stage < CardInfo.Stages;
        left.Show(card, card.Stage);
        right.Object.SetActive(hasNextStage);
        if (hasNextStage) right.Show(card, card.Stage + 1);
    }
}
