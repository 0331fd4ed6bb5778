using System.Globalization;
using System.Numerics;

namespace Quarnel.Rules;

/// <summary>Places and turns as layout files write them.</summary>
public static class LayoutText
{
    /// <summary>The places in a text such as <c>12.35,0,-3.5|14,0,-3.5</c>.</summary>
    public static Vector3[] Places(string text) => Array.ConvertAll(text.Split('|'), Vector);

    public static Vector3 Vector(string text) => Numbers(text, 3) is [var x, var y, var z, ..] ? new(x, y, z) : default;

    public static Quaternion Rotation(string text) =>
        Numbers(text, 4) is [var x, var y, var z, var w, ..] ? new(x, y, z, w) : default;

    /// <summary>Rounded to two decimals.</summary>
    public static string Place(Vector3 place) => Write(Rounded(place.X), Rounded(place.Y), Rounded(place.Z));

    public static string Write(Quaternion rotation) => Write(rotation.X, rotation.Y, rotation.Z, rotation.W);

    public static string Write(Vector3 vector) => Write(vector.X, vector.Y, vector.Z);

    /// <summary>Names a thing by where it stands: the whole parts of its place, one after another.</summary>
    public static string RelationKey(Vector3 place) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)place.X}{(int)place.Y}{(int)place.Z}");

    static float Rounded(float value) => (float)Math.Round((double)value, 2) + 0f;

    static string Write(params ReadOnlySpan<float> values)
    {
        var texts = new string[values.Length];
        for (var i = 0; i < texts.Length; i++) texts[i] = values[i].ToString("G7", CultureInfo.InvariantCulture);
        return string.Join(',', texts);
    }

    static float[] Numbers(string text, int least)
    {
        var parts = text.Split(',');
        return parts.Length >= least
            ? Array.ConvertAll(parts, part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture))
            : throw new FormatException($"\"{text}\" has too few numbers");
    }
}
