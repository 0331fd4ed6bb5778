namespace Quarnel.Rules;

/// <summary>
/// The figures that the client shows and the server charges and pays by: one place, so that they cannot differ.
/// All operations are pure; the tables are the only thing that is kept.
/// </summary>
public sealed partial class Economy(ExcelData tables)
{
    /// <summary>Seconds of a game day.</summary>
    public const int Day = 720;

    /// <summary>Guest payments that an area is reckoned to take in a game day.</summary>
    public const int PaymentsADay = 12;

    public FacilityCatalogue Facilities { get; } = new(tables);

    double Cost(int id) => tables.Row("Cost", id).Number("numValue");

    /// <summary>The whole part, as a person reckons it: 100 × 1.15 is 115, whatever binary fractions make of it.</summary>
    static long Whole(double value) => (long)Math.Floor(value + 1e-6);
}
