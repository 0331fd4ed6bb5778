
namespace Quarnel.Rules.Making;

/// <summary>Price and yield of one piece of a facility line at each level, by the curves.</summary>
sealed class LineNumbers(World world, Line line)
{
    /// <summary>The first level costs less than the second: a new area is furnished before anything in it gets better.</summary>
    const double FirstPrice = 0.6;

    readonly Curves curves = world.Curves;
    readonly PowerPlan power = world.Power(line.Area.Map);
    readonly double weightOfArea = world.LinesOf(line.Area).Sum(FacilityTables.Weight);

    public readonly record struct Step(double Price, double Profit, double DailyProfit, int Consume, int Prosperity);

    public Step At(int level)
    {
        if (line.MakesElectricity) return new(Price(level), power.Supply(line, level), 0, 0, Prosperity(level));
        if (line.Area.Weight == 0) return default;
        var earned = Worth(level);
        var daily = line.Area.Kind.Number("daily");
        return new(
            line.Diamonds > 0 ? Math.Round(line.Diamonds * (1 + 0.5 * (level - 1))) : Price(level),
            Curves.Tidy(earned * (1 - daily) / Economy.PaymentsADay), Curves.Tidy(earned * daily),
            power.HasElectricity ? ConsumeAt(line, level) : 0, Prosperity(level));
    }

    /// <summary>Electricity changes a few times only, each time that the piece becomes something better.</summary>
    public static int ConsumeAt(Line line, int level) => line.Area.Weight == 0 ? 0 : 1 + (level - 1) * 3 / line.Levels;

    double Price(int level) => Curves.Tidy(level == 1
        ? FirstPrice * Price(2)
        : (Worth(level) - Worth(level - 1)) * curves.Payback(StageOf(level)));

    /// <summary>What the piece earns a game day at a level, or is reckoned to earn where it makes electricity.</summary>
    double Worth(int level)
    {
        var stage = StageOf(level);
        return line.MakesElectricity
            ? curves["power_price"] * curves.Income(stage) / weightOfArea * line.Row.Number("share")
            : curves.Earnings(line.Area.Weight, line.Area.Opened, stage) / weightOfArea * line.Row.Number("share");
    }

    double StageOf(int level) => curves.StageOf(level, line.Levels, line.Area.Opened);

    int Prosperity(int level)
    {
        var isNewLook = level > 1 && line.LookAt(level) > line.LookAt(level - 1);
        return (int)curves[isNewLook ? "prosperity_look" : "prosperity_step"];
    }
}
