namespace Quarnel;

/// <summary>Gets messages from the <see cref="MsgDispatcher"/>.</summary>
public interface IMsgReceiver
{
    /// <summary>Answers true to keep the message from those who subscribed earlier; nearly everybody answers false.</summary>
    bool OnMsgHandler(string msgName, object[] args);
}

/// <summary>A handler of a button or another control.</summary>
public delegate void Callback(object[] args);
