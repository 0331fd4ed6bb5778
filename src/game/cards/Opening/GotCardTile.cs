using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the got-card page with the number of fragments received. It is invisible until it is revealed.</summary>
public sealed class GotCardTile : Component
{
    const float RevealScale = 1.25f, RevealSeconds = 0.3f, TurnSeconds = 0.1f, CountSeconds = 0.4f;

    public RectTransform face = null!;
    public CardPicture picture = null!;
    public FragmentBar fragments = null!;
    public Label countText = null!;
    public SceneObject rareGlow = null!, readyTag = null!;

    CardInfo card;
    int received;
    bool isRevealed;

    public bool IsRare => card.Rarity is CardRarity.Rare or CardRarity.Epic or CardRarity.Legendary;

    /// <param name="count">The fragments received. The player state already includes them.</param>
    public void Show(CardInfo got, int count)
    {
        card = got;
        received = count;
        Object.Name = $"Card{card.CardID}";
        picture.Show(card, isColored: true);
        fragments.Object.SetActive(card.Row != null);
        countText.Text = Format.Number(count);
        Transform.LocalScale = Vector3.Zero;
    }

    /// <summary>Turns the card face up and adds its fragments to the bar. Further calls do nothing.</summary>
    public void Reveal()
    {
        if (isRevealed) return;
        isRevealed = true;
        rareGlow.SetActive(IsRare);
        Transform.LocalScale = new Vector3(RevealScale);
        Transform.ScaleTo(1, RevealSeconds).Ease(Eases.OutBack);
        face.LocalScale = new Vector3(0.1f, 1, 1);
        face.ScaleTo(1, TurnSeconds);
        if (card.Row == null) return;
        fragments.CountUp(card, received, CountSeconds).OnComplete(() => readyTag.SetActive(card.CanAdvance));
    }
}
