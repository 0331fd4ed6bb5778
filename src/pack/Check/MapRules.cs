using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Maps, their stars and what opens them.</summary>
static class MapRules
{
    const int Zoo = 101;

    public static void Check(ExcelData tables, Findings findings)
    {
        var economy = new Economy(tables);
        var maps = tables.Rows("Scene");
        foreach (var map in new[] { 1, 2, 3, 4, 5, Zoo })
            if (tables.Row("Scene", map) == null) findings.Add("Scene", $"map {map} is missing");
        foreach (var map in maps)
        {
            var id = int.Parse(map.id);
            findings.Expect(map.GetValue("des") == "动物乐园" == (id == Zoo), map, "des", "the text 动物乐园 marks the zoo and nothing else");
            findings.Expect(maps.Count(other => other.Int("scene_order") == map.Int("scene_order")) == 1, map, "scene_order", "stands there twice");
            findings.Expect(id > 99 || maps.All(other => int.Parse(other.id) < 100 || other.Int("scene_order") > map.Int("scene_order")),
                map, "scene_order", "ordinary maps come before the others");
            findings.Expect(map.Int("gold_percent") > 0, map, "gold_percent", "must be above 0");
            findings.Expect(map.Int("bus_time") == 0 || map.GetValue("bus_num") != "", map, "bus_num", "a bus needs passengers");
            findings.Expect(tables.Rows("SceneArea").Any(area => area.Int("scene_id") == id && area.GetValue("area_id") == map.GetValue("bus_area_id")),
                map, "bus_area_id", "is no area of the map");
            findings.Expect(map.Int("star_id") == id, map, "star_id", "must be the map's id");
            CheckNumbers(tables, findings, map, id);
            CheckStars(tables, findings, map, id, economy);
        }
    }

    static void CheckNumbers(ExcelData tables, Findings findings, RowData map, int id)
    {
        if (tables.Row("SceneNumber", id) is not { } numbers)
        {
            findings.Add("SceneNumber", $"map {id} is missing");
            return;
        }
        findings.Expect(numbers.Int("star_id") == id, numbers, "star_id", "must be the map's id");
        findings.Expect(numbers.Number("roulette_time") > 0, numbers, "roulette_time", "must be above 0");
        findings.Expect(id < 5 || numbers.Int("dayNum") == 0, numbers, "dayNum", "nobody counts the mini-games of this map");
        findings.Expect(id <= 3 || numbers.Int("Pr_diff_limit") == 0, numbers, "Pr_diff_limit", "nobody counts them on this map");
        if (id is 1 or > 99) return;
        // The third map never opens, so its stars cannot be reckoned with.
        var before = tables.Rows("Scene").Count(other => int.Parse(other.id) < 100 && other.id != "3" && other.Int("scene_order") < map.Int("scene_order"));
        findings.Expect(new Economy(tables).StarsToOpen(id) <= 5 * before, numbers, "pre_scene_star", "asks for more stars than the maps before have");
    }

    static void CheckStars(ExcelData tables, Findings findings, RowData map, int id, Economy economy)
    {
        var stars = tables.Find("SceneStar")!.FindAll("star_id", map.id);
        if (!stars.Select(star => star.Int("lv")).SequenceEqual(Enumerable.Range(0, 6)))
        {
            findings.Add("SceneStar", $"map {id} needs the stars 0 to 5 in this order");
            return;
        }
        foreach (var (less, more) in stars.Zip(stars.Skip(1)))
        {
            findings.Expect(more.Int("need_prosperity") > less.Int("need_prosperity"), more, "need_prosperity", "must be more than for the star before");
            findings.Expect(more.Int("truck") >= less.Int("truck"), more, "truck", "must not be less than before");
        }
        var most = tables.Rows("SceneAreaFacility").Where(piece => piece.Int("regionId") / 1000 == id)
            .Sum(piece => economy.Facilities.Line(piece.Int("itemId")).Sum(step => step.Prosperity));
        findings.Expect(stars[^1].Int("need_prosperity") <= most, stars[^1], "need_prosperity", $"cannot be reached: the map has {most} to give");
    }
}
