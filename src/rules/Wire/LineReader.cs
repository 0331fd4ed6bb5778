using System.Text;

namespace Quarnel.Rules;

/// <summary>Reads UTF-8 lines from a connection and rejects lines above a maximum length.</summary>
public sealed class LineReader(Stream stream, int maxLength)
{
    static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    byte[] buffer = new byte[Math.Min(maxLength + 1, 4096)];
    int start, end;

    /// <summary>The total size of the lines returned so far.</summary>
    public long BytesRead { get; private set; }

    /// <summary>The next line without its line feed, or null when the other side has closed.</summary>
    /// <exception cref="InvalidDataException">The line is too long or not valid UTF-8.</exception>
    public async ValueTask<string?> ReadLineAsync(CancellationToken cancel = default)
    {
        for (var seen = 0; ;)
        {
            var length = buffer.AsSpan(start + seen, end - start - seen).IndexOf((byte)'\n');
            if (length >= 0) return Take(seen + length);
            seen = end - start;
            if (seen >= maxLength) throw new InvalidDataException("A line is longer than allowed.");
            EnsureSpace();
            var read = await stream.ReadAsync(buffer.AsMemory(end), cancel).ConfigureAwait(false);
            if (read == 0) return null;
            end += read;
        }
    }

    string Take(int length)
    {
        try
        {
            if (length >= maxLength) throw new InvalidDataException("A line is longer than allowed.");
            return Strict.GetString(buffer, start, length);
        }
        catch (DecoderFallbackException error)
        {
            throw new InvalidDataException("A line is not valid UTF-8.", error);
        }
        finally
        {
            start += length + 1;
            BytesRead += length + 1;
        }
    }

    void EnsureSpace()
    {
        if (end < buffer.Length) return;
        if (start > 0)
        {
            buffer.AsSpan(start, end - start).CopyTo(buffer);
            end -= start;
            start = 0;
        }
        else Array.Resize(ref buffer, Math.Min(buffer.Length * 2, maxLength + 1));
    }
}
