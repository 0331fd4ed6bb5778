using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shorthand for the current game's <see cref="MsgDispatcher"/>.</summary>
public static class Bus
{
    /// <inheritdoc cref="MsgDispatcher.Fire"/>
    public static void Fire(string name, params object[] args) => MsgDispatcher.GetInstance().Fire(name, args);

    public static void Subscribe(IMsgReceiver receiver, params ReadOnlySpan<string> names)
    {
        foreach (var name in names) MsgDispatcher.GetInstance().Subscribe(name, receiver);
    }

    public static void Unsubscribe(IMsgReceiver receiver, string name) => MsgDispatcher.GetInstance().UnSubscribe(name, receiver);

    public static void UnsubscribeAll(IMsgReceiver receiver) => MsgDispatcher.GetInstance().UnSubscribe(receiver);

    /// <summary>
    /// Handles a message until the owner is destroyed. The names and their arguments are listed in <see cref="Msg"/>.
    /// </summary>
    public static void On(Component owner, string name, Action<object[]> handler) =>
        MsgDispatcher.GetInstance().Subscribe(name, new Subscription(owner, handler));

    internal sealed class Subscription(Component owner, Action<object[]> handler) : IMsgReceiver
    {
        public Component Owner => owner;

        public bool OnMsgHandler(string msgName, object[] args)
        {
            handler(args);
            return false;
        }
    }
}
