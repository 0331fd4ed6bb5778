/*
 * Checks facility lines, their levels and models, and the facilities of each area, and adds broken
 * rules to the shared findings. Check goes through the single lines first, then the level and
 * model tables as a whole, then each area, and last two pairs of areas that must match. No check
 * returns early, so one wrong row can be reported by several rules.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks facility lines, their levels and models, and the individual facilities.</summary>
sealed class FacilityRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int InitialSlots = 200, SlotIncrement = 50, MaxFacilities = 100, ProductionLevels = 11;

    /// <summary>
    /// Values that may stay equal from one level to the next but must not fall, such as 10, 10, 15.
    /// </summary>
    static readonly (string Table, string Column)[] nonDecreasing =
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
        // GroupBy keeps the table order within an area, which CheckPieces needs to count the
        // indexes, and yields no empty group.
        foreach (var area in Rows("SceneAreaFacility").GroupBy(piece => piece.Int("regionId"))) CheckPieces([.. area]);
        CheckMirror("1014", "1005");
        CheckMirror("2037", "2005");
    }

    void CheckLine(RowData line)
    {
        var list = line.GetValue("list_id");
        var levels = Rows("SceneAreaItemLvModel", "list_id", list);
        // The levels must be exactly 1 to lv_max in table order: with lv_max 3, the sequences 1,
        // 3, 2 and 1, 2 and 1, 2, 2, 3 all fail.
        var counted = levels.Select(row => row.Int("lv")).SequenceEqual(Enumerable.Range(1, line.Int("lv_max")));
        Expect(line, "lv_max", counted, "does not match the number of levels");
        Expect(line, "id", line.id == list + "01", "must be the line's first level");
        Expect(line, "id", Row("SceneAreaFacilityLevel", line.id).Int("lv") == 1, "is missing in SceneAreaFacilityLevel");
        Expect(line, "level_value", line.GetValue("level_value") == list, "must be the line's id");
        // OfType drops levels that have no row in the table; CheckLevels reports those by
        // comparing the ids.
        foreach (var (table, column) in nonDecreasing)
            ExpectIncreasing([.. levels.Select(level => Row(table, level.id)).OfType<RowData>()], column, allowEqual: true);
    }

    void CheckLevels()
    {
        var levels = Rows("SceneAreaItemLvModel");
        foreach (var level in levels)
        {
            var id = level.Int("list_id") * 100 + level.Int("lv");
            Expect(level, "id", level.id == $"{id}" && level.Int("item_id") == id, "id and item_id must be line × 100 + level");
            Expect(level, "id", id is not (999 or 1030601), "is a reserved id");
        }
        var ids = levels.Select(level => level.id).ToHashSet();
        foreach (var table in new[] { "SceneAreaItemLvCost", "SceneAreaItemLvNum" })
            Expect(table, ids.SetEquals(Rows(table).Select(row => row.id)), "must have the same rows as SceneAreaItemLvModel");
    }

    /// <summary>The game grows its model array only when a row has exactly the index of the next growth step.</summary>
    void CheckModels()
    {
        ExpectDistinct(Rows("Model"), "index");
        var largest = Rows("Model").Max(model => model.Int("index"));
        // The steps lie at 200, 250, 300 and so on. A largest index of 250 needs only the row 200,
        // while 251 needs 200 and 250.
        for (var slot = InitialSlots; slot < largest; slot += SlotIncrement)
            Expect("Model", Rows("Model", "index", $"{slot}").Count > 0,
                $"needs a row with the index {slot}, or larger indexes will not fit");
    }

    void CheckPieces(List<RowData> pieces)
    {
        foreach (var (index, piece) in pieces.Index())
        {
            var id = piece.Int("regionId") * 100 + index;
            Expect(piece, "index", piece.id == $"{id}" && piece.Int("index") == index,
                "must count from 0 and match the last two digits of the id");
        }
        Expect(pieces[^1], "index", pieces.Count <= MaxFacilities, $"an area holds {MaxFacilities} facilities at most");
        // LayoutRules sorts the placed facilities by descending icon_sort and compares them with
        // the table order, so the rows must already follow it: 9, 9, 5 passes, 5, 9 does not.
        var order = pieces.Select(piece => Row("SceneAreaItem", piece.GetValue("itemId")).Int("icon_sort")).ToList();
        // A line has one icon_sort, so the two counts are equal only if no two lines share a
        // value.
        var lines = pieces.Select(piece => piece.GetValue("itemId")).Distinct().Count();
        Expect(pieces[0], "index", order.SequenceEqual(order.OrderDescending()), "does not follow the icon_sort of the lines");
        Expect(pieces[0], "itemId", order.Distinct().Count() == lines, "two lines of the area have the same icon_sort");
    }

    /// <summary>The kitchen and the shop front mirror the facility levels of their production area one to one.</summary>
    void CheckMirror(string production, string orders)
    {
        var own = Rows("SceneAreaFacility", "regionId", production);
        var mirror = Rows("SceneAreaFacility", "regionId", orders);
        Expect("SceneAreaFacility", own.Count == mirror.Count, $"area {orders} needs as many facilities as {production}");
        // A missing area gives null here, which differs from the production id and is therefore
        // reported too.
        Expect("SceneArea", Row("SceneArea", orders)?.GetValue("area_skip") == production,
            $"area {orders} must book for {production}");
        var lines = own.Concat(mirror).Select(piece => Row("SceneAreaItem", piece.GetValue("itemId")));
        foreach (var line in lines.OfType<RowData>().Distinct())
            Expect(line, "lv_max", line.Int("lv_max") == ProductionLevels, $"must be {ProductionLevels}, like the whole area");
    }
}
