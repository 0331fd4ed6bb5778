/*
 * Holds a color as four floats and converts it to and from packed bytes and hex text. Channels are
 * not checked on construction, so they may leave 0 to 1 until Byte rounds and clamps them for
 * Packed and ToString. Hex text puts red in the highest byte but Packed puts it in the lowest, so
 * the two numbers are not interchangeable.
 */
using System.Globalization;
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>An sRGB color with channels from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White with zero alpha, so mixing it half and half with White gives white at alpha 0.5, with
    /// no darkening.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Multiplies the brightness, clamping each channel to 1.</summary>
    public Color Lit(float light) => new(MathF.Min(R * light, 1), MathF.Min(G * light, 1), MathF.Min(B * light, 1), A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// The amount is not clamped; values outside 0 to 1 extrapolate.
    /// </summary>
    public static Color Mix(Color a, Color b, float amount) =>
        new(a.R + (b.R - a.R) * amount, a.G + (b.G - a.G) * amount, a.B + (b.B - a.B) * amount, a.A + (b.A - a.A) * amount);

    /// <summary>RGBA bytes with red in the lowest byte.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Color FromPacked(uint packed) =>
        new((packed & 255) / 255f, (packed >> 8 & 255) / 255f, (packed >> 16 & 255) / 255f, (packed >> 24) / 255f);

    /// <summary>Reads "E85D4A", "#E85D4A", "E85D4A80" or "FFF".</summary>
    public static bool TryParse(string text, out Color color)
    {
        var hex = text.AsSpan().TrimStart('#');
        color = default;
        if (!uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var number)) return false;
        switch (hex.Length)
        {
            case 3:
                // Each digit is a whole channel, so F gives 15 / 15 = 1.
                color = new((number >> 8 & 15) / 15f, (number >> 4 & 15) / 15f, (number & 15) / 15f);
                return true;
            // Appends an opaque alpha byte: E85D4A becomes E85D4AFF, which the eight-digit path
            // then splits.
            case 6: number = number << 8 | 255; break;
            case 8: break;
            default: return false;
        }
        color = new((number >> 24) / 255f, (number >> 16 & 255) / 255f, (number >> 8 & 255) / 255f, (number & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a color");

    public override string ToString() =>
        $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}" + (A < 1 ? $"{Byte(A):X2}" : "");

    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>
    /// Clamping keeps an oversized channel out of its neighbors' bits in Packed: 1.2 gives 306,
    /// then 255.
    /// </summary>
    static uint Byte(float amount) => (uint)Math.Clamp((int)MathF.Round(amount * 255), 0, 255);
}
