/*
 * Checks the spawn table HotelAIFactory against the roles, actions, conditions and areas that its
 * rows refer to. Check tests rows one by one in CheckRow, then looks at them per map: CheckGuests
 * counts the rows for guests and CheckStaff tests the row order for staff. Finally, the model and
 * effect names of several tables must exist in NewNPCInfos. The map with id 1 follows its own
 * rules in both per-map checks.
 */
using Quarnel.Rules;
using static Quarnel.Rules.AIConditionType;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks who is spawned: their roles, first action rows and conditions, and the templates that they are made of.
/// </summary>
sealed class SpawnRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string Spawns = "HotelAIFactory", ScriptedMap = "1", Residents = "1", FirstResidents = "2";

    /// <summary>
    /// Spawn rows of these kinds take their actions from the production table of their map; other
    /// kinds use the venue table.
    /// </summary>
    static readonly string[] productionKinds = ["runner", "cook", "customer", "diners", "delivery"];

    /// <summary>The role types that code names.</summary>
    static readonly int[] fixedRoles = [101, 102, 103, 104, 105, 106, 107, 108, 202, 212, 213, 214, 405];

    /// <summary>
    /// The condition types accepted in a spawn row. A spawn condition is evaluated before there is
    /// a person, so a type may be added here only if its test needs none.
    /// </summary>
    static readonly AIConditionType[] impersonalTests =
    [
        TimeInterval, NotBuildArea, BuildArea, NeedQueue, HasPoint, ReceptionMemberNum, NotMaxQueue, CanServeGuest,
        RoomForCustomer,
        InProductionView, RoomForNextCustomer, AIConditionType.PassLevel, Staffed, Vacancy,
    ];

    public override void Check()
    {
        foreach (var type in fixedRoles) Expect("HotelAIRole", HasRole($"{type}"), $"no row has the role type {type}");
        foreach (var row in Rows(Spawns)) CheckRow(row);
        // The maps come from the spawn rows themselves, so a map without such rows gets neither
        // per-map check.
        foreach (var map in Rows(Spawns).Select(row => row.GetValue("scene_id")).Distinct())
        {
            CheckGuests(map);
            CheckStaff(map);
        }
        ExpectDistinct(Rows("NewNPCInfos"), "name");
        ExpectPooled("HotelAIRole", "role_body");
        ExpectPooled("HotelAIRole", "role_head");
        ExpectPooled("HotelAIVehicle", "model_name");
        ExpectPooled("HotelAIProp", "model_name");
        ExpectPooled(ActionTables.OfVenue(ScriptedMap), "effect_name");
    }

    /// <summary>
    /// Splits at any of the separators and drops empty entries, so "12##13" gives 12 and 13, and an
    /// empty cell gives nothing.
    /// </summary>
    static string[] Split(RowData row, string column, params char[] separators) =>
        row.GetValue(column).Split(separators, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Customers read "conditions_action_count"; staff may read "action_count".</summary>
    public static IEnumerable<string> FirstActions(RowData row) => Split(row, "action_id", '#', '&')
        .Select(entry => entry.Split('_') is [_, var action, _] ? action : entry.Split('_')[0]);

    public static string ActionTableOf(RowData row) => productionKinds.Contains(row.GetValue("npc_type"))
        ? ActionTables.OfProduction(row.GetValue("scene_id"))
        : ActionTables.OfVenue(row.GetValue("scene_id"));

    /// <summary>
    /// Compares whole entries of the list, so "10" is not found in "101|102".
    /// </summary>
    bool HasRole(string type) =>
        Rows("HotelAIRole").Concat(Rows("HotelAIVehicle")).Any(role => Split(role, "role_type", '|').Contains(type));

    void CheckRow(RowData row)
    {
        Expect(row, "npc_type", row.GetValue("npc_type") != "employ1", "would add the whole shift again with each roll");
        // The underscore separates role types here as well: "101_102&104" is tested as 101, 102
        // and 104.
        foreach (var type in Split(row, "role_type", '#', '&', '_'))
            Expect(row, "role_type", HasRole(type), $"no role has the type {type}");
        var table = ActionTableOf(row);
        foreach (var id in FirstActions(row)) Expect(row, "action_id", Row(table, id) != null, $"{id} is not a row of {table}");
        // An entry of 0 is skipped, since it refers to no condition row.
        foreach (var id in Split(row, "condition_id", '#', '&').Where(id => id != "0"))
            Expect(row, "condition_id",
                impersonalTests.Contains((AIConditionType)Row("HotelAICondition", id).Int("condition_type")),
                $"{id} is not a test that works without a person");
    }

    void CheckGuests(string map)
    {
        var residents = Rows(Spawns, "scene_id", map).Where(row => row.GetValue("npc_type") == "resident").ToList();
        // A lookup returns an empty group for a missing key, so the count below becomes 0 instead
        // of throwing.
        var groups = residents.ToLookup(row => row.GetValue("group_type"));
        var largestRoom = Rows("SceneArea", "scene_id", map).Max(area => area.Int("room_capacity"));
        // On map 1 the first guests are the rows of group 2, and capacities count from 1.
        // Elsewhere they are the residents with a regionname, and capacities count from 2.
        var (firstGuests, smallestRoom) = map == ScriptedMap
            ? (groups[FirstResidents].Count(), 1)
            : (residents.Count(row => row.GetValue("regionname") != ""), 2);
        // Two rows are needed for each capacity from the smallest to the largest. With a largest
        // room of 4, map 1 needs 2 * (4 - 1 + 1) = 8 rows and another map 2 * (4 - 2 + 1) = 6.
        Expect(Spawns, firstGuests >= 2 * (largestRoom - smallestRoom + 1), $"map {map} needs two first-guest rows per capacity");
        if (map == ScriptedMap) Expect(Spawns, groups.Contains(Residents), $"map {map} has no row with group_type {Residents}");
        else Expect(Spawns, !groups.Contains(Residents) && !groups.Contains(FirstResidents), $"map {map} uses group_type 1 or 2");
    }

    void CheckStaff(string map)
    {
        foreach (var area in Rows("SceneArea", "scene_id", map)
            .Where(area => Row("SceneAreaNumber", area.id).Int("staff_max") > 0))
        {
            var name = area.GetValue("area_id");
            var kind = map == ScriptedMap ? area.GetValue("staff_type") : "employ2";
            // Table order matters: the first row with the area's name must have the expected kind,
            // even if a later one would match. An area without a row gives null and is reported.
            var first = Rows(Spawns, "scene_id", map).FirstOrDefault(row => row.GetValue("regionname") == name);
            Expect(Spawns, first?.GetValue("npc_type") == kind,
                $"the first row of {name} on map {map} must be of the kind {kind}");
        }
    }

    void ExpectPooled(string table, string column)
    {
        // An empty name passes, because the row then asks for no template.
        foreach (var row in Rows(table))
            Expect(row, column, row.GetValue(column) is var name && (name == "" || Rows("NewNPCInfos", "name", name).Count > 0),
                "has no row in NewNPCInfos");
    }
}
