/*
 * Writes the tables for facility models, for lines with their levels, and for the single pieces in
 * each area. Add creates the models first, because AddLine needs the ids that AddModels returns
 * for each facility and look. Prices, profits and other level figures come from LineNumbers, and
 * this code only spreads them over the tables. AddFacilities then expands each line into as many
 * pieces as its count.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Generates the facility tables: models, lines with their levels, and individual facilities.</summary>
static class FacilityTables
{
    public static void Add(WorldDefinition world, ExcelData tables)
    {
        var models = AddModels(world, tables);
        foreach (var line in world.Lines) AddLine(world, tables, line, models);
        foreach (var area in world.Areas) AddFacilities(world, tables, area);
    }

    /// <summary>The combined weight of a line's facilities in their area's earnings.</summary>
    public static double Weight(FacilityLine line) => line.Diamonds > 0 ? 0 : line.Count * line.Row.Number("share");

    /// <summary>Production work per second. A facility's highest level is twice as fast as its first.</summary>
    public static int PowerAt(int level) => 9 + level;

    static Dictionary<(string Facility, int Look), int> AddModels(WorldDefinition world, ExcelData tables)
    {
        var ids = new Dictionary<(string, int), int>();
        var texts = tables.Open("Launguage");
        var place = 0;
        foreach (var facility in world["facilities"].rowList)
        {
            place++;
            for (var variant = 1; variant <= facility.Int("looks"); variant++)
            {
                // The second look of the third facility gets model id 32 and text id 100032. Ids
                // stay distinct for up to nine looks, and moving a facility in its table changes
                // them. The entry is stored before ids.Count is read below, so index starts at 1.
                var id = ids[(facility.id, variant)] = place * 10 + variant;
                var name = $"facility_{facility.id}_{variant}";
                tables.Open("Model").Add(id,
                    ("model", $"{facility.GetValue("model")}{variant:00}"), ("index", ids.Count),
                    ("type", facility.Int("type")), ("name", name), ("icon", name), ("profit_type", 0), ("profit", 0));
                // Only three look names exist, so a fourth or later look reuses the third one's.
                texts.Add(100000 + id, ("name", name), ("English", facility.GetValue($"look_{Math.Min(variant, 3)}")),
                    ("desc_English", facility.GetValue("description")));
            }
        }
        return ids;
    }

    static void AddLine(WorldDefinition world, ExcelData tables, FacilityLine line, Dictionary<(string, int), int> models)
    {
        tables.Open("SceneAreaItem").Add(line.Item,
            ("list_id", line.List), ("icon_sort", 100 - line.Row.Int("place")), ("lv_max", line.Levels),
            ("price_type", line.Diamonds > 0 ? 2 : 1), ("profit_type", line.IsGenerator ? 2 : 1),
            ("level_value", line.List));
        tables.Open("SceneAreaFacilityLevel").Add(line.Item, ("list_id", line.List), ("lv", 1));

        var numbers = new LineNumbers(world, line);
        for (var level = 1; level <= line.Levels; level++)
        {
            // Level 3 of list 45 gets id 4503. The model, cost and number rows of a level share
            // this id, which stays unique for up to 99 levels.
            var id = line.List * 100 + level;
            var step = numbers.At(level);
            // The model lookup throws if the line's variant at this level is higher than the
            // facility's number of looks.
            tables.Open("SceneAreaItemLvModel").Add(id,
                ("item_id", id), ("list_id", line.List), ("lv", level),
                ("model_id", models[(line.Facility.id, line.VariantAt(level))]),
                ("table_dec", line.Facility.Int("table")), ("des", $"{line.Area.Name} : {line.Facility.id} {level}"));
            tables.Open("SceneAreaItemLvCost").Add(id,
                ("item_id", id), ("price", step.Price), ("price_type", line.Diamonds > 0 ? 2 : 1));
            // Power is 0 outside production areas. Inside them it rises by one per level, from 10
            // at level 1 to 20 at level 11.
            tables.Open("SceneAreaItemLvNum").Add(id,
                ("item_id", id), ("group", line.List), ("lv", level), ("profit", step.Profit), ("profit_2", step.DailyProfit),
                ("consume_total", step.Consume), ("product_power", line.Area.IsProduction ? PowerAt(level) : 0),
                ("add_prosperity", step.Prosperity));
        }
    }

    static void AddFacilities(WorldDefinition world, ExcelData tables, AreaDefinition area)
    {
        // The index runs through the whole area: lines with 2 and 3 pieces get 0 to 1 and 2 to 4.
        // The facility ids are built from it, so changing a line's count or position renumbers the
        // pieces after it.
        var pieces = world.LinesOf(area).SelectMany(line => Enumerable.Repeat(line, line.Count));
        foreach (var (index, line) in pieces.Index())
            tables.Open("SceneAreaFacility").Add(FacilityIds.Of(area.Id, index),
                ("regionId", area.Id), ("itemId", line.Item), ("des", $"{area.Name} : {line.Facility.GetValue("model")}"),
                ("isOpen", !line.ExistsAtStart), ("index", index));
    }
}
