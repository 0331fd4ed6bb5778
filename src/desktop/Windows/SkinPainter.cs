using System.Numerics;
using Quarnel.Desktop.Windows.Skins;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Draws skins. Most are uniform between their left and right ends, so only the ends and a center strip are cached, and the strip
/// is stretched or tiled to any width.
/// </summary>
sealed class SkinPainter(Atlas atlas, QuadBatch batch)
{
    public void Draw(Skin skin, Vector2 size, in Placement placement, Color tint)
    {
        if (skin.Handle is not DrawnSkin drawn || drawn.Drawings.Atlas != atlas) skin.Handle = drawn = new DrawnSkin(skin, atlas);
        var drawing = drawn.Drawing;
        var (width, height) = (placement.Pixels(size.X), placement.Pixels(size.Y));
        var end = (int)MathF.Ceiling(Math.Min(drawing.Ends(size.Y) * placement.PixelsPerUnit, width));
        var strip = drawing.Pattern > 0 ? placement.Pixels(drawing.Pattern) : 2;
        var shortest = 2 * end + strip;
        var (kept, patch) = drawn.Drawings.Get(new(Math.Min(width, shortest), height, placement.PixelsPerUnit));

        var reach = drawing.ReachInPixels(placement.PixelsPerUnit);
        var toPixels = Matrix3x2.CreateScale(1 / placement.PixelsPerUnit, (float)height / kept.Height / placement.PixelsPerUnit)
            * Matrix3x2.CreateTranslation(-size / 2) * placement.Snapped(-size / 2);
        var piece = new Piece(patch, toPixels, reach, tint.Packed, placement);
        if (kept.Width == width)
        {
            Put(piece, -reach, width + reach, -reach, width + reach);
            return;
        }
        end = Math.Min(end, (Math.Min(kept.Width, width) - 1) / 2);
        var center = kept.Width - 2 * end;
        Put(piece, -reach, end, -reach, end);
        if (drawing.Pattern > 0)
            for (var x = end; x < width - end; x += center)
                Put(piece, end, end + Math.Min(center, width - end - x), x, Math.Min(x + center, width - end));
        else
            Put(piece, end, end + center, end, width - end);
        Put(piece, kept.Width - end, kept.Width + reach, width - end, width + reach);
    }

    /// <param name="ToPixels">Transforms pixels of the drawing, from the skin's lower left corner, to screen pixels.</param>
    readonly record struct Piece(Patch Patch, Matrix3x2 ToPixels, int Reach, uint Color, Placement Placement);

    /// <summary>Maps a range of the drawing's columns to a range of the skin's, both measured from the left edge.</summary>
    void Put(in Piece piece, float from, float to, float left, float right)
    {
        var quad = batch.Add(atlas.Use(piece.Patch), piece.Placement.Clip);
        var high = piece.Patch.Height;
        quad[0] = CornerOf(piece, from, left, high);
        quad[1] = CornerOf(piece, to, right, high);
        quad[2] = CornerOf(piece, to, right, 0);
        quad[3] = CornerOf(piece, from, left, 0);
    }

    static QuadVertex CornerOf(in Piece piece, float column, float x, float up)
    {
        var point = Vector2.Transform(new(x, up - piece.Reach), piece.ToPixels);
        return new(point, piece.Patch.At(column + piece.Reach, piece.Patch.Height - up), piece.Color, piece.Placement.Effect);
    }

    sealed class DrawnSkin
    {
        public DrawnSkin(Skin skin, Atlas atlas)
        {
            Drawing = new SkinDrawing(skin.Drawing);
            Drawings = new DrawingCache(atlas, Drawing);
        }

        public SkinDrawing Drawing { get; }

        public DrawingCache Drawings { get; }
    }
}
