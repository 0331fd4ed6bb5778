using System.Collections.ObjectModel;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

public sealed record RouletteRecord
{
    [JsonPropertyName("n")] public int LastNumber { get; init; }
    [JsonPropertyName("c")] public int Players { get; init; }
    [JsonPropertyName("t")] public long SecondsToDraw { get; init; }

    /// <summary>The last ten numbers, the newest last.</summary>
    [JsonPropertyName("N")] public IReadOnlyList<int> Numbers { get; init; } = [];

    /// <summary>All stakes of the round by cell.</summary>
    [JsonPropertyName("G")]
    public IReadOnlyDictionary<int, StakeRecord> Stakes { get; init; } = ReadOnlyDictionary<int, StakeRecord>.Empty;
}

/// <summary>Gold on a cell: staked or paid out.</summary>
public sealed record StakeRecord
{
    [JsonPropertyName("i")] public int Cell { get; init; }
    [JsonPropertyName("g")] public long Gold { get; init; }
}

public sealed record RouletteWinnerRecord
{
    [JsonPropertyName("r")] public int Place { get; init; }
    [JsonPropertyName("p")] public int Player { get; init; }
    [JsonPropertyName("c")] public int Unused { get; init; }
    [JsonPropertyName("g")] public long Won { get; init; }
}

public sealed record RouletteRoundRecord
{
    [JsonPropertyName("p")] public long Round { get; init; }
    [JsonPropertyName("n")] public int Number { get; init; }
}

public sealed record RouletteStakesRecord
{
    [JsonPropertyName("p")] public long Round { get; init; }
    [JsonPropertyName("A")]
    public IReadOnlyDictionary<int, StakeRecord> Stakes { get; init; } = ReadOnlyDictionary<int, StakeRecord>.Empty;
}

public sealed record RouletteRankingRecord
{
    [JsonPropertyName("t")] public int Count { get; init; }
    [JsonPropertyName("s")] public int Start { get; init; }
    [JsonPropertyName("l")] public int Length { get; init; }
    [JsonPropertyName("data")] public IReadOnlyList<RouletteRankRecord> Players { get; init; } = [];
}

public sealed record RouletteRankRecord
{
    [JsonPropertyName("p")] public int Player { get; init; }
    [JsonPropertyName("n")] public string Name { get; init; } = "";
    [JsonPropertyName("g")] public string Gender { get; init; } = "0";
    [JsonPropertyName("r")] public int Place { get; init; }
    [JsonPropertyName("v")] public long Won { get; init; }
    [JsonPropertyName("ex")] public int Extra { get; init; }
    [JsonPropertyName("h")] public int Head { get; init; }
    [JsonPropertyName("l")] public string Level { get; init; } = "0";
}

/// <summary>
/// An entry in the casino activity's ranking. All values are strings; the rank is empty for an unranked player.
/// </summary>
public sealed record ActivityRankRecord
{
    [JsonPropertyName("r")] public string Rank { get; init; } = "";
    [JsonPropertyName("h")] public string Head { get; init; } = "0";
    [JsonPropertyName("n")] public string Name { get; init; } = "";
    [JsonPropertyName("v")] public string Income { get; init; } = "0";
}

public sealed record ActivityRankingRecord
{
    [JsonPropertyName("data")] public IReadOnlyList<ActivityRankRecord> Players { get; init; } = [];
}
