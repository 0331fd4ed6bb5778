using System.Text;

namespace Quarnel.Rules;

/// <summary>
/// How fields travel. A request is its fields joined by carriage returns, a server frame its fields joined by blanks;
/// both end with a carriage return and a line feed. So no field of a frame is empty or holds a blank or a line end.
/// </summary>
public static class Framing
{
    public const int RequestBytes = 4096;
    public const int RequestFields = 16;
    public const int FrameBytes = 4 << 20;

    static readonly char[] LineEnds = ['\r', '\n'];

    public static byte[] Request(IEnumerable<string> fields) =>
        Encoding.UTF8.GetBytes(string.Join('\r', fields.Select(Clean)) + "\r\n");

    /// <summary>Splits a request line that has lost its line feed. Empty fields count.</summary>
    public static string[] SplitRequest(string line) => (line.EndsWith('\r') ? line[..^1] : line).Split('\r');

    public static void AppendFrame(StringBuilder text, IReadOnlyList<string> fields)
    {
        foreach (var field in fields)
        {
            if (field.Length == 0 || field.AsSpan().ContainsAny(' ', '\r', '\n'))
                throw new FormatException($"A field of {fields[0]} is empty or holds a blank or a line end.");
            text.Append(field).Append(' ');
        }
        text.Append("\r\n");
    }

    public static string[] SplitFrame(string line) =>
        line.Replace('\r', ' ').Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static string Clean(string? field) =>
        field == null ? "" : field.IndexOfAny(LineEnds) < 0 ? field : field.Replace('\r', ' ').Replace('\n', ' ');
}
