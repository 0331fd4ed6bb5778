namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>The total strength of one trait across the given staff.</summary>
    public double StaffSum(StaffTrait trait, IEnumerable<int> staff) => staff
        .SelectMany(person => tables.Row("StaffList", person).Ids("attributes_ids"))
        .Select(id => tables.Row("StaffAttributes", id))
        .Where(row => row.Int("type") == (int)trait)
        .Sum(row => row.Number("number"));

    /// <summary>
    /// Applies a staff trait to a value. Depending on the trait, pass the staff of one area or of the whole map.
    /// </summary>
    public double WithStaff(double value, StaffTrait trait, IEnumerable<int> staff)
    {
        var sum = StaffSum(trait, staff);
        return trait switch
        {
            StaffTrait.ActionTime => Math.Max(0, value - sum),
            StaffTrait.UpgradePrice => Math.Max(0, value * (1 - sum / 100)),
            StaffTrait.DancerDiamond => value + sum,
            StaffTrait.BuildingTime => Math.Max(0, value - 60 * sum),
            StaffTrait.OfflineTime => value + 60 * sum,
            _ => value * (1 + sum / 100),
        };
    }

    /// <summary>The effects unlocked by activated cards: values by <c>SceneEffect</c> row id.</summary>
    public Dictionary<int, double> CardEffects(IEnumerable<CardState> cards)
    {
        var effects = new Dictionary<int, double>();
        foreach (var card in cards)
        {
            foreach (var effect in tables.Rows("CardEffect", "group", tables.Row("Card", card.Card).Int("effect")))
            {
                if (effect.Int("star") > card.Stage) continue;
                var value = tables.Rows("CardValue", "group", effect.Int("value_list"))
                    .FirstOrDefault(row => row.Int("level") == card.Level);
                if (value.Int("type") != 1) continue;
                var key = effect.Int("effect_list");
                effects[key] = effects.GetValueOrDefault(key) + value.Number("number");
            }
        }
        return effects;
    }

    /// <summary>Converts the table value of a relative card effect to percent.</summary>
    public static double CardPercent(CardEffectUnit unit, double number) =>
        unit == CardEffectUnit.HundredthsOfPercent ? number / 100 : number;

    /// <summary>Applies card effects to a value of an area: earnings rise and prices fall, but never below 0.</summary>
    public double WithCards(double value, CardBonus bonus, int area, IEnumerable<KeyValuePair<int, double>> effects)
    {
        double amount = 0, percent = 0;
        foreach (var (effect, number) in effects)
        {
            var param = tables.Row("SceneEffect", effect).Ids("param");
            if (param is not [var unit, var kind, var onMap, var inArea] || kind != (int)bonus) continue;
            if (inArea != 0 && inArea != area || onMap != 0 && onMap != MapOf(area)) continue;
            if (unit == (int)CardEffectUnit.Amount) amount += number;
            else percent += CardPercent((CardEffectUnit)unit, number);
        }
        var change = value * percent / 100 + amount;
        return Math.Max(0, bonus is CardBonus.UpgradePrice or CardBonus.BuildPrice ? value - change : value + change);
    }

    /// <summary>The multiplier that the claimed pass levels apply to a map's earnings.</summary>
    public double PassFactor(int map, IEnumerable<int> claimedLevels)
    {
        var percent = 0;
        foreach (var level in claimedLevels)
        {
            var row = tables.Rows("Level", "level", level).FirstOrDefault();
            percent += Percent(row.Int("function1")) + Percent(row.Int("function2"));
        }
        return 1 + percent / 100.0;

        int Percent(int function) => function - map * 10000 is > 100 and < 200 and var n ? n - 100 : 0;
    }

    int MapOf(int area) => tables.Row("SceneArea", area).Int("scene_id");
}
