namespace Quarnel.Rules;

[Message(SocketMessage.Net_updateSingleCard)]
public sealed record CardItemChanged(int Item, long Total) : Message;

/// <summary>The new totals of the card items just received.</summary>
[Message(SocketMessage.Net_updateCardTotals)]
public sealed record CardItemsChanged(IReadOnlyDictionary<int, long> Totals) : Message;

/// <summary>The contents of an opened box, for display only; the totals were sent earlier.</summary>
[Message(SocketMessage.Net_gotCards)]
public sealed record GotCards(IReadOnlyDictionary<int, long> Counts) : Message;

[Message(SocketMessage.Net_updateCardData)]
public sealed record CardChanged(CardRecord Card) : Message;

[Message(SocketMessage.Net_updateCardValue)]
public sealed record CardEffectChanged(int Effect, double Value) : Message;
