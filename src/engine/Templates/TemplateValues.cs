/*
 * Turns attribute text into a value of a requested type. Read unwraps nullable types, parses enums
 * itself and looks up the rest in a table of parser functions, of which the vector and float list
 * parsers share Numbers. A null result means that the type has no parser; vector, bool, int or
 * enum text that does not fit throws a FormatException instead.
 */
using System.Globalization;
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Converts attribute text to the type of a component's field.</summary>
public static class TemplateValues
{
    /// <summary>
    /// Vector parsers choose a form by how many numbers the text holds. One number fills each
    /// component, so "3" as a Vector2 gives (3, 3), and two numbers repeat in a Vector4, so "4 8"
    /// gives (4, 8, 4, 8). A count without a form, including zero, throws.
    /// </summary>
    static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(bool)] = static text =>
            text switch { "yes" or "true" => true, "no" or "false" => false, _ => throw new FormatException() },
        [typeof(int)] = static text =>
            int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException(),
        [typeof(float)] = static text => Arithmetic.Evaluate(text),
        [typeof(Color)] = static text => Color.Parse(text),
        [typeof(Vector2)] = static text => Numbers(text) switch
        {
            [var both] => new Vector2(both),
            [var x, var y] => new Vector2(x, y),
            _ => throw new FormatException(),
        },
        [typeof(Vector3)] = static text => Numbers(text) switch
        {
            [var all] => new Vector3(all),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => throw new FormatException(),
        },
        [typeof(Vector4)] = static text => Numbers(text) switch
        {
            [var all] => new Vector4(all),
            [var sides, var ends] => new Vector4(sides, ends, sides, ends),
            [var x, var y, var z, var w] => new Vector4(x, y, z, w),
            _ => throw new FormatException(),
        },
        [typeof(Anchor)] = static text => Anchor.Parse(text),
        [typeof(Align)] = static text => Align.Parse(text),
        [typeof(float[])] = static text => Numbers(text),
        [typeof(Color[])] = static text => Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Color.Parse),
        [typeof(Skeleton)] = Skeleton.Named,
        [typeof(string[])] = static text => text.Split(' ', StringSplitOptions.RemoveEmptyEntries),
    };

    /// <summary>Parses the text, or returns null if the type has no parser (usually an asset type).</summary>
    public static object? Read(Type type, string text)
    {
        // The table has no nullable entries, so int? is read as int.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum) return Enum.TryParse(type, text, ignoreCase: true, out var named) ? named : throw new FormatException();
        return readers.GetValueOrDefault(type)?.Invoke(text);
    }

    /// <summary>
    /// Whitespace separates the numbers, so an expression must contain no spaces or its pieces are
    /// evaluated separately. Blank text gives an empty array.
    /// </summary>
    internal static float[] Numbers(string text) =>
        [.. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .Select(static number => Arithmetic.Evaluate(number))];
}

/// <summary>An alternative attribute name for a property in templates.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TemplateNameAttribute(string name) : Attribute
{
    public string Name => name;
}
