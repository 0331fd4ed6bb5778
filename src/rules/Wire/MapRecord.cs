using System.Collections.ObjectModel;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>The complete state of one of the player's maps.</summary>
public sealed record MapRecord
{
    [JsonPropertyName("id")] public int Id { get; init; }
    [JsonPropertyName("u")] public int Unlocked { get; init; }

    /// <summary>The activity that the map belongs to, 0 on ordinary maps.</summary>
    [JsonPropertyName("a")] public int Activity { get; init; }

    /// <summary>When the player opened the map. An activity's map is replaced by an empty one at each occurrence.</summary>
    [JsonPropertyName("ot")] public long OpenedAt { get; init; }

    [JsonPropertyName("m")] public long Cash { get; init; }
    [JsonPropertyName("s")] public int Stars { get; init; }
    [JsonPropertyName("g")] public long ReservedGold { get; init; }
    [JsonPropertyName("eu")] public long ElectricityUsed { get; init; }
    [JsonPropertyName("ec")] public long ElectricityCapacity { get; init; }
    [JsonPropertyName("p")] public long Prosperity { get; init; }
    [JsonPropertyName("f")] public IReadOnlyList<int> FinishedTasks { get; init; } = [];
    [JsonPropertyName("sr")] public IReadOnlyList<int> StarRewards { get; init; } = [];

    /// <summary>Offline seconds already counted, 0 on the current map.</summary>
    [JsonPropertyName("os")] public long OfflineSeconds { get; init; }

    [JsonPropertyName("buf")] public BuffRecord Buff { get; init; } = new();
    [JsonPropertyName("A")] public IReadOnlyList<RegionRecord> Regions { get; init; } = [];

    /// <summary>The gift box in production, at most one.</summary>
    [JsonPropertyName("P")] public IReadOnlyList<ProduceRecord> GiftBoxes { get; init; } = [];

    [JsonPropertyName("O")] public OrdersRecord Orders { get; init; } = new();
    [JsonPropertyName("te")] public long ActivityIncome { get; init; }
    [JsonPropertyName("br")] public IReadOnlyList<int> ActivityPoints { get; init; } = [];
}

/// <summary>An area that the player owns.</summary>
public sealed record RegionRecord
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>Remaining construction time in real seconds; 0 when built.</summary>
    [JsonPropertyName("t")] public long BuildSeconds { get; init; }

    [JsonPropertyName("I")] public IReadOnlyList<ItemRecord> Items { get; init; } = [];
    [JsonPropertyName("d")] public int DayStaff { get; init; }
    [JsonPropertyName("n")] public int NightStaff { get; init; }
    [JsonPropertyName("v")] public int FreePlaces { get; init; }
    [JsonPropertyName("lc")] public IReadOnlyList<StaffRecord> Staff { get; init; } = [];

    /// <summary>Production queue slots bought.</summary>
    [JsonPropertyName("q")] public int BoughtSlots { get; init; }

    [JsonPropertyName("P")] public IReadOnlyList<ProduceRecord> Productions { get; init; } = [];
    [JsonPropertyName("W")] public IReadOnlyList<int> Waiting { get; init; } = [];
}

/// <summary>A facility: its id, the row id of its line, and its level, which is 0 if it has not been bought.</summary>
public sealed record ItemRecord
{
    [JsonPropertyName("i")] public int Id { get; init; }
    [JsonPropertyName("t")] public int Item { get; init; }
    [JsonPropertyName("l")] public int Level { get; init; }
}

public sealed record StaffRecord
{
    [JsonPropertyName("k")] public int Place { get; init; }
    [JsonPropertyName("i")] public int Role { get; init; }
    [JsonPropertyName("s")] public int State { get; init; }
}

public sealed record ProduceRecord
{
    [JsonPropertyName("r")] public int Recipe { get; init; }

    /// <summary>The finish time; 0 if already finished.</summary>
    [JsonPropertyName("t"), StoredTime] public long Finish { get; init; }
}

public sealed record BuffRecord
{
    /// <summary>1 doubles the income; 0 is none.</summary>
    [JsonPropertyName("i")] public int Id { get; init; }

    [JsonPropertyName("s")] public long Seconds { get; init; }
}

public sealed record OrdersRecord
{
    [JsonPropertyName("R")] public IReadOnlyList<OrderRecord> Orders { get; init; } = [];

    /// <summary>Shipments in transit, by truck number.</summary>
    [JsonPropertyName("T")]
    public IReadOnlyDictionary<int, ShipmentRecord> Trucks { get; init; } = ReadOnlyDictionary<int, ShipmentRecord>.Empty;
}

public sealed record OrderRecord
{
    [JsonPropertyName("o")] public int Id { get; init; }

    /// <summary>The end of the slot's waiting time; 0 if it is not waiting.</summary>
    [JsonPropertyName("v"), StoredTime] public long WaitEnd { get; init; }
}

public sealed record ShipmentRecord
{
    /// <summary>The order's zero-based index in the list.</summary>
    [JsonPropertyName("o")] public int Place { get; init; }

    [JsonPropertyName("t"), StoredTime] public long Finish { get; init; }

    /// <summary>The length of the whole trip; 0 in older saves.</summary>
    [JsonPropertyName("d")] public int Seconds { get; init; }
}
