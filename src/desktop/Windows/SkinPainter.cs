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
    public void Draw(Skin skin, Vector2 size, in Spot spot, in Clip clip, Color tint, float gray)
    {
        if (skin.Handle is not DrawnSkin drawn || drawn.Drawings.Atlas != atlas)
            skin.Handle = drawn = new DrawnSkin(new SkinDrawing(skin.Drawing), new Drawings(atlas));
        var drawing = drawn.Drawing;
        var (width, height) = (spot.Pixels(size.X), spot.Pixels(size.Y));
        var end = (int)MathF.Ceiling(Math.Min(drawing.Ends(size.Y) * spot.Detail, width));
        var strip = drawing.Pattern > 0 ? spot.Pixels(drawing.Pattern) : 2;
        var shortest = 2 * end + strip;
        var (kept, patch) = drawn.Drawings.Get(new(Math.Min(width, shortest), height, spot.Detail), drawing.Plan);

        var reach = drawing.ReachInPixels(kept.Detail);
        var toPixels = Matrix3x2.CreateTranslation(-size / 2) * spot.Settled(-size / 2);
        var piece = new Piece(patch, toPixels, 1 / spot.Detail, (float)height / kept.Height, reach, clip, tint.Packed, gray);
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

    /// <param name="Unit">Canvas units of a pixel.</param>
    /// <param name="Stretch">How much higher the skin is than its drawing.</param>
    readonly record struct Piece(Patch Patch, Matrix3x2 ToPixels, float Unit, float Stretch, int Reach, Clip Clip, uint Color, float Gray);

    /// <summary>Shows the columns from one pixel of the drawing to another at some columns of the skin, both counted from its left edge.</summary>
    void Put(in Piece piece, float from, float to, float left, float right)
    {
        var quad = batch.Add(atlas.Use(piece.Patch), piece.Clip);
        var (reach, high) = (piece.Reach, piece.Patch.Height);
        quad[0] = Corner(piece, from, left, high);
        quad[1] = Corner(piece, to, right, high);
        quad[2] = Corner(piece, to, right, 0);
        quad[3] = Corner(piece, from, left, 0);

        Corner Corner(in Piece piece, float at, float x, float up)
        {
            var place = new Vector2(x, (up - reach) * piece.Stretch) * piece.Unit;
            return new(Vector2.Transform(place, piece.ToPixels), piece.Patch.At(at + reach, high - up), piece.Color, piece.Gray);
        }
    }

    sealed record DrawnSkin(SkinDrawing Drawing, Drawings Drawings);
}
