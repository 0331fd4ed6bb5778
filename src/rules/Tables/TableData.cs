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

    /// <summary>All rows whose cell equals the value exactly, in table order.</summary>
    public IReadOnlyList<RowData> FindAll(string column, string value) => Find(column, value, lists: false);

    /// <summary>All rows whose cell equals the value or is a list in brackets that holds it, in table order.</summary>
    public IReadOnlyList<RowData> FindAllHolding(string column, string value) => Find(column, value, lists: true);

    /// <summary>Whether a cell equals a value or is a list in brackets, "[1,2]", that holds it.</summary>
    public static bool Holds(string cell, string value) => cell == value || ItemsOf(cell).Contains(value);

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

    internal int PlaceOf(string column) => places.GetValueOrDefault(column, -1);

    internal int PlaceOrNew(string column)
    {
        if (places.TryGetValue(column, out var place)) return place;
        columns.Add(column);
        return places[column] = columns.Count - 1;
    }
}
