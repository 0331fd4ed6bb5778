/*
 * Writes the benchmarks' figures as aligned rows and keeps the score. AtMost and AtLeast judge a
 * value and go through Row, which updates the two static counters; Figure only prints.
 * PrintSummary reads the counters, so it belongs after the last measurement.
 */
namespace Quarnel.Bench;

/// <summary>Prints each figure beside its aim, and counts the aims that were missed.</summary>
static class Report
{
    static int aims, missed;

    public static bool ListsAll { get; set; }

    public static void Heading(string text) => Console.WriteLine($"\n{text}");

    /// <summary>
    /// A value equal to the aim passes. NaN fails here and in AtLeast, because each comparison with
    /// it is false.
    /// </summary>
    public static void AtMost(string what, double value, double aim, string unit, string note = "") =>
        Row(what, value, unit, $"at most {aim:0.##}", value <= aim, note);

    public static void AtLeast(string what, double value, double aim, string unit, string note = "") =>
        Row(what, value, unit, $"at least {aim:0.##}", value >= aim, note);

    /// <summary>A figure without an aim.</summary>
    public static void Figure(string what, double value, string unit, string note = "") =>
        Console.WriteLine($"  {what,-42} {value,8:0.00} {unit,-5} {note}".TrimEnd());

    /// <summary>Returns whether every aim was met.</summary>
    public static bool PrintSummary()
    {
        if (aims > 0) Console.WriteLine($"\n{aims - missed} of {aims} aims met");
        // Also true when no aim was checked.
        return missed == 0;
    }

    static void Row(string what, double value, string unit, string aim, bool isMet, string note)
    {
        aims++;
        if (!isMet) missed++;
        Figure(what, value, unit, $"{aim,-13} {(isMet ? "ok" : "MISSED"),-6}  {note}");
    }
}
