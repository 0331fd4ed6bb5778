namespace Quarnel.Rules;

[Message(SocketMessage.Net_updateSingleCard)]
public sealed record CardItemChanged(int Item, long Total) : Message;

/// <summary>Card items just got, with the number held now.</summary>
[Message(SocketMessage.Net_updateCardTotals)]
public sealed record CardItemsChanged(IReadOnlyDictionary<int, long> Totals) : Message;

/// <summary>What came out of a box; it only shows, the totals came before.</summary>
[Message(SocketMessage.Net_gotCards)]
public sealed record GotCards(IReadOnlyDictionary<int, long> Counts) : Message;

[Message(SocketMessage.Net_updateCardData)]
public sealed record CardChanged(CardRecord Card) : Message;

[Message(SocketMessage.Net_updateCardValue)]
public sealed record CardEffectChanged(int Effect, double Value) : Message;
