using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The striped cloth over a shopfront, with scallops at its lower edge.</summary>
sealed class Awning(TemplateNode node) : Layer(node)
{
    const float Scallop = 30, Line = 6, Narrowing = 14, Corner = 26;

    readonly int stripes = (int)Numbers.Read(node, node["stripes"] ?? "11");
    readonly Fill cloth = Fill.Read(node, "cloth")!, cream = Fill.Read(node, "cream")!;
    readonly SKColor edge = Colors.Read(node, node["line"]!);
    readonly Shadow shadow = Shadow.Read(node)!;

    public override float Reach => shadow.Reach + Line;

    public override float End(float height) => float.PositiveInfinity;

    public override void Draw(SKCanvas canvas, SKRect place)
    {
        var fold = place.Bottom - Scallop;
        using var outline = Outline(place, fold);
        shadow.Draw(canvas, outline);
        using (var paint = Colors.Line(edge, Line * 2)) canvas.DrawPath(outline, paint);
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        using (var paint = cream.Paint(place)) canvas.DrawRect(place, paint);
        using (var paint = cloth.Paint(place))
        {
            for (var i = 0; i < stripes; i += 2)
            {
                using var stripe = Stripe(place, fold, i);
                canvas.DrawPath(stripe, paint);
            }
        }
        Band(place.Top, 7, new SKColor(255, 255, 255, 140));
        Band(fold - 16, 6, edge.WithAlpha(41));
        Band(fold - 10, 3, new SKColor(255, 255, 255, 115));
        canvas.Restore();

        void Band(float top, float height, SKColor color)
        {
            using var paint = Colors.Fill(color);
            canvas.DrawRect(place.Left, top, place.Width, height, paint);
        }
    }

    SKPath Outline(SKRect place, float fold)
    {
        var (left, right) = (place.Left + Narrowing, place.Right - Narrowing);
        using var path = new SKPathBuilder();
        path.MoveTo(left, place.Top + Corner);
        path.QuadTo(left + 2, place.Top, left + Corner, place.Top);
        path.LineTo(right - Corner, place.Top);
        path.QuadTo(right - 2, place.Top, right, place.Top + Corner);
        path.LineTo(place.Right, fold);
        var wide = place.Width / stripes;
        for (var i = 0; i < stripes; i++) Hang(path, place.Right - wide * i, -wide, fold, 1.33f);
        path.Close();
        return path.Detach();
    }

    /// <summary>A stripe leans towards the middle the more, the nearer it is to an end.</summary>
    SKPath Stripe(SKRect place, float fold, int index)
    {
        var (wide, narrow) = (place.Width / stripes, (place.Width - 2 * Narrowing) / place.Width);
        var (left, right) = (place.Left + wide * index, place.Left + wide * (index + 1));
        using var path = new SKPathBuilder();
        path.MoveTo(Leaning(left), place.Top - 4);
        path.LineTo(Leaning(right), place.Top - 4);
        path.LineTo(right, fold);
        Hang(path, right, -wide, fold, 1.4f);
        path.Close();
        return path.Detach();

        float Leaning(float x) => place.MidX + (x - place.MidX) * narrow;
    }

    static void Hang(SKPathBuilder path, float x, float way, float fold, float depth) =>
        path.CubicTo(x - 2, fold + Scallop * depth, x + way + 2, fold + Scallop * depth, x + way, fold);
}
