using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>The code finds areas by their names, sometimes by a part of them: so names are given with care.</summary>
sealed partial class AreaNameRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    static readonly (int Id, string Name)[] fixedAreas =
        [(1008, "storehouse"), (1014, "restaurant"), (1015, "bar"), (2014, "restaurant"), (2015, "bar"), (2037, "local_store")];

    const string Everywhere = "manager_area storehouse power_area parking_area ";

    static readonly Dictionary<int, string> neededAreas = new()
    {
        [1] = Everywhere + "restaurant kitchen front_desk rest_area room_2 double_room_3 triple_room_4 bar ski_resort "
            + "born_area leave_area lift_area stairs taxi_area vipcar_area sponsor_car",
        [2] = Everywhere + "local_store shop restaurant bar front_desk rest_area dive_area surf_area ship_area "
            + "double_room_5 triple_room_5 luxury_double_room_6 luxury_triple_room_4",
        [3] = Everywhere + "bar nroom_8 viproom_4 game_area racecourse",
        [4] = Everywhere + "front_desk",
        [5] = Everywhere + "front_desk",
        [101] = "grassland_fauna temperate_forest_fauna",
        [102] = Everywhere + "chip_room service_table slot_machine pull_machine texas_poker black_jack baccarat roulette "
            + "bar rest_area front_desk",
    };

    /// <summary>Kinds that hold another's name. The code knows these and no others.</summary>
    static readonly string[] nestedKinds =
        ["double_room", "luxury_double_room", "triple_room", "luxury_triple_room", "nroom", "viproom", "chip_room"];

    public override void Check()
    {
        foreach (var (id, name) in fixedAreas)
            Expect("SceneArea", Row("SceneArea", id)?.GetValue("area_id") == name, $"area {id} must be {name}");
        foreach (var (map, names) in neededAreas)
            foreach (var name in names.Split(' '))
                Expect("SceneArea", Rows("SceneArea", "area_id", name).Any(area => area.Int("scene_id") == map),
                    $"map {map} has no {name}");
        CheckKinds();
        foreach (var name in Rows("SceneArea").GroupBy(area => area.GetValue("area_id"))) CheckSameOnAllMaps(name);
        foreach (var instances in Rows("SceneArea").Where(area => Numbered().IsMatch(area.GetValue("area_id")))
            .GroupBy(area => (area.Int("scene_id"), AreaName.KindOf(area.GetValue("area_id"))))) CheckNumbers([.. instances]);
    }

    void CheckKinds()
    {
        var kinds = Rows("SceneArea").Select(area => AreaName.KindOf(area.GetValue("area_id"))).Distinct().ToList();
        foreach (var kind in kinds.Except(nestedKinds))
            foreach (var inner in kinds.Where(other => other != kind && kind.Contains(other)))
                Expect("SceneArea", false, $"the name {kind} holds the name {inner}, which the code looks for");
    }

    /// <summary>Some code takes the first area of a name, whatever map it is on.</summary>
    void CheckSameOnAllMaps(IEnumerable<RowData> areas)
    {
        foreach (var column in new[] { "openTime", "wait_time", "staff_type" })
        {
            var usual = areas.GroupBy(area => area.GetValue(column)).MaxBy(same => same.Count())!.Key;
            foreach (var area in areas)
                Expect(area, column, area.GetValue(column) == usual,
                    $"differs from {usual}, which the same area has on other maps");
        }
    }

    void CheckNumbers(List<RowData> instances)
    {
        var numbers = instances.Select(area => int.Parse(area.GetValue("area_id").Split('_')[^1])).Order();
        Expect(instances[^1], "area_id", numbers.SequenceEqual(Enumerable.Range(1, instances.Count)), "the numbers have a gap");
    }

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex Numbered();
}
