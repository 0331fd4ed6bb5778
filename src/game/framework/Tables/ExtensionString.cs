/*
 * Turns text into numbers, flags and vectors without throwing on malformed input; the float and
 * vector parsers share TryFloat.
 */
using System.Globalization;
using System.Numerics;

namespace Quarnel;

/// <summary>Culture-invariant parsing. Empty or invalid text parses as 0.</summary>
public static class ExtensionString
{
    /// <summary>
    /// Text beyond the int range also gives 0, as does "1.5", because only a sign, digits and
    /// surrounding white space are accepted.
    /// </summary>
    public static int ToInt(this string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static long ToLong(this string? text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static float ToFloat(this string? text) => TryFloat(text, out var value) ? value : 0;

    public static bool ToBool01(this string? text) => text == "1";

    /// <summary>Parses three separated numbers.</summary>
    public static Vector3 ToVector3Array(this string? text, char separator)
    {
        // Blank text counts as unset, so it gives zero without the error logged below.
        if (string.IsNullOrEmpty(text)) return Vector3.Zero;
        // With ',' as separator, "1,2,3" gives (1, 2, 3), while "1,2" has too few parts and is
        // logged.
        if (text.Split(separator) is [var first, var second, var third] &&
            TryFloat(first, out var x) && TryFloat(second, out var y) && TryFloat(third, out var z))
            return new(x, y, z);
        LogUtil_qbt.LogError($"\"{text}\" is not three numbers separated by \"{separator}\"");
        return Vector3.Zero;
    }

    /// <summary>
    /// Rejects "NaN" and "Infinity", which float.TryParse accepts.
    /// </summary>
    static bool TryFloat(string? text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
}
