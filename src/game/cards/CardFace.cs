using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A staff card's picture in the frame of a star stage.</summary>
public sealed class CardFace : Component
{
    public Image TypeBg = null!, Icon = null!;
    public RectTransform stars = null!;

    /// <param name="stage">0 shows the card in gray.</param>
    public void Show(CardInfo card, int stage)
    {
        TypeBg.Skin = FindSkin($"cardStage{stage}");
        Icon.ShowSprite(card.Front.Text(stage > 0 ? "package_big_card_picture" : "package_big_card_Gray_picture"));
        for (var i = 0; i < stars.ChildCount; i++) stars.Child(i).Object.SetGray(i >= stage);
    }
}
