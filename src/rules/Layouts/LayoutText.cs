using System.Globalization;
using System.Numerics;

namespace Quarnel.Rules;

/// <summary>Parses and formats positions and rotations in layout files.</summary>
public static class LayoutText
{
    /// <summary>Parses a list of positions such as <c>12.35,0,-3.5|14,0,-3.5</c>.</summary>
    public static Vector3[] ParsePositions(string text) => Array.ConvertAll(text.Split('|'), Vector);

    public static Vector3 Vector(string text) => Numbers(text, 3) is [var x, var y, var z, ..] ? new(x, y, z) : default;

    public static Quaternion Rotation(string text) =>
        Numbers(text, 4) is [var x, var y, var z, var w, ..] ? new(x, y, z, w) : default;

    /// <summary>Formats a position, rounded to two decimals.</summary>
    public static string FormatPosition(Vector3 position) => Write(Rounded(position.X), Rounded(position.Y), Rounded(position.Z));

    public static string Write(Quaternion rotation) => Write(rotation.X, rotation.Y, rotation.Z, rotation.W);

    public static string Write(Vector3 vector) => Write(vector.X, vector.Y, vector.Z);

    /// <summary>A key that identifies an item by its position: the integer parts of the coordinates, concatenated.</summary>
    public static string RelationKey(Vector3 position) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)position.X}{(int)position.Y}{(int)position.Z}");

    static float Rounded(float value) => (float)Math.Round((double)value, 2) + 0f;

    static string Write(params ReadOnlySpan<float> values)
    {
        var texts = new string[values.Length];
        for (var i = 0; i < texts.Length; i++) texts[i] = values[i].ToString("G7", CultureInfo.InvariantCulture);
        return string.Join(',', texts);
    }

    static float[] Numbers(string text, int minCount)
    {
        var parts = text.Split(',');
        return parts.Length >= minCount
            ? Array.ConvertAll(parts, part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture))
            : throw new FormatException($"\"{text}\" has too few numbers");
    }
}
