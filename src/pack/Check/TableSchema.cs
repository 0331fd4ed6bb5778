namespace Quarnel.Pack.Check;

/// <summary>The type of a column's cells.</summary>
/// <param name="Kind">int, words, ref … or the allowed values joined by |.</param>
/// <param name="Suffixes">Appended to the cell to form the names of the art that must exist.</param>
/// <param name="Target">The table, or table and column, that a reference points to.</param>
sealed record ColumnSchema(string Name, string Kind, IReadOnlyList<string> Suffixes, string Target, bool MayBeEmpty)
{
    public bool IsArt => Kind is "sprite" or "template" or "material" or "sound";

    /// <summary>Parses "icon:sprite:01:02" or "area:ref? SceneArea".</summary>
    public static ColumnSchema Read(string text)
    {
        var words = text.Split(' ');
        var parts = words[0].TrimEnd('?').Split(':');
        var suffixes = parts.Length > 2 ? parts[2..] : [""];
        return new(parts[0], parts[1], suffixes, words.ElementAtOrDefault(1) ?? "", words[0].EndsWith('?') || parts[1] == "text");
    }
}

/// <summary>The columns of one table: a line of <c>columns.txt</c>.</summary>
sealed record TableSchema(string Table, bool IsOptional, IReadOnlyList<ColumnSchema> Columns)
{
    public static IEnumerable<TableSchema> ReadAll()
    {
        using var stream = typeof(TableSchema).Assembly.GetManifestResourceStream("columns.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            var parts = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            var columns = parts.Length > 1 ? parts[1].Split(", ").Select(ColumnSchema.Read) : [];
            yield return new(parts[0].TrimEnd('?'), parts[0].EndsWith('?'), [.. columns]);
        }
    }
}
