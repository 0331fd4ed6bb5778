using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Rules of form that hold for every table.</summary>
static class LookupRules
{
    /// <summary>
    /// The columns that rows are found by in pairs. Such a look-up also takes a cell that, cut of its first and last character, holds
    /// the value, and the first match wins: "212" above "1" would be found instead of it.
    /// </summary>
    static readonly string[] pairColumns =
        ["area_id", "scene_id", "group", "level", "lv", "star", "star_id", "list_id", "scene", "leveltask"];

    static readonly (string Table, string First, string Second)[] parallelLists =
    [
        ("SceneAreaNumber", "need_material_list", "need_count_list"), ("SceneProductRecipe", "need_material_list", "need_count_list"),
        ("SceneOrder", "materials", "material_count"), ("SceneOrder", "goods", "goods_count"),
        ("CardDispatchReward", "material_list", "count_list"), ("CardDispatchReward", "item_list", "item_count_list"),
        ("Level", "material_list", "material_count_list"),
    ];

    public static void Check(ExcelData tables, Findings findings)
    {
        foreach (var table in tables.tables)
            foreach (var column in pairColumns.Intersect(table.Columns)) CheckPairColumn(table, column, findings);
        foreach (var (table, first, second) in parallelLists)
            foreach (var row in tables.Rows(table))
                findings.Expect(row.Ids(first).Length == row.Ids(second).Length, row, second, $"has another number of entries than {first}");
    }

    static void CheckPairColumn(TableData table, string column, Findings findings)
    {
        var below = new HashSet<string>();
        for (var i = table.rowList.Count - 1; i >= 0; i--)
        {
            var cell = table.rowList[i].GetValue(column);
            if (cell.Length > 2 && cell[1..^1].Split(',').FirstOrDefault(below.Contains) is { } hidden)
                findings.Add(table.rowList[i], column, $"'{cell}' hides the rows further down with '{hidden}'");
            below.Add(cell);
        }
    }
}
