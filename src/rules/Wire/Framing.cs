using System.Text;

namespace Quarnel.Rules;

/// <summary>
/// The wire framing. A request's fields are separated by carriage returns, a server frame's fields by spaces; both end with CR
/// LF. A frame's fields therefore cannot be empty or contain a space or line break.
/// </summary>
public static class Framing
{
    public const int MaxRequestBytes = 4096;
    public const int MaxRequestFields = 16;
    public const int MaxFrameBytes = 4 << 20;

    static readonly char[] LineEnds = ['\r', '\n'];

    public static byte[] Request(IEnumerable<string> fields) =>
        Encoding.UTF8.GetBytes(string.Join('\r', fields.Select(Clean)) + "\r\n");

    /// <summary>Splits a request line whose line feed has been removed. Empty fields are kept.</summary>
    public static string[] SplitRequest(string line) => (line.EndsWith('\r') ? line[..^1] : line).Split('\r');

    public static void AppendFrame(StringBuilder text, IReadOnlyList<string> fields)
    {
        foreach (var field in fields)
        {
            if (field.Length == 0 || field.AsSpan().ContainsAny(' ', '\r', '\n'))
                throw new FormatException($"A field of {fields[0]} is empty or contains a space or line break.");
            text.Append(field).Append(' ');
        }
        text.Append("\r\n");
    }

    public static string[] SplitFrame(string line) =>
        line.Replace('\r', ' ').Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static string Clean(string? field) =>
        field == null ? "" : field.IndexOfAny(LineEnds) < 0 ? field : field.Replace('\r', ' ').Replace('\n', ' ');
}
