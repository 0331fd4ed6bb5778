using Quarnel.Engine;

namespace Quarnel;

/// <summary>One effect of a card with its value, lit once the card's stage has unlocked it.</summary>
public sealed class CardEffectRow : Component
{
    static readonly Color litValue = Color.Parse("147A33"), litTitle = Color.Parse("3A2A20"), dim = Color.Parse("7A7064");

    public Image icon = null!;
    public Label hint = null!, num = null!;
    public Label? area, activate, nextNum;

    /// <summary>The arrow and the value that follow <see cref="num"/>.</summary>
    public SceneObject? next;

    /// <summary>Shows a card's effects in a list, as they are at a level and stage.</summary>
    public static List<CardEffectRow> ShowAll(Transform list, CardInfo card, int level, int stage, string template) =>
        list.ShowRows(card.Effects, (CardEffectRow row, CardEffect effect) => row.Show(card, effect, level, stage), template);

    void Show(CardInfo card, CardEffect effect, int level, int stage)
    {
        var isLit = stage >= effect.Stage;
        Get<Image>()!.Skin = FindSkin(isLit ? $"cardEffect{stage}" : "cardEffectLocked");
        icon.ShowSprite(card.IsAnimal ? effect.Icon : effect.Icon + IconVariant(isLit, stage));
        hint.Text = effect.Title;
        hint.Color = isLit ? litTitle : dim;
        area?.Text = effect.Area;
        activate?.Text = Format.Text(isLit ? "cardActivated" : LockedText(effect.Stage));
        num.Color = isLit ? litValue : dim;
        activate?.Color = num.Color;

        // A card that is not activated shows what activating it brings.
        var shownLevel = Math.Max(level, 1);
        num.Text = effect.ValueAt(shownLevel) ?? "";
        var nextValue = card.NextStep == CardStep.Upgrade ? effect.ValueAt(shownLevel + 1) : null;
        next?.SetActive(nextValue != null && nextValue != num.Text);
        nextNum?.Text = nextValue ?? num.Text;
        nextNum?.Color = num.Color;
    }

    static string LockedText(int neededStage) => neededStage switch
    {
        1 => "cardInactivated",
        2 => "cardunEMlocked",
        _ => "cardunLMlocked",
    };

    /// <summary>Each effect icon is drawn lit (1), locked on a blue card (2), locked on a violet card (3) and gray (5).</summary>
    static int IconVariant(bool isLit, int stage) => isLit ? 1 : stage == 0 ? 5 : stage + 1;
}
