/*
 * Fills a tile from a card and keeps IsBarFull for its owner, which controls fullBarEffect itself.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the card page, with its level, its areas and its fragments.</summary>
public sealed class CardTile : Component
{
    public CardPicture picture = null!;
    public Image levelBadge = null!;
    public Label levelText = null!;
    public FragmentBar fragments = null!;
    public RectTransform areaIcons = null!;
    public SceneObject redIco = null!, fullBarEffect = null!;

    public bool IsBarFull { get; private set; }

    public void Show(CardInfo card)
    {
        IsBarFull = card.CanAdvance;
        // A single fragment is enough to color a card that is not yet activated.
        picture.Show(card, isColored: card.IsActivated || card.Fragments > 0);
        levelBadge.Skin = card.Rarity.Badge;
        levelBadge.Object.SetActive(card.IsActivated);
        levelText.Text = CardStyle.LevelText(card.CardLevel);
        fragments.Show(card);
        // Without a stage, the icons cover all three stages, even those still locked.
        areaIcons.ShowIcons(card.AreaIcons());
        redIco.SetActive(IsBarFull && !card.IsAnimal);
    }
}
