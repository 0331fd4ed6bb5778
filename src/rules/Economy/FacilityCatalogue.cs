using System.Collections.Concurrent;

namespace Quarnel.Rules;

public enum FacilityProfit { None, Earnings, Electricity, Seconds }

/// <summary>One level of a facility line: its price and what the facility provides at that level.</summary>
public sealed record FacilityStep
{
    /// <summary>The row id of <c>SceneAreaItem</c>, the same at every level.</summary>
    public required int Item { get; init; }
    public required int Level { get; init; }

    /// <summary>The row id of this level in the three level tables.</summary>
    public required int LevelItem { get; init; }
    public required double Price { get; init; }
    public required bool CostsDiamonds { get; init; }
    public required FacilityProfit Kind { get; init; }

    /// <summary>Cash per guest payment, electricity or seconds saved, depending on <see cref="Kind"/>.</summary>
    public required double Profit { get; init; }
    public required double DailyProfit { get; init; }
    public required int Consume { get; init; }

    /// <summary>Production work per second.</summary>
    public required int Power { get; init; }

    /// <summary>The prosperity that this level adds to that of the lower levels.</summary>
    public required int Prosperity { get; init; }
}

/// <summary>Looks up facility lines and their levels, and caches them.</summary>
public sealed class FacilityCatalogue(ExcelData tables)
{
    readonly ConcurrentDictionary<int, FacilityStep[]> lines = [];

    /// <summary>The line of a facility (a <c>SceneAreaFacility</c> row id), or 0 if it does not exist.</summary>
    public int ItemOf(int facility) => tables.Row("SceneAreaFacility", facility).Int("itemId");

    /// <summary>An area's initial facilities, with their <c>SceneAreaFacility</c> row ids.</summary>
    public IEnumerable<(int Id, Facility Facility)> AtStart(int area)
    {
        // A production area always starts with its first facility, which production needs.
        var isGiven = tables.Row("SceneAreaNumber", area)?.GetValue("product_type") == "1";
        foreach (var row in tables.Rows("SceneAreaFacility", "regionId", area).OrderBy(row => row.Int("id")))
        {
            yield return (row.Int("id"), new Facility(row.Int("itemId"), row.Int("isOpen") == 1 && !isGiven ? 0 : 1));
            isGiven = false;
        }
    }

    /// <summary>One level of a line; null for level 0 and above the maximum.</summary>
    public FacilityStep? At(int item, int level)
    {
        var steps = Line(item);
        return level > 0 && level <= steps.Count ? steps[level - 1] : null;
    }

    public FacilityStep? At(Facility facility) => At(facility.Item, facility.Level);

    /// <summary>All levels of a line in ascending order.</summary>
    public IReadOnlyList<FacilityStep> Line(int item) =>
        lines.TryGetValue(item, out var steps) ? steps : lines[item] = Read(item);

    FacilityStep[] Read(int item)
    {
        if (tables.Row("SceneAreaItem", item) is not { } line) return [];
        var models = tables.Rows("SceneAreaItemLvModel", "list_id", line.GetValue("list_id"));
        var steps = new List<FacilityStep>();
        while (steps.Count < line.Int("lv_max") && models.FirstOrDefault(row => row.Int("lv") == steps.Count + 1) is { } model)
        {
            var levelItem = model.Int("item_id");
            var numbers = tables.Row("SceneAreaItemLvNum", levelItem);
            steps.Add(new FacilityStep
            {
                Item = item,
                Level = steps.Count + 1,
                LevelItem = levelItem,
                Price = tables.Row("SceneAreaItemLvCost", levelItem).Number("price"),
                CostsDiamonds = line.Int("price_type") == 2,
                Kind = (FacilityProfit)line.Int("profit_type"),
                Profit = numbers.Number("profit"),
                DailyProfit = numbers.Number("profit_2"),
                Consume = numbers.Int("consume_total"),
                Power = numbers.Int("product_power"),
                Prosperity = numbers.Int("add_prosperity"),
            });
        }
        return [.. steps];
    }
}
