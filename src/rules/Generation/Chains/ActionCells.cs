/*
 * Builds the cells of one action row entirely in the constructor. It takes the verb's defaults,
 * applies the arguments from left to right, and lets Complete derive the remaining cells;
 * afterwards Type and All can be read. Because a later argument overwrites an earlier one, a
 * step's own words win over the place and "with" cells that ChainInstance puts before them. Any
 * word that can't be understood throws an error that names the chain file's line.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Translates the verb and the arguments of a chain step into the cells of its action row.</summary>
sealed class ActionCells
{
    const string BubbleSeconds = "3", WakeUpClock = "0#1";

    /// <summary>The action type, default end and default animation of each verb.</summary>
    static readonly Dictionary<string, (AIActionType Type, RowEnd End, string Animation)> verbs = new()
    {
        ["walk"] = (AIActionType.Seek, RowEnd.Arrival, "xingzou"),
        ["stand"] = (AIActionType.FixedPoint, RowEnd.Time, "zhanli"),
        ["drive"] = (AIActionType.Seek, RowEnd.Arrival, "xingshi"),
        ["stop"] = (AIActionType.FixedPoint, RowEnd.Time, ""),
        ["board"] = (AIActionType.enterSkicablecar, RowEnd.Time, "zhanli"),
        ["lift_in"] = (AIActionType.entranceLift, RowEnd.Time, "zhanli"),
        ["lift_out"] = (AIActionType.leaveLift, RowEnd.Time, "zhanli"),
        ["round"] = (AIActionType.goRound, RowEnd.Time, "xingzou"),
        ["hide"] = (AIActionType.Hide, RowEnd.Time, ""),
        ["transfer"] = (AIActionType.Transfer, RowEnd.Time, ""),
        ["remember"] = (AIActionType.recodePoint, RowEnd.Time, "zhanli"),
        ["leave"] = (AIActionType.Destroy, RowEnd.AtOnce, ""),
    };

    /// <summary>The arguments that are copied into a column, either as they are or through a list of named values.</summary>
    static readonly Dictionary<string, (string Column, Dictionary<string, string>? Values)> copied = new()
    {
        ["does"] = ("animate_name", null),
        ["outfit"] = ("model_id", null),
        ["effect"] = ("effect_name", null),
        ["sound"] = ("sound", null),
        ["bubble"] = ("bubble_name", null),
        ["mood"] = ("mood_name", null),
        ["say"] = ("bubble_id", null),
        ["order"] = ("ue_bubble", new() { ["show"] = "1" }),
        ["queue"] = ("queue", new() { ["join"] = "0", ["leave"] = "1" }),
        ["area"] = ("in_region", new() { ["enter"] = "0", ["leave"] = "1" }),
        ["party"] = ("company", new() { ["together"] = "0", ["split"] = "1", ["gather"] = "0#2" }),
        ["room"] = ("check_in", new() { ["leave"] = "1" }),
        ["bar"] = ("circle_type", new() { ["earn"] = "1", ["plain"] = "2", ["desk"] = "3" }),
    };

    /// <summary>
    /// Every column starts blank, so each row has the same columns in the same order and Complete
    /// can test any cell without checking that it exists. An entry added to the copied list brings
    /// its column along, but that column must not be listed already, since a duplicate key throws.
    /// </summary>
    readonly OrderedDictionary<string, string> cells = new(
        "area_id targetPoint_type action_type end_type stay_time endDelay_time item_animate prop_id circle_time bubble_time"
            .Split(' ').Concat(["bubble_type", "mood_time"]).Concat(copied.Values.Select(cell => cell.Column))
            .Select(column => KeyValuePair.Create(column, "")));

    readonly ChainLine line;
    readonly ExcelData tables;
    /// <summary>
    /// Starts as the verb's default, can be replaced by "end=", and is replaced again in Complete
    /// if there is an "until=".
    /// </summary>
    RowEnd end;
    /// <summary>
    /// Kept out of the cells until Complete, because the stay_time cell depends on both. Null means
    /// that the argument was not given.
    /// </summary>
    string? seconds, until;

    public ActionCells(string verb, IEnumerable<string> arguments, ChainLine line, ExcelData tables)
    {
        this.line = line;
        this.tables = tables;
        if (!verbs.TryGetValue(verb, out var defaults)) throw line.Error($"'{verb}' is not a verb");
        Type = defaults.Type;
        end = defaults.End;
        cells["animate_name"] = defaults.Animation;
        // Runs after the defaults are set, so that "does=" can replace the verb's animation.
        foreach (var argument in arguments) Apply(argument);
        Complete();
    }

    public AIActionType Type { get; }
    public IEnumerable<(string Column, object? Value)> All => cells.Select(cell => (cell.Key, (object?)cell.Value));

    /// <summary>
    /// The check by name comes first because Enum.Parse alone would also accept a number such as
    /// "7". Names are case-sensitive.
    /// </summary>
    public static T Parse<T>(string name, ChainLine line) where T : struct, Enum =>
        Enum.IsDefined(typeof(T), name) ? Enum.Parse<T>(name) : throw line.Error($"'{name}' is not a {typeof(T).Name}");

    void Apply(string argument)
    {
        // A place has ":" but no "=", so "id=1:1058" goes on to Set. A word with two "=" signs
        // matches neither form and ends in the error below, unless it starts with a digit.
        if (ChainInstance.IsPlace(argument)) SetPlace(argument.Split(':'));
        else if (argument.Split('=') is [var name, var value]) Set(name, value);
        else seconds = char.IsAsciiDigit(argument[0]) ? argument : throw line.Error($"'{argument}' is not a number of seconds");
    }

    void SetPlace(string[] place)
    {
        cells["area_id"] = place[0];
        // Several points may be joined by "_", and each becomes its enum number. Empty parts are
        // dropped, so "area:" with nothing after the colon leaves the point type blank.
        cells["targetPoint_type"] = string.Join('_', place[1].Split('_', StringSplitOptions.RemoveEmptyEntries)
            .Select(point => (int)Parse<NPCPointType>(point, line)));
    }

    void Set(string name, string value)
    {
        switch (name)
        {
            // Accepted but not written here, because MapChains has already read it to number the
            // step.
            case "id":
                break;
            case "end":
                end = Parse<RowEnd>(value, line);
                break;
            case "until":
                until = value == nameof(AIActionEventType.WakeUp) ? WakeUpClock : Events(value);
                break;
            case "event":
                cells["item_animate"] = Events(value);
                break;
            case "holds":
                // An empty "holds=" clears a prop inherited from "with" and adds no prop row.
                cells["prop_id"] = value == "" ? "" : PropId(value);
                break;
            default:
                if (!copied.TryGetValue(name, out var cell)) throw line.Error($"'{name}' is not a cell of an action row");
                // Without a value list the text is copied, so "does=" blanks the animation. With
                // one, the value must be listed: "party=gather" writes "0#2" to company, and an
                // unknown or empty value throws.
                cells[cell.Column] = cell.Values == null
                    ? value
                    : cell.Values.GetValueOrDefault(value) ?? throw line.Error($"'{value}' is not a value of '{name}'");
                break;
        }
    }

    /// <summary>Replaces the event names in a "#" list of "Event_argument_argument" with their numbers.</summary>
    string Events(string list) => string.Join('#', list.Split('#').Select(entry => entry.Split('_'))
        .Select(parts => string.Join('_', [$"{(int)Parse<AIActionEventType>(parts[0], line)}", .. parts[1..]])));

    /// <summary>The row of a prop that anybody can hold, which is added on first use.</summary>
    string PropId(string model)
    {
        const int anybody = 2;
        var table = tables.Open("HotelAIProp");
        // Each model gets one row, shared by all steps that hold it. A new id is the row count
        // plus one, which relies on this table being numbered from 1 without gaps.
        var row = table.rowList.Find(prop => prop.GetValue("model_name") == model) ?? table.Add(table.rowList.Count + 1,
            ("age", anybody), ("sex", anybody), ("model_name", model), ("root", ""),
            ("pos", ""), ("animate_name", ""), ("cover", 0));
        return row.id;
    }

    /// <summary>Fills in the cells that follow from others.</summary>
    void Complete()
    {
        const string textBubble = "3";
        // An "until=" overrides both the verb's default end and "end=".
        if (until != null) end = seconds == null ? RowEnd.Event : RowEnd.TimeOrEvent;
        cells["action_type"] = $"{(int)Type}";
        cells["end_type"] = $"{(int)end}";
        // "5" alone gives "5", an event alone gives its list, both give "5#" followed by the list,
        // and neither gives "0".
        cells["stay_time"] = end == RowEnd.TimeOrEvent ? $"{seconds}#{until}" : until ?? seconds ?? "0";
        // Must come after stay_time is filled in, since it copies that cell when no event is
        // involved.
        if (cells["circle_type"] != "") cells["circle_time"] = until == null ? cells["stay_time"] : "1";
        if (cells["bubble_name"] != "") cells["bubble_time"] = BubbleSeconds;
        if (cells["mood_name"] != "") cells["mood_time"] = BubbleSeconds;
        if (cells["bubble_id"] != "") cells["bubble_type"] = textBubble;
    }
}
