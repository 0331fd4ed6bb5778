namespace Quarnel;

/// <summary>Short for the message bus of this game.</summary>
public static class Bus
{
    /// <inheritdoc cref="MsgDispatcher.Fire"/>
    public static void Fire(string name, params object[] args) => MsgDispatcher.GetInstance().Fire(name, args);

    /// <summary>Lets a receiver hear the messages of these names.</summary>
    public static void Subscribe(IMsgReceiver receiver, params ReadOnlySpan<string> names)
    {
        foreach (var name in names) MsgDispatcher.GetInstance().Subscribe(name, receiver);
    }
}
