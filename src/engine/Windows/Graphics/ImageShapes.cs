using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Builds the quads of an image for a painter.</summary>
ref struct ImageShapes(Span<CanvasVertex> corners, uint color)
{
    public const int MaxVertices = 9 * 4;

    readonly Span<CanvasVertex> corners = corners;

    public int Count { get; private set; }

    public readonly bool HasCapacity => Count + 4 <= corners.Length;

    public readonly ReadOnlySpan<CanvasVertex> Corners => corners[..Count];

    public void Clear() => Count = 0;

    public void Whole(Vector2 size) => Add(-size / 2, size, Vector2.Zero, Vector2.One);

    /// <summary>Adds one quad.</summary>
    /// <param name="corner">The lower left corner, relative to the center.</param>
    /// <param name="from">Texture coordinates, from 0 to 1.</param>
    public void Add(Vector2 corner, Vector2 size, Vector2 from, Vector2 to)
    {
        if (size.X <= 0 || size.Y <= 0) return;
        Add(corner, from);
        Add(new(corner.X, corner.Y + size.Y), new(from.X, to.Y));
        Add(corner + size, to);
        Add(new(corner.X + size.X, corner.Y), new(to.X, from.Y));
    }

    public void NineSlice(Vector2 size, Vector4 border, Vector2 native)
    {
        // Shrink the borders if they do not fit.
        var shrink = Math.Min(1, Math.Min(size.X / Math.Max(1, border.X + border.Z), size.Y / Math.Max(1, border.Y + border.W)));
        ReadOnlySpan<float> xs = [0, border.X * shrink, size.X - border.Z * shrink, size.X];
        ReadOnlySpan<float> ys = [0, border.Y * shrink, size.Y - border.W * shrink, size.Y];
        ReadOnlySpan<float> us = [0, border.X / native.X, 1 - border.Z / native.X, 1];
        ReadOnlySpan<float> vs = [0, border.Y / native.Y, 1 - border.W / native.Y, 1];
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
                Add(new Vector2(xs[x], ys[y]) - size / 2, new(xs[x + 1] - xs[x], ys[y + 1] - ys[y]), new(us[x], vs[y]),
                    new(us[x + 1], vs[y + 1]));
    }

    /// <summary>A linear fill.</summary>
    public void Part(Vector2 size, float amount, FillMethod direction)
    {
        var (from, to) = direction switch
        {
            FillMethod.Right => (Vector2.Zero, new Vector2(amount, 1)),
            FillMethod.Left => (new Vector2(1 - amount, 0), Vector2.One),
            FillMethod.Up => (Vector2.Zero, new Vector2(1, amount)),
            _ => (new Vector2(0, 1 - amount), Vector2.One),
        };
        Add((from - new Vector2(0.5f)) * size, (to - from) * size, from, to);
    }

    /// <summary>A radial fill.</summary>
    public void Round(Vector2 size, float amount)
    {
        // Eight sectors, each between a corner and the middle of a side. The last one is cut at the fill angle.
        const int Pieces = 8;
        for (var i = 0; i < Pieces && amount * Pieces > i; i++)
        {
            var (from, to) = (Edge(i / (float)Pieces), Edge(Math.Min(amount, (i + 1f) / Pieces)));
            ReadOnlySpan<Vector2> points = [Vector2.Zero, from, to, to];
            foreach (var point in points) Add(point * size, point + new Vector2(0.5f));
        }

        static Vector2 Edge(float part)
        {
            var (x, y) = MathF.SinCos(part * MathF.Tau);
            return new Vector2(x, y) / (2 * Math.Max(Math.Abs(x), Math.Abs(y)));
        }
    }

    void Add(Vector2 position, Vector2 at) => corners[Count++] = new(position, at, color);
}
