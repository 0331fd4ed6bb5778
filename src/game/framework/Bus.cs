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
}
