namespace Quarnel.Rules.Generation;

/// <summary>
/// The curves behind all prices and incomes, with parameters from <c>curves.tsv</c>. They are functions of a map's stage, which
/// is 0 when the map opens and rises by one each time its income is multiplied by the growth factor.
/// </summary>
sealed class BalanceCurves(TableData parameters)
{
    public double this[string name] =>
        parameters.Find(name) is { } row ? row.Number("value") : throw new KeyNotFoundException($"curves.tsv has no row {name}");

    /// <summary>A map's income per game day when it is played as planned.</summary>
    public double Income(double stage) => this["base_income"] * Math.Pow(this["growth"], stage);

    /// <summary>The number of game days until a purchase made at this stage has paid for itself.</summary>
    public double Payback(double stage) => this["payback"] * Math.Pow(this["growth"], this["slowdown"] * stage);

    /// <summary>The income per game day of an area that opened at one stage, when the map has reached another.</summary>
    public double Earnings(double weight, double opened, double stage) =>
        weight * this["new_area"] * Income(opened) * Math.Pow(this["facility_growth"], stage - opened);

    /// <summary>
    /// The stage at which a facility is expected to reach a level. All facilities reach their last level at the same stage.
    /// </summary>
    public double StageOf(int level, int levels, double opened) =>
        opened + (level - 1) * (this["last_stage"] - opened) / Math.Max(1, levels - 1);

    public double BuildSeconds(double stage) =>
        Math.Min(this["build_longest"], this["build_seconds"] * Math.Pow(this["build_growth"], stage));
}
