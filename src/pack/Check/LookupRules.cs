using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Format rules that apply to every table.</summary>
sealed class LookupRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    /// <summary>
    /// Columns used in two-column look-ups. Such a look-up also matches a cell whose text without its first and last character
    /// equals the value, and the first match wins: a row with "212" would hide a later row with "1".
    /// </summary>
    static readonly string[] pairColumns =
        ["area_id", "scene_id", "group", "level", "lv", "star", "star_id", "list_id", "scene", "leveltask"];

    static readonly (string Table, string First, string Second)[] parallelLists =
    [
        ("SceneAreaNumber", "need_material_list", "need_count_list"),
        ("SceneProductRecipe", "need_material_list", "need_count_list"),
        ("SceneOrder", "materials", "material_count"),
        ("SceneOrder", "goods", "goods_count"),
        ("CardDispatchReward", "material_list", "count_list"),
        ("CardDispatchReward", "item_list", "item_count_list"),
        ("Level", "material_list", "material_count_list"),
    ];

    public override void Check()
    {
        foreach (var table in Tables.tables)
            foreach (var column in pairColumns.Intersect(table.Columns)) CheckPairColumn(table, column);
        foreach (var (table, first, second) in parallelLists)
            foreach (var row in Rows(table))
                Expect(row, second, row.Ids(first).Length == row.Ids(second).Length,
                    $"has a different number of entries than {first}");
    }

    void CheckPairColumn(TableData table, string column)
    {
        var below = new HashSet<string>();
        foreach (var row in Enumerable.Reverse(table.rowList))
        {
            var cell = row.GetValue(column);
            var hidden = cell.Length > 2 ? cell[1..^1].Split(',').FirstOrDefault(below.Contains) : null;
            Expect(row, column, hidden == null, $"'{cell}' hides the later rows with '{hidden}'");
            below.Add(cell);
        }
    }
}
