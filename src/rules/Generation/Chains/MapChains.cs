using System.Text.RegularExpressions;

namespace Quarnel.Rules.Generation;

/// <summary>
/// Instantiates the chains for the areas of one map, links their steps, and writes its action rows and spawn rows.
/// </summary>
sealed partial class MapChains
{
    /// <summary>Rows are numbered from here. Lower ids are fixed with "id=", because code or other tables name them.</summary>
    const int FirstFreeId = 3001;

    const int NextColumns = 8;

    readonly ChainScript script;
    readonly ExcelData tables;
    readonly WorldDefinition world;
    readonly List<ChainInstance> instances;

    public MapChains(ChainScript script, int map, WorldDefinition world, ExcelData tables)
    {
        this.script = script;
        this.tables = tables;
        this.world = world;

        // An area's staff row must be the first spawn row with its name, so the cooks' rows come last.
        instances =
        [
            .. script.Chains
                .SelectMany(chain => world.Areas
                    .Where(area => area.Map == map && chain.Kinds.Contains(area.KindName.Trim()))
                    .Select(area => new ChainInstance(chain, area)))
                .OrderBy(instance => instance.IsInProductionView),
        ];
        foreach (var (index, step) in instances.SelectMany(instance => instance.Steps).Index())
            step.Id = FixedId(step, map) ?? FirstFreeId + index;
    }

    public void AddRows()
    {
        foreach (var instance in instances)
        {
            foreach (var step in instance.Steps) AddActionRow(instance, step);
            foreach (var line in instance.Spawns) AddSpawnRows(instance, line);
        }
    }

    /// <summary>The cell "id=1:1058,2:2136" gives a step's id on each map.</summary>
    static int? FixedId(ChainStep step, int map) => step.Arguments
        .Where(word => word.StartsWith("id=", StringComparison.Ordinal))
        .SelectMany(word => word["id=".Length..].Split(','))
        .Select(entry => entry.Split(':'))
        .FirstOrDefault(entry => entry[0] == $"{map}") is [_, var id] ? int.Parse(id) : null;

    /// <summary>Splits by word, because a word may hold an area name that ends with a blank.</summary>
    static IEnumerable<string[]> SplitAt(string[] words, string separator) =>
        Array.IndexOf(words, separator) is >= 0 and var at ? [words[..at], .. SplitAt(words[(at + 1)..], separator)] : [words];

    [GeneratedRegex(@"\{([\w.]+)\}")]
    private static partial Regex StepReference();

    void AddActionRow(ChainInstance instance, ChainStep step)
    {
        var cells =
            new ActionCells(step.Verb, step.Arguments.Select(word => WithIds(word, instance, step.Line)), step.Line, tables);
        var columns = NextCells(instance, step, isLast: cells.Type == AIActionType.Destroy);
        if (columns.Count > NextColumns) throw step.Line.Error($"a step has at most {NextColumns} alternatives");
        tables.Open(instance.Table).Add(step.Id,
        [
            ("action_id", step.Id), ("scene_id", instance.Area.Map), ("desc", $"{instance.Name}.{step.Label}"), .. cells.All,
            .. Enumerable.Range(0, NextColumns).Select(i => ($"nextAction{i + 1}", (object?)columns.ElementAtOrDefault(i))),
        ]);
    }

    /// <summary>One cell for each "else". Without "->", a step leads to the one below it.</summary>
    List<string> NextCells(ChainInstance instance, ChainStep step, bool isLast)
    {
        if (isLast) return [];
        if (step.Next.Length > 0)
            return
            [
                .. SplitAt(step.Next, "else")
                    .Select(column => string.Join('#',
                        SplitAt(column, "or").SelectMany(option => Entries(option, instance, step.Line))))
                    .Where(cell => cell != ""),
            ];
        var following = instance.Steps.ElementAtOrDefault(instance.Steps.IndexOf(step) + 1);
        return [$"0_{following?.Id ?? throw step.Line.Error("the last step must lead somewhere")}"];
    }

