/*
 * Draws a raised button as a stack of rounded rectangles: shadow, outline, deep color, face, gloss
 * and a light rim. Draw reshapes its one rectangle from step to step, so the order of the steps
 * sets both the position and the overlap of the parts. The state read on construction decides how
 * far the button sinks and whether it has shadow and gloss.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>
/// A button raised by its <c>lip</c>. The four <c>colors</c> are light, base, deep and outline. The pressed state keeps only a
/// small lip; the flat state has no gloss and marks disabled buttons.
/// </summary>
sealed class ButtonLayer(TemplateNode node) : SkinLayer(node)
{
    const float Line = 5, PressedLip = 3;

    static readonly SKColor shade = new(0x3A, 0x24, 0x10);

    /// <summary>
    /// Draw takes these by index from 0 to 3, so four are needed, in the order light, base, deep,
    /// outline.
    /// </summary>
    readonly SKColor[] colors = [.. (node["colors"] ?? "").Split(' ').Select(text => SkinColors.Read(node, text))];
    readonly Length radius = Length.Read(node, node["radius"] ?? "28%");
    readonly float lip = SkinNumbers.Read(node, node["lip"] ?? "12");
    readonly bool isPressed = node["state"] == "pressed", isFlat = node["state"] == "flat";

    Shadow Shadow => new(8, 7, shade.WithAlpha((byte)(isFlat ? 38 : 77)));

    /// <summary>
    /// Drop 8 plus a spread of 18.9 gives 26.9; a pressed button has no shadow and needs no room.
    /// </summary>
    public override float Reach => isPressed ? 0 : Shadow.Reach;

    public override float End(float height) => radius.Of(height) + (isPressed ? 0 : Shadow.Spread);

    public override void Draw(SKCanvas canvas, SKRect rect)
    {
        // Taken before the button sinks, so that the corners are the same in each state.
        var round = radius.Of(rect.Height);
        // A lip of 12 sinks by 9. At height 100 the face then spans 14 to 92 instead of 5 to 83:
        // it moves down but stays 78 high.
        var sunk = isPressed ? lip - PressedLip : 0;
        rect.Top += sunk;
        if (!isPressed) Shadow.Draw(canvas, rect, round);
        Put(rect, round, SkinColors.Fill(colors[3]));
        rect.Inflate(-Line, -Line);
        round -= Line;
        Put(rect, round, SkinColors.Fill(colors[2]));
        // Leaves the deep color visible below the face as the lip.
        rect.Bottom -= lip - sunk;
        Put(rect, round, Fill.Down(rect, (colors[0], 0), (colors[1], 0.62f)));
        if (!isFlat)
        {
            var gloss = new SKRect(rect.Left + 7, rect.Top + 6, rect.Right - 7, rect.MidY);
            var shine = Fill.Down(gloss, (White(isPressed ? 0.2f : 0.5f), 0), (White(0.08f), 1));
            // Capped at half the height, as the gloss covers only the upper part of the face.
            Put(gloss, Math.Min(round - 6, gloss.Height / 2), shine);
        }
        // Half the stroke's width of 3, which keeps the rim within the face.
        rect.Inflate(-1.5f, -1.5f);
        Put(rect, round - 1.5f, SkinColors.Line(White(0.4f), 3));

        void Put(SKRect rect, float corner, SKPaint paint)
        {
            // Disposes the paint, so each call must pass a new one.
            using (paint) canvas.DrawRoundRect(rect, corner, corner, paint);
        }

        static SKColor White(float alpha) => SKColors.White.WithAlpha((byte)(alpha * 255));
    }
}
