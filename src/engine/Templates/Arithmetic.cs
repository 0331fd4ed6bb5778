/*
 * Parses and computes in one left-to-right pass by recursive descent. Evaluate calls Sum, which
 * reads its terms with Product, which reads its factors with Number, and Number goes back to Sum
 * for parentheses. They share one span, passed by reference, and each leaves it starting just
 * after what it has read. Substitute works on the text instead, so that an inserted expression
 * keeps its own value.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarnel.Engine;

/// <summary>
/// Evaluates a number written as an arithmetic expression without spaces, such as <c>2.15/2-.1</c> or <c>(3+1)*.62</c>, so that a
/// part can compute with its parameters: <c>size="{width}-.1 .2 1"</c>.
/// </summary>
public static class Arithmetic
{
    public static float Evaluate(ReadOnlySpan<char> text)
    {
        var rest = text.Trim();
        var value = Sum(ref rest);
        // Leftover text means that this was not one expression: "1 2" stops at the blank after the
        // 1 and throws.
        return rest.IsEmpty ? value : throw new FormatException($"\"{text}\" is not a number");
    }

    /// <summary>The replacement for a placeholder. An expression used inside a larger one is put in parentheses.</summary>
    internal static string Substitute(string given, string text, Match placeholder)
    {
        var end = placeholder.Index + placeholder.Length;
        var isPart = placeholder.Index > 0 && IsOperator(text[placeholder.Index - 1])
            || end < text.Length && IsOperator(text[end]);
        // A leading sign alone needs no parentheses, so -3 stays as it is. But 3+1 in front of *2
        // becomes (3+1)*2, which is 8, where 3+1*2 would be 5.
        return isPart && given.Skip(1).Any(IsOperator) && given.All(IsExpressionChar) ? $"({given})" : given;

        static bool IsOperator(char character) => character is '+' or '-' or '*' or '/';
        static bool IsExpressionChar(char character) =>
            IsOperator(character) || char.IsAsciiDigit(character) || character is '.' or '(' or ')';
    }

    static float Sum(ref ReadOnlySpan<char> rest)
    {
        var value = Product(ref rest);
        // The loop works from left to right, so 5-2-1 gives 2 and not 4.
        while (!rest.IsEmpty && rest[0] is '+' or '-')
            value += Consume(ref rest) == '+' ? Product(ref rest) : -Product(ref rest);
        return value;
    }

    static float Product(ref ReadOnlySpan<char> rest)
    {
        var value = Number(ref rest);
        while (!rest.IsEmpty && rest[0] is '*' or '/')
            value = Consume(ref rest) == '*' ? value * Number(ref rest) : value / Number(ref rest);
        return value;
    }

    static float Number(ref ReadOnlySpan<char> rest)
    {
        if (rest.IsEmpty) throw new FormatException("a number is missing");
        switch (rest[0])
        {
            case '-':
                Consume(ref rest);
                return -Number(ref rest);
            case '+':
                Consume(ref rest);
                return Number(ref rest);
            case '(':
                Consume(ref rest);
                var value = Sum(ref rest);
                if (rest.IsEmpty || Consume(ref rest) != ')') throw new FormatException("a parenthesis is not closed");
                return value;
        }
        // If no digit or point comes first, the length is 0 and float.Parse throws a
        // FormatException for the empty slice, as it does for 1.2.3.
        var length = rest.IndexOfAnyExcept("0123456789.");
        if (length < 0) length = rest.Length;
        var number = float.Parse(rest[..length], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);
        rest = rest[length..];
        return number;
    }

    static char Consume(ref ReadOnlySpan<char> rest)
    {
        var first = rest[0];
        rest = rest[1..];
        return first;
    }
}
