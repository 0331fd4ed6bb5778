/*
 * Turns the goods and orders lists and the production areas into rows of the recipe, material,
 * level, order and text tables. Goods come first, because orders are priced from the Material rows
 * that goods leave in the shared tables. The SceneAreaFacility rows must exist before Add runs,
 * since each recipe points to one of them.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Generates the goods tables: recipes with prices and pages, production area levels, and orders.</summary>
static class GoodsTables
{
    /// <summary>The id of a recipe page is the id of its product plus this offset.</summary>
    const int PageIdOffset = 1000;

    public static void Add(WorldDefinition world, ExcelData tables)
    {
        foreach (var good in world["goods"].rowList) AddGood(world, tables, good);
        foreach (var area in world.Areas.Where(area => area.IsProduction)) AddAreaLevels(world, tables, area);
        foreach (var order in world["orders"].rowList) AddOrder(world, tables, order);
    }

    static void AddGood(WorldDefinition world, ExcelData tables, RowData good)
    {
        var id = int.Parse(good.id);
        // The first line with this facility in a production area of the map makes the good; First
        // throws if there is none.
        var line = world.Lines.First(line => line.Area.IsProduction && line.Area.Map == good.Int("map")
            && line.Facility.id == good.GetValue("facility"));
        var maker = tables.Open("SceneAreaFacility").rowList.First(piece => piece.Int("itemId") == line.Item);
        var seconds = good.Int("seconds");
        var cost = EarnedPerRun(world, good) * world.Curves["goods_cost"];

        // The row is keyed by the recipe's id, not the product's. The page id must match the one
        // given to AddMaterial below, such as 1012 for product 12.
        tables.Open("SceneProductRecipe").Add(good.GetValue("recipe"),
            ("area", line.Area.Id), ("product", id), ("level", good.Int("level")),
            ("need_power", seconds * FacilityTables.PowerAt(1)), ("need_money", Math.Max(1, Prices.Round(cost))),
            ("need_material_list", id + PageIdOffset), ("need_count_list", good.GetValue("pages")),
            ("area_item", maker.id), ("scene_star", good.GetValue("stars")), ("count", good.GetValue("count")),
            ("product_step", good.GetValue("step")), ("roulette_get", 0), ("diamond", 0), ("need_ad_count", 0));
        AddMaterial(tables, id, 1, Price(world, good), Bonus(world, good), $"good_{id}",
            good.GetValue("name"), good.GetValue("description"), bubble: $"{id}", model: $"Good{id}");
        AddMaterial(tables, id + PageIdOffset, 4, 1, 0, $"page_{id}",
            $"Pages: {good.GetValue("name")}", "Collect enough pages to learn the recipe, and your guests pay more.");
    }

    /// <summary>
    /// Income is per day and Day is in seconds, so this is the net gain of a run that lasts the
    /// good's seconds.
    /// </summary>
    static double EarnedPerRun(WorldDefinition world, RowData good) =>
        world.Curves["goods_income"] * world.Curves.Income(good.Number("stage")) / Economy.Day * good.Int("seconds");

    /// <summary>
    /// One run's sales return its cost plus its gain. With a gain of 100, goods_cost 0.25 and count
    /// 5, the run costs 25 and each unit sells for 125 / 5 = 25. The minimum of 1 keeps the
    /// logarithm in Bonus finite.
    /// </summary>
    static long Price(WorldDefinition world, RowData good) =>
        Math.Max(1, Prices.Round(EarnedPerRun(world, good) * (1 + world.Curves["goods_cost"]) / good.Int("count")));

    /// <summary>The percentage that guests pay on top once the recipe is learned; 0 for the first recipe of a map.</summary>
    static int Bonus(WorldDefinition world, RowData good)
    {
        var first = world["goods"].FindAll("map", good.GetValue("map"))[0];
        // Each doubling of the first good's price adds recipe_bonus points: with recipe_bonus 10
        // and prices 40 and 5, the ratio is 8 and the bonus 30.
        return (int)Math.Round(world.Curves["recipe_bonus"] * Math.Log2((double)Price(world, good) / Price(world, first)));
    }

    static void AddMaterial(ExcelData tables, int id, int type, long price, int bonus, string icon,
        string name, string description, string bubble = "", string model = "")
    {
        tables.Open("Material").Add(id, ("type", type), ("price", Math.Max(1, price)), ("bonus", bonus));
        tables.Open("MaterialFacade").Add(id,
            ("string", $"Material_{id}"), ("icon_normal", icon), ("bubble_picture", bubble), ("productModel", model));
        // Material texts start at 10000 and order texts at 20000, so material ids must stay below
        // 10000 to keep them apart. The name links this row to the string cell above.
        tables.Open("Launguage").Add(10000 + id, ("name", $"Material_{id}"), ("English", name), ("desc_English", description));
    }

    /// <summary>Upgrading the whole production area costs slightly less than upgrading each facility separately.</summary>
    static void AddAreaLevels(WorldDefinition world, ExcelData tables, AreaDefinition area)
    {
        var lines = world.LinesOf(area).Select(line => (line.Count, Numbers: new LineNumbers(world, line))).ToList();
        for (var level = 0; level < FacilityLine.ProductionLevels; level++)
        {
            var cost = lines.Sum(line => line.Count * line.Numbers.At(level + 1).Price);
            var income = lines.Sum(line => line.Count * line.Numbers.At(level + 1).Profit);
            // The table counts levels from 0 but LineNumbers from 1, hence At(level + 1). The id
            // omits the area, which leaves room for one production area per map: map 2 gets 201 to
            // 211. Integer division makes the steps: level 7 has 1 + 7 / 4 = 2 cooktops and 12 + 7
            // / 2 * 2 = 18 chairs.
            tables.Open("RecipeProductLevel").Add(area.Map * 100 + level + 1,
                ("scene", area.Map), ("lv", level),
                ("price", level == 0 ? 0 : Prices.Round(world.Curves["upgrade_together"] * cost)),
                ("profit", income), ("exp", level * 10),
                ("cooktop_num", 1 + level / 4), ("chair_num", 12 + level / 2 * 2),
                ("picture", $"{area.KindName}_level_{1 + level / 4}"), ("wallpaper", $"wallpaper_{1 + level / 4}"),
                ("prop_1", "prop_chair"), ("prop_2", "prop_cooktop"));
        }
    }

    static void AddOrder(WorldDefinition world, ExcelData tables, RowData order)
    {
        var value = order.Pairs("goods", "counts")
            .Sum(good => good.Count * tables.Row("Material", good.Id).Number("price"));
        var key = $"order_{order.id}";
        var who = order.GetValue("who");
        // The column names cross over: the list's goods go into materials, and its materials into
        // goods.
        tables.Open("SceneOrder").Add(order.id,
            ("string", key), ("image", $"customer_{who}"), ("icon", $"customer_{who}"),
            ("materials", order.GetValue("goods")), ("material_count", order.GetValue("counts")),
            ("gold", Prices.Round(value * world.Curves["order_bonus"])), ("zuan", order.GetValue("diamonds")),
            ("goods", order.GetValue("materials")), ("goods_count", order.GetValue("material_counts")),
            ("need_seconds", order.GetValue("seconds")));
        tables.Open("Launguage").Add(20000 + int.Parse(order.id),
            ("name", key), ("English", order.GetValue("name")), ("desc_English", order.GetValue("request")));
    }
}
