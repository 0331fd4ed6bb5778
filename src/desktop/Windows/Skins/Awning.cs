/*
 * Draws an awning from attributes of its template node, which are read once on construction. Draw
 * builds the outline first, puts shadow and edge line below it, then clips to it and paints cream,
 * every second stripe in cloth color, and the bands of light and shade. Outline and Stripe both
 * get their scallops from Hang, so the two shapes match along the lower edge.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The striped cloth over a shopfront, with scallops at its lower edge.</summary>
sealed class Awning(TemplateNode node) : SkinLayer(node)
{
    const float Scallop = 30, Line = 6, Narrowing = 14, Corner = 26;

    /// <summary>
    /// A fraction is cut off. With the default of 11, stripes 0, 2 to 10 are cloth, so both ends
    /// have the same color.
    /// </summary>
    readonly int stripes = (int)SkinNumbers.Read(node, node["stripes"] ?? "11");
    /// <summary>
    /// Unlike stripes, the attributes cloth, cream, line and shadow have no default and must be
    /// present.
    /// </summary>
    readonly Fill cloth = Fill.Read(node, "cloth")!, cream = Fill.Read(node, "cream")!;
    readonly SKColor edge = SkinColors.Read(node, node["line"]!);
    readonly Shadow shadow = Shadow.Read(node)!;

    public override float Reach => shadow.Reach + Line;

    /// <summary>
    /// Stripes and slanted sides vary over the entire width, so there is no middle part to stretch.
    /// </summary>
    public override float End(float height) => float.PositiveInfinity;

    public override void Draw(SKCanvas canvas, SKRect rect)
    {
        var fold = rect.Bottom - Scallop;
        using var outline = Outline(rect, fold);
        shadow.Draw(canvas, outline);
        // A stroke is centered on its path. Of these 12 units the inner 6 are painted over below,
        // and the outer 6 are what Reach adds.
        using (var paint = SkinColors.Line(edge, Line * 2)) canvas.DrawPath(outline, paint);
        canvas.Save();
        // Everything up to Restore may overshoot the outline, as the stripes do at the top and
        // bottom.
        canvas.ClipPath(outline, antialias: true);
        using (var paint = cream.Paint(rect)) canvas.DrawRect(rect, paint);
        using (var paint = cloth.Paint(rect))
        {
            for (var i = 0; i < stripes; i += 2)
            {
                using var stripe = Stripe(rect, fold, i);
                canvas.DrawPath(stripe, paint);
            }
        }
        Band(rect.Top, 7, new SKColor(255, 255, 255, 140));
        // The dark band ends at fold - 10, just where the light one starts, which gives a crease
        // above the scallops.
        Band(fold - 16, 6, edge.WithAlpha(41));
        Band(fold - 10, 3, new SKColor(255, 255, 255, 115));
        canvas.Restore();

        void Band(float top, float height, SKColor color)
        {
            using var paint = SkinColors.Fill(color);
            canvas.DrawRect(rect.Left, top, rect.Width, height, paint);
        }
    }

    SKPath Outline(SKRect rect, float fold)
    {
        var (left, right) = (rect.Left + Narrowing, rect.Right - Narrowing);
        using var path = new SKPathBuilder();
        path.MoveTo(left, rect.Top + Corner);
        path.QuadTo(left + 2, rect.Top, left + Corner, rect.Top);
        path.LineTo(right - Corner, rect.Top);
        path.QuadTo(right - 2, rect.Top, right, rect.Top + Corner);
        path.LineTo(rect.Right, fold);
        var wide = rect.Width / stripes;
        // Goes from right to left, as the path stands at the right end of the fold; the last
        // scallop ends at the left, where Close goes up the side.
        for (var i = 0; i < stripes; i++) Hang(path, rect.Right - wide * i, -wide, fold, 1.33f);
        path.Close();
        return path.Detach();
    }

    /// <summary>The nearer a stripe is to an end, the more it leans towards the center.</summary>
    SKPath Stripe(SKRect rect, float fold, int index)
    {
        // At a width of 280, narrow is 252 / 280 = 0.9, so the outermost stripe edges move in by
        // 14 at the top, like the outline.
        var (wide, narrow) = (rect.Width / stripes, (rect.Width - 2 * Narrowing) / rect.Width);
        var (left, right) = (rect.Left + wide * index, rect.Left + wide * (index + 1));
        using var path = new SKPathBuilder();
        path.MoveTo(Leaning(left), rect.Top - 4);
        path.LineTo(Leaning(right), rect.Top - 4);
        path.LineTo(right, fold);
        // Hangs slightly deeper than the outline's 1.33, so no cream shows below a cloth stripe;
        // the clip removes the excess.
        Hang(path, right, -wide, fold, 1.4f);
        path.Close();
        return path.Detach();

        float Leaning(float x) => rect.MidX + (x - rect.MidX) * narrow;
    }

    /// <summary>
    /// The path must already be at (x, fold). A cubic with both control points at one depth reaches
    /// 3/4 of it: 30 * 1.33 * 0.75 is about 30, the height of a scallop.
    /// </summary>
    static void Hang(SKPathBuilder path, float x, float direction, float fold, float depth) =>
        path.CubicTo(x - 2, fold + Scallop * depth, x + direction + 2, fold + Scallop * depth, x + direction, fold);
}
