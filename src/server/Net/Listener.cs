using System.Net.Sockets;

namespace Quarnel.Server;

/// <summary>Accepts clients on the game port and gives each a connection and a session.</summary>
sealed class Listener : IDisposable
{
    const int MaxSilentSeconds = 120;

    readonly AcceptLoop clients;
    readonly ServerState server;
    readonly Func<Connection, Session> open;
    readonly HashSet<Connection> connections = [];

    public Listener(ServerState server, Func<Connection, Session> open)
    {
        this.server = server;
        this.open = open;
        clients = new AcceptLoop(server.Settings.Address, server.Settings.Port, ServeAsync, server.Log);
    }

    public int Port => clients.Port;

    /// <summary>Whether exactly this many connections are open and no data is in flight on them.</summary>
    public bool IsIdle(int open, long bytesSent, long bytesReceived) =>
        connections.Count == open
        && connections.Sum(connection => connection.BytesHandled) == bytesSent
        && connections.Sum(connection => connection.BytesAnswered) == bytesReceived;

    /// <summary>
    /// Call every second. Closes connections that have been silent for too long. It counts calls instead of reading the clock, so
    /// that a clock jump disconnects no client.
    /// </summary>
    public void CloseSilent()
    {
        foreach (var connection in connections)
            if (++connection.SilentSeconds > MaxSilentSeconds) connection.Close();
    }

    public void Dispose()
    {
        clients.Dispose();
        lock (server.SyncRoot)
            foreach (var connection in connections) connection.Close();
    }

    async Task ServeAsync(TcpClient client)
    {
        var connection = new Connection(client, server);
        Session session;
        lock (server.SyncRoot)
        {
            connections.Add(connection);
            session = open(connection);
        }
        try
        {
            await connection.RunAsync(session).ConfigureAwait(false);
        }
        finally
        {
            lock (server.SyncRoot) connections.Remove(connection);
        }
    }
}
