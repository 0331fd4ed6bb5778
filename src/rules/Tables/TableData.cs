using System.Collections.Concurrent;

namespace Quarnel.Rules;

/// <summary>
/// One configuration table. Look-ups answer as if they searched row by row from the top, the first match wins;
/// they go through indexes that are made on first use, because some run for every guest in every frame.
/// Once the rows are in, any thread may look things up: client and server can share the tables.
/// </summary>
public sealed class TableData(string fileName)
{
    readonly List<string> columns = [];
    readonly Dictionary<string, int> places = [];
    readonly ConcurrentDictionary<string, Dictionary<string, List<RowData>>> byColumn = [];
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

    /// <summary>All rows whose cell equals the value exactly, in table order.</summary>
    public IReadOnlyList<RowData> FindAll(string column, string value)
    {
        if (!byColumn.TryGetValue(column, out var index)) byColumn[column] = index = IndexColumn(column);
        return index.TryGetValue(value, out var found) ? found : [];
    }

    Dictionary<string, RowData> IndexIds()
    {
        var index = new Dictionary<string, RowData>();
        foreach (var row in rowList) index.TryAdd(row.id, row);
        return index;
    }

    Dictionary<string, List<RowData>> IndexColumn(string column)
    {
        var index = new Dictionary<string, List<RowData>>();
        foreach (var row in rowList)
        {
            if (!row.TryGetValue(column, out var cell)) continue;
            if (!index.TryGetValue(cell, out var rows)) index[cell] = rows = [];
            rows.Add(row);
        }
        return index;
    }

    internal int PlaceOf(string column) => places.GetValueOrDefault(column, -1);

    internal int PlaceOrNew(string column)
    {
        if (places.TryGetValue(column, out var place)) return place;
        columns.Add(column);
        return places[column] = columns.Count - 1;
    }
}
