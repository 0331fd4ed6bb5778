namespace Quarnel;

/// <summary>Short for the message bus of this game.</summary>
public static class Bus
{
    /// <inheritdoc cref="MsgDispatcher.Fire"/>
    public static void Fire(string name, params object[] args) => MsgDispatcher.GetInstance().Fire(name, args);
}
