/*
 * Turns each broken rule into one line of text that names the place to correct, a cell or a whole
 * table, and keeps the lines in the order they were added.
 */
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>Collects table problems, each with the offending cell.</summary>
sealed class Findings(ExcelData written)
{
    readonly List<string> problems = [];

    public IReadOnlyList<string> Problems => problems;

    public void Add(RowData row, string column, string problem) =>
        problems.Add($"{Locate(row)}, column {column}: {problem}");

    public void Add(string table, string problem) => problems.Add($"{table}: {problem}");

    string Locate(RowData row)
    {
        if (row.fileName == UITextTable.Name) return $"{row.GetValue("file")}, text {row.GetValue("name")}";
        // A row that the hand-written tables lack, or whose whole table they lack, counts as
        // generated.
        return written.Find(row.fileName)?.Find(row.id) != null
            ? $"tables/{row.fileName}.tsv, row {row.id}"
            : $"{row.fileName} (generated from tables/world), row {row.id}";
    }
}
