namespace Quarnel;

/// <summary>Receives messages from the <see cref="MsgDispatcher"/>.</summary>
public interface IMsgReceiver
{
    /// <summary>Return true to stop the message from reaching earlier subscribers. Most receivers return false.</summary>
    bool OnMsgHandler(string msgName, object[] args);
}

/// <summary>An event handler for a button or other control. The game does not use it.</summary>
public delegate void Callback(object[] args);
