using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The game's message bus. A message has a name and arguments, and is delivered synchronously to the subscribers of that name in
/// reverse order of subscription. A component's subscriptions end when it is destroyed.
/// </summary>
public sealed class MsgDispatcher
{
    readonly Dictionary<string, List<IMsgReceiver>> receivers = [];

    /// <summary>Raised for every message before it is delivered. For tests and tools.</summary>
    public event Action<string, object[]>? Fired;

    public static MsgDispatcher GetInstance() => World.Current.Service<MsgDispatcher>();

    static bool HasEnded(IMsgReceiver receiver) =>
        receiver is Component { IsDestroyed: true } or Bus.Subscription { Owner.IsDestroyed: true };

    public void Subscribe(string msg, IMsgReceiver? recevier)
    {
        if (recevier == null)
        {
            LogUtil_qbt.LogError("SubscribeMsg : recevier == null");
            return;
        }
        if (!receivers.TryGetValue(msg, out var list)) receivers[msg] = list = [];
        list.RemoveAll(HasEnded);
        if (!list.Contains(recevier)) list.Add(recevier);
    }

    public void UnSubscribe(string msg, IMsgReceiver? recevier)
    {
        if (recevier == null) LogUtil_qbt.LogError("UnSubscribeMsg: recevier == null");
        else if (receivers.TryGetValue(msg, out var list)) list.Remove(recevier);
    }

    /// <summary>Unsubscribes the receiver from all messages.</summary>
    public void UnSubscribe(IMsgReceiver? recevier)
    {
        if (recevier == null) LogUtil_qbt.LogError("UnSubscribeMsg: recevier == null");
        else foreach (var list in receivers.Values) list.Remove(recevier);
    }

    /// <summary>
    /// Delivers a message synchronously. A receiver that unsubscribes during delivery is skipped; one that subscribes starts with
    /// the next message. An exception in a receiver stops the delivery.
    /// </summary>
    public void Fire(string name, params object[]? args)
    {
        args ??= [];
        Fired?.Invoke(name, args);
        if (!receivers.TryGetValue(name, out var list) || list.Count == 0)
        {
            LogUtil_qbt.LogWarning("Fire msg: msg has no receiver!" + name);
            return;
        }
        try
        {
            var snapshot = list.ToArray();
            for (var i = snapshot.Length - 1; i >= 0; i--)
            {
                if (HasEnded(snapshot[i])) list.Remove(snapshot[i]);
                if (!list.Contains(snapshot[i]) || !snapshot[i].OnMsgHandler(name, args)) continue;
                LogUtil_qbt.LogWarning($"Fire msg: msg[{name}] has been stop fire!");
                return;
            }
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogWarning($"fire error:{error}     :{name}");
        }
    }
}
