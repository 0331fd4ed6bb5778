using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>
/// A key that stands out of the paper by its <c>lip</c>. Its four <c>colors</c> are light, base, deep and line. Pressed, only a
/// small lip is left; flat ones have no gloss and are for what cannot be used.
/// </summary>
sealed class Button(TemplateNode node) : Layer(node)
{
    const float Line = 5, PressedLip = 3;

    static readonly SKColor shade = new(0x3A, 0x24, 0x10);

    readonly SKColor[] colors = [.. (node["colors"] ?? "").Split(' ').Select(text => Colors.Read(node, text))];
    readonly Length radius = Length.Read(node, node["radius"] ?? "28%");
    readonly float lip = Numbers.Read(node, node["lip"] ?? "12");
    readonly bool isPressed = node["state"] == "pressed", isFlat = node["state"] == "flat";

    Shadow Shadow => new(8, 7, shade.WithAlpha((byte)(isFlat ? 38 : 77)));

    public override float Reach => isPressed ? 0 : Shadow.Reach;

    public override float End(float height) => radius.Of(height) + (isPressed ? 0 : Shadow.Spread);

    public override void Draw(SKCanvas canvas, SKRect place)
    {
        var round = radius.Of(place.Height);
        var sunk = isPressed ? lip - PressedLip : 0;
        place.Top += sunk;
        if (!isPressed) Shadow.Draw(canvas, place, round);
        Put(place, round, Colors.Fill(colors[3]));
        place.Inflate(-Line, -Line);
        round -= Line;
        Put(place, round, Colors.Fill(colors[2]));
        place.Bottom -= lip - sunk;
        Put(place, round, Fill.Down(place, (colors[0], 0), (colors[1], 0.62f)));
        if (!isFlat)
        {
            var gloss = new SKRect(place.Left + 7, place.Top + 6, place.Right - 7, place.MidY);
            var shine = Fill.Down(gloss, (White(isPressed ? 0.2f : 0.5f), 0), (White(0.08f), 1));
            Put(gloss, Math.Min(round - 6, gloss.Height / 2), shine);
        }
        place.Inflate(-1.5f, -1.5f);
        Put(place, round - 1.5f, Colors.Line(White(0.4f), 3));

        void Put(SKRect rect, float corner, SKPaint paint)
        {
            using (paint) canvas.DrawRoundRect(rect, corner, corner, paint);
        }

        static SKColor White(float alpha) => SKColors.White.WithAlpha((byte)(alpha * 255));
    }
}
