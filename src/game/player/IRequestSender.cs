namespace Quarnel;

/// <summary>The way to the server. Whoever holds the connection registers as this service of the world.</summary>
public interface IRequestSender
{
    /// <summary>Sends a request: its code and then its fields.</summary>
    void SendMsg(string[] datas);
}
