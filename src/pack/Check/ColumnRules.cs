/*
 * Compares the tables with their schemas, cell by cell. For each schema, Check finds the table,
 * CheckColumns compares the column sets and ids, and CheckCell sends each filled cell either to
 * CheckArt or to ProblemOf. Art is looked up through the hasArt function given to the constructor,
 * while references are looked up in the other tables. A new kind of column needs a case in both
 * switches of ProblemOf, or it is read as a list of choices.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks every table against <c>columns.txt</c>: the set of columns, number formats and references to other tables.
/// </summary>
sealed partial class ColumnRules(ExcelData tables, Findings findings, Func<string, string, bool> hasArt)
    : RuleGroup(tables, findings)
{
    const string AvatarTable = "Head";

    /// <summary>Cells that may end with a space: two legacy area names, and a text to which another is appended.</summary>
    static readonly string[] trailingSpaceCells = ["zoo_entrance ", "Mountain_fauna "];
    const string TrailingSpaceColumn = "effect_area_English_02";

    public override void Check()
    {
        foreach (var schema in TableSchema.ReadAll())
        {
            var table = Tables.Find(schema.Table);
            Expect(schema.Table, table != null || schema.IsOptional, "the table is missing");
            // A missing table has been reported already if it is required. An empty one is left
            // alone, columns included.
            if (table == null || table.rowList.Count == 0) continue;
            CheckColumns(table, schema);
            foreach (var row in table.rowList)
                foreach (var column in schema.Columns) CheckCell(row, column, row.GetValue(column.Name));
        }
    }

    void CheckColumns(TableData table, TableSchema schema)
    {
        var name = table.fileName;
        var expected = schema.Columns.Select(column => column.Name).ToList();
        Expect(name, table.Columns[0] == "id", "the first column must be id");
        // The sets are compared in both directions, so a column must be added to or removed from
        // the table and the schema together. Skip passes over the first column, which was tested
        // above.
        foreach (var column in expected.Except(table.Columns)) Report(name, $"column {column} is missing");
        foreach (var column in table.Columns.Skip(1).Except(expected)) Report(name, $"column {column} is not used");
        ExpectDistinct(table.rowList, "id");
        // Ids start at 1, except in the avatar table, where 0 is valid.
        var first = name == AvatarTable ? 0 : 1;
        foreach (var row in table.rowList)
            Expect(row, "id", int.TryParse(row.id, out var id) && id >= first, $"must be a number of at least {first}");
    }

    void CheckCell(RowData row, ColumnSchema column, string cell)
    {
        var allowsTrailingSpace = column.Name == TrailingSpaceColumn || trailingSpaceCells.Contains(cell);
        Expect(row, column.Name, allowsTrailingSpace || cell == cell.Trim(), "has leading or trailing whitespace");
        // Emptiness is settled first, so the format checks below see only cells with content.
        if (cell == "") Expect(row, column.Name, column.MayBeEmpty, "is empty");
        else if (column.IsArt) CheckArt(row, column, cell);
        else if (ProblemOf(column, cell) is { } problem) Report(row, column.Name, $"'{cell}' {problem}");
    }

    void CheckArt(RowData row, ColumnSchema column, string cell)
    {
        // A cell can stand for several pictures or sounds. With the suffixes _a and _b, the cell x
        // needs both x_a and x_b, and each missing one is reported separately.
        foreach (var name in column.Suffixes.Select(suffix => cell + suffix).Where(name => !hasArt(column.Kind, name)))
            ReportMissingArt(row, column.Name, name);
    }

    /// <summary>
    /// Returns null for a valid cell, otherwise the end of the error sentence that CheckCell begins
    /// with the cell's content.
    /// </summary>
    string? ProblemOf(ColumnSchema column, string cell)
    {
        // A ref of 0 means no reference, but refs makes no such exception. In a range, 2_4 and 3_3
        // pass and 4_2 fails; IsInt runs before int.Parse, so parsing cannot throw. The target of
        // a key has the form table.column, and the cell must occur in that column. Any other kind
        // is itself the list of allowed values, separated by bars.
        var condition = column.Kind switch
        {
            "text" or "words" => true,
            "int" => IsInt(cell),
            "ints" => cell.Split('#').All(IsInt),
            "dec" => Decimal().IsMatch(cell),
            "range" => cell.Split('_') is [var min, var max] && IsInt(min) && IsInt(max)
                && int.Parse(min) <= int.Parse(max),
            "ref" => cell == "0" || Row(column.Target, cell) != null,
            "refs" => cell.Split('#').All(id => Row(column.Target, id) != null),
            "key" => column.Target.Split('.') is [var table, var key] && Rows(table, key, cell).Count > 0,
            var choices => choices.Split('|').Contains(cell),
        };
        return condition ? null : column.Kind switch
        {
            "int" or "dec" => "is not a number",
            "ints" => "is not a list of numbers",
            "range" => "is not a range such as 2_4",
            "ref" or "refs" or "key" => $"is not found in {column.Target}",
            var choices => $"is not one of {choices}",
        };
    }

    /// <summary>
    /// Allows a leading sign but no spaces or separators. Numbers beyond 32 bits fail too.
    /// </summary>
    static bool IsInt(string cell) => int.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);

    /// <summary>
    /// Accepts 3, -3 and 0.5, but neither .5 nor 0,5, as a digit must stand on both sides of the
    /// point.
    /// </summary>
    [GeneratedRegex(@"^-?\d+(\.\d+)?$")]
    private static partial Regex Decimal();
}
