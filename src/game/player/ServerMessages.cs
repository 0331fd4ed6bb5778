using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Takes what the server says: the player state changes first, then everybody hears of it who listens. What belongs to the
/// connection itself, such as the loading indicator and "Msg_ServerReturn", is left to the caller.
/// </summary>
public sealed class ServerMessages : Singleton<ServerMessages>
{
    readonly Dictionary<Type, List<Listener>> listeners = [];

    sealed record Listener(Component Owner, Action<object, string> Hear);

    /// <summary>Takes one frame, split into its fields.</summary>
    public static void Apply(string[] fields)
    {
        try
        {
            if (Message.ReadAny(fields) is { } message) Instance.Take(message, Message.AnsweredBy(fields) ?? "null");
            else Bus.Fire("Msg_ServerData", fields);
        }
        catch (Exception error)
        {
            // One message that nobody can take, or one window that fails at it, must not keep the next ones waiting.
            LogUtil_qbt.LogError($"After the server's {fields[0]}: {error}");
        }
    }

    /// <summary>
    /// Hands a component every message or keyed update of that kind for as long as it lives, with the code of the request
    /// that was answered ("0000" for none).
    /// </summary>
    public void Listen<T>(Component owner, Action<T, string> hear) where T : class
    {
        if (!listeners.TryGetValue(typeof(T), out var list)) listeners[typeof(T)] = list = [];
        list.RemoveAll(listener => !listener.Owner.IsAlive());
        list.Add(new Listener(owner, (news, answers) => hear((T)news, answers)));
    }

    void Take(object news, string answers)
    {
        GlobalDataManater.Instance.Take(news, answers);
        if (news is KeyedUpdates updates)
            foreach (var pair in updates.Pairs)
                Take(pair, answers);
        if (!listeners.TryGetValue(news.GetType(), out var list)) return;
        foreach (var listener in list.ToArray())
            if (listener.Owner.IsAlive())
                listener.Hear(news, answers);
    }
}
