using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The messages that answer a request, in order. The primary message carries the request's code: it is the one wrapped in
/// <see cref="Primary"/>, otherwise the last. Nulls are skipped, so optional messages can be listed inline.
/// </summary>
sealed class Answer : List<Message?>
{
    /// <summary>An empty reply that only confirms receipt.</summary>
    public static Answer Acknowledged => [new KeyedUpdates([])];

    public static Message Primary(Message message) => new PrimaryMessage(message);

    public static Message Updates(params IEnumerable<Pair> pairs) => new KeyedUpdates([.. pairs]);

    /// <summary>Keyed updates, or null if there are none.</summary>
    public static Message? AnyUpdates(List<Pair> pairs) => pairs.Count > 0 ? new KeyedUpdates(pairs) : null;

    public IEnumerable<(Message Message, bool IsPrimary)> Messages()
    {
        var hasPrimary = Exists(message => message is PrimaryMessage);
        var last = FindLastIndex(message => message != null);
        for (var i = 0; i < Count; i++)
        {
            if (this[i] is PrimaryMessage primary) yield return (primary.Inner, true);
            else if (this[i] is { } message) yield return (message, !hasPrimary && i == last);
        }
    }

    public sealed record PrimaryMessage(Message Inner) : Message;
}
