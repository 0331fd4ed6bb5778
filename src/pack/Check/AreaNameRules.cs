/*
 * Guards the area names and ids that code relies on. Check first compares SceneArea with two fixed
 * lists, one by id and one by map. It then looks at the names as a whole: CheckKinds finds kinds
 * contained in other kinds, CheckSameOnAllMaps compares areas that share a name, and CheckNumbers
 * tests the numbering within one kind on one map. Whoever renames, removes or renumbers an area
 * must keep these lists in step.
 */
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks area names. The code finds areas by name, sometimes by substring, so names must not overlap by accident.
/// </summary>
sealed partial class AreaNameRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    static readonly (int Id, string Name)[] fixedAreas =
        [(1008, "storehouse"), (1014, "restaurant"), (1015, "bar"), (2014, "restaurant"), (2015, "bar"), (2037, "local_store")];

    /// <summary>
    /// The space at the end separates the last name from the one appended below. Without it, two
    /// names would merge into one.
    /// </summary>
    const string CommonAreas = "manager_area storehouse power_area parking_area ";

    /// <summary>
    /// Maps a scene id to names separated by single spaces. A numbered name such as room_2 also
    /// implies the lower numbers, since CheckNumbers demands that they run from 1 without a gap.
    /// </summary>
    static readonly Dictionary<int, string> requiredAreas = new()
    {
        [1] = CommonAreas + "restaurant kitchen front_desk rest_area room_2 double_room_3 triple_room_4 bar ski_resort "
            + "born_area leave_area lift_area stairs taxi_area vipcar_area sponsor_car",
        [2] = CommonAreas + "local_store shop restaurant bar front_desk rest_area dive_area surf_area ship_area "
            + "double_room_5 triple_room_5 luxury_double_room_6 luxury_triple_room_4",
        [3] = CommonAreas + "bar nroom_8 viproom_4 game_area racecourse",
        [4] = CommonAreas + "front_desk",
        [5] = CommonAreas + "front_desk",
        [101] = "grassland_fauna temperate_forest_fauna",
        [102] = CommonAreas + "chip_room service_table slot_machine pull_machine texas_poker black_jack baccarat roulette "
            + "bar rest_area front_desk",
    };

    /// <summary>The only kinds whose name may contain another kind's name; the code handles these explicitly.</summary>
    static readonly string[] nestedKinds =
        ["double_room", "luxury_double_room", "triple_room", "luxury_triple_room", "nroom", "viproom", "chip_room"];

    public override void Check()
    {
        foreach (var (id, name) in fixedAreas)
            Expect("SceneArea", Row("SceneArea", id)?.GetValue("area_id") == name, $"area {id} must be {name}");
        foreach (var (map, names) in requiredAreas)
            foreach (var name in names.Split(' '))
                Expect("SceneArea", Rows("SceneArea", "area_id", name).Any(area => area.Int("scene_id") == map),
                    $"map {map} has no {name}");
        CheckKinds();
        foreach (var name in Rows("SceneArea").GroupBy(area => area.GetValue("area_id"))) CheckSameOnAllMaps(name);
        // Grouping by map and kind lets the numbers start again at 1 on each map and for each
        // kind.
        foreach (var instances in Rows("SceneArea").Where(area => Numbered().IsMatch(area.GetValue("area_id")))
            .GroupBy(area => (area.Int("scene_id"), AreaName.KindOf(area.GetValue("area_id"))))) CheckNumbers([.. instances]);
    }

    void CheckKinds()
    {
        var kinds = Rows("SceneArea").Select(area => AreaName.KindOf(area.GetValue("area_id"))).Distinct().ToList();
        // Only the outer name is excused by the list. A new kind such as snack_bar would be
        // reported for containing bar, even though bar itself is fine.
        foreach (var kind in kinds.Except(nestedKinds))
            foreach (var inner in kinds.Where(other => other != kind && kind.Contains(other)))
                Report("SceneArea", $"the name {kind} contains the name {inner}, which the code searches for");
    }

    /// <summary>
    /// Some code uses the first area with a given name regardless of its map, so these columns must agree across maps.
    /// </summary>
    void CheckSameOnAllMaps(IEnumerable<RowData> areas)
    {
        foreach (var column in new[] { "openTime", "wait_time", "staff_type" })
        {
            // The most frequent value is taken as the right one, and areas that deviate from it
            // are reported. A group from GroupBy has at least one area, so MaxBy finds a result.
            var usual = areas.GroupBy(area => area.GetValue(column)).MaxBy(same => same.Count())!.Key;
            foreach (var area in areas)
                Expect(area, column, area.GetValue(column) == usual,
                    $"differs from {usual}, which the same area has on other maps");
        }
    }

    void CheckNumbers(List<RowData> instances)
    {
        // Sorted numbers must equal 1 to the count: 1, 2, 4 fails against 1, 2, 3, and so does the
        // duplicate in 1, 2, 2. The error is attached to the last area of the group, not to the
        // place of the gap.
        var numbers = instances.Select(area => int.Parse(area.GetValue("area_id").Split('_')[^1])).Order();
        Expect(instances[^1], "area_id", numbers.SequenceEqual(Enumerable.Range(1, instances.Count)), "the numbers have a gap");
    }

    /// <summary>
    /// Matches names that end in an underscore and digits, which is what lets CheckNumbers parse
    /// the last part.
    /// </summary>
    [GeneratedRegex(@"_\d+$")]
    private static partial Regex Numbered();
}
