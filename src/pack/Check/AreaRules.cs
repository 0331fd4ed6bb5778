using System.Text.RegularExpressions;
using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Areas: their names, what they need to be built, and the electricity of the map.</summary>
static partial class AreaRules
{
    static readonly (int Id, string Name)[] fixedAreas =
        [(1008, "storehouse"), (1014, "restaurant"), (1015, "bar"), (2014, "restaurant"), (2015, "bar"), (2037, "local_store")];

    static readonly (int Map, string Names)[] neededAreas =
    [
        (1, "restaurant kitchen front_desk rest_area room_1 room_2 double_room_1 double_room_2 double_room_3 triple_room_1 triple_room_2 "
            + "triple_room_3 triple_room_4 bar ski_resort born_area leave_area lift_area stairs taxi_area vipcar_area sponsor_car"),
        (2, "local_store shop restaurant bar front_desk rest_area dive_area surf_area ship_area double_room_5 triple_room_5 "
            + "luxury_double_room_6 luxury_triple_room_4"),
        (3, "bar nroom_8 viproom_4 game_area racecourse"),
        (4, "front_desk"), (5, "front_desk"),
        (101, "grassland_fauna temperate_forest_fauna"),
        (102, "chip_room service_table slot_machine pull_machine texas_poker black_jack baccarat roulette bar rest_area front_desk"),
    ];

    static readonly string[] onEveryMap = ["manager_area", "storehouse", "power_area", "parking_area"];

    static readonly string[] staffKinds =
        ["none", "bartender", "cleaner", "manager", "waiter", "chef", "skicoach", "swimcoach", "divecoach", "surfcoach", "sales", "breeder"];

    /// <summary>Names that came before the rule that no kind may hold another's name.</summary>
    static readonly string[] olderKinds = ["room", "double_room", "luxury_double_room", "triple_room", "luxury_triple_room", "nroom", "viproom", "chip_room"];

    public static void Check(ExcelData tables, Findings findings)
    {
        var areas = tables.Rows("SceneArea");
        foreach (var (id, name) in fixedAreas)
            if (tables.Row("SceneArea", id)?.GetValue("area_id") != name) findings.Add("SceneArea", $"area {id} must be {name}");
        foreach (var (map, names) in neededAreas)
            foreach (var name in names.Split(' ').Concat(map == 101 ? [] : onEveryMap))
                if (!areas.Any(area => area.Int("scene_id") == map && area.GetValue("area_id") == name)) findings.Add("SceneArea", $"map {map} has no {name}");
        foreach (var area in areas) CheckArea(tables, findings, area);
        foreach (var map in areas.GroupBy(area => area.Int("scene_id"))) CheckMap(tables, findings, map.Key, [.. map]);
        CheckNames(findings, areas);
    }

    static void CheckArea(ExcelData tables, Findings findings, RowData area)
    {
        var type = area.Int("area_type");
        findings.Expect(type == 0 || area.GetValue("area_skip") == "", area, "area_skip", "an area that can be built books its own income");
        findings.Expect(type != 2 || area.Int("room_capacity") >= (area.Int("scene_id") == 1 ? 1 : 2), area, "room_capacity", "too few guests for a room");
        findings.Expect(type != 2 || area.Int("room_floor") is 1 or 2 or 3, area, "room_floor", "a room needs a floor from 1 to 3");
        findings.Expect(area.Int("area_show") != 4 || area.Int("handle_time") > 0, area, "handle_time", "cleaning takes time");
        findings.Expect(staffKinds.Contains(area.GetValue("staff_type")), area, "staff_type", "is no kind of staff");
        findings.Expect(OpenTime().IsMatch(area.GetValue("openTime")), area, "openTime", "must be 0, 24 or two times such as 9_00|21_30");
        if (tables.Find("SceneAreaNumber")?.Find(area.id) is not { } numbers)
        {
            findings.Add("SceneAreaNumber", $"area {area.id} is missing");
            return;
        }
        findings.Expect(numbers.GetValue("scene") == area.GetValue("scene_id"), numbers, "scene", "is another map than in SceneArea");
        findings.Expect(numbers.Int("staff_max") == 0 || numbers.Int("staff_id") > 0, numbers, "staff_id", "staff need a wage");
        findings.Expect(numbers.Int("staff_max") == 0 || area.GetValue("staff_type") != "none", area, "staff_type", "who shall work here?");
        findings.Expect(numbers.Int("staff_max") == 0 || area.Int("scene_id") != 1 || area.GetValue("openTime").Contains('|'),
            area, "openTime", "the shift needs an end");
        var groups = tables.Rows("GameGroup").Select(row => row.Int("group")).Append(0);
        findings.Expect(groups.Contains(numbers.Int("game_group")), numbers, "game_group", "is no group of GameGroup");
        var offered = tables.Rows("SceneOrder").SelectMany(order => order.Ids("goods")).Concat(tables.Rows("SceneStore").Select(offer => offer.Int("material")));
        foreach (var material in numbers.Ids("need_material_list").Except(offered))
            findings.Add(numbers, "need_material_list", $"no order and no offer of the mall brings {material}");
    }

