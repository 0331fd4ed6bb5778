using System.Globalization;
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks every cell against <c>columns.txt</c>: the right columns, numbers that are numbers, references that lead somewhere.
/// </summary>
sealed partial class ColumnRules(ExcelData tables, Findings findings, Func<string, bool> hasArt) : RuleGroup(tables, findings)
{
    const string AvatarTable = "Head";

    /// <summary>Cells that end with a blank: two old names of areas, and a text that another one follows.</summary>
    static readonly string[] openEnded = ["zoo_entrance ", "Mountain_fauna "];
    const string OpenEndedColumn = "effect_area_English_02";

    public override void Check()
    {
        foreach (var plan in TablePlan.ReadAll())
        {
            var table = Tables.Find(plan.Table);
            Expect(plan.Table, table != null || plan.MayBeMissing, "the table is missing");
            if (table == null || table.rowList.Count == 0) continue;
            CheckColumns(table, plan);
            foreach (var row in table.rowList)
                foreach (var column in plan.Columns) CheckCell(row, column, row.GetValue(column.Name));
        }
    }

    void CheckColumns(TableData table, TablePlan plan)
    {
        var name = table.fileName;
        var wanted = plan.Columns.Select(column => column.Name).ToList();
        Expect(name, table.Columns[0] == "id", "the first column must be id");
        foreach (var column in wanted.Except(table.Columns)) Expect(name, false, $"column {column} is missing");
        foreach (var column in table.Columns.Skip(1).Except(wanted)) Expect(name, false, $"nobody reads column {column}");
        ExpectDistinct(table.rowList, "id");
        var first = name == AvatarTable ? 0 : 1;
        foreach (var row in table.rowList)
            Expect(row, "id", int.TryParse(row.id, out var id) && id >= first, $"must be a number from {first} on");
    }

    void CheckCell(RowData row, ColumnPlan column, string cell)
    {
        var mayEndOpen = column.Name == OpenEndedColumn || openEnded.Contains(cell);
        Expect(row, column.Name, mayEndOpen || cell == cell.Trim(), "has a blank at its end");
        if (cell == "") Expect(row, column.Name, column.MayBeEmpty, "is empty");
        else if (column.IsArt) LookForArt(row, column, cell);
        else if (ProblemOf(column, cell) is { } problem) Expect(row, column.Name, false, $"'{cell}' {problem}");
    }

    void LookForArt(RowData row, ColumnPlan column, string cell)
    {
        foreach (var name in column.Endings.Select(ending => cell + ending).Where(name => !hasArt(name)))
            Miss(row, column.Name, name);
    }

    string? ProblemOf(ColumnPlan column, string cell)
    {
        var holds = column.Kind switch
        {
            "text" or "words" => true,
            "int" => IsInt(cell),
            "ints" => cell.Split('#').All(IsInt),
            "dec" => Decimal().IsMatch(cell),
            "range" => cell.Split('_') is [var least, var most] && IsInt(least) && IsInt(most)
                && int.Parse(least) <= int.Parse(most),
            "ref" => cell == "0" || Row(column.Target, cell) != null,
            "refs" => cell.Split('#').All(id => Row(column.Target, id) != null),
            "key" => column.Target.Split('.') is [var table, var key] && Rows(table, key, cell).Count > 0,
            var choices => choices.Split('|').Contains(cell),
        };
        return holds ? null : column.Kind switch
        {
            "int" or "dec" => "is no number",
            "ints" => "is no list of numbers",
            "range" => "is no range such as 2_4",
            "ref" or "refs" or "key" => $"is not found in {column.Target}",
            var choices => $"is none of {choices}",
        };
    }

    static bool IsInt(string cell) => int.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);

    [GeneratedRegex(@"^-?\d+(\.\d+)?$")]
    private static partial Regex Decimal();
}
