using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The message bus of a game. Messages have a name and arguments; they reach the receivers of that name at once, the last
/// one subscribed first.
/// </summary>
public sealed class MsgDispatcher
{
    readonly Dictionary<string, List<IMsgReceiver>> receivers = [];

    /// <summary>Hears every message before its receivers do, for programs that watch a game.</summary>
    public event Action<string, object[]>? Fired;

    public static MsgDispatcher GetInstance() => World.Current.Service<MsgDispatcher>();

    public void Subscribe(string msg, IMsgReceiver? recevier)
    {
        if (recevier == null)
        {
            LogUtil_qbt.LogError("SubscribeMsg : recevier == null");
            return;
        }
        if (!receivers.TryGetValue(msg, out var list)) receivers[msg] = list = [];
        if (!list.Contains(recevier)) list.Add(recevier);
    }

    public void UnSubscribe(string msg, IMsgReceiver? recevier)
    {
        if (recevier == null) LogUtil_qbt.LogError("UnSubscribeMsg: recevier == null");
        else if (receivers.TryGetValue(msg, out var list)) list.Remove(recevier);
    }

    /// <summary>Takes the receiver off every name.</summary>
    public void UnSubscribe(IMsgReceiver? recevier)
    {
        if (recevier == null) LogUtil_qbt.LogError("UnSubscribeMsg: recevier == null");
        else foreach (var list in receivers.Values) list.Remove(recevier);
    }

    /// <summary>
    /// Delivers a message on the spot. Receivers may come and go meanwhile: who has left gets nothing more, who has joined
    /// gets the next message. An error in a receiver ends the delivery.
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
            var now = list.ToArray();
            for (var i = now.Length - 1; i >= 0; i--)
            {
                if (!list.Contains(now[i]) || !now[i].OnMsgHandler(name, args)) continue;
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
