using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Dispatches server messages, first to the player state and then to listeners. The caller handles connection concerns such as
/// the loading indicator and <see cref="Msg.ServerReturn"/>.
/// </summary>
public sealed class ServerMessages : Singleton<ServerMessages>
{
    readonly Dictionary<Type, List<Listener>> listeners = [];

    sealed record Listener(Component Owner, Action<object, string> Handler);

    /// <summary>Applies one frame, already split into fields.</summary>
    public static void Apply(string[] fields)
    {
        try
        {
            if (Message.ReadAny(fields) is { } parsed) Instance.Dispatch(parsed, Message.AnsweredBy(fields) ?? "null");
            else Forward(fields);
        }
        catch (Exception error)
        {
            // A malformed message or a failing listener must not block the following messages.
            LogUtil_qbt.LogError($"Failed to handle server message {fields[0]}: {error}");
        }
    }

    /// <summary>Raises <see cref="Msg.ServerData"/>, with the answered request's code in place of its decimal number.</summary>
    internal static void Forward(string[] fields) =>
        Bus.Fire(Msg.ServerData, Message.AnsweredBy(fields) is { } request ? [fields[0], request, .. fields[2..]] : fields);

    /// <summary>
    /// Calls the handler for every message or keyed update of this type until the owner is destroyed. The second argument is the
    /// code of the request that it replies to ("0000" for none).
    /// </summary>
    public void Listen<T>(Component owner, Action<T, string> handler) where T : class
    {
        if (!listeners.TryGetValue(typeof(T), out var list)) listeners[typeof(T)] = list = [];
        list.RemoveAll(listener => !listener.Owner.IsAlive());
        list.Add(new Listener(owner, (message, requestCode) => handler((T)message, requestCode)));
    }

    void Dispatch(object message, string requestCode)
    {
        Player.Apply(message, requestCode);
        if (message is KeyedUpdates updates)
            foreach (var pair in updates.Pairs)
                Dispatch(pair, requestCode);
        if (!listeners.TryGetValue(message.GetType(), out var list)) return;
        foreach (var listener in list.ToArray())
            if (listener.Owner.IsAlive())
                listener.Handler(message, requestCode);
    }
}
