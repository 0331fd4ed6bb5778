using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Facility lines with their levels, models and single pieces.</summary>
static class FacilityRules
{
    const int FirstSlots = 200, MoreSlots = 50, MostPieces = 100, ProductionLevels = 11;

    public static void Check(ExcelData tables, Findings findings)
    {
        foreach (var twice in tables.Rows("SceneAreaItem").GroupBy(line => line.Int("list_id")).Where(same => same.Count() > 1))
            findings.Add(twice.Last(), "list_id", "stands there twice");
        foreach (var line in tables.Rows("SceneAreaItem")) CheckLine(tables, findings, line);
        foreach (var level in tables.Rows("SceneAreaItemLvModel"))
        {
            var id = int.Parse(level.id);
            findings.Expect(level.Int("item_id") == id && id == level.Int("list_id") * 100 + level.Int("lv"), level, "item_id", "must be line × 100 + level");
            findings.Expect(id is not (999 or 1030601), level, "id", "has a meaning of its own");
        }
        foreach (var other in new[] { "SceneAreaItemLvCost", "SceneAreaItemLvNum" })
            if (!tables.Rows(other).Select(row => row.id).ToHashSet().SetEquals(tables.Rows("SceneAreaItemLvModel").Select(row => row.id)))
                findings.Add(other, "must have the same rows as SceneAreaItemLvModel");
        CheckModels(tables, findings);
        foreach (var area in tables.Rows("SceneAreaFacility").GroupBy(piece => piece.Int("regionId"))) CheckPieces(tables, findings, [.. area]);
        CheckMirror(tables, findings, 1, "restaurant", "kitchen");
        CheckMirror(tables, findings, 2, "local_store", "shop");
    }

    static void CheckLine(ExcelData tables, Findings findings, RowData line)
    {
        var list = line.GetValue("list_id");
        var levels = tables.Find("SceneAreaItemLvModel")!.FindAll("list_id", list);
        findings.Expect(levels.Select(row => row.Int("lv")).SequenceEqual(Enumerable.Range(1, line.Int("lv_max"))), line, "lv_max", "does not fit the levels");
        findings.Expect(line.id == list + "01", line, "id", "must be the line's first level");
        findings.Expect(line.GetValue("level_value") == list, line, "level_value", "must be the line's id");
        findings.Expect(tables.Find("SceneAreaFacilityLevel")?.Find(line.id).Int("lv") == 1, line, "id", "is missing in SceneAreaFacilityLevel");
        foreach (var (table, column) in new[]
        {
            ("SceneAreaItemLvCost", "price"), ("SceneAreaItemLvNum", "profit"), ("SceneAreaItemLvNum", "profit_2"), ("SceneAreaItemLvNum", "consume_total"),
        })
        {
            var rows = levels.Select(level => tables.Find(table)?.Find(level.id)).OfType<RowData>().ToList();
            foreach (var (less, more) in rows.Zip(rows.Skip(1)))
                findings.Expect(more.Number(column) >= less.Number(column), more, column, "is less than at the level before");
        }
    }

    static void CheckModels(ExcelData tables, Findings findings)
    {
        var models = tables.Rows("Model");
        var slots = models.Select(model => model.Int("index")).ToHashSet();
        if (slots.Count < models.Count) findings.Add("Model", "two models have the same index");
        for (var slot = FirstSlots; slot < slots.Max(); slot += MoreSlots)
            if (!slots.Contains(slot)) findings.Add("Model", $"no row has the index {slot}, so the game makes no room for larger ones");
    }

    static void CheckPieces(ExcelData tables, Findings findings, List<RowData> pieces)
    {
        foreach (var (index, piece) in pieces.Index())
            findings.Expect(piece.Int("index") == index && int.Parse(piece.id) == piece.Int("regionId") * 100 + index, piece, "index", "must count from 0 and end the id");
        findings.Expect(pieces.Count <= MostPieces, pieces[^1], "index", $"an area holds {MostPieces} facilities at most");
        var order = pieces.Select(piece => tables.Find("SceneAreaItem")!.Find(piece.GetValue("itemId")).Int("icon_sort")).ToList();
        findings.Expect(order.SequenceEqual(order.OrderDescending()), pieces[0], "index", "does not follow the icon_sort of the lines");
        var lines = pieces.Select(piece => piece.GetValue("itemId")).Distinct().Count();
        findings.Expect(order.Distinct().Count() == lines, pieces[0], "itemId", "two lines of the area have the same icon_sort");
    }

    /// <summary>The kitchen and the shop front show the levels of the area that they belong to, piece by piece.</summary>
    static void CheckMirror(ExcelData tables, Findings findings, int map, string production, string orders)
    {
        var both = new[] { production, orders }.Select(name => tables.Rows("SceneArea")
            .First(area => area.Int("scene_id") == map && area.GetValue("area_id") == name)).ToList();
        var pieces = both.Select(area => tables.Find("SceneAreaFacility")!.FindAll("regionId", area.id)).ToList();
        findings.Expect(pieces[0].Count == pieces[1].Count, both[1], "id", $"needs as many facilities as {production}");
        findings.Expect(both[1].GetValue("area_skip") == both[0].id, both[1], "area_skip", $"must be {production}");
        foreach (var piece in pieces.SelectMany(own => own))
            findings.Expect(tables.Find("SceneAreaItem")!.Find(piece.GetValue("itemId")).Int("lv_max") == ProductionLevels, piece, "itemId",
                $"a line of {production} or {orders} needs {ProductionLevels} levels");
    }
}
