/*
 * Gives the generators a short way to fill tables: Open finds or creates one, Add appends a row,
 * and Text turns each value into a cell. Numbers reads a list cell back, split at the same # that
 * Text joins with.
 */
using System.Globalization;

namespace Quarnel.Rules.Generation;

static class TableBuilding
{
    /// <summary>Returns the table with this name, creating it if necessary.</summary>
    public static TableData Open(this ExcelData tables, string name)
    {
        if (tables.Find(name) is { } table) return table;
        table = new TableData(name);
        // Registering the new table lets the next Open with this name find it and append to the
        // same rows.
        tables.Add(table);
        return table;
    }

    /// <summary>Adds a row. Numbers use the invariant format, and null becomes an empty cell.</summary>
    public static RowData Add(this TableData table, object id, params (string Column, object? Value)[] cells)
    {
        var row = table.AddRow(Text(id)).Add("id", Text(id));
        foreach (var (column, value) in cells) row.Add(column, Text(value));
        return row;
    }

    public static double[] Numbers(this RowData row, string column) => row.GetValue(column) is { Length: > 0 } cell
        ? [.. cell.Split('#').Select(text => double.Parse(text, CultureInfo.InvariantCulture))]
        : [];

    /// <summary>
    /// Doubles keep at most four decimals and no exponent, so 0.12346 becomes 0.1235.
    /// </summary>
    static string Text(object? value) => value switch
    {
        bool flag => flag ? "1" : "0",
        double number => number.ToString("0.####", CultureInfo.InvariantCulture),
        IEnumerable<int> list => string.Join('#', list),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };
}
