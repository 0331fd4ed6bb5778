using System.Numerics;

namespace Quarnel.Desktop.Windows;

/// <summary>Where and how an element is drawn on screen.</summary>
/// <param name="ToPixels">Transforms its local canvas units to pixels.</param>
/// <param name="PixelsPerUnit">The resolution at which it is rasterized.</param>
/// <param name="IsAxisAligned">Neither rotated nor scaled, so its pixels can be aligned with the screen's.</param>
/// <param name="Effect">1 is grayscale, -1 is additive, 0 is normal.</param>
readonly record struct Placement(Matrix3x2 ToPixels, float PixelsPerUnit, bool IsAxisAligned, Clip Clip, float Effect)
{
    /// <param name="place">Transforms the element to the canvas.</param>
    /// <param name="canvas">Transforms the canvas to pixels.</param>
    public static Placement Of(in Matrix3x2 place, in Matrix3x2 canvas, in Clip clip, float effect)
    {
        var scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        var isAxisAligned = MathF.Abs(place.M11 - 1) + MathF.Abs(place.M12) + MathF.Abs(place.M22 - 1) < 1e-4f;
        return new(place * canvas, canvas.M11 * Quantize(scale), isAxisAligned, clip, effect);
    }

    /// <summary>Converts a length to whole pixels.</summary>
    public int Pixels(float units) => Math.Max(1, (int)MathF.Round(units * PixelsPerUnit));

    /// <summary>Shifts an axis-aligned element so that the given point lies on a pixel corner.</summary>
    public Matrix3x2 Snapped(Vector2 point)
    {
        if (!IsAxisAligned) return ToPixels;
        var at = Vector2.Transform(point, ToPixels);
        return ToPixels * Matrix3x2.CreateTranslation(MathF.Round(at.X) - at.X, MathF.Round(at.Y) - at.Y);
    }

    /// <summary>Quantizes the scale, so that a pulsing or bouncing element keeps the rasterization of its resting size.</summary>
    static float Quantize(float scale) => scale is > 0.7f and < 1.3f
        ? 1
        : MathF.Pow(2, MathF.Round(MathF.Log2(Math.Max(scale, 0.01f)) * 2) / 2);
}
