
namespace Quarnel.Rules.Making;

/// <summary>
/// The few curves that every price and income follows. They run over the stage of a map: 0 when it opens, one more each time
/// that its income has multiplied by the growth. The figures stand in <c>curves.tsv</c>.
/// </summary>
sealed class Curves(TableData figures)
{
    public double this[string name] =>
        figures.Find(name) is { } row ? row.Number("value") : throw new KeyNotFoundException($"curves.tsv has no row {name}");

    /// <summary>What a map earns in a game day when it is played as planned.</summary>
    public double Income(double stage) => this["base_income"] * Math.Pow(this["growth"], stage);

    /// <summary>Game days until something bought at that stage has paid for itself.</summary>
    public double Payback(double stage) => this["payback"] * Math.Pow(this["growth"], this["slowdown"] * stage);

    /// <summary>What an area earns a game day, when it opened at one stage and the map has reached another.</summary>
    public double Earnings(double weight, double opened, double stage) =>
        weight * this["new_area"] * Income(opened) * Math.Pow(this["facility_growth"], stage - opened);

    /// <summary>The stage at which a facility is ready for a level: all reach their last one together.</summary>
    public double StageOf(int level, int levels, double opened) =>
        opened + (level - 1) * (this["last_stage"] - opened) / Math.Max(1, levels - 1);

    public double BuildSeconds(double stage) =>
        Math.Min(this["build_longest"], this["build_seconds"] * Math.Pow(this["build_growth"], stage));

    /// <summary>Three digits and then zeros: prices that a person can compare.</summary>
    public static long Tidy(double value)
    {
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, value))) - 2));
        return (long)(Math.Round(value / unit) * unit);
    }
}
