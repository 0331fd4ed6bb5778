using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>An entry of a "nextAction" cell.</summary>
sealed record ActionLink(RowData From, string Column, string[] Conditions, string Target);

/// <summary>An action table, with the links between its rows.</summary>
sealed class ActionGraph
{
    const int NextColumns = 8;

    readonly ExcelData tables;
    readonly ILookup<RowData, ActionLink> outgoing;

    public ActionGraph(ExcelData tables, string table)
    {
        this.tables = tables;
        Table = table;
        Links =
        [
            .. from row in Rows
               from number in Enumerable.Range(1, NextColumns)
               let column = $"nextAction{number}"
               from entry in row.GetValue(column).Split('#', StringSplitOptions.RemoveEmptyEntries)
               let parts = entry.Split('_')
               select new ActionLink(row, column, [.. parts[0].Split('&').Where(id => id != "0")], parts[^1]),
        ];
        outgoing = Links.ToLookup(link => link.From);
    }

    public string Table { get; }
    public IReadOnlyList<RowData> Rows => tables.Rows(Table);
    public IReadOnlyList<ActionLink> Links { get; }

    public static AIActionType TypeOf(RowData row) => (AIActionType)row.Int("action_type");

    /// <summary>Whether a row takes place in the room that a person lives in or cleans.</summary>
    public static bool IsInRoom(RowData row) => row.GetValue("area_id").Split('|')[0] == "room";

    public RowData? Find(string id) => tables.Row(Table, id);

    public IEnumerable<RowData> After(RowData row) => outgoing[row].Select(link => Find(link.Target)).OfType<RowData>();

    /// <summary>
    /// The rows that can come after a row. The search does not go on from rows where <paramref name="stops"/> holds.
    /// </summary>
    public HashSet<RowData> Reachable(RowData start, Func<RowData, bool> stops)
    {
        var found = new HashSet<RowData>();
        for (var open = new Queue<RowData>([start]); open.TryDequeue(out var row);)
            foreach (var next in After(row))
                if (found.Add(next) && !stops(next))
                    open.Enqueue(next);
        return found;
    }

    /// <summary>The rows from which a row that removes the NPC can be reached, including those rows.</summary>
    public HashSet<RowData> RowsWithExit()
    {
        var incoming = Links.ToLookup(link => link.Target, link => link.From);
        var found = Rows.Where(row => TypeOf(row) == AIActionType.Destroy).ToHashSet();
        for (var open = new Queue<RowData>(found); open.TryDequeue(out var row);)
            foreach (var previous in incoming[row.id].Where(found.Add))
                open.Enqueue(previous);
        return found;
    }

    /// <summary>The first rows of the people who get out of a vehicle: the last argument of its event.</summary>
    public IEnumerable<(RowData Vehicle, string FirstRow)> Passengers() =>
        from row in Rows
        from entry in row.GetValue("item_animate").Split('#')
        where entry.Contains('_')
        select (row, entry.Split('_')[^1]);

    /// <summary>The walks and jumps that an NPC can start without a test for a free point.</summary>
    public IEnumerable<RowData> UnguardedWalks() => Links
        .Where(link => !link.Conditions.Any(id =>
            (AIConditionType)tables.Row("HotelAICondition", id).Int("condition_type")
                is AIConditionType.HasPoint or AIConditionType.Uncrowded))
        .Select(link => Find(link.Target))
        .OfType<RowData>()
        .Where(row => TypeOf(row) is AIActionType.Seek or AIActionType.Transfer or AIActionType.entranceLift)
        .Distinct();
}
