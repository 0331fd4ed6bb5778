using System.Net.Sockets;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A single TCP connection to the game server. Connects and reads in the background and reports each received line.
/// </summary>
sealed class ServerConnection
{
    /// <summary>Status messages reported when the connection attempt succeeds or fails.</summary>
    public const string Opened = "0 1", Failed = "0 0";

    /// <summary>The status message reported when either side closes the connection.</summary>
    public const string Ended = "error";

    static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(10);

    readonly TcpClient client = new() { NoDelay = true };
    readonly Action<ServerConnection, string> onMessage;
    Outbox? outbox;
    long bytesSent, bytesReceived;
    volatile bool isOpen;

    /// <param name="onMessage">Called on a background thread for every received line and status message.</param>
    public ServerConnection(string host, int port, Action<ServerConnection, string> onMessage)
    {
        this.onMessage = onMessage;
        Opening = Task.Run(() => OpenAsync(host, port));
        _ = ReadAsync();
    }

    /// <summary>Completes when the connection attempt has succeeded or failed.</summary>
    public Task Opening { get; }

    public bool IsOpen => isOpen;

    public long BytesSent => bytesSent;

    /// <summary>Counts only the lines that have been reported.</summary>
    public long BytesReceived => Volatile.Read(ref bytesReceived);

    public void Write(byte[] bytes)
    {
        bytesSent += bytes.Length;
        outbox?.Write(bytes);
    }

    public void Close() => client.Close();

    async Task OpenAsync(string host, int port)
    {
        try
        {
            using var timeout = new CancellationTokenSource(ConnectTimeout);
            await client.ConnectAsync(host, port, timeout.Token).ConfigureAwait(false);
            outbox = new Outbox(client.GetStream(), Close);
            isOpen = true;
            onMessage(this, Opened);
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            onMessage(this, Failed);
        }
    }

    async Task ReadAsync()
    {
        await Opening.ConfigureAwait(false);
        if (!isOpen) return;
        try
        {
            var reader = new LineReader(client.GetStream(), Framing.MaxFrameBytes);
            while (await reader.ReadLineAsync().ConfigureAwait(false) is { } line)
            {
                onMessage(this, line);
                Volatile.Write(ref bytesReceived, reader.BytesRead);
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException or InvalidOperationException)
        {
            // A broken connection and a protocol error both end the connection.
        }
        onMessage(this, Ended);
        isOpen = false;
        Close();
    }
}