    static void CheckMap(ExcelData tables, Findings findings, int map, List<RowData> areas)
    {
        foreach (var twice in areas.GroupBy(area => area.GetValue("area_id")).Where(same => same.Count() > 1))
            findings.Add(twice.Last(), "area_id", "stands there twice on the map");
        foreach (var twice in areas.GroupBy(area => area.Int("show_level")).Where(same => same.Count() > 1))
            findings.Add(twice.Last(), "show_level", "stands there twice on the map");
        var production = areas.Where(area => tables.Find("SceneAreaNumber")?.Find(area.id).Int("product_type") == 1).Select(area => area.GetValue("area_id"));
        string[] wanted = map switch { 1 => ["restaurant"], 2 => ["local_store"], 3 => ["bar"], _ => [] };
        if (!production.SequenceEqual(wanted)) findings.Add("SceneAreaNumber", $"the production areas of map {map} must be: {string.Join(", ", wanted)}");
        if (map != 101) CheckPower(tables, findings, map, areas);
    }

    static void CheckPower(ExcelData tables, Findings findings, int map, List<RowData> areas)
    {
        var economy = new Economy(tables);
        var pieces = areas.Select(area => (Area: area, Pieces: tables.Find("SceneAreaFacility")!.FindAll("regionId", area.id))).ToList();
        double supply = 0, use = 0, supplyAtStart = 0, useAtStart = 0;
        foreach (var (area, own) in pieces)
        {
            var rules = tables.Find("SceneAreaNumber")?.Find(area.id);
            use += rules.Int("consume");
            if (rules.Int("open_type") == 0) useAtStart += rules.Int("consume");
            foreach (var piece in own)
            {
                var line = economy.Facilities.Line(piece.Int("itemId"));
                if (line.Count == 0) continue;
                var stands = rules.Int("open_type") == 0 && piece.Int("isOpen") == 0;
                if (line[0].Kind == FacilityProfit.Electricity)
                {
                    supply += line[^1].Profit;
                    if (stands) supplyAtStart += line[0].Profit;
                }
                use += line[^1].Consume;
                if (stands) useAtStart += line[0].Consume;
            }
        }
        if (supply < use) findings.Add("SceneAreaItemLvNum", $"map {map} uses up to {use} electricity, but supplies no more than {supply}");
        if (supplyAtStart < useAtStart) findings.Add("SceneAreaItemLvNum", $"map {map} starts with {supplyAtStart} electricity and needs {useAtStart}");
    }

    static void CheckNames(Findings findings, IReadOnlyList<RowData> areas)
    {
        foreach (var same in areas.GroupBy(area => area.GetValue("area_id")))
            foreach (var column in new[] { "openTime", "wait_time", "staff_type" })
            {
                var usual = same.GroupBy(area => area.GetValue(column)).MaxBy(values => values.Count())!.Key;
                foreach (var area in same)
                    findings.Expect(area.GetValue(column) == usual, area, column, $"differs from {usual}, which the same area has on other maps");
            }

        var kinds = areas.Select(area => World.KindOf(area.GetValue("area_id"))).Distinct().ToList();
        foreach (var kind in kinds)
            if (kinds.Except(olderKinds).FirstOrDefault(other => other != kind && kind.Contains(other)) is { } inner && !olderKinds.Contains(kind))
                findings.Add("SceneArea", $"the name {kind} holds the name {inner}, which other code looks for");
        foreach (var instances in areas.Where(area => Numbered().IsMatch(area.GetValue("area_id")))
            .GroupBy(area => (area.GetValue("scene_id"), World.KindOf(area.GetValue("area_id")))))
        {
            var numbers = instances.Select(area => int.Parse(area.GetValue("area_id").Split('_')[^1])).Order();
            findings.Expect(numbers.SequenceEqual(Enumerable.Range(1, instances.Count())), instances.Last(), "area_id", "the numbers must run from 1 without a gap");
        }
    }

    [GeneratedRegex(@"^(0|24|\d{1,2}_\d\d\|\d{1,2}_\d\d)$")]
    private static partial Regex OpenTime();

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex Numbered();
}
