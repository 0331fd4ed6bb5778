using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The messages that answer a request, in their order. One of them names the request: the one wrapped in
/// <see cref="Naming"/>, otherwise the last. A null is left out, so that a message can depend on having something to say.
/// </summary>
sealed class Answer : List<Message?>
{
    /// <summary>Only says that the request has arrived.</summary>
    public static Answer Acknowledged => [new KeyedUpdates([])];

    public static Message Naming(Message message) => new Named(message);

    public static Message Updates(params IEnumerable<Pair> pairs) => new KeyedUpdates([.. pairs]);

    /// <summary>Keyed updates, or nothing when there are none.</summary>
    public static Message? AnyUpdates(List<Pair> pairs) => pairs.Count > 0 ? new KeyedUpdates(pairs) : null;

    /// <summary>The messages, each with whether it names the request.</summary>
    public IEnumerable<(Message Message, bool IsNaming)> Messages()
    {
        var anyNamed = Exists(message => message is Named);
        for (var i = 0; i < Count; i++)
        {
            if (this[i] is Named named) yield return (named.Inner, true);
            else if (this[i] is { } message) yield return (message, !anyNamed && i == Count - 1);
        }
    }

    public sealed record Named(Message Inner) : Message;
}
