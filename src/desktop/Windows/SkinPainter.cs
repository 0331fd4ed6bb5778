using System.Numerics;
using Quarnel.Desktop.Windows.Skins;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Puts skins down. Most are even between their left and right ends, so only the ends and a strip of the middle are drawn and
/// kept, and the strip is stretched or repeated to any width.
/// </summary>
sealed class SkinPainter(Atlas atlas, QuadBatch batch)
{
    public void Draw(Skin skin, Vector2 size, in Spot spot, Color tint)
    {
        if (skin.Handle is not DrawnSkin drawn || drawn.Drawings.Atlas != atlas) skin.Handle = drawn = new DrawnSkin(skin, atlas);
        var drawing = drawn.Drawing;
        var (width, height) = (spot.Pixels(size.X), spot.Pixels(size.Y));
        var end = (int)MathF.Ceiling(Math.Min(drawing.Ends(size.Y) * spot.Detail, width));
        var strip = drawing.Pattern > 0 ? spot.Pixels(drawing.Pattern) : 2;
        var shortest = 2 * end + strip;
        var (kept, patch) = drawn.Drawings.Get(new(Math.Min(width, shortest), height, spot.Detail));

        var reach = drawing.ReachInPixels(spot.Detail);
        var toPixels = Matrix3x2.CreateScale(1 / spot.Detail, (float)height / kept.Height / spot.Detail)
            * Matrix3x2.CreateTranslation(-size / 2) * spot.Settled(-size / 2);
        var piece = new Piece(patch, toPixels, reach, tint.Packed, spot);
        if (kept.Width == width)
        {
            Put(piece, -reach, width + reach, -reach, width + reach);
            return;
        }
        end = Math.Min(end, (Math.Min(kept.Width, width) - 1) / 2);
        var middle = kept.Width - 2 * end;
        Put(piece, -reach, end, -reach, end);
        if (drawing.Pattern > 0)
            for (var x = end; x < width - end; x += middle)
                Put(piece, end, end + Math.Min(middle, width - end - x), x, Math.Min(x + middle, width - end));
        else
            Put(piece, end, end + middle, end, width - end);
        Put(piece, kept.Width - end, kept.Width + reach, width - end, width + reach);
    }

    /// <param name="ToPixels">From pixels of the drawing, counted from the skin's lower left corner, to the screen's.</param>
    readonly record struct Piece(Patch Patch, Matrix3x2 ToPixels, int Reach, uint Color, Spot Spot);

    /// <summary>Shows columns of the drawing at columns of the skin, both counted from the left edge.</summary>
    void Put(in Piece piece, float from, float to, float left, float right)
    {
        var quad = batch.Add(atlas.Use(piece.Patch), piece.Spot.Clip);
        var high = piece.Patch.Height;
        quad[0] = CornerOf(piece, from, left, high);
        quad[1] = CornerOf(piece, to, right, high);
        quad[2] = CornerOf(piece, to, right, 0);
        quad[3] = CornerOf(piece, from, left, 0);
    }

    static Corner CornerOf(in Piece piece, float column, float x, float up)
    {
        var point = Vector2.Transform(new(x, up - piece.Reach), piece.ToPixels);
        return new(point, piece.Patch.At(column + piece.Reach, piece.Patch.Height - up), piece.Color, piece.Spot.Manner);
    }

    sealed class DrawnSkin
    {
        public DrawnSkin(Skin skin, Atlas atlas)
        {
            Drawing = new SkinDrawing(skin.Drawing);
            Drawings = new Drawings(atlas, Drawing);
        }

        public SkinDrawing Drawing { get; }

        public Drawings Drawings { get; }
    }
}
