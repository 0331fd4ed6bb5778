/*
 * Tests each area of SceneArea together with its row of the same id in SceneAreaNumber, which
 * holds staffing, materials and production. Check first compares the room texts, then runs
 * CheckArea and CheckNumbers per area, and last looks at each map as a whole. Levels and names
 * must be unique within a map but may recur on another.
 */
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks area definitions, building requirements and staffing.</summary>
sealed partial class AreaRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    static readonly string[] staffKinds =
    [
        "none", "bartender", "cleaner", "manager", "waiter", "chef", "skicoach", "swimcoach", "divecoach", "surfcoach", "sales",
        "breeder",
    ];

    public override void Check()
    {
        // Two rooms with the same English text could not be told apart by it. Rooms without texts
        // are dropped here and so cause no error.
        ExpectDistinct(Rows("SceneArea").Where(IsRoom).Select(TextsOf).OfType<RowData>(), "English");
        foreach (var area in Rows("SceneArea"))
        {
            CheckArea(area);
            // Without a numbers row there is nothing to compare, so the absence is reported and
            // CheckNumbers is skipped.
            if (Row("SceneAreaNumber", area.id) is { } numbers) CheckNumbers(area, numbers);
            else Report("SceneAreaNumber", $"area {area.id} is missing");
        }
        foreach (var map in Rows("SceneArea").GroupBy(area => area.Int("scene_id")))
        {
            ExpectDistinct(map, "area_id");
            ExpectDistinct(map, "show_level");
            CheckProduction(map.Key, map);
        }
    }

    static bool IsRoom(RowData area) => area.Int("area_type") == 2;

    RowData? TextsOf(RowData area) => AreaName.Texts(Tables, area.Int("scene_id"), area.GetValue("area_id"));

    void CheckArea(RowData area)
    {
        var isRoom = IsRoom(area);
        // Rooms on map 1 may hold a single guest; elsewhere they need space for two.
        var minGuests = area.Int("scene_id") == 1 ? 1 : 2;
        // The conditions here have the form "not concerned, or correct", so areas that are not
        // rooms pass the room checks.
        Expect(area, "room_capacity", !isRoom || area.Int("room_capacity") >= minGuests, "too few guests for a room");
        Expect(area, "room_floor", !isRoom || area.Int("room_floor") is 1 or 2 or 3, "a room needs a floor from 1 to 3");
        Expect(area, "area_skip", area.Int("area_type") == 0 || area.GetValue("area_skip") == "",
            "a buildable area must book its own income");
        Expect(area, "handle_time", area.Int("area_show") != 4 || area.Int("handle_time") > 0,
            "the cleaning time must be above 0");
        Expect(area, "staff_type", staffKinds.Contains(area.GetValue("staff_type")), "is not a kind of staff");
        Expect(area, "openTime", OpenTime().IsMatch(area.GetValue("openTime")), "must be 0, 24 or two times such as 9_00|21_30");
    }

    void CheckNumbers(RowData area, RowData numbers)
    {
        Expect(numbers, "scene", numbers.GetValue("scene") == area.GetValue("scene_id"), "differs from the map in SceneArea");
        // These rules bind only areas with staff places. With staff_max at 0, neither a wage nor a
        // staff type is required.
        if (numbers.Int("staff_max") > 0)
        {
            Expect(numbers, "staff_id", numbers.Int("staff_id") > 0, "staff need a wage");
            Expect(area, "staff_type", area.GetValue("staff_type") != "none", "an area with staff places needs a staff type");
            // On map 1 a staffed area needs two times, as in 9_00|21_30, so 0 and 24 are refused
            // there although CheckArea accepts them.
            Expect(area, "openTime", area.Int("scene_id") != 1 || area.GetValue("openTime").Contains('|'),
                "the shift needs an end");
        }
        var game = numbers.GetValue("game_group");
        Expect(numbers, "game_group", game == "0" || Rows("GameGroup", "group", game).Count > 0, "is not a group of GameGroup");
        foreach (var material in numbers.Ids("need_material_list"))
            Expect(numbers, "need_material_list", IsObtainable(material), $"no order or mall offer provides {material}");
    }

    /// <summary>
    /// A material counts as obtainable if a SceneStore row sells it or a SceneOrder row lists it
    /// among its goods.
    /// </summary>
    bool IsObtainable(int material) => Rows("SceneStore", "material", material.ToString()).Count > 0
        || Rows("SceneOrder").Any(order => order.Ids("goods").Contains(material));

    void CheckProduction(int map, IEnumerable<RowData> areas)
    {
        var found = areas.Where(area => Row("SceneAreaNumber", area.id).Int("product_type") == 1)
            .Select(area => area.GetValue("area_id"));
        // The comparison covers the whole list, so a second producing area on map 1 fails just as
        // a missing restaurant does. Maps not named here must have none, and a new producing map
        // needs a case of its own.
        string[] expected = map switch { 1 => ["restaurant"], 2 => ["local_store"], 3 => ["bar"], _ => [] };
        Expect("SceneAreaNumber", found.SequenceEqual(expected),
            $"map {map} must produce in {expected.FirstOrDefault("no area")}");
    }

    /// <summary>
    /// Accepts 0, 24 or 9_00|21_30. The anchors rule out extra text, and 9_0|21_30 fails because
    /// minutes need two digits.
    /// </summary>
    [GeneratedRegex(@"^(0|24|\d{1,2}_\d\d\|\d{1,2}_\d\d)$")]
    private static partial Regex OpenTime();
}
