namespace Quarnel.Rules;

/// <summary>
/// Prices, incomes and bonuses, shared by client and server so that the figures shown match those charged and paid. All methods
/// are pure functions of their arguments and the tables.
/// </summary>
public sealed partial class Economy(ExcelData tables)
{
    /// <summary>Seconds per game day.</summary>
    public const int Day = 720;

    /// <summary>The assumed number of guest payments per area and game day.</summary>
    public const int PaymentsPerDay = 12;

    /// <summary>The share by which each further employee raises an area's earnings.</summary>
    public const double TeamBonus = 0.1;

    /// <summary>The number of cooks or sellers that a production view has work for.</summary>
    const int ProductionCrew = 4;

    /// <summary>The game days of income that cover missing cash.</summary>
    const int PriceDifferenceDays = 5;

    public FacilityCatalogue Facilities { get; } = new(tables);

    double Cost(int id) => tables.Row("Cost", id).Number("numValue");

    /// <summary>Rounds down with a tolerance for floating-point error, so that 100 × 1.15 gives 115.</summary>
    static long RoundDown(double value) => (long)Math.Floor(value + 1e-6);
}
