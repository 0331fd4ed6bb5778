/*
 * Defines the raffle, energy and production data that the server reports, either as plain fields
 * or as JSON inside a field. A message record is tied to its code by an attribute, and RecordShape
 * can turn it into fields, one per constructor parameter in declared order, so reordering
 * parameters changes the wire format. A pair record gets its key in the same way, and several of
 * them wrap one nested record. The nested records fix their JSON keys with JsonPropertyName, so a
 * property can be renamed without touching the wire.
 */
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>
/// The state of the raffle, its energy and the rocket. <c>Kind</c> is the sub-code of the request being answered.
/// </summary>
[Message(SocketMessage.Net_raffleState)]
public sealed record RaffleState(
    int Kind,
    int Capacity,
    int Energy,
    long SecondsToFullRocket,
    long RechargePrice,
    int Multiplier,
    int EnergyPerDraw,
    int FreeDraws,
    int DoubledDraws,
    long SpeedUpSeconds,
    long DoubleEarningsSeconds,
    int RaisedDraws,
    long SecondsToRestore,
    long OfferSeconds) : Message;

/// <summary>The prize drawn; for a gift bag, also its two 1-based wheel segments.</summary>
[Message(SocketMessage.Net_rafflePrize)]
public sealed record RafflePrize(int Prize, IReadOnlyList<int> Segments) : Message;

[Message(SocketMessage.Net_offlineEnergy, Start = 5)]
public sealed record OfflineEnergy(int Balls) : Message;

[Message(SocketMessage.Net_updateEnergy)]
public sealed record Energy(int Capacity, int Held, int PerDraw) : Message;

/// <summary>A material's last change and its new total.</summary>
[Pair("101")]
public sealed record MaterialChanged(int Map, int Material, long Change, long Total) : Pair;

[Pair("102")]
public sealed record SlotsChanged(SlotsRecord Slots) : Pair;

[Pair("103")]
public sealed record ProductionsChanged(ProductionsRecord Productions) : Pair;

[Pair("104")]
public sealed record OrdersChanged(OrderListRecord Orders) : Pair;

/// <summary>
/// When read through RecordShape, a list that ends after WaitEnd is accepted because Unused has a
/// default. Writing still emits the fifth field, as "0" unless it is set.
/// </summary>
[Pair("105")]
public sealed record OrderChanged(int Map, int Place, int Order, long WaitEnd, int Unused = 0) : Pair;

[Pair("106")]
public sealed record ShipmentChanged(int Map, int Truck, int Place, long Finish) : Pair;

[Pair("115")]
public sealed record GiftBoxesChanged(GiftBoxesRecord GiftBoxes) : Pair;

public sealed record SlotsRecord
{
    [JsonPropertyName("i")] public int Region { get; init; }
    [JsonPropertyName("q")] public int BoughtSlots { get; init; }
}

public sealed record ProductionsRecord
{
    [JsonPropertyName("id")] public int Region { get; init; }
    /// <summary>
    /// A missing key leaves the empty list in place, but a JSON null would replace it with null.
    /// </summary>
    [JsonPropertyName("line")] public IReadOnlyList<ProduceRecord> Productions { get; init; } = [];
    [JsonPropertyName("W")] public IReadOnlyList<int> Waiting { get; init; } = [];
}

public sealed record GiftBoxesRecord
{
    [JsonPropertyName("id")] public int Map { get; init; }
    /// <summary>
    /// The key and entry type match those of ProductionsRecord, but there is no waiting list here.
    /// </summary>
    [JsonPropertyName("line")] public IReadOnlyList<ProduceRecord> Productions { get; init; } = [];
}

public sealed record OrderListRecord
{
    [JsonPropertyName("id")] public int Map { get; init; }
    [JsonPropertyName("order")] public IReadOnlyList<OrderRecord> Orders { get; init; } = [];
}
