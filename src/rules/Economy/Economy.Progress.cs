namespace Quarnel.Rules;

/// <summary>What earns experience for the level pass. The numbers are those of "LevelTask".</summary>
public enum PassTask { MainTask = 2001, DailyTask = 2002, Order = 2003 }

public sealed partial class Economy
{
    /// <summary>The electricity that an area uses, from the start of its construction.</summary>
    public int ElectricityUse(IArea area) => ElectricityUse(area.AreaId, area.Facilities);

    public int ElectricityUse(int area, IEnumerable<Facility> facilities) =>
        tables.Row("SceneAreaNumber", area).Int("consume") + facilities.Sum(facility => Facilities.At(facility)?.Consume ?? 0);

    public int ElectricityUse(IEnumerable<IArea> areas) => areas.Sum(ElectricityUse);

    public int ElectricitySupply(IEnumerable<IArea> areas) => (int)areas
        .Where(area => area.IsBuilt)
        .SelectMany(area => area.Facilities)
        .Sum(facility => Facilities.At(facility) is { Kind: FacilityProfit.Electricity } step ? step.Profit : 0);

    public int Prosperity(IEnumerable<IArea> areas) => areas
        .SelectMany(area => area.Facilities)
        .Sum(facility => Facilities.Line(facility.Item).Take(facility.Level).Sum(step => step.Prosperity));

    /// <summary>The stars that a map has at a given prosperity.</summary>
    public int Stars(int map, int prosperity)
    {
        var thresholds = tables.Rows("SceneStar", "star_id", tables.Row("SceneNumber", map).Int("star_id"));
        return thresholds.Where((row, place) => place == 0 || row.Int("need_prosperity") <= prosperity).LastOrDefault().Int("lv");
    }

    /// <summary>
    /// The stars needed to unlock a map: for the zoo, stars of the player's current map; otherwise the total of maps 1 to 5.
    /// </summary>
    public int StarsToOpen(int map)
    {
        var own = tables.Row("SceneNumber", map).Int("pre_scene_star");
        if (!MapIds.IsOrdinary(map)) return own;
        var order = tables.Row("Scene", map).Int("scene_order");
        var place = tables.Rows("Scene").Count(row => MapIds.IsOrdinary(int.Parse(row.id)) && row.Int("scene_order") < order);
        return own + 5 * place - 5;
    }

    /// <summary>The number of trucks that a map may run.</summary>
    public int Trucks(int map, int stars) =>
        tables.Row("SceneStar", "star_id", tables.Row("SceneNumber", map).Int("star_id"), "lv", stars).Int("truck");

    /// <summary>
    /// The reward of the daily chest: that of the first general manager that the player lacks, or else the last one.
    /// </summary>
    public RowData? DailyChest(IPerks perks)
    {
        var rows = tables.Rows("DailyTaskPoint");
        return rows.FirstOrDefault(row => row.Int("manager") is > 0 and var manager && !perks.HasManager((GeneralManager)manager))
            ?? rows.LastOrDefault();
    }

    public int PassExperience(PassTask task) => tables.Rows("LevelTask", "leveltask", (int)task).FirstOrDefault().Int("Exp");

    /// <summary>The pass level that is in progress at a given experience.</summary>
    public int PassLevel(long experience)
    {
        var levels = tables.Rows("Level");
        return (levels.Where(row => row.Number("MaxExp") > experience).MinBy(row => row.Int("level"))
            ?? levels.MaxBy(row => row.Int("level"))).Int("level");
    }
}
