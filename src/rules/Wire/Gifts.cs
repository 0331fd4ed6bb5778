using System.Collections.ObjectModel;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>What the player has received or owns of one kind.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "T")]
[JsonDerivedType(typeof(DailyGift), "2")]
[JsonDerivedType(typeof(FreeBoxGift), "42")]
[JsonDerivedType(typeof(AdBoxGift), "46")]
[JsonDerivedType(typeof(ManagersGift), "43")]
[JsonDerivedType(typeof(PurchasesGift), "44")]
public abstract record GiftRecord;

/// <summary>The daily tasks and the daily chest received today.</summary>
public sealed record DailyGift : GiftRecord
{
    [JsonPropertyName("t")] public long Now { get; init; }
    [JsonPropertyName("f")] public IReadOnlyList<int> Tasks { get; init; } = [];
    [JsonPropertyName("h")] public int Chest { get; init; }
}

/// <summary>Card boxes opened today, by box id.</summary>
public abstract record BoxGift : GiftRecord
{
    [JsonPropertyName("t")] public string Now { get; init; } = "0";
    [JsonPropertyName("c")] public IReadOnlyDictionary<int, int> Opened { get; init; } = ReadOnlyDictionary<int, int>.Empty;
}

public sealed record FreeBoxGift : BoxGift;

public sealed record AdBoxGift : BoxGift;

public sealed record ManagersGift : GiftRecord
{
    [JsonPropertyName("h")] public IReadOnlyList<int> Owned { get; init; } = [];
}

/// <summary>RechargeGoogle rows that the player has bought.</summary>
public sealed record PurchasesGift : GiftRecord
{
    [JsonPropertyName("h")] public IReadOnlyList<int> Bought { get; init; } = [];
}
