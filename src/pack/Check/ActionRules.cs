/*
 * Walks the action tables as graphs and reports links, areas and outfits that do not exist, and
 * places where an NPC could get stuck. Check builds two graphs for each row of Scene, one for the
 * venue and one for production, and hands them to CheckTable. That tests links, exits and rows in
 * turn, and calls CheckCounts only for the scripted table. Exits and counts rest on
 * ActionGraph.Reachable, whose result holds the start row itself only if a loop leads back to it.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks the action tables: their links, their queues and head counts, and the rows that code names.</summary>
sealed class ActionRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    /// <summary>
    /// In the columns in_region and queue, 0 joins and 1 leaves. A cell with another value, such as
    /// an empty one, counts as neither.
    /// </summary>
    const string Enter = "0", Leave = "1", NightCondition = "10027", ScriptedMap = "1";

    static readonly (string Table, int Id)[] fixedRows =
    [
        ("HotelAIAction", 1058), ("HotelAIAction", 1100), ("HotelAIAction_map2", 1100), ("HotelAIAction_map2", 2136),
        ("HotelAIAction_map2", 2215), ("HotelAIAction_kitchen", 2387),
    ];

    static readonly string[] passingKinds =
    [
        "resident", "tourist", "visitor", "diners", "customer", "delivery",
        "normalcar", "parkedcar", "sponsorcar", "vipcar", "taxi",
    ];

    public override void Check()
    {
        Expect("HotelAICondition", Row("HotelAICondition", NightCondition) != null, $"row {NightCondition} is missing");
        foreach (var (table, id) in fixedRows) Expect(table, Row(table, id) != null, $"row {id} is missing");
        foreach (var map in Rows("Scene").Select(scene => scene.id))
        {
            CheckTable(new ActionGraph(Tables, ActionTables.OfVenue(map)), map, isScripted: map == ScriptedMap);
            CheckTable(new ActionGraph(Tables, ActionTables.OfProduction(map)), map, isScripted: false);
        }
    }

    void CheckTable(ActionGraph graph, string map, bool isScripted)
    {
        ExpectDistinct(graph.Rows, "action_id");
        foreach (var link in graph.Links)
        {
            Expect(link.From, link.Column, graph.Find(link.Target) != null, $"leads to the unknown row {link.Target}");
            foreach (var id in link.Conditions)
                Expect(link.From, link.Column, Row("HotelAICondition", id) != null, $"names the unknown condition {id}");
        }
        CheckExits(graph, map);
        // The appended empty string lets a row name no area.
        var areas = Rows("SceneArea", "scene_id", map).Select(area => area.GetValue("area_id")).Append("").ToHashSet();
        foreach (var row in graph.Rows)
        {
            Expect(row, "area_id", ActionGraph.IsInRoom(row) || areas.Contains(row.GetValue("area_id")),
                $"is not an area of map {map}");
            // After drops unknown targets, so a row with no other links is reported here as well
            // as for each bad link.
            Expect(row, "nextAction1", ActionGraph.TypeOf(row) == AIActionType.Destroy || graph.After(row).Any(),
                "leads nowhere");
            foreach (var outfit in row.GetValue("model_id").Split('#', StringSplitOptions.RemoveEmptyEntries))
                Expect(row, "model_id", Rows("HotelAIRole", "model_id", outfit).Count > 0, $"names the unknown outfit {outfit}");
            if (isScripted) CheckCounts(graph, row);
        }
    }

    /// <summary>Staff and locals work in endless loops. Everybody else must be able to leave, or the crowd would grow.</summary>
    void CheckExits(ActionGraph graph, string map)
    {
        foreach (var (vehicle, id) in graph.Passengers())
            Expect(vehicle, "item_animate", graph.Find(id) != null, $"starts its passengers on the unknown row {id}");
        var starts = Rows("HotelAIFactory", "scene_id", map)
            .Where(spawn => passingKinds.Contains(spawn.GetValue("npc_type")) && SpawnRules.ActionTableOf(spawn) == graph.Table)
            .SelectMany(SpawnRules.FirstActions)
            .Concat(graph.Passengers().Select(passenger => passenger.FirstRow))
            .Select(graph.Find).OfType<RowData>();
        // Except also removes duplicates, so a row shared by several starts is reported once. If a
        // start leads into a loop of A and B with no way to a Destroy row, both A and B are
        // reported.
        var trapped = starts.SelectMany(start => graph.Reachable(start, stops: _ => false)).Except(graph.RowsWithExit());
        foreach (var row in trapped) Report(row, "nextAction1", "never leads to a row that leaves the map");
    }

    /// <summary>Scripted NPCs join and leave queues and head counts only where their rows say so.</summary>
    void CheckCounts(ActionGraph graph, RowData row)
    {
        if (row.GetValue("in_region") == Enter)
            Expect(row, "in_region", !EntersAgain(graph, row, "in_region", next => false),
                "enters an area twice without leaving");
        if (row.GetValue("queue") != Enter) return;
        // A link from the row to itself is left out, so a row may repeat without having to end in
        // an arrival.
        var previous = graph.Links.Where(link => link.Target == row.id && link.From != row).Select(link => link.From);
        Expect(row, "queue", previous.All(from => from.Int("end_type") == (int)RowEnd.Arrival), "must follow an arrival");
        // Coming back to this same row is allowed here, whereas for in_region even that counts as
        // entering twice.
        Expect(row, "queue", !EntersAgain(graph, row, "queue", next => next == row),
            "joins another queue without leaving this one");
    }

    /// <summary>
    /// Searches for a second Enter with no Leave before it. Reachable returns a Leave row but does
    /// not go on from it: in the chain 0, empty, 0 the last row is found, while in 0, 1, 0 the
    /// search ends at the 1.
    /// </summary>
    static bool EntersAgain(ActionGraph graph, RowData row, string column, Func<RowData, bool> isAllowed) => graph
        .Reachable(row, next => next.GetValue(column) == Leave)
        .Any(next => next.GetValue(column) == Enter && !isAllowed(next));
}
