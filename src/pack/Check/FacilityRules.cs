using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Facility lines with their levels, models and single pieces.</summary>
sealed class FacilityRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int FirstSlots = 200, MoreSlots = 50, MostPieces = 100, ProductionLevels = 11;

    static readonly (string Table, string Column)[] neverFalling =
    [
        ("SceneAreaItemLvCost", "price"), ("SceneAreaItemLvNum", "profit"), ("SceneAreaItemLvNum", "profit_2"),
        ("SceneAreaItemLvNum", "consume_total"),
    ];

    public override void Check()
    {
        ExpectDistinct(Rows("SceneAreaItem"), "list_id");
        foreach (var line in Rows("SceneAreaItem")) CheckLine(line);
        CheckLevels();
        CheckModels();
        foreach (var area in Rows("SceneAreaFacility").GroupBy(piece => piece.Int("regionId"))) CheckPieces([.. area]);
        CheckMirror("1014", "1005");
        CheckMirror("2037", "2005");
    }

    void CheckLine(RowData line)
    {
        var list = line.GetValue("list_id");
        var levels = Rows("SceneAreaItemLvModel", "list_id", list);
        var counted = levels.Select(row => row.Int("lv")).SequenceEqual(Enumerable.Range(1, line.Int("lv_max")));
        Expect(line, "lv_max", counted, "does not fit the levels");
        Expect(line, "id", line.id == list + "01", "must be the line's first level");
        Expect(line, "id", Row("SceneAreaFacilityLevel", line.id).Int("lv") == 1, "is missing in SceneAreaFacilityLevel");
        Expect(line, "level_value", line.GetValue("level_value") == list, "must be the line's id");
        foreach (var (table, column) in neverFalling)
            ExpectRising([.. levels.Select(level => Row(table, level.id)).OfType<RowData>()], column, mayStay: true);
    }

    void CheckLevels()
    {
        var levels = Rows("SceneAreaItemLvModel");
        foreach (var level in levels)
        {
            var id = level.Int("list_id") * 100 + level.Int("lv");
            Expect(level, "id", level.id == $"{id}" && level.Int("item_id") == id, "id and item_id must be line × 100 + level");
            Expect(level, "id", id is not (999 or 1030601), "has a meaning of its own");
        }
        var ids = levels.Select(level => level.id).ToHashSet();
        foreach (var table in new[] { "SceneAreaItemLvCost", "SceneAreaItemLvNum" })
            Expect(table, ids.SetEquals(Rows(table).Select(row => row.id)), "must have the same rows as SceneAreaItemLvModel");
    }

    /// <summary>The game makes room for more models only where a row stands at each step.</summary>
    void CheckModels()
    {
        ExpectDistinct(Rows("Model"), "index");
        var largest = Rows("Model").Max(model => model.Int("index"));
        for (var slot = FirstSlots; slot < largest; slot += MoreSlots)
            Expect("Model", Rows("Model", "index", $"{slot}").Count > 0,
                $"needs a row with the index {slot}, or larger ones find no room");
    }

    void CheckPieces(List<RowData> pieces)
    {
        foreach (var (index, piece) in pieces.Index())
        {
            var id = piece.Int("regionId") * 100 + index;
            Expect(piece, "index", piece.id == $"{id}" && piece.Int("index") == index, "must count from 0 and end the id");
        }
        Expect(pieces[^1], "index", pieces.Count <= MostPieces, $"an area holds {MostPieces} facilities at most");
        var order = pieces.Select(piece => Row("SceneAreaItem", piece.GetValue("itemId")).Int("icon_sort")).ToList();
        var lines = pieces.Select(piece => piece.GetValue("itemId")).Distinct().Count();
        Expect(pieces[0], "index", order.SequenceEqual(order.OrderDescending()), "does not follow the icon_sort of the lines");
        Expect(pieces[0], "itemId", order.Distinct().Count() == lines, "two lines of the area have the same icon_sort");
    }

    /// <summary>The kitchen and the shop front show the levels of the area that they belong to, piece by piece.</summary>
    void CheckMirror(string production, string orders)
    {
        var own = Rows("SceneAreaFacility", "regionId", production);
        var mirror = Rows("SceneAreaFacility", "regionId", orders);
        Expect("SceneAreaFacility", own.Count == mirror.Count, $"area {orders} needs as many facilities as {production}");
        Expect("SceneArea", Row("SceneArea", orders)?.GetValue("area_skip") == production,
            $"area {orders} must book for {production}");
        var lines = own.Concat(mirror).Select(piece => Row("SceneAreaItem", piece.GetValue("itemId")));
        foreach (var line in lines.OfType<RowData>().Distinct())
            Expect(line, "lv_max", line.Int("lv_max") == ProductionLevels, $"must be {ProductionLevels}, like the whole area");
    }
}
