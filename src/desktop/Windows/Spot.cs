using System.Numerics;

namespace Quarnel.Desktop.Windows;

/// <summary>Where something stands on the screen, and how it is shown there.</summary>
/// <param name="ToPixels">From its own canvas units to pixels.</param>
/// <param name="Detail">Pixels that one canvas unit is drawn with.</param>
/// <param name="IsUpright">Neither turned nor scaled, so that its pixels can lie exactly on those of the screen.</param>
/// <param name="Manner">1 takes the colour out, -1 adds the light to what is behind.</param>
readonly record struct Spot(Matrix3x2 ToPixels, float Detail, bool IsUpright, Clip Clip, float Manner)
{
    /// <param name="place">On the canvas.</param>
    /// <param name="canvas">From the canvas to pixels.</param>
    public static Spot Of(in Matrix3x2 place, in Matrix3x2 canvas, in Clip clip, float manner)
    {
        var scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        var isUpright = MathF.Abs(place.M11 - 1) + MathF.Abs(place.M12) + MathF.Abs(place.M22 - 1) < 1e-4f;
        return new(place * canvas, canvas.M11 * Step(scale), isUpright, clip, manner);
    }

    /// <summary>Whole pixels of a length.</summary>
    public int Pixels(float units) => Math.Max(1, (int)MathF.Round(units * Detail));

    /// <summary>Moves an upright thing so that this point of it lies on a corner of a pixel.</summary>
    public Matrix3x2 Settled(Vector2 point)
    {
        if (!IsUpright) return ToPixels;
        var at = Vector2.Transform(point, ToPixels);
        return ToPixels * Matrix3x2.CreateTranslation(MathF.Round(at.X) - at.X, MathF.Round(at.Y) - at.Y);
    }

    /// <summary>Drawings are made for a few scales only: what swells or bounces keeps the one that it rests in.</summary>
    static float Step(float scale) => scale is > 0.7f and < 1.3f
        ? 1
        : MathF.Pow(2, MathF.Round(MathF.Log2(Math.Max(scale, 0.01f)) * 2) / 2);
}
