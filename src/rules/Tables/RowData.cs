namespace Quarnel.Rules;

/// <summary>One row of a configuration table: its id and its cells, all text, by column name.</summary>
public sealed class RowData(TableData table, string id)
{
    readonly List<string> cells = [];

    public string id { get; } = id;

    public string fileName => table.fileName;

    /// <summary>The column names of this row; cell texts stand at the same place in <see cref="Cells"/>.</summary>
    public IReadOnlyList<string> Columns => table.Columns;

    public IReadOnlyList<string> Cells => cells;

    /// <summary>The cell of a column; "" when the row lacks it.</summary>
    public string GetValue(string column) => TryGetValue(column, out var cell) ? cell : "";

    public bool TryGetValue(string column, out string cell)
    {
        var place = table.PlaceOf(column);
        var found = place >= 0 && place < cells.Count;
        cell = found ? cells[place] : "";
        return found;
    }

    /// <summary>Sets the cell of a column; a column that the table lacks is added at its end.</summary>
    public RowData Add(string column, string value)
    {
        var place = table.PlaceOrNew(column);
        while (cells.Count <= place) cells.Add("");
        cells[place] = value;
        return this;
    }

    public override string ToString() => $"{fileName}[{id}]";
}
