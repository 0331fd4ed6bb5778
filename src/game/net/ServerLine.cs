using System.Net.Sockets;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// One connection to the game server, from the attempt to open it to its end. It works beside the game and hands over what
/// arrives, line by line.
/// </summary>
sealed class ServerLine
{
    /// <summary>Said once the connection stands, or when it cannot be made.</summary>
    public const string Opened = "0 1", Failed = "0 0";

    /// <summary>Said when the connection has ended, whoever ended it.</summary>
    public const string Ended = "error";

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly TcpClient client = new() { NoDelay = true };
    readonly Action<ServerLine, string> hear;
    Outbox? outbox;
    long bytesSent, bytesHeard;
    volatile bool isOpen;

    /// <param name="hear">Gets every line on a thread of its own.</param>
    public ServerLine(string host, int port, Action<ServerLine, string> hear)
    {
        this.hear = hear;
        Opening = Task.Run(() => OpenAsync(host, port));
        _ = ListenAsync();
    }

    /// <summary>Ends when it is known whether the connection stands.</summary>
    public Task Opening { get; }

    public bool IsOpen => isOpen;

    public long BytesSent => bytesSent;

    /// <summary>Bytes of what was handed over.</summary>
    public long BytesHeard => Volatile.Read(ref bytesHeard);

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
            using var patience = new CancellationTokenSource(Patience);
            await client.ConnectAsync(host, port, patience.Token).ConfigureAwait(false);
            outbox = new Outbox(client.GetStream(), Close);
            isOpen = true;
            hear(this, Opened);
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            hear(this, Failed);
        }
    }

    async Task ListenAsync()
    {
        await Opening.ConfigureAwait(false);
        if (!isOpen) return;
        try
        {
            var reader = new LineReader(client.GetStream(), Framing.FrameBytes);
            while (await reader.ReadLineAsync().ConfigureAwait(false) is { } line)
            {
                hear(this, line);
                Volatile.Write(ref bytesHeard, reader.BytesTaken);
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException or InvalidOperationException)
        {
            // The line broke, or the other side does not speak our language: either way this connection is over.
        }
        hear(this, Ended);
        isOpen = false;
        Close();
    }
}
