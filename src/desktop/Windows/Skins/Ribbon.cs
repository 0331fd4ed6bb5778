/*
 * Paints a title ribbon from back to front: both tails, the shadow of the front, its border, its
 * fill and two curved lines. Draw builds the front's outline once and uses it for the shadow, the
 * strokes and the clip. DrawTail serves both ends by mirroring its horizontal offsets. The tails
 * must come first, because the front hides their inner ends.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The arched ribbon that carries a title, with gold lines and a tail behind each end.</summary>
sealed class Ribbon(TemplateNode node) : SkinLayer(node)
{
    const float Bow = 14, Line = 6, TailLength = 64, TailBehind = 34, TailDrop = 20, TailNotch = 26, Corner = 10;

    static readonly SKColor gold = new(0xFF, 0xE9, 0xA8, 242);
    static readonly Shadow tailShadow = new(8, 7, new(0x3A, 0x0A, 0x14, 77)), shadow = new(9, 8, new(0x3A, 0x0A, 0x14, 89));

    /// <summary>
    /// The node has to supply both fills and the line colour, since no default is given here.
    /// </summary>
    readonly Fill front = Fill.Read(node)!, tail = Fill.Read(node, "tail")!;
    readonly SKColor edge = SkinColors.Read(node, node["line"]!);

    /// <summary>
    /// The tails reach furthest: 64 units sideways, against a drop of 20 and an arch of 7.
    /// </summary>
    public override float Reach => TailLength + tailShadow.Spread;

    /// <summary>
    /// The arch spans the full width, so no part of it is uniform. Infinity also wins the maximum
    /// in SkinDrawing.Ends, whatever the other layers report.
    /// </summary>
    public override float End(float height) => float.PositiveInfinity;

    public override void Draw(SKCanvas canvas, SKRect rect)
    {
        DrawTail(canvas, rect, rect.Left, 1);
        DrawTail(canvas, rect, rect.Right, -1);
        using var outline = Front(rect);
        shadow.Draw(canvas, outline);
        // The stroke is centred on the outline and the fill then covers its inner half, so 6 of
        // its 12 units stay visible.
        using (var paint = SkinColors.Line(edge, Line * 2)) canvas.DrawPath(outline, paint);
        using (var paint = front.Paint(rect)) canvas.DrawPath(outline, paint);
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        using (var paint = SkinColors.Line(gold, 4))
        {
            foreach (var y in new[] { rect.Top + 11, rect.Bottom - 12 })
            {
                using var line = new SKPathBuilder();
                line.MoveTo(rect.Left, y);
                line.QuadTo(rect.MidX, y - Bow, rect.Right, y);
                using var stitches = line.Detach();
                canvas.DrawPath(stitches, paint);
            }
        }
        canvas.Restore();
    }

    static SKPath Front(SKRect rect)
    {
        var (left, top, right, bottom) = (rect.Left, rect.Top, rect.Right, rect.Bottom);
        using var path = new SKPathBuilder();
        path.MoveTo(left, top + Corner);
        path.QuadTo(left, top + 1, left + Corner, top);
        // A quadratic curve rises half as far as its control point, so the arch peaks about 7
        // units above the rectangle, not 14.
        path.QuadTo(rect.MidX, top - Bow, right - Corner, top);
        path.QuadTo(right, top + 1, right, top + Corner);
        path.LineTo(right, bottom - 6);
        path.QuadTo(right, bottom, right - Corner, bottom - 1);
        path.QuadTo(rect.MidX, bottom - Bow, left + Corner, bottom - 1);
        path.QuadTo(left, bottom, left, bottom - 6);
        path.Close();
        return path.Detach();
    }

    /// <param name="inward">1 at the left end, −1 at the right one.</param>
    void DrawTail(SKCanvas canvas, SKRect rect, float end, int inward)
    {
        // With the left end at 0, the tail runs from 34 under the front to -64, and its notch is
        // cut in to -38.
        var (behind, tip) = (end + inward * TailBehind, end - inward * TailLength);
        var (top, bottom) = (rect.Top + TailDrop, rect.Bottom + TailDrop);
        var notch = new SKPoint(tip + inward * TailNotch, rect.MidY + TailDrop);
        using var cloth = Polygon(new(behind, top), new(tip, top), notch, new(tip, bottom), new(behind, bottom));
        tailShadow.Draw(canvas, cloth);
        using (var paint = SkinColors.Line(edge, Line * 2 - 1)) canvas.DrawPath(cloth, paint);
        // Only the top and bottom describe the cloth here; the width of 1 is nominal.
        using (var paint = tail.Paint(new(0, top, 1, bottom))) canvas.DrawPath(cloth, paint);
        // The fold joins the front's lower corner to the tail's lower edge, 20 units further down.
        using var fold = Polygon(new(end, rect.Bottom - 2), new(behind, bottom), new(behind, rect.Bottom - 6));
        using (var paint = SkinColors.Line(edge, Line)) canvas.DrawPath(fold, paint);
        using (var paint = SkinColors.Fill(edge)) canvas.DrawPath(fold, paint);
    }

    static SKPath Polygon(params ReadOnlySpan<SKPoint> points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([.. points], true);
        return path.Detach();
    }
}