    /// <summary>
    /// The entries for conditions followed by a target. There is none if the target's chain is not on this map.
    /// </summary>
    IEnumerable<string> Entries(string[] option, ChainInstance instance, ChainLine line)
    {
        if (option is ["offers"])
            return instances.SelectMany(other => other.Offers.SelectMany(offer => Entries(offer.Words[1..], other, offer)));
        return Find(option[^1], instance, line) is { } target
            ? [$"{ConditionIds(option[..^1], line, none: "0")}_{target.Id}"]
            : [];
    }

    /// <param name="name">A label of the same chain, or "chain.label".</param>
    ChainStep? Find(string name, ChainInstance from, ChainLine line)
    {
        if (name.Split('.') is not [var chain, var label]) return from.Step(name, line);
        if (!script.Chains.Exists(known => known.Name == chain)) throw line.Error($"there is no chain '{chain}'");
        return instances.Find(instance => instance.Name == chain)?.Step(label, line);
    }

    /// <summary>Replaces each "{step}" with that step's id.</summary>
    string WithIds(string text, ChainInstance instance, ChainLine line) => StepReference().Replace(text, reference =>
        $"{Find(reference.Groups[1].Value, instance, line)?.Id ?? throw line.Error($"{reference.Value} is not on this map")}");

    string ConditionIds(string[] conditions, ChainLine line, string none) =>
        conditions.Length == 0 ? none : string.Join('&', conditions.Select(condition => ConditionId(condition, line)));

    /// <summary>The row of "Type" or "Type(value1,value2)", which is added on first use.</summary>
    string ConditionId(string condition, ChainLine line)
    {
        var parts = condition.Split('(', ',', ')');
        var type = $"{(int)ActionCells.Parse<AIConditionType>(parts[0], line)}";
        var (value1, value2) = (Value(1), Value(2));
        var table = tables.Open("HotelAICondition");
        var known = table.rowList.Find(row =>
            row.GetValue("condition_type") == type && row.GetValue("value1") == value1 && row.GetValue("value2") == value2);
        return (known ?? table.Add(table.rowList.Count, ("condition_type", type), ("value1", value1), ("value2", value2))).id;

        string Value(int index) => parts.ElementAtOrDefault(index) switch
        {
            [>= 'A' and <= 'Z', ..] point when !world.Areas.Any(area => area.Name == point) =>
                $"{(int)ActionCells.Parse<NPCPointType>(point, line)}",
            var text => text ?? "",
        };
    }

    /// <summary>Words with "=" are cells; the others are conditions.</summary>
    void AddSpawnRows(ChainInstance instance, ChainLine line)
    {
        var words = line.Words[2..].ToLookup(word => word.Contains('='));
        var cells = words[true].Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        var region = Take("region", "");
        var bookingArea = world.Areas.FirstOrDefault(area => area.Id == instance.Area.Place.Int("books_for"));
        var table = tables.Open("HotelAIFactory");
        (string, object?)[] row =
        [
            ("scene_id", instance.Area.Map),
            ("npc_type", line.Words[1]),
            ("role_type", Take("who", "")),
            ("action_id", WithIds(Take("at", $"{instance.Steps[0].Id}"), instance, line)),
            ("regionname", region == "production" ? bookingArea?.Name : region),
            ("group_type", Take("group", "0")),
            ("refresh_rate", Take("chance", "99")),
            ("time_interval", Take("every", "1")),
            ("condition_id", ConditionIds([.. words[false]], line, none: "")),
        ];
        for (var count = int.Parse(Take("count", "1")); count > 0; count--) table.Add(table.rowList.Count + 1, row);
        if (cells.Count > 0) throw line.Error($"'{cells.Keys.First()}' is not a cell of a spawn row");

        string Take(string name, string otherwise) => cells.Remove(name, out var value) ? value : otherwise;
    }
}
