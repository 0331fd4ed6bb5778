using System.Globalization;
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks every cell against <c>columns.txt</c>: the right columns, numbers that are numbers, references that lead somewhere.</summary>
sealed partial class ColumnRules(ExcelData tables, Findings findings, Func<string, bool> hasArt)
{
    /// <summary>Names that are written with a blank at their end, because the game puts another one after them.</summary>
    static readonly string[] openEnded = ["zoo_entrance ", "Mountain_fauna "];

    sealed record Column(string Name, string Kind, string[] Options, string Target, bool MayBeEmpty);

    public void Check()
    {
        foreach (var (name, columns) in ReadColumns())
        {
            if (tables.Find(name.TrimEnd('?')) is not { } table)
            {
                if (!name.EndsWith('?')) findings.Add(name, "the table is missing");
                continue;
            }
            CheckColumns(table, columns);
            foreach (var row in table.rowList)
                foreach (var column in columns) CheckCell(row, column, row.GetValue(column.Name));
        }
    }

    void CheckColumns(TableData table, List<Column> columns)
    {
        if (table.rowList.Count == 0) return;
        if (table.Columns[0] != "id") findings.Add(table.fileName, "the first column must be id");
        foreach (var column in columns.Select(column => column.Name).Except(table.Columns)) findings.Add(table.fileName, $"column {column} is missing");
        foreach (var column in table.Columns.Skip(1).Except(columns.Select(column => column.Name)))
            findings.Add(table.fileName, $"nobody reads column {column}");
        foreach (var twice in table.rowList.GroupBy(row => row.id).Where(rows => rows.Count() > 1)) findings.Add(twice.First(), "id", "stands there twice");
        foreach (var row in table.rowList)
            findings.Expect(int.TryParse(row.id, out var id) && (id > 0 || id == 0 && table.fileName == "Head"), row, "id", "must be a number above 0");
    }

    void CheckCell(RowData row, Column column, string cell)
    {
        if (cell != cell.Trim() && !openEnded.Contains(cell) && column.Name != "effect_area_English_02")
            findings.Add(row, column.Name, "has a blank at its end");
        if (cell == "")
        {
            findings.Expect(column.MayBeEmpty || column.Kind == "text", row, column.Name, "is empty");
            return;
        }
        if (ProblemOf(row, column, cell) is { } problem) findings.Add(row, column.Name, $"'{cell}' {problem}");
    }

    string? ProblemOf(RowData row, Column column, string cell) => column.Kind switch
    {
        "text" or "words" => null,
        "int" => IsInt(cell) ? null : "is no whole number",
        "ints" => cell.Split('#').All(IsInt) ? null : "is no list of whole numbers",
        "dec" => Decimal().IsMatch(cell) ? null : "is no number",
        "range" => Range().Match(cell) is { Success: true } match && int.Parse(match.Groups[1].Value) <= int.Parse(match.Groups[2].Value)
            ? null : "is no range such as 2_4",
        "ref" => cell == "0" || tables.Find(column.Target)?.Find(cell) != null ? null : $"is no row of {column.Target}",
        "refs" => cell.Split('#').FirstOrDefault(id => tables.Find(column.Target)?.Find(id) == null) is { } lost
            ? $"holds {lost}, which is no row of {column.Target}" : null,
        "key" => column.Target.Split('.') is [var table, var key] && tables.Find(table)?.FindAll(key, cell).Count > 0
            ? null : $"is not found in {column.Target}",
        "sprite" or "template" or "material" or "sound" => Art(row, column, cell),
        var choices => choices.Split('|').Contains(cell) ? null : $"is none of {choices}",
    };

    string? Art(RowData row, Column column, string cell)
    {
        foreach (var ending in column.Options.DefaultIfEmpty(""))
            if (!hasArt(cell + ending)) findings.NoArt(row, column.Name, cell + ending);
        return null;
    }

    static bool IsInt(string cell) => int.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);

    static IEnumerable<(string Table, List<Column> Columns)> ReadColumns()
    {
        using var stream = typeof(ColumnRules).Assembly.GetManifestResourceStream("columns.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            var parts = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            yield return (parts[0], parts.Length == 1 ? [] : [.. parts[1].Split(", ").Select(ReadColumn)]);
        }
    }

    /// <summary>Reads "icon:sprite:01:02" or "area:ref? SceneArea".</summary>
    static Column ReadColumn(string text)
    {
        var (name, rest) = text.Split(':', 2) is [var before, var after] ? (before, after) : throw new FormatException($"columns.txt: {text}");
        var words = rest.Split(' ');
        var kind = words[0].TrimEnd('?').Split(':');
        return new(name, kind[0], kind[1..], words.ElementAtOrDefault(1) ?? "", words[0].EndsWith('?'));
    }

    [GeneratedRegex(@"^-?\d+(\.\d+)?$")]
    private static partial Regex Decimal();

    [GeneratedRegex(@"^(\d+)_(\d+)$")]
    private static partial Regex Range();
}
