/*
 * Holds the player's data that messages carry as JSON fields, apart from the maps and gifts.
 * LoginReply sends most of these records together, and messages such as DayChanged, MailChanged
 * and PassLevels, or pairs such as MallChanged, later send single ones. The short JSON names are
 * the wire format, so a property can be renamed freely but its JSON name cannot. A short name has
 * meaning only inside its record: "t" is a title in MailRecord and a finish time in
 * DispatchRecord.
 */
using System.Collections.ObjectModel;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>
/// Travels in LoginReply and MapChanged, whereas RecipesOwned sends a bare list. Record equality
/// compares the list by reference, so two instances with equal ids in separate lists are not equal.
/// </summary>
public sealed record RecipesRecord
{
    [JsonPropertyName("R")] public IReadOnlyList<int> Owned { get; init; } = [];
}

public sealed record AchievementsRecord
{
    [JsonPropertyName("G")] public IReadOnlyList<int> FinishedGroups { get; init; } = [];
    [JsonPropertyName("R")] public IReadOnlyList<int> Claimed { get; init; } = [];
    /// <summary>
    /// Keyed by map id. CountersChanged carries one CountersRecord without a map id, while
    /// MapCounterChanged names its map.
    /// </summary>
    [JsonPropertyName("A")]
    public IReadOnlyDictionary<int, CountersRecord> Maps { get; init; } = ReadOnlyDictionary<int, CountersRecord>.Empty;
}

public sealed record CountersRecord
{
    [JsonPropertyName("v")] public IReadOnlyDictionary<int, long> Values { get; init; } = ReadOnlyDictionary<int, long>.Empty;
}

/// <summary>The values that reset every server day.</summary>
public sealed record DayRecord
{
    [JsonPropertyName("t")] public long Now { get; init; }
    /// <summary>
    /// DayChanged replaces the whole record; DayCounterChanged carries one counter with its total.
    /// </summary>
    [JsonPropertyName("V")] public IReadOnlyDictionary<int, long> Values { get; init; } = ReadOnlyDictionary<int, long>.Empty;
}

public sealed record MailRecord
{
    public const int New = 1, Read = 2, Claimed = 3;

    [JsonPropertyName("i")] public int Id { get; init; }

    /// <summary>The EmailReward row, "0" for none.</summary>
    [JsonPropertyName("r")] public string Reward { get; init; } = "0";

    /// <summary>In title and text, "#" may stand for a space.</summary>
    [JsonPropertyName("t")] public string Title { get; init; } = "";

    [JsonPropertyName("c")] public string Text { get; init; } = "";
    /// <summary>
    /// Starts at 1, because 0 is none of the three states.
    /// </summary>
    [JsonPropertyName("s")] public int State { get; init; } = New;
    [JsonPropertyName("n"), StoredTime] public long Sent { get; init; }
}

/// <summary>An activated staff card.</summary>
public sealed record CardRecord
{
    [JsonPropertyName("i")] public int Id { get; init; }
    [JsonPropertyName("l")] public int Level { get; init; }
    [JsonPropertyName("a")] public int Stage { get; init; }
}

public sealed record DispatchRecord
{
    [JsonPropertyName("c")] public IReadOnlyList<int> Staff { get; init; } = [];

    /// <summary>The map that the staff work on.</summary>
    [JsonPropertyName("s")] public int Map { get; init; }

    /// <summary>
    /// DispatchEnded carries only this number, so it must identify the dispatch.
    /// </summary>
    [JsonPropertyName("p")] public int Place { get; init; }
    [JsonPropertyName("r")] public int Reward { get; init; }
    [JsonPropertyName("t"), StoredTime] public long Finish { get; init; }
}

/// <summary>What a map's mall offers.</summary>
public sealed record MallRecord
{
    /// <summary>
    /// Needed inside the record because LoginReply sends the malls as a plain list and MallChanged
    /// adds no map id.
    /// </summary>
    [JsonPropertyName("s")] public int Map { get; init; }
    [JsonPropertyName("c")] public IReadOnlyList<int> Offers { get; init; } = [];
    [JsonPropertyName("g")] public IReadOnlyList<int> BoughtSlots { get; init; } = [];
    [JsonPropertyName("t"), StoredTime] public long NextRefresh { get; init; }

    /// <summary>The time of the last paid refresh, 0 for none.</summary>
    [JsonPropertyName("rt"), StoredTime] public long LastPaidRefresh { get; init; }

    [JsonPropertyName("d")] public int PaidRefreshes { get; init; }
}

public sealed record PassLevelRecord
{
    [JsonPropertyName("l")] public int Level { get; init; }
    [JsonPropertyName("s")] public int State { get; init; } = 1;
}

/// <summary>What the player earned on a map while away.</summary>
public sealed record OfflineRecord
{
    [JsonPropertyName("c")] public int Map { get; init; }
    [JsonPropertyName("t")] public int Id { get; init; }
    [JsonPropertyName("s")] public long Seconds { get; init; }
    /// <summary>
    /// Here "i" is cash and "t" the id, unlike the records where "i" is the id.
    /// </summary>
    [JsonPropertyName("i")] public long Cash { get; init; }
    [JsonPropertyName("d")] public IReadOnlyList<LeftStaffRecord> LeftStaff { get; init; } = [];
}

public sealed record LeftStaffRecord
{
    [JsonPropertyName("ai")] public int Region { get; init; }
    [JsonPropertyName("dn")] public int DayStaff { get; init; }
    [JsonPropertyName("nn")] public int NightStaff { get; init; }
}

/// <summary>
/// Uses the same three JSON names as StaffRecord.
/// </summary>
public sealed record TalentRecord
{
    [JsonPropertyName("k")] public int Place { get; init; }
    [JsonPropertyName("i")] public int Role { get; init; }

    /// <summary>1 when hired.</summary>
    [JsonPropertyName("s")] public int State { get; init; }
}
