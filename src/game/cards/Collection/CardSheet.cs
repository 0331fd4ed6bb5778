using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the level-up view, with its effects at a star stage.</summary>
public sealed class CardSheet : Component
{
    public CardFace face = null!;
    public Label nameText = null!, levelText = null!;
    public RectTransform effects = null!;

    public void Show(CardInfo card, int stage)
    {
        face.Show(card, stage);
        nameText.Text = card.Name;
        levelText.Text = $"{CardStyle.StageTitle(stage)} {CardStyle.LevelText(card.CardLevel)}";
        CardEffectRow.ShowAll(effects, card, card.CardLevel, stage, "CardEffectLine");
    }
}
