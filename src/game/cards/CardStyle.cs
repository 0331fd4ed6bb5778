using Quarnel.Engine;

namespace Quarnel;

/// <summary>The texts, colors and skins that all card windows use for rarities, stages and steps.</summary>
static class CardStyle
{
    static readonly string[] stageNames = ["cardNotActivated", "cardExcellent", "cardElite", "cardLegend"];
    static readonly string[] stageColors = ["6B6459", "1B64BF", "5B39B8", "B86405"];

    extension(CardRarity rarity)
    {
        public string Title => Format.Text(rarity switch
        {
            CardRarity.Epic => "EpicCard",
            CardRarity.Legendary => "LegendaryCard",
            CardRarity.Rare => "RareCards",
            _ => "OrdinaryCard",
        });

        public Color TextColor => Color.Parse(rarity switch
        {
            CardRarity.Epic => "BF2F3D",
            CardRarity.Legendary => "B86405",
            CardRarity.Rare => "5B39B8",
            _ => "0E6678",
        });

        public Skin? Badge => FindSkin($"cardBadge{rarity}");
    }

    public static string StageTitle(int stage) => Format.Colored(Format.Text(stageNames[stage]), stageColors[stage]);

    /// <summary>A card's stage and the map that it helps, such as "Elite · Helps Coral Bay".</summary>
    public static string StageAndMap(CardInfo card) =>
        $"{StageTitle(card.Stage)} · {Format.Text("CardItemPermanent", card.MapName)}";

    public static string LevelText(int level) => Format.Text("cardLevel", level);

    /// <summary>Names the card's next step on a button, and disables the button unless the player can pay for it.</summary>
    public static void ShowStep(this Button button, CardInfo card)
    {
        var isPromotion = card.NextStep == CardStep.Promote;
        var label = button.Get<Label>()!;
        label.Text = Format.Text(card.NextStep switch
        {
            CardStep.Activate => "AtivationCard",
            CardStep.Upgrade => "UpgradeCard",
            CardStep.Promote => "Promotion",
            _ => "CardMaxLevel",
        });
        label.Outline = Color.Parse(isPromotion ? "2E1B70" : "0F4D26");
        button.Get<Image>()!.Skin = FindSkin(isPromotion ? "violetButton" : "greenButton");
        button.Interactable = card.CanAdvance;
        button.SingleClick = card.NextStep != CardStep.Upgrade;
    }

    /// <summary>Enlarges a card for a moment.</summary>
    public static void Pop(Transform card)
    {
        const float Scale = 1.1f, Seconds = 0.35f;
        card.LocalScale = new(Scale);
        card.ScaleTo(1, Seconds).Ease(Eases.OutBack);
    }

    /// <summary>Plays the effect of a new level or a new star on a card.</summary>
    /// <param name="clip">The enclosing scroll view, if there is one.</param>
    public static void PlayStepEffect(Transform card, bool isPromotion, RectTransform? clip = null)
    {
        const int LevelEffect = 3, StarEffect = 4;
        Pop(card);
        var effect = OneShotEffects.Play(Hud.GetCardPre(isPromotion ? StarEffect : LevelEffect), card, seconds: 0.5f);
        if (clip != null) effect?.Get<EffectClip>()!.SetInit(clip, card);
    }
}
