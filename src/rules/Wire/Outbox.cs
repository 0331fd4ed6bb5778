using System.Buffers;

namespace Quarnel.Rules;

/// <summary>Writes to a connection in order without blocking the caller on a slow reader.</summary>
public sealed class Outbox(Stream stream, Action close)
{
    /// <summary>A peer that leaves this much unread is treated as dead or hostile and is disconnected.</summary>
    const int MaxPendingBytes = 16 << 20;

    readonly Lock gate = new();
    ArrayBufferWriter<byte> waiting = new(), writing = new();
    bool isWriting, isEnding;

    public void Write(ReadOnlySpan<byte> bytes)
    {
        lock (gate)
        {
            if (isEnding) return;
            if (waiting.WrittenCount + bytes.Length > MaxPendingBytes)
            {
                close();
                return;
            }
            waiting.Write(bytes);
            if (isWriting) return;
            isWriting = true;
        }
        _ = DrainAsync();
    }

    /// <summary>Closes the connection once everything is written.</summary>
    public void End()
    {
        lock (gate)
        {
            isEnding = true;
            if (isWriting) return;
        }
        close();
    }

    async Task DrainAsync()
    {
        try
        {
            while (TakeWaiting())
            {
                await stream.WriteAsync(writing.WrittenMemory).ConfigureAwait(false);
                writing.ResetWrittenCount();
            }
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            close();
        }
    }

    bool TakeWaiting()
    {
        lock (gate)
        {
            isWriting = waiting.WrittenCount > 0;
            if (isWriting) (waiting, writing) = (writing, waiting);
            else if (isEnding) close();
            return isWriting;
        }
    }
}
