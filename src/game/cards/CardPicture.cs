/*
 * Draws one card in a colored or a gray form: an animal as a rarity skin plus a separate image, a
 * staff member as a single sprite.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A staff or animal card with its name, colored by rarity.</summary>
public sealed class CardPicture : Component
{
    public Image picture = null!, animalImage = null!;
    public Label nameText = null!;

    public void Show(CardInfo card, bool isColored)
    {
        nameText.Text = card.Name;
        nameText.Color = card.Rarity.TextColor;
        animalImage.Object.SetActive(card.IsAnimal);
        if (card.IsAnimal)
        {
            // The rarity's enum name is part of the skin's name, so Rare needs a skin called
            // "cardAnimalRare".
            picture.Skin = FindSkin(isColored ? $"cardAnimal{card.Rarity}" : "cardStage0");
            animalImage.ShowSprite(card.Front.Text(isColored ? "animal_icon_01" : "animal_icon_02"));
        }
        else if (card.Front is { } front)
        {
            picture.ShowSprite(front.Text(isColored ? "package_card_picture_01" : "package_card_picture_02"));
        }
    }
}
