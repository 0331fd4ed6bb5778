using System.Net.Sockets;
using System.Text;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>One client's line. Hands its requests to a session, one after the other, and carries the messages back.</summary>
sealed class Connection
{
    readonly TcpClient client;
    readonly World world;
    readonly Outbox outbox;
    readonly StringBuilder text = new();

    public Connection(TcpClient client, World world)
    {
        this.client = client;
        this.world = world;
        client.NoDelay = true;
        outbox = new Outbox(client.GetStream(), Close);
    }

    /// <summary>Seconds since the client last asked for something, counted by whoever looks after the connections.</summary>
    public int SilentSeconds { get; set; }

    /// <summary>Bytes of requests that have been answered.</summary>
    public long BytesHandled { get; private set; }

    /// <summary>Bytes of messages to the client, those still on their way included.</summary>
    public long BytesAnswered { get; private set; }

    public async Task RunAsync(Session session)
    {
        try
        {
            var reader = new LineReader(client.GetStream(), Framing.RequestBytes);
            while (await reader.ReadLineAsync().ConfigureAwait(false) is { } line)
            {
                lock (world.Turn)
                {
                    SilentSeconds = 0;
                    session.Handle(Framing.SplitRequest(line));
                    BytesHandled = reader.BytesTaken;
                }
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ObjectDisposedException)
        {
            // The line broke, or the client does not speak our language: either way this connection is over.
        }
        finally
        {
            lock (world.Turn) session.End();
            Close();
        }
    }

    /// <summary>Sends frames together, with nothing between them.</summary>
    public void Send(IEnumerable<string[]> frames)
    {
        text.Clear();
        foreach (var frame in frames) Framing.AppendFrame(text, frame);
        var bytes = Encoding.UTF8.GetBytes(text.ToString());
        BytesAnswered += bytes.Length;
        outbox.Write(bytes);
    }

    /// <summary>Closes the line after everything sent has gone out.</summary>
    public void End() => outbox.End();

    public void Close() => client.Close();
}
