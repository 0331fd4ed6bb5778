namespace Quarnel.Rules;

/// <summary>One row of a configuration table: its id and its cells, all text, by column name.</summary>
public sealed class RowData(TableData table, string id)
{
    readonly List<string> cells = [];

    public string id { get; } = id;

    public string fileName => table.fileName;

    /// <summary>The column names, in the same order as <see cref="Cells"/>.</summary>
    public IReadOnlyList<string> Columns => table.Columns;

    public IReadOnlyList<string> Cells => cells;

    /// <summary>The cell of a column; "" when the row lacks it.</summary>
    public string GetValue(string column) => TryGetValue(column, out var cell) ? cell : "";

    public bool TryGetValue(string column, out string cell)
    {
        var index = table.IndexOf(column);
        var found = index >= 0 && index < cells.Count;
        cell = found ? cells[index] : "";
        return found;
    }

    /// <summary>Sets the cell of a column; a column that the table lacks is added at its end.</summary>
    public RowData Add(string column, string value)
    {
        var index = table.GetOrAddColumn(column);
        while (cells.Count <= index) cells.Add("");
        cells[index] = value;
        return this;
    }

    public override string ToString() => $"{fileName}[{id}]";
}
