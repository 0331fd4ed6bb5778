using System.Collections.Concurrent;

namespace Quarnel.Rules;

/// <summary>
/// One configuration table. Look-ups return the first matching row from the top. They use lazily built indexes, because some run
/// for every guest in every frame. Once all rows are added, look-ups are thread-safe, so client and server can share the tables.
/// </summary>
public sealed class TableData(string fileName)
{
    const int MaxIntLength = 11;

    readonly List<string> columns = [];
    readonly Dictionary<string, int> columnIndexes = [];
    readonly ConcurrentDictionary<(string Column, bool Lists), Dictionary<string, List<RowData>>> byColumn = [];
    Dictionary<string, RowData>? byId;

    public string fileName { get; } = fileName;

    /// <summary>The rows in file order. Add rows with <see cref="AddRow"/>, before the first look-up.</summary>
    public List<RowData> rowList { get; } = [];

    public IReadOnlyList<string> Columns => columns;

    public RowData AddRow(string id)
    {
        var row = new RowData(this, id);
        rowList.Add(row);
        byId = null;
        byColumn.Clear();
        return row;
    }

    public RowData? Find(string id) => (byId ??= IndexIds()).GetValueOrDefault(id);

    /// <summary>Allocates no string for the id, so it can be called in every frame.</summary>
    public RowData? Find(int id)
    {
        Span<char> digits = stackalloc char[MaxIntLength];
        id.TryFormat(digits, out var length);
        (byId ??= IndexIds()).GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(digits[..length], out var row);
        return row;
    }

    /// <summary>All rows whose cell equals the value exactly, in table order.</summary>
    public IReadOnlyList<RowData> FindAll(string column, string value) => Find(column, value, lists: false);

    /// <summary>All rows whose cell equals the value or is a bracketed list that contains it, in table order.</summary>
    public IReadOnlyList<RowData> FindAllContaining(string column, string value) => Find(column, value, lists: true);

    /// <summary>Whether a cell equals a value or is a bracketed list, "[1,2]", that contains it.</summary>
    public static bool Contains(string cell, string value) => cell == value || ItemsOf(cell).Contains(value);

    IReadOnlyList<RowData> Find(string column, string value, bool lists)
    {
        if (!byColumn.TryGetValue((column, lists), out var index)) byColumn[(column, lists)] = index = IndexColumn(column, lists);
        return index.TryGetValue(value, out var found) ? found : [];
    }

    static string[] ItemsOf(string cell) => cell is ['[', .. var items, ']'] ? items.Split(',') : [];

    Dictionary<string, RowData> IndexIds()
    {
        var index = new Dictionary<string, RowData>();
        foreach (var row in rowList) index.TryAdd(row.id, row);
        return index;
    }

    Dictionary<string, List<RowData>> IndexColumn(string column, bool lists)
    {
        var index = new Dictionary<string, List<RowData>>();
        foreach (var row in rowList)
        {
            if (!row.TryGetValue(column, out var cell)) continue;
            Add(cell, row);
            if (!lists) continue;
            foreach (var item in ItemsOf(cell).Distinct()) Add(item, row);
        }
        return index;

        void Add(string value, RowData row)
        {
            if (!index.TryGetValue(value, out var rows)) index[value] = rows = [];
            rows.Add(row);
        }
    }

    internal int IndexOf(string column) => columnIndexes.GetValueOrDefault(column, -1);

    internal int GetOrAddColumn(string column)
    {
        if (columnIndexes.TryGetValue(column, out var index)) return index;
        columns.Add(column);
        return columnIndexes[column] = columns.Count - 1;
    }
}
