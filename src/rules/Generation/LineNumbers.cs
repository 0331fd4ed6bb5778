namespace Quarnel.Rules.Generation;

/// <summary>Computes the price and yield of one facility of a line at each level.</summary>
sealed class LineNumbers(WorldDefinition world, FacilityLine line)
{
    /// <summary>
    /// The first level costs less than the second, so that the player furnishes a new area before upgrading it.
    /// </summary>
    const double FirstPrice = 0.6;

    readonly BalanceCurves curves = world.Curves;
    readonly PowerPlan power = world.Power(line.Area.Map);
    readonly double weightOfArea = world.LinesOf(line.Area).Sum(FacilityTables.Weight);

    public readonly record struct Step(double Price, double Profit, double DailyProfit, int Consume, int Prosperity);

    public Step At(int level)
    {
        if (line.IsGenerator) return new(Price(level), power.Supply(line, level), 0, 0, Prosperity(level));
        if (line.Area.Weight == 0) return default;
        var earned = Worth(level);
        var daily = line.Area.Kind.Number("daily");
        return new(
            line.Diamonds > 0 ? Math.Round(line.Diamonds * (1 + 0.5 * (level - 1))) : Price(level),
            Prices.Round(earned * (1 - daily) / Economy.PaymentsPerDay), Prices.Round(earned * daily),
            power.HasElectricity ? ConsumeAt(line, level) : 0, Prosperity(level));
    }

    /// <summary>Electricity use rises in three steps across the levels.</summary>
    public static int ConsumeAt(FacilityLine line, int level) => line.Area.Weight == 0 ? 0 : 1 + (level - 1) * 3 / line.Levels;

    double Price(int level) => Prices.Round(level == 1
        ? FirstPrice * Price(2)
        : (Worth(level) - Worth(level - 1)) * curves.Payback(StageOf(level)));

    /// <summary>The facility's income per game day at a level; for a generator, the nominal value of its electricity.</summary>
    double Worth(int level)
    {
        var stage = StageOf(level);
        return line.IsGenerator
            ? curves["power_price"] * curves.Income(stage) / weightOfArea * line.Row.Number("share")
            : curves.Earnings(line.Area.Weight, line.Area.Opened, stage) / weightOfArea * line.Row.Number("share");
    }

    double StageOf(int level) => curves.StageOf(level, line.Levels, line.Area.Opened);

    int Prosperity(int level)
    {
        var isNewVariant = level > 1 && line.VariantAt(level) > line.VariantAt(level - 1);
        return (int)curves[isNewVariant ? "prosperity_look" : "prosperity_step"];
    }
}
