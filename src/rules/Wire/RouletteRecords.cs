/*
 * Holds the JSON shapes for the roulette's rounds, stakes, records and rankings, and for the
 * casino activity's ranking. They are plain data: JsonPropertyName gives the short keys, and the
 * same letter can mean different things in different records, such as "n" for a number in one and
 * a name in another. Collections start empty, so a key missing from the JSON leaves an empty
 * collection, not null. Record equality compares these collections by reference, so two records
 * with equal contents in separate lists are not equal.
 */
using System.Collections.ObjectModel;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

public sealed record RouletteInfo
{
    /// <summary>
    /// Key matching is case-sensitive in WireJson's options, which is what keeps "n" here apart
    /// from "N" for the list of recent numbers.
    /// </summary>
    [JsonPropertyName("n")] public int LastWinNum { get; init; }
    [JsonPropertyName("c")] public int Players { get; init; }
    [JsonPropertyName("t")] public long Time { get; init; }

    /// <summary>The last ten numbers, the newest last.</summary>
    [JsonPropertyName("N")] public IReadOnlyList<int> LastNumList { get; init; } = [];

    /// <summary>All stakes of the round by cell.</summary>
    [JsonPropertyName("G")]
    public IReadOnlyDictionary<int, Bets> BetsInfo { get; init; } = ReadOnlyDictionary<int, Bets>.Empty;
}

/// <summary>Gold on a cell: staked or paid out.</summary>
public sealed record Bets
{
    [JsonPropertyName("i")] public int ID { get; init; }
    [JsonPropertyName("g")] public long Amount { get; init; }
}

public sealed record RankInfo
{
    [JsonPropertyName("r")] public int Rank { get; init; }
    [JsonPropertyName("p")] public int PlayerID { get; init; }
    [JsonPropertyName("c")] public int OnListTime { get; init; }
    [JsonPropertyName("g")] public long Amount { get; init; }
}

public sealed record RecordInfo
{
    [JsonPropertyName("p")] public long Period { get; init; }
    [JsonPropertyName("n")] public int WinNum { get; init; }
}

public sealed record RecordBets
{
    [JsonPropertyName("p")] public long Period { get; init; }
    /// <summary>
    /// JSON object keys are strings, so cell 7 is written as "7" and parsed back to an int when
    /// read.
    /// </summary>
    [JsonPropertyName("A")]
    public IReadOnlyDictionary<int, Bets> BetsDic { get; init; } = ReadOnlyDictionary<int, Bets>.Empty;
}

public sealed record WorldDailyRank
{
    [JsonPropertyName("t")] public int Count { get; init; }
    [JsonPropertyName("s")] public int Start { get; init; }
    [JsonPropertyName("l")] public int Length { get; init; }
    [JsonPropertyName("data")] public IReadOnlyList<WorldDailyRankInfo> WorldDailyRankInfoList { get; init; } = [];
}

public sealed record WorldDailyRankInfo
{
    [JsonPropertyName("p")] public int PlayerID { get; init; }
    [JsonPropertyName("n")] public string PlayerName { get; init; } = "";
    /// <summary>
    /// Has to be a JSON string. WireJson accepts "1" for an int property, but not a bare 1 for a
    /// string property, which ends in a FormatException.
    /// </summary>
    [JsonPropertyName("g")] public string Gender { get; init; } = "0";
    [JsonPropertyName("r")] public int Rank { get; init; }
    [JsonPropertyName("v")] public long Amount { get; init; }
    [JsonPropertyName("ex")] public int Extra { get; init; }
    [JsonPropertyName("h")] public int Head { get; init; }
    [JsonPropertyName("l")] public string Level { get; init; } = "0";
}

/// <summary>
/// An entry in the casino activity's ranking. All values are strings; the rank is empty for an unranked player.
/// </summary>
public sealed record ActivityRankRecord
{
    /// <summary>
    /// Here the empty default carries meaning, unlike the "0" defaults of the numeric texts below,
    /// so parse it only after checking for an empty text.
    /// </summary>
    [JsonPropertyName("r")] public string Rank { get; init; } = "";
    [JsonPropertyName("h")] public string Head { get; init; } = "0";
    [JsonPropertyName("n")] public string Name { get; init; } = "";
    [JsonPropertyName("v")] public string Income { get; init; } = "0";
}

public sealed record ActivityRankingRecord
{
    [JsonPropertyName("data")] public IReadOnlyList<ActivityRankRecord> Players { get; init; } = [];
}
