using System.Numerics;

namespace Quarnel.Desktop.Windows;

/// <summary>A clip region: a scissor box and, inside it, an optional rounded or rotated rectangle.</summary>
/// <param name="ToInner">Transforms pixels to the rectangle's local space, with the origin at its center.</param>
readonly record struct Clip(PixelBox Box, Matrix3x2 ToInner = default, Vector2 HalfSize = default, float Radius = 0)
{
    /// <summary>Intersects this clip with a rectangle. Of nested rounded clips, only the innermost keeps its corners.</summary>
    public Clip Cut(Vector2 halfSize, in Matrix3x2 toPixels, float radius)
    {
        var reach = new Vector2(
            MathF.Abs(toPixels.M11) * halfSize.X + MathF.Abs(toPixels.M21) * halfSize.Y,
            MathF.Abs(toPixels.M12) * halfSize.X + MathF.Abs(toPixels.M22) * halfSize.Y);
        var (low, high) = (toPixels.Translation - reach, toPixels.Translation + reach);
        var (x, y) = ((int)MathF.Round(low.X), (int)MathF.Round(low.Y));
        var box = new PixelBox(x, y, (int)MathF.Round(high.X) - x, (int)MathF.Round(high.Y) - y).Intersect(Box);
        var isTurned = MathF.Abs(toPixels.M12) > 1e-4f;
        if (radius <= 0 && !isTurned) return this with { Box = box };
        return Matrix3x2.Invert(toPixels, out var toInner) ? new(box, toInner, halfSize, Math.Max(radius, 0.01f)) : new(default);
    }
}
