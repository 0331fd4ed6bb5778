using System.Collections.Concurrent;

namespace Quarnel.Rules;

public enum FacilityProfit { None, Earnings, Electricity, Seconds }

/// <summary>One facility line at one level: what reaching the level costs and what the facility gives there.</summary>
public sealed record FacilityStep
{
    /// <summary>The row id of <c>SceneAreaItem</c>, the same at every level.</summary>
    public required int Item { get; init; }
    public required int Level { get; init; }

    /// <summary>The id of the line at this level, in the three tables of levels.</summary>
    public required int LevelItem { get; init; }
    public required double Price { get; init; }
    public required bool CostsDiamonds { get; init; }
    public required FacilityProfit Kind { get; init; }

    /// <summary>Cash of one guest payment, electricity or seconds saved, by <see cref="Kind"/>.</summary>
    public required double Profit { get; init; }
    public required double DailyProfit { get; init; }
    public required int Consume { get; init; }

    /// <summary>Production work a second.</summary>
    public required int Power { get; init; }

    /// <summary>Prosperity that this step adds; lower steps keep theirs.</summary>
    public required int Prosperity { get; init; }
}

/// <summary>Finds facility lines and their levels. Each is read from the tables once.</summary>
public sealed class FacilityCatalogue(ExcelData tables)
{
    readonly ConcurrentDictionary<int, FacilityStep[]> lines = [];

    /// <summary>The line of a facility (<c>SceneAreaFacility</c> row id), 0 when there is none.</summary>
    public int ItemOf(int facility) => tables.Row("SceneAreaFacility", facility).Int("itemId");

    /// <summary>The facilities that an area begins with, by their row ids of <c>SceneAreaFacility</c>.</summary>
    public IEnumerable<(int Id, Facility Facility)> AtStart(int area)
    {
        // Production needs the first facility of its area.
        var isGiven = tables.Row("SceneAreaNumber", area)?.GetValue("product_type") == "1";
        foreach (var row in tables.Rows("SceneAreaFacility", "regionId", area).OrderBy(row => row.Int("id")))
        {
            yield return (row.Int("id"), new Facility(row.Int("itemId"), row.Int("isOpen") == 1 && !isGiven ? 0 : 1));
            isGiven = false;
        }
    }

    /// <summary>The line at a level; null for level 0 and above the highest.</summary>
    public FacilityStep? At(int item, int level)
    {
        var steps = Line(item);
        return level > 0 && level <= steps.Count ? steps[level - 1] : null;
    }

    public FacilityStep? At(Facility facility) => At(facility.Item, facility.Level);

    /// <summary>All levels of a line, the first level first.</summary>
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
