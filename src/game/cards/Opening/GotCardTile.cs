using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the got-card page with the number of fragments received. It is invisible until it is revealed.</summary>
public sealed class GotCardTile : Component
{
    const float RevealScale = 1.25f, RevealSeconds = 0.3f;

    public CardPicture picture = null!;
    public Label countText = null!;
    public SceneObject rareGlow = null!;

    bool isRare;

    public void Show(CardInfo card, int count)
    {
        Object.Name = $"Card{card.CardID}";
        picture.Show(card, isColored: true);
        countText.Text = Format.Number(count);
        isRare = card.Rarity != CardRarity.Ordinary;
        Transform.LocalScale = Vector3.Zero;
    }

    public void Reveal()
    {
        RevealAtOnce();
        Transform.LocalScale = new Vector3(RevealScale);
        Transform.ScaleTo(1, RevealSeconds).Ease(Eases.OutBack);
    }

    public void RevealAtOnce()
    {
        Transform.LocalScale = Vector3.One;
        rareGlow.SetActive(isRare);
    }
}
