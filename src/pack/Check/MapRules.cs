/*
 * Checks the Scene table and, for its maps, the matching SceneNumber, SceneStar and SceneArea
 * rows. Check tests the table as a whole first, then walks the maps and passes them to
 * CheckNumbers and CheckStars. Both compare a demand with what the other tables can yield: stars
 * from earlier maps, or prosperity from the map's own facilities. Economy supplies those figures
 * from the same tables.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks maps, their stars and their unlock conditions.</summary>
sealed class MapRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string ZooMark = "动物乐园";
    const int MaxStars = 5;

    readonly Economy economy = new(tables);

    public override void Check()
    {
        var maps = Rows("Scene");
        foreach (var id in new[] { 1, 2, 3, 4, 5, MapIds.Zoo }) Expect("Scene", Row("Scene", id) != null, $"map {id} is missing");
        ExpectDistinct(maps, "scene_order");
        // TakeWhile stops at the first map that is not ordinary, so this is the highest order
        // within the leading run. The first row must be ordinary, because Max throws on an empty
        // sequence of integers.
        var ordinary = maps.TakeWhile(map => MapIds.IsOrdinary(int.Parse(map.id))).Max(map => map.Int("scene_order"));
        foreach (var map in maps)
        {
            var id = int.Parse(map.id);
            Expect(map, "scene_order", MapIds.IsOrdinary(id) || map.Int("scene_order") > ordinary, "ordinary maps come first");
            // The comparison groups from the left, so two truth values are compared: a zoo without
            // the mark fails, and so does another map that carries it.
            Expect(map, "des", map.GetValue("des") == ZooMark == (id == MapIds.Zoo), $"{ZooMark} marks the zoo and nothing else");
            Expect(map, "gold_percent", map.Int("gold_percent") > 0, "must be above 0");
            Expect(map, "bus_num", map.Int("bus_time") == 0 || map.GetValue("bus_num") != "", "a bus needs passengers");
            Expect(map, "star_id", map.Int("star_id") == id, "must be the map's id");
            var stopsOnMap = Rows("SceneArea", "area_id", map.GetValue("bus_area_id")).Any(area => area.Int("scene_id") == id);
            Expect(map, "bus_area_id", stopsOnMap, "is not an area of the map");
            CheckNumbers(map, id);
            CheckStars(map, id);
        }
    }

    void CheckNumbers(RowData map, int id)
    {
        var numbers = Row("SceneNumber", id);
        Expect("SceneNumber", numbers != null, $"map {id} is missing");
        if (numbers == null) return;
        Expect(numbers, "star_id", numbers.Int("star_id") == id, "must be the map's id");
        Expect(numbers, "roulette_time", numbers.Number("roulette_time") > 0, "must be above 0");
        Expect(numbers, "dayNum", id < 5 || numbers.Int("dayNum") == 0, "must be 0: this map has no mini-game counter");
        Expect(numbers, "Pr_diff_limit", id < 4 || numbers.Int("Pr_diff_limit") == 0, "must be 0: this map has no such counter");
        if (id == 1 || !MapIds.IsOrdinary(id)) return;
        // The star demand may not exceed what the maps before this one can give. With two such
        // maps the limit is 5 * 2 = 10. The closed map is left out of the count even if its order
        // is lower.
        var before = Rows("Scene")
            .Where(other => other.Int("scene_order") < map.Int("scene_order") && int.Parse(other.id) != MapIds.Closed);
        Expect(numbers, "pre_scene_star", economy.StarsToOpen(id) <= MaxStars * before.Count(),
            "exceeds the stars of the preceding maps");
    }

    void CheckStars(RowData map, int id)
    {
        var stars = Rows("SceneStar", "star_id", map.id);
        ExpectSequence("SceneStar", stars, "lv", 0, MaxStars, $"map {id}");
        ExpectIncreasing(stars, "need_prosperity");
        ExpectIncreasing(stars, "truck", allowEqual: true);
        // The code below reads the last row, which an empty list does not have. ExpectSequence has
        // already reported the empty list.
        if (stars.Count == 0) return;
        // Sums the prosperity of all steps of all facilities in the map's areas, which is the
        // total with everything fully upgraded. The last star must not ask for more.
        var maxProsperity = Rows("SceneArea", "scene_id", map.id)
            .SelectMany(area => Rows("SceneAreaFacility", "regionId", area.id))
            .Sum(piece => economy.Facilities.Line(piece.Int("itemId")).Sum(step => step.Prosperity));
        Expect(stars[^1], "need_prosperity", stars[^1].Int("need_prosperity") <= maxProsperity,
            $"cannot be reached: the map's maximum is {maxProsperity}");
    }
}
