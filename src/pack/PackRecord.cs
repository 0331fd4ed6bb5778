using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>
/// Records the packages of the last run and their source files, so that the next run can skip unchanged ones.
/// </summary>
/// <param name="code">Identifies the version of the packing code.</param>
sealed class PackRecord(string code)
{
    readonly SortedDictionary<string, Entry> entries = new(StringComparer.Ordinal);

    /// <param name="Sources">The content files that the package depends on, with their stamps at packing time.</param>
    public sealed record Entry(AssetInfo File, IReadOnlyDictionary<string, string> Sources);

    public int Count => entries.Count;

    public IEnumerable<AssetInfo> Files => entries.Values.Select(entry => entry.File);

    public Entry? Find(string path) => entries.GetValueOrDefault(path);

    public void Add(Entry entry) => entries[entry.File.Path] = entry;

    public static PackRecord Read(string file, string code)
    {
        var record = new PackRecord(code);
        if (!File.Exists(file)) return record;
        using var lines = File.ReadLines(file).GetEnumerator();
        if (!lines.MoveNext() || lines.Current != code) return record;
        while (lines.MoveNext())
        {
            var cells = lines.Current.Split('\t');
            if (AssetInfo.Parse(cells[0]) is { } info && cells.Length % 2 == 1)
                record.Add(new Entry(info, cells.Skip(1).Chunk(2).ToDictionary(pair => pair[0], pair => pair[1])));
        }
        return record;
    }

    public IEnumerable<string> ToLines()
    {
        return entries.Values.Select(Line).Prepend(code);

        static string Line(Entry entry) =>
            string.Join('\t', entry.Sources.SelectMany(source => (string[])[source.Key, source.Value])
                .Prepend(entry.File.ToString()));
    }
}
