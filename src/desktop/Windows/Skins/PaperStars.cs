using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The wallpaper of windows: rows of small four-pointed stars that are just visible.</summary>
sealed class PaperStars(TemplateNode node) : Layer(node)
{
    const float Step = 80, Size = 15;

    readonly SKColor color = Colors.Read(node, node["color"] ?? "C88A350D");
    readonly float radius = Numbers.Read(node, node["radius"] ?? "0");

    public override float End(float height) => Inset.Left.Of(height) + radius;

    public override float Pattern => Step;

    public override void Draw(SKCanvas canvas, SKRect place)
    {
        using var star = new SKPath();
        star.MoveTo(0, -Size);
        foreach (var (x, y) in new[] { (1, 0), (0, 1), (-1, 0), (0, -1) })
            star.QuadTo(star.LastPoint.X / 5 + x * 3, star.LastPoint.Y / 5 + y * 3, x * Size, y * Size);
        using var paint = Colors.Fill(color);
        canvas.Save();
        using var paper = new SKRoundRect(place, radius);
        canvas.ClipRoundRect(paper, antialias: true);
        for (var row = 0; row * Step / 2 < place.Height; row++)
        {
            for (var x = row % 2 == 0 ? Step / 4 : Step * 3 / 4; x < place.Width + Size; x += Step)
            {
                canvas.Save();
                canvas.Translate(place.Left + x, place.Top + (row + 0.5f) * Step / 2);
                canvas.DrawPath(star, paint);
                canvas.Restore();
            }
        }
        canvas.Restore();
    }
}
