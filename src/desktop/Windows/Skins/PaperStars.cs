/*
 * Fills a rounded rectangle with staggered rows of one reused star path, clipped at the edges, and
 * reports its period and end width for SkinDrawing to combine with those of other layers.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The window wallpaper: rows of faint four-pointed stars.</summary>
sealed class PaperStars(TemplateNode node) : SkinLayer(node)
{
    const float Step = 80, Size = 15, Waist = 3;

    readonly SKColor color = SkinColors.Read(node, node["color"] ?? "C88A350D");
    readonly float radius = SkinNumbers.Read(node, node["radius"] ?? "0");

    public override float End(float height) => Inset.Left.Of(height) + radius;

    public override float Pattern => Step;

    public override void Draw(SKCanvas canvas, SKRect rect)
    {
        using var star = Star();
        using var paint = SkinColors.Fill(color);
        canvas.Save();
        using var paper = new SKRoundRect(rect, radius);
        canvas.ClipRoundRect(paper, antialias: true);
        for (var row = 0; row * Step / 2 < rect.Height; row++)
        {
            // Rows lie 40 units apart and start at 20 and 60 in turn. Running on by Size past the
            // right edge keeps a star whose centre is outside but whose tip still reaches in.
            for (var x = row % 2 == 0 ? Step / 4 : Step * 3 / 4; x < rect.Width + Size; x += Step)
            {
                canvas.Save();
                canvas.Translate(rect.Left + x, rect.Top + (row + 0.5f) * Step / 2);
                canvas.DrawPath(star, paint);
                canvas.Restore();
            }
        }
        canvas.Restore();
    }

    static SKPath Star()
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, -Size);
        // A control point near the centre pulls the side inward: this one passes through (5.25,
        // -5.25), where a straight side would pass through (7.5, -7.5).
        path.QuadTo(Waist, -Waist, Size, 0);
        path.QuadTo(Waist, Waist, 0, Size);
        path.QuadTo(-Waist, Waist, -Size, 0);
        path.QuadTo(-Waist, -Waist, 0, -Size);
        return path.Detach();
    }
}
