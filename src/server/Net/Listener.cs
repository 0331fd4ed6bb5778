using System.Net;
using System.Net.Sockets;

namespace Quarnel.Server;

/// <summary>The port of the game. Every client gets a connection and a session.</summary>
sealed class Listener : IDisposable
{
    const int MostSilentSeconds = 120;

    readonly TcpListener listener;
    readonly World world;
    readonly Func<Connection, Session> open;
    readonly HashSet<Connection> connections = [];

    public Listener(World world, Func<Connection, Session> open)
    {
        this.world = world;
        this.open = open;
        listener = new TcpListener(IPAddress.Parse(world.Settings.Address), world.Settings.Port);
        listener.Start();
        _ = AcceptAsync();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Whether exactly so many connections are open, and nothing is on its way on them.</summary>
    public bool IsIdle(int open, long bytesSent, long bytesReceived) =>
        connections.Count == open
        && connections.Sum(connection => connection.BytesHandled) == bytesSent
        && connections.Sum(connection => connection.BytesAnswered) == bytesReceived;

    /// <summary>
    /// To be called every second: closes connections on which nobody has asked for anything for a while. It counts the
    /// seconds itself, so that a clock which jumps cuts nobody off.
    /// </summary>
    public void CloseSilent()
    {
        foreach (var connection in connections)
            if (++connection.SilentSeconds > MostSilentSeconds) connection.Close();
    }

    public void Dispose()
    {
        listener.Stop();
        lock (world.Turn)
            foreach (var connection in connections) connection.Close();
    }

    async Task AcceptAsync()
    {
        try
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                _ = ServeAsync(new Connection(client, world));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The listener was stopped.
        }
    }

    async Task ServeAsync(Connection connection)
    {
        Session session;
        lock (world.Turn)
        {
            connections.Add(connection);
            session = open(connection);
        }
        await connection.RunAsync(session).ConfigureAwait(false);
        lock (world.Turn) connections.Remove(connection);
    }
}
