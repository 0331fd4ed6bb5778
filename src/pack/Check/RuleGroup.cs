using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Some rules that belong together. What does not hold goes to the findings.</summary>
abstract class RuleGroup(ExcelData tables, Findings findings)
{
    protected ExcelData Tables => tables;

    public abstract void Check();

    protected IReadOnlyList<RowData> Rows(string table) => tables.Rows(table);

    protected IReadOnlyList<RowData> Rows(string table, string column, string value) => tables.Rows(table, column, value);

    protected RowData? Row(string table, string id) => tables.Row(table, id);

    protected RowData? Row(string table, int id) => tables.Row(table, id);

    protected void Expect(RowData row, string column, bool holds, string problem)
    {
        if (!holds) findings.Add(row, column, problem);
    }

    protected void Expect(string table, bool holds, string problem)
    {
        if (!holds) findings.Add(table, problem);
    }

    protected void Miss(RowData row, string column, string art) => findings.NoArt(row, column, art);

    /// <summary>The rows of a table must have these ids, in this order.</summary>
    protected void ExpectIds(string table, int first, int last) => Expect(table,
        Rows(table).Select(row => row.id).SequenceEqual(Enumerable.Range(first, last - first + 1).Select(id => id.ToString())),
        $"needs the rows {first} to {last} and no others");

    protected void ExpectDistinct(IEnumerable<RowData> rows, string column)
    {
        foreach (var same in rows.GroupBy(row => row.GetValue(column)).Where(same => same.Count() > 1))
            findings.Add(same.Last(), column, $"'{same.Key}' stands there twice");
    }

    /// <summary>A number that must grow from row to row, or at least not fall.</summary>
    protected void ExpectRising(IReadOnlyList<RowData> rows, string column, bool mayStay = false)
    {
        foreach (var (less, more) in rows.Zip(rows.Skip(1)))
        {
            var step = more.Number(column) - less.Number(column);
            Expect(more, column, step > 0 || mayStay && step == 0, $"must not be less than in row {less.id}");
        }
    }

    /// <summary>A number that must count upwards without a gap.</summary>
    protected void ExpectCounting(string table, IReadOnlyList<RowData> rows, string column, int first, int last, string what) =>
        Expect(table, rows.Select(row => row.Int(column)).SequenceEqual(Enumerable.Range(first, last - first + 1)),
            $"{what} needs {column} {first} to {last} in this order");
}
