using System.Text;

namespace Quarnel.Rules;

/// <summary>Reads UTF-8 lines from a connection and gives up on one that is longer than it may be.</summary>
public sealed class LineReader(Stream stream, int longest)
{
    static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    byte[] buffer = new byte[Math.Min(longest + 1, 4096)];
    int start, end;

    /// <summary>Bytes of the lines handed out so far.</summary>
    public long BytesTaken { get; private set; }

    /// <summary>The next line without its line feed, or null when the other side has closed.</summary>
    /// <exception cref="InvalidDataException">The line is too long or no valid UTF-8.</exception>
    public async ValueTask<string?> ReadLineAsync(CancellationToken cancel = default)
    {
        for (var seen = 0; ;)
        {
            var length = buffer.AsSpan(start + seen, end - start - seen).IndexOf((byte)'\n');
            if (length >= 0) return Take(seen + length);
            seen = end - start;
            if (seen >= longest) throw new InvalidDataException("A line is longer than allowed.");
            MakeRoom();
            var read = await stream.ReadAsync(buffer.AsMemory(end), cancel).ConfigureAwait(false);
            if (read == 0) return null;
            end += read;
        }
    }

    string Take(int length)
    {
        try
        {
            if (length >= longest) throw new InvalidDataException("A line is longer than allowed.");
            return Strict.GetString(buffer, start, length);
        }
        catch (DecoderFallbackException error)
        {
            throw new InvalidDataException("A line is no valid UTF-8.", error);
        }
        finally
        {
            start += length + 1;
            BytesTaken += length + 1;
        }
    }

    void MakeRoom()
    {
        if (end < buffer.Length) return;
        if (start > 0)
        {
            buffer.AsSpan(start, end - start).CopyTo(buffer);
            end -= start;
            start = 0;
        }
        else Array.Resize(ref buffer, Math.Min(buffer.Length * 2, longest + 1));
    }
}
