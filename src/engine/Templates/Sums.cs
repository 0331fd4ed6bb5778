using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarnel.Engine;

/// <summary>
/// Reads a number that may be written as a small sum, such as <c>2.15/2-.1</c> or <c>(3+1)*.62</c>, without blanks. So a part can
/// work with the numbers that it is given: <c>size="{width}-.1 .2 1"</c>.
/// </summary>
public static class Sums
{
    public static float Read(ReadOnlySpan<char> text)
    {
        var rest = text.Trim();
        var value = Sum(ref rest);
        return rest.IsEmpty ? value : throw new FormatException($"\"{text}\" is no number");
    }

    /// <summary>What to write for a placeholder in a text: a sum that becomes part of a greater one gets brackets.</summary>
    internal static string Fit(string given, string text, Match placeholder)
    {
        var end = placeholder.Index + placeholder.Length;
        var isPart = placeholder.Index > 0 && IsSign(text[placeholder.Index - 1]) || end < text.Length && IsSign(text[end]);
        return isPart && given.Skip(1).Any(IsSign) && given.All(IsSumLetter) ? $"({given})" : given;

        static bool IsSign(char letter) => letter is '+' or '-' or '*' or '/';
        static bool IsSumLetter(char letter) => IsSign(letter) || char.IsAsciiDigit(letter) || letter is '.' or '(' or ')';
    }

    static float Sum(ref ReadOnlySpan<char> rest)
    {
        var value = Product(ref rest);
        while (!rest.IsEmpty && rest[0] is '+' or '-')
            value += Take(ref rest) == '+' ? Product(ref rest) : -Product(ref rest);
        return value;
    }

    static float Product(ref ReadOnlySpan<char> rest)
    {
        var value = Number(ref rest);
        while (!rest.IsEmpty && rest[0] is '*' or '/')
            value = Take(ref rest) == '*' ? value * Number(ref rest) : value / Number(ref rest);
        return value;
    }

    static float Number(ref ReadOnlySpan<char> rest)
    {
        if (rest.IsEmpty) throw new FormatException("a number is missing");
        switch (rest[0])
        {
            case '-':
                Take(ref rest);
                return -Number(ref rest);
            case '+':
                Take(ref rest);
                return Number(ref rest);
            case '(':
                Take(ref rest);
                var value = Sum(ref rest);
                if (rest.IsEmpty || Take(ref rest) != ')') throw new FormatException("a bracket is not closed");
                return value;
        }
        var length = rest.IndexOfAnyExcept("0123456789.");
        if (length < 0) length = rest.Length;
        var number = float.Parse(rest[..length], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);
        rest = rest[length..];
        return number;
    }

    static char Take(ref ReadOnlySpan<char> rest)
    {
        var first = rest[0];
        rest = rest[1..];
        return first;
    }
}
