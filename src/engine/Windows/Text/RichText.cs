/*
 * Turns marked-up text into one styled letter per Unicode code point, in a list that the caller
 * owns. Read walks the string and offers each bracketed piece to ReadTag, which either updates the
 * running style or rejects the piece, so that its characters become letters. A stack keeps the
 * style that each closing tag restores.
 */
using System.Globalization;
using System.Text;

namespace Quarnel.Engine;

/// <summary>One character with the style from its tags.</summary>
record struct Letter(int Rune, float Size, Color Color, int Weight);

/// <summary>
/// Parses the tags <c>&lt;color=#E85D4A&gt;</c>, <c>&lt;size=48&gt;</c> and <c>&lt;b&gt;</c> and their closing tags. Unknown tags
/// are kept as text.
/// </summary>
static class RichText
{
    const int Bold = 700;

    public static void Read(string text, Letter style, List<Letter> into)
    {
        into.Clear();
        var outer = default(Stack<(char Tag, Letter Style)>);
        for (var i = 0; i < text.Length;)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is > 0 and var end
                && ReadTag(text.AsSpan(i + 1, end - i - 1), ref style, ref outer))
            {
                i = end + 1;
                continue;
            }
            // An unpaired surrogate yields U+FFFD with length 1, so the loop still advances.
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            into.Add(style with { Rune = rune.Value });
            i += length;
        }
    }

    static bool ReadTag(ReadOnlySpan<char> tag, ref Letter style, ref Stack<(char Tag, Letter Style)>? outer)
    {
        if (tag is "/color" or "/Color" or "/size" or "/Size" or "/b")
        {
            // Only the innermost open tag can be closed. With b and then size open, /b disappears
            // from the text but both styles stay on.
            if (outer == null || !outer.TryPeek(out var opened) || opened.Tag != char.ToLowerInvariant(tag[1])) return true;
            style = outer.Pop().Style;
            return true;
        }
        var inner = style;
        // A base weight above 700, such as 900, is kept.
        if (tag is "b") inner.Weight = Math.Max(Bold, style.Weight);
        else if (Value(tag, "color=") is { IsEmpty: false } hex && Color.TryParse(hex.ToString(), out var color))
            inner.Color = color;
        else if (Value(tag, "size=") is { IsEmpty: false } digits
            && float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var size)) inner.Size = size;
        else return false;
        (outer ??= new()).Push((char.ToLowerInvariant(tag[0]), style));
        style = inner;
        return true;
    }

    /// <summary>
    /// The result is also empty for a bare "color=", which therefore stays text.
    /// </summary>
    static ReadOnlySpan<char> Value(ReadOnlySpan<char> tag, ReadOnlySpan<char> name) =>
        tag.StartsWith(name, StringComparison.OrdinalIgnoreCase) ? tag[name.Length..] : default;
}
