/*
 * Fills one card tile from a CardInfo and lets a tap on its picture open CardDetails, which itself
 * uses the same tile with that tap disabled.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the special personnel page, or the large one in its details.</summary>
public sealed class SpecialCard : Component
{
    public CardPicture roleIco = null!;
    public Label levelTex = null!, collectProgressTex = null!;
    public Button roleIcoButton = null!;

    public void Init(CardInfo card, bool opensDetails)
    {
        var hasSeenFragments = Player.CardData.ContainsKey(card.ItemID);
        Object.Name = $"Card{card.CardID}";
        roleIco.Show(card, isColored: hasSeenFragments);
        levelTex.Text = CardStyle.LevelText(card.CardLevel);
        levelTex.Transform.Parent!.Object.SetActive(card.IsActivated);
        // The missing entry is tested first, so such a card reads 0/0 whatever its next step;
        // otherwise 3 fragments at a price of 10 read 3/10.
        collectProgressTex.Text = !hasSeenFragments ? "0/0"
            : card.NextStep == CardStep.None ? Format.Text("CardMaxLevel")
            : $"{card.Fragments}/{card.Price}";
        roleIcoButton.Enabled = opensDetails;
        roleIcoButton.Clicked = () => CardDetails.Open(card);
    }
}
