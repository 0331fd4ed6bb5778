namespace Quarnel.Pack.Check;

/// <summary>What the cells of a column hold.</summary>
/// <param name="Kind">int, words, ref … or the values allowed, joined by |.</param>
/// <param name="Endings">What follows the cell in the names of art that must exist.</param>
/// <param name="Target">The table, or table and column, that a reference leads to.</param>
sealed record ColumnPlan(string Name, string Kind, IReadOnlyList<string> Endings, string Target, bool MayBeEmpty)
{
    public bool IsArt => Kind is "sprite" or "template" or "material" or "sound";

    /// <summary>Reads "icon:sprite:01:02" or "area:ref? SceneArea".</summary>
    public static ColumnPlan Read(string text)
    {
        var words = text.Split(' ');
        var parts = words[0].TrimEnd('?').Split(':');
        var endings = parts.Length > 2 ? parts[2..] : [""];
        return new(parts[0], parts[1], endings, words.ElementAtOrDefault(1) ?? "", words[0].EndsWith('?') || parts[1] == "text");
    }
}

/// <summary>A line of <c>columns.txt</c>.</summary>
sealed record TablePlan(string Table, bool MayBeMissing, IReadOnlyList<ColumnPlan> Columns)
{
    public static IEnumerable<TablePlan> ReadAll()
    {
        using var stream = typeof(TablePlan).Assembly.GetManifestResourceStream("columns.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            var parts = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            var columns = parts.Length > 1 ? parts[1].Split(", ").Select(ColumnPlan.Read) : [];
            yield return new(parts[0].TrimEnd('?'), parts[0].EndsWith('?'), [.. columns]);
        }
    }
}
