/*
 * Turns the areas of a world definition into rows of three tables: SceneArea for definitions,
 * SceneAreaNumber for construction and staffing numbers, and SceneAreaStaffSpecies for hiring and
 * wages. Add walks the world map by map, works out each area's place in the build list, and passes
 * the area to one helper per table. The rows share the area's id as their key, and Economy later
 * follows that id from SceneAreaNumber to the wage row.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Generates the area tables: definitions, construction costs, staff places and wages.</summary>
static class AreaTables
{
    /// <summary>
    /// Inclusive: map 99 can still require materials, map 100 cannot.
    /// </summary>
    const int LastMapWithOrders = 99;

    public static void Add(WorldDefinition world, ExcelData tables)
    {
        foreach (var map in world.Maps)
        {
            // Higher numbers appear higher in the build list, so the area that is built first gets the highest.
            var order = world.Areas.Where(area => area.Map == map).OrderByDescending(area => area.Stage ?? 99).ToList();
            // Rows are written in the world's own order; the sorted list only supplies the number.
            // Stages 1, 3 and none sort to none, 3, 1 and so get 3, 2 and 1.
            foreach (var area in world.Areas.Where(area => area.Map == map))
            {
                AddArea(tables, area, order.IndexOf(area) + 1);
                AddNumbers(world, tables, area);
                // This condition must match the one for staff_id in AddNumbers, or an area would
                // point to a wage row that does not exist.
                if (area.Kind.Int("places") > 0) AddPay(world, tables, area);
            }
        }
    }

    static void AddArea(ExcelData tables, AreaDefinition area, int order)
    {
        var kind = area.Kind;
        var staff = kind.GetValue("staff");
        // Type 0 leaves both building icons empty; the floor is kept for type 2 alone.
        var isBuilding = kind.Int("type") > 0;
        tables.Open("SceneArea").Add(area.Id,
            ("scene_id", area.Map),
            ("area_id", area.Name),
            ("area_type", kind.GetValue("type")),
            ("area_skip", area.Place.GetValue("books_for")),
            ("showInUI", kind.GetValue("show")),
            ("show_level", order),
            ("showType", kind.GetValue("group")),
            ("showCount", kind.GetValue("income")),
            ("area_show", kind.GetValue("figures")),
            ("openTime", kind.GetValue("open")),
            ("handle_time", kind.GetValue("handle")),
            ("wait_per_num", kind.GetValue("queue")),
            ("wait_time", kind.GetValue("patience")),
            ("room_capacity", kind.GetValue("guests")),
            ("room_floor", kind.Int("type") == 2 ? area.Place.Int("floor") : 0),
            ("staff_type", staff),
            ("staff_check", 0),
            ("icon", isBuilding ? area.Sprite : ""),
            ("staff_icon", staff == "none" ? "" : $"staff_{staff}"),
            ("icon_building", isBuilding ? $"{area.Sprite}_wide" : ""),
            ("icon_function", kind.GetValue("function")),
            ("des_function_English", kind.GetValue("function_text")),
            ("des_function_Chinese", kind.GetValue("function_text")));
    }

    static void AddNumbers(WorldDefinition world, ExcelData tables, AreaDefinition area)
    {
        var curves = world.Curves;
        // Build price scales with this worth, taken at the stage where the area opens. The needs
        // row below is the last one whose stage has been reached, so those rows must ascend by
        // stage, and one must qualify or Last throws.
        var worth = curves.Earnings(area.Weight, area.Opened, area.Opened);
        // Materials come from orders, so maps without orders require none.
        var needs = area.IsOpen || area.Map > LastMapWithOrders ? null
            : world["needs"].rowList.Last(row => row.Number("stage") <= area.Opened);
        // Areas open from the start get price and build time 0. A staff_expense_cd of 719 makes
        // Economy.Pay charge 720 / (719 + 1) = 1 wage per game day. Material counts shrink with
        // weight but never grow: 5 at weight 0.5 becomes 3, and at weight 2 stays 5.
        tables.Open("SceneAreaNumber").Add(area.Id,
            ("scene", area.Map),
            ("open_type", !area.IsOpen),
            ("product_type", area.IsProduction),
            ("price", area.IsOpen ? 0 : Prices.Round(curves["build_markup"] * worth * curves.Payback(area.Opened))),
            ("build_time", area.IsOpen ? 0 : Prices.Round(curves.BuildSeconds(area.Opened) / 5) * 5),
            ("consume", area.Kind.GetValue("power")),
            ("need_material_list", needs?.GetValue("materials")),
            ("need_count_list", needs.Ids("counts").Select(CountFor)),
            ("staff_id", area.Kind.Int("places") > 0 ? area.Id : 0),
            ("staff_max", area.Kind.GetValue("places")),
            ("customer_num", area.Kind.GetValue("serves")),
            ("staff_expense_cd", Economy.Day - 1),
            ("game_group", area.Kind.GetValue("game")));

        // Smaller areas need less.
        int CountFor(int count) => (int)Math.Ceiling(count * Math.Min(1, area.Weight));
    }

    static void AddPay(WorldDefinition world, ExcelData tables, AreaDefinition area)
    {
        // The last argument is two higher than in AddNumbers, so hiring price and wage rest on a
        // different worth than the build price.
        var worth = world.Curves.Earnings(area.Weight, area.Opened, area.Opened + 2);
        tables.Open("SceneAreaStaffSpecies").Add(area.Id,
            ("employ_price", Prices.Round(world.Curves["hire"] * worth)),
            // The first cooks speed up the kitchen but do not raise its daily income, so any wage would look like a loss.
            ("settlement_price", area.IsProduction ? 0 : Prices.Round(world.Curves["wage"] * worth)));
    }
}
