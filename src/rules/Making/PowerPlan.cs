
namespace Quarnel.Rules.Making;

/// <summary>
/// How much electricity a map uses at each stage when everything is at the level that the stage is ready for, and what the
/// power area must supply so that it is always a little ahead.
/// </summary>
sealed class PowerPlan(World world, int map)
{
    readonly List<Line> makers = [.. world.Lines.Where(line => line.Area.Map == map && line.MakesElectricity)];

    /// <summary>The zoo has no power station and its areas use no electricity.</summary>
    public bool HasElectricity => makers.Count > 0;

    /// <summary>What a line supplies at a level. The one that stands from the start covers the start alone.</summary>
    public int Supply(Line line, int level)
    {
        var share = world.Curves["power_reserve"] * Use(world.Curves.StageOf(level, line.Levels, 0)) / makers.Count;
        return (int)Math.Ceiling(line.StandsAtStart ? share + Use(0) : share);
    }

    double Use(double stage) => world.Areas
        .Where(area => area.Map == map && area.Opened <= stage)
        .Sum(area => area.Kind.Int("power") + world.LinesOf(area).Sum(line => line.Count * UseOf(line, stage)));

    int UseOf(Line line, double stage)
    {
        if (line.MakesElectricity) return 0;
        var level = line.Levels;
        while (level > 1 && world.Curves.StageOf(level, line.Levels, line.Area.Opened) > stage) level--;
        return LineNumbers.ConsumeAt(line, level);
    }
}
