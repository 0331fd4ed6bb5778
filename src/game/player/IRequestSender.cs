namespace Quarnel;

/// <summary>Where the player state sends its own requests: <see cref="SocketManager"/>, or a recorder in a test.</summary>
public interface IRequestSender
{
    /// <summary>Sends a request: the code followed by its fields.</summary>
    void SendMsg(string[] datas);
}
