using System.Net.Sockets;
using System.Text;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>One client's TCP connection. Passes its requests to a session in order, and sends the messages back.</summary>
sealed class Connection
{
    readonly TcpClient client;
    readonly ServerState server;
    readonly Outbox outbox;
    readonly StringBuilder text = new();

    public Connection(TcpClient client, ServerState server)
    {
        this.client = client;
        this.server = server;
        client.NoDelay = true;
        outbox = new Outbox(client.GetStream(), Close);
    }

    /// <summary>Seconds since the last request; incremented by <see cref="Listener"/>.</summary>
    public int SilentSeconds { get; set; }

    /// <summary>Bytes of requests that have been answered.</summary>
    public long BytesHandled { get; private set; }

    /// <summary>Bytes sent to the client, including those that are still queued.</summary>
    public long BytesAnswered { get; private set; }

    public async Task RunAsync(Session session)
    {
        try
        {
            var reader = new LineReader(client.GetStream(), Framing.MaxRequestBytes);
            while (await reader.ReadLineAsync().ConfigureAwait(false) is { } line)
            {
                lock (server.SyncRoot)
                {
                    SilentSeconds = 0;
                    session.Handle(Framing.SplitRequest(line));
                    BytesHandled = reader.BytesRead;
                }
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ObjectDisposedException)
        {
            // The connection broke, or the client sent malformed data.
        }
        finally
        {
            lock (server.SyncRoot) session.End();
            Close();
        }
    }

    /// <summary>Sends the frames in one write, so that no other frame can come between them.</summary>
    public void Send(IEnumerable<string[]> frames)
    {
        text.Clear();
        foreach (var frame in frames) Framing.AppendFrame(text, frame);
        var bytes = Encoding.UTF8.GetBytes(text.ToString());
        BytesAnswered += bytes.Length;
        outbox.Write(bytes);
    }

    /// <summary>Closes the connection after all queued data has been sent.</summary>
    public void End() => outbox.End();

    public void Close() => client.Close();
}
