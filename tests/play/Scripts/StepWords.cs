/*
 * Splits steps into words and turns words into values, with the same result under any system
 * culture. Bad input becomes a PlayException.
 */
using System.Globalization;
using System.Numerics;

namespace Quarnel.Play;

/// <summary>Parses the arguments of play steps.</summary>
static class StepWords
{
    /// <summary>
    /// Several spaces in a row count as one, so Join does not bring them back.
    /// </summary>
    public static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static string Join(string[] words) =>
        words.Length > 0 ? string.Join(' ', words) : throw new PlayException("expected an argument");

    /// <summary>
    /// Splits at the first " = " only: "a = b = c" gives "a" and "b = c".
    /// </summary>
    public static (string Subject, string Value) Equation(string[] words) =>
        Join(words).Split(" = ", 2) is [var subject, var value]
            ? (subject, value)
            : throw new PlayException("expected NAME = VALUE");

    public static T Number<T>(string word) where T : INumber<T> =>
        T.TryParse(word, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new PlayException($"{word} is not a valid number");

    public static bool IsNumber(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out _);
}
