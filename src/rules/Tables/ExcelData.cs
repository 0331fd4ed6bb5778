using System.Text;

namespace Quarnel.Rules;

/// <summary>
/// The game's configuration tables. In source form each table is a tab-separated file: the first line names the columns, starting
/// with <c>id</c>; empty lines and lines that start with "//" are skipped; "\n" in a cell is a line break and "\t" a
/// tab. In packed form all tables are one binary asset.
/// </summary>
public sealed class ExcelData
{
    /// <summary>The name of the packed asset.</summary>
    public const string AssetName = "ExcelAsset";

    readonly Dictionary<string, TableData> byName = [];

    public List<TableData> tables { get; } = [];

    /// <summary>The first table of that name, or null.</summary>
    public TableData? Find(string table) => byName.GetValueOrDefault(table);

    /// <summary>A row of a table by its id, or null.</summary>
    public RowData? Row(string table, int id) => Find(table)?.Find(id);

    public RowData? Row(string table, string id) => Find(table)?.Find(id);

    /// <summary>The rows of a table in file order; none when the table is missing.</summary>
    public IReadOnlyList<RowData> Rows(string table) => Find(table)?.rowList ?? [];

    /// <summary>The rows of a table whose cell in a column equals the value, in file order.</summary>
    public IReadOnlyList<RowData> Rows(string table, string column, string value) => Find(table)?.FindAll(column, value) ?? [];

    public IReadOnlyList<RowData> Rows(string table, string column, int value) => Rows(table, column, value.ToString());

    /// <summary>The first row with these two numbers, such as a group and a level in it.</summary>
    public RowData? Row(string table, string column, int value, string column2, int value2) =>
        Rows(table, column, value).FirstOrDefault(row => row.GetValue(column2) == value2.ToString());

    public void Add(TableData table)
    {
        tables.Add(table);
        byName.TryAdd(table.fileName, table);
    }

    /// <summary>Reads every table file of a folder, in the order of their names.</summary>
    public static ExcelData ReadFolder(string folder)
    {
        var data = new ExcelData();
        foreach (var path in Directory.GetFiles(folder, "*.tsv").Order(StringComparer.Ordinal))
            data.Add(ReadText(Path.GetFileNameWithoutExtension(path), File.ReadLines(path, Encoding.UTF8)));
        return data;
    }

    public static TableData ReadText(string name, IEnumerable<string> lines)
    {
        var table = new TableData(name);
        string[]? columns = null;
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal)) continue;
            var cells = line.Split('\t');
            if (columns == null)
            {
                columns = cells;
                continue;
            }
            if (cells.Length > columns.Length)
                throw new FormatException($"{name}.tsv({number}): {cells.Length} cells, but only {columns.Length} columns");
            var row = table.AddRow(cells[0]);
            for (var i = 0; i < columns.Length; i++) row.Add(columns[i], i < cells.Length ? Unescape(cells[i]) : "");
        }
        return table;
    }

    public static ExcelData Read(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        var texts = new string[reader.ReadInt32()];
        for (var i = 0; i < texts.Length; i++) texts[i] = reader.ReadString();
        var data = new ExcelData();
        for (var tables = reader.ReadInt32(); tables > 0; tables--)
        {
            var table = new TableData(texts[reader.ReadInt32()]);
            var columns = new string[reader.ReadInt32()];
            for (var i = 0; i < columns.Length; i++) columns[i] = texts[reader.ReadInt32()];
            for (var rows = reader.ReadInt32(); rows > 0; rows--)
            {
                var row = table.AddRow(texts[reader.ReadInt32()]);
                foreach (var column in columns) row.Add(column, texts[reader.ReadInt32()]);
            }
            data.Add(table);
        }
        return data;
    }

    /// <summary>Writes the packed form: a pool of distinct strings, then the tables as indexes into that pool.</summary>
    public void Write(Stream stream)
    {
        var texts = new Dictionary<string, int>();
        var body = new MemoryStream();
        using (var writer = new BinaryWriter(body, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(tables.Count);
            foreach (var table in tables)
            {
                Text(table.fileName);
                writer.Write(table.Columns.Count);
                foreach (var column in table.Columns) Text(column);
                writer.Write(table.rowList.Count);
                foreach (var row in table.rowList)
                {
                    Text(row.id);
                    foreach (var column in table.Columns) Text(row.GetValue(column));
                }
            }

            void Text(string text)
            {
                if (!texts.TryGetValue(text, out var index)) texts[text] = index = texts.Count;
                writer.Write(index);
            }
        }
        using var head = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        head.Write(texts.Count);
        foreach (var text in texts.Keys) head.Write(text);
        head.Flush();
        body.WriteTo(stream);
    }

    static string Unescape(string cell) =>
        cell.Contains('\\') ? cell.Replace("\\n", "\n").Replace("\\t", "\t") : cell;
}
