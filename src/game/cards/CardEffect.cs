using Quarnel.Rules;

namespace Quarnel;

/// <summary>One effect of a card.</summary>
/// <param name="Stage">The star stage that unlocks it.</param>
/// <param name="Icon">The stem of its sprites' names.</param>
/// <param name="Area">The name of the area in which it works.</param>
/// <param name="ValueAt">The text of its value at a card level, such as "+12%"; null if there is no such level.</param>
public sealed record CardEffect(int Stage, string Icon, string Title, string Area, Func<int, string?> ValueAt)
{
    const string TimeIcon = "kp_icon_03_shijian";

    /// <summary>The "type" of a value whose effect is in "SceneEffect".</summary>
    const int SceneEffectType = 1;

    /// <param name="row">The row of "CardEffect".</param>
    /// <param name="number">The effect's one-based position on the card.</param>
    public static CardEffect OfStaff(RowData row, RowData? front, int number)
    {
        var language = LocalizationManager.LanguageName;
        var icon = front.Text($"attributes_icon_0{number}");
        var description = front.Text($"des_attributes_{language}_0{number}").Split('#');
        var area = front.Text($"effect_area_{language}_0{number}").Replace('#', ' ').Trim();
        return new CardEffect(row.Int("star"), icon, description[0], area, ValueAt);

        string? ValueAt(int level)
        {
            if (Tables.Row("CardValue", "group", row.Int("value_list"), "level", level) is not { } value) return null;
            var table = value.Int("type") == SceneEffectType ? "SceneEffect" : "DispatchEffect";
            var unit = (CardEffectUnit)Tables.Row(table, row.Int("effect_list")).Ids("param").FirstOrDefault();
            var suffix = unit != CardEffectUnit.Amount ? "%" : icon.Contains(TimeIcon) ? " s" : "";
            var prefix = description.ElementAtOrDefault(1)?.Trim();
            return prefix + Format.Number(Economy.CardPercent(unit, value.Number("number"))) + suffix;
        }
    }

    /// <param name="facade">The row of "AnimalEffectFacade".</param>
    public static CardEffect OfAnimal(RowData facade)
    {
        var group = Tables.Row("AnimalEffect", facade.id).Int("type");
        return new CardEffect(Stage: 1, facade.Text("attributes_icon"), facade.Localized("ab_desc_"), Area: "",
            level => Tables.Row("AnimalValue", "group", group, "level", level)?.GetValue("number"));
    }
}
