namespace Quarnel.Server;

/// <summary>
/// What has gone over all connections so far. A program that runs client and server compares it with its own side to
/// know that nothing is on its way.
/// </summary>
public sealed class Traffic
{
    long bytesHandled, bytesAnswered;
    int connections;

    public int Connections => Volatile.Read(ref connections);

    /// <summary>Bytes of requests that have been answered.</summary>
    public long BytesHandled => Volatile.Read(ref bytesHandled);

    /// <summary>Bytes of messages to clients, those still being written included.</summary>
    public long BytesAnswered => Volatile.Read(ref bytesAnswered);

    internal void Handled(int bytes) => Interlocked.Add(ref bytesHandled, bytes);

    internal void Answered(int bytes) => Interlocked.Add(ref bytesAnswered, bytes);

    internal void Opened() => Interlocked.Increment(ref connections);

    internal void Closed() => Interlocked.Decrement(ref connections);
}
