using System.Numerics;

namespace Quarnel.Desktop.Windows;

/// <summary>What can be seen: a box of pixels and, inside it, a rectangle that may have round corners and be turned.</summary>
/// <param name="ToInner">From the picture's pixels to the rectangle's own, from its middle.</param>
readonly record struct Clip(PixelBox Box, Matrix3x2 ToInner = default, Vector2 HalfSize = default, float Radius = 0)
{
    /// <summary>Cuts this clip down to a rectangle. Of round ones in each other the innermost keeps its corners.</summary>
    public Clip Cut(Vector2 halfSize, in Matrix3x2 toPixels, float radius)
    {
        var reach = new Vector2(
            MathF.Abs(toPixels.M11) * halfSize.X + MathF.Abs(toPixels.M21) * halfSize.Y,
            MathF.Abs(toPixels.M12) * halfSize.X + MathF.Abs(toPixels.M22) * halfSize.Y);
        var (low, high) = (toPixels.Translation - reach, toPixels.Translation + reach);
        var (x, y) = ((int)MathF.Round(low.X), (int)MathF.Round(low.Y));
        var box = new PixelBox(x, y, (int)MathF.Round(high.X) - x, (int)MathF.Round(high.Y) - y).Within(Box);
        var isTurned = MathF.Abs(toPixels.M12) > 1e-4f;
        if (radius <= 0 && !isTurned) return this with { Box = box };
        return Matrix3x2.Invert(toPixels, out var toInner) ? new(box, toInner, halfSize, Math.Max(radius, 0.01f)) : new(default);
    }
}
