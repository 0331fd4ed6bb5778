/*
 * Gives the rule classes short access to the tables and a common way to record violations. A
 * derived class implements Check and calls the Expect methods, which add a finding when a
 * condition is false and otherwise do nothing. No check stops the run by itself, so later rules
 * still execute after a violation and must cope with the rows that caused it.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Base class for a group of related table rules. Violations are added to the findings.</summary>
abstract class RuleGroup(ExcelData tables, Findings findings)
{
    protected ExcelData Tables => tables;

    public abstract void Check();

    protected IReadOnlyList<RowData> Rows(string table) => tables.Rows(table);

    protected IReadOnlyList<RowData> Rows(string table, string column, string value) => tables.Rows(table, column, value);

    protected RowData? Row(string table, string id) => tables.Row(table, id);

    protected RowData? Row(string table, int id) => tables.Row(table, id);

    /// <summary>
    /// The caller evaluates both condition and problem before the call. An interpolated message is
    /// therefore built even when the rule holds, and its expressions must work in that case too.
    /// </summary>
    protected void Expect(RowData row, string column, bool condition, string problem)
    {
        if (!condition) findings.Add(row, column, problem);
    }

    protected void Expect(string table, bool condition, string problem)
    {
        if (!condition) findings.Add(table, problem);
    }

    /// <summary>
    /// Adds a finding unconditionally, for callers that have already decided that something is
    /// wrong.
    /// </summary>
    protected void Report(RowData row, string column, string problem) => findings.Add(row, column, problem);

    protected void Report(string table, string problem) => findings.Add(table, problem);

    protected void ReportMissingArt(RowData row, string column, string art) =>
        findings.Add(row, column, $"\"{art}\" does not exist");

    /// <summary>Expects a table to have exactly these ids, in this order.</summary>
    protected void ExpectIds(string table, int first, int last) => Expect(table,
        Rows(table).Select(row => row.id).SequenceEqual(Enumerable.Range(first, last - first + 1).Select(id => id.ToString())),
        $"needs the rows {first} to {last} and no others");

    /// <summary>
    /// Reports a repeated value once, at the last row that has it: three rows with the value 7 give
    /// one finding. Empty values are compared like others, so two of them also collide.
    /// </summary>
    protected void ExpectDistinct(IEnumerable<RowData> rows, string column)
    {
        foreach (var same in rows.GroupBy(row => row.GetValue(column)).Where(same => same.Count() > 1))
            findings.Add(same.Last(), column, $"'{same.Key}' occurs more than once");
    }

    /// <summary>Expects a column to increase from row to row or, with <paramref name="allowEqual"/>, never to decrease.</summary>
    protected void ExpectIncreasing(IReadOnlyList<RowData> rows, string column, bool allowEqual = false)
    {
        // Pairs each row with its successor: rows 1, 2, 3 give (1, 2) and (2, 3). An empty or
        // single-row list gives no pair and passes.
        foreach (var (previous, next) in rows.Zip(rows.Skip(1)))
        {
            var step = next.Number(column) - previous.Number(column);
            // The values 3, 3 give step 0, which passes with allowEqual alone; 3, 2 gives -1 and
            // fails either way.
            Expect(next, column, step > 0 || allowEqual && step == 0, $"must not be less than in row {previous.id}");
        }
    }

    /// <summary>Expects a column to count up without gaps.</summary>
    protected void ExpectSequence(string table, IReadOnlyList<RowData> rows, string column, int first, int last, string what) =>
        Expect(table, rows.Select(row => row.Int(column)).SequenceEqual(Enumerable.Range(first, last - first + 1)),
            $"{what} needs {column} {first} to {last} in this order");
}
