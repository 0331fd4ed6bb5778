using System.Globalization;

namespace Quarnel.Rules;

/// <summary>Typed access to table cells. Every cell is text; an empty or malformed number reads as 0.</summary>
public static class Cells
{
    public static string Text(this RowData? row, string column) => row?.GetValue(column) ?? "";

    public static int Int(this RowData? row, string column) =>
        int.TryParse(row?.GetValue(column), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
            ? value
            : 0;

    public static double Number(this RowData? row, string column) =>
        double.TryParse(row?.GetValue(column), NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint,
            CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>The entries of a list cell such as <c>3001#3002</c>; none for an empty cell.</summary>
    public static int[] Ids(this RowData? row, string column)
    {
        var cell = row?.GetValue(column);
        if (string.IsNullOrEmpty(cell)) return [];
        return [.. cell.Split('#').Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out var id) ? id : 0)];
    }

    /// <summary>Parses a cell such as <c>3001#5</c> into an id and a count; empty for an empty cell.</summary>
    public static IEnumerable<(int Id, int Count)> IdAndCount(this RowData? row, string column) =>
        row.Ids(column).Chunk(2).Where(pair => pair.Length == 2).Select(pair => (pair[0], pair[1]));

    /// <summary>Zips two parallel list cells into pairs of id and count.</summary>
    public static IEnumerable<(int Id, int Count)> Pairs(this RowData? row, string ids, string counts) =>
        row.Ids(ids).Zip(row.Ids(counts));
}
