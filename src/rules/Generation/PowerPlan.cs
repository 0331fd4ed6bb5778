namespace Quarnel.Rules.Generation;

/// <summary>
/// Computes a map's electricity use at each stage, with every facility at its expected level, and the supply needed to stay
/// slightly ahead of it.
/// </summary>
sealed class PowerPlan(WorldDefinition world, int map)
{
    readonly List<FacilityLine> generators = [.. world.Lines.Where(line => line.Area.Map == map && line.IsGenerator)];

    /// <summary>The zoo has no power station and its areas use no electricity.</summary>
    public bool HasElectricity => generators.Count > 0;

    /// <summary>A line's supply at a level. The generator that exists from the start covers the initial use on its own.</summary>
    public int Supply(FacilityLine line, int level)
    {
        var share = world.Curves["power_reserve"] * Use(world.Curves.StageOf(level, line.Levels, 0)) / generators.Count;
        return (int)Math.Ceiling(line.ExistsAtStart ? share + Use(0) : share);
    }

    double Use(double stage) => world.Areas
        .Where(area => area.Map == map && area.Opened <= stage)
        .Sum(area => area.Kind.Int("power") + world.LinesOf(area).Sum(line => line.Count * UseOf(line, stage)));

    int UseOf(FacilityLine line, double stage)
    {
        if (line.IsGenerator) return 0;
        var level = line.Levels;
        while (level > 1 && world.Curves.StageOf(level, line.Levels, line.Area.Opened) > stage) level--;
        return LineNumbers.ConsumeAt(line, level);
    }
}
