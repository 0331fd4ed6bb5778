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

    /// <summary>The walks that an NPC can start without a test for a free point.</summary>
    public IEnumerable<RowData> UnguardedWalks() => Links
        .Where(link => !link.Conditions.Any(id =>
            tables.Row("HotelAICondition", id).Int("condition_type") == (int)AIConditionType.HasPoint))
        .Select(link => Find(link.Target))
        .OfType<RowData>()
        .Where(row => TypeOf(row) == AIActionType.Seek)
        .Distinct();
}
