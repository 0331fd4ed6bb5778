/*
 * Integer arithmetic on window areas, where Y grows upwards and the Right and Top edges lie just
 * outside the box. The set operations build their results with Between, which turns crossed edges
 * into a zero size, so that boxes without common area intersect to an empty one.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop;

/// <summary>A pixel rectangle; X and Y are its lower left corner.</summary>
readonly record struct PixelBox(int X, int Y, int Width, int Height)
{
    public int Right => X + Width;

    public int Top => Y + Height;

    public bool IsEmpty => Width <= 0 || Height <= 0;

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width / 2f, Y + Height / 2f);

    public static PixelBox Of(CanvasArea area) => new((int)area.Min.X, (int)area.Min.Y, (int)area.Size.X, (int)area.Size.Y);

    public static PixelBox Between(int x, int y, int right, int top) => new(x, y, Math.Max(0, right - x), Math.Max(0, top - y));

    public bool Overlaps(Vector2 low, Vector2 high) => high.X > X && high.Y > Y && low.X < Right && low.Y < Top;

    public PixelBox Intersect(PixelBox other) =>
        Between(Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Min(Right, other.Right), Math.Min(Top, other.Top));

    /// <summary>
    /// An empty box still counts with its corner: one at 0, 0 stretches the result to there.
    /// </summary>
    public PixelBox Union(PixelBox other) =>
        Between(Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    public PixelBox Grown(int by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>Expands the box outwards to multiples of <paramref name="step"/>.</summary>
    public PixelBox SnappedTo(int step)
    {
        return Between(Down(X), Down(Y), Down(Right + step - 1), Down(Top + step - 1));

        // Integer division would round negative values up: with step 8, -3 must become -8, not 0.
        int Down(int at) => (int)Math.Floor(at / (double)step) * step;
    }

    /// <summary>Subtracts another box. The remainder is at most four strips.</summary>
    public IEnumerable<PixelBox> Subtract(PixelBox other)
    {
        var hole = Intersect(other);
        if (hole.IsEmpty) return [this];
        // The lower and upper strips take the full width and the side strips only the hole's
        // height, so no strips overlap.
        PixelBox[] strips =
        [
            Between(X, Y, Right, hole.Y), Between(X, hole.Top, Right, Top),
            Between(X, hole.Y, hole.X, hole.Top), Between(hole.Right, hole.Y, Right, hole.Top),
        ];
        return strips.Where(strip => !strip.IsEmpty);
    }
}
