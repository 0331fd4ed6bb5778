using Quarnel.Engine;

namespace Quarnel;

/// <summary>A figure with its icon and caption.</summary>
/// <param name="Caption">The name of a UI text; the card is named after it.</param>
public readonly record struct Fact(string Icon, string Caption, string Value, bool IsShort = false);

/// <summary>Shows one <see cref="Fact"/>. Cards share the spare width of their row.</summary>
public sealed class FactCard : Component
{
    public Image icon = null!;
    public Label captionText = null!, valueText = null!;

    public static List<FactCard> ShowAll(Transform row, params IEnumerable<Fact> facts) =>
        row.ShowRows(facts, (FactCard card, Fact fact) => card.Show(fact));

    void Show(Fact fact)
    {
        Object.Name = fact.Caption;
        Get<Image>()!.Skin = FindSkin(fact.IsShort ? "slotShort" : "plainCard");
        icon.ShowSprite(fact.Icon);
        captionText.Text = Format.Text(fact.Caption);
        valueText.Text = fact.IsShort ? AreaColors.Short(fact.Value) : fact.Value;
    }
}

static class AreaColors
{
    public static string Good(string text) => Format.Colored(text, "147A33");

    public static string Short(string text) => Format.Colored(text, "D2323C");

    /// <summary>A price on a button, where the dark red of paper would not show.</summary>
    public static string Price(long price, bool isShort) =>
        isShort ? Format.Colored(Format.Number(price), "FFB3A6") : Format.Number(price);
}
