using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>Collects table problems, each with the offending cell, and the names of missing art.</summary>
sealed class Findings(ExcelData written)
{
    readonly List<string> problems = [];
    readonly SortedDictionary<string, SortedSet<string>> missingArt = new(StringComparer.Ordinal);

    public IReadOnlyList<string> Problems => problems;
    public IReadOnlyDictionary<string, SortedSet<string>> MissingArt => missingArt;

    public void Add(RowData row, string column, string problem) =>
        problems.Add($"{Locate(row)}, column {column}: {problem}");

    public void Add(string table, string problem) => problems.Add($"{table}: {problem}");

    public void AddMissingArt(RowData row, string column, string name)
    {
        var place = $"{row.fileName}.{column}";
        if (!missingArt.TryGetValue(place, out var names)) missingArt[place] = names = new(StringComparer.Ordinal);
        names.Add(name);
    }

    string Locate(RowData row)
    {
        if (row.fileName == UITextTable.Name) return $"{row.GetValue("file")}, text {row.GetValue("name")}";
        return written.Find(row.fileName)?.Find(row.id) != null
            ? $"tables/{row.fileName}.tsv, row {row.id}"
            : $"{row.fileName} (generated from tables/world), row {row.id}";
    }
}
