/*
 * Paints a rounded box or speech bubble from back to front: shadow, line, fill, rim. Shape
 * supplies the contour for each step, moved inwards by the width of what lies outside it. Reach
 * and End tell callers how much room the result needs around the skin and how wide its ends are,
 * so they must change together with what Draw paints.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>
/// A rectangle with round corners: a shadow, a line at its edge, a fill inside that, and a rim of light or shade on the fill.
/// With a <c>tail</c> it is a speech bubble that points that far down.
/// </summary>
sealed class Box(TemplateNode node) : Layer(node)
{
    readonly Length radius = Length.Read(node, node["radius"] ?? "0");
    readonly Fill? fill = Fill.Read(node);
    /// <summary>
    /// An absent attribute gives width 0, which makes Draw skip that step.
    /// </summary>
    readonly (float Width, SKColor Color) line = Line(node, "line"), rim = Line(node, "rim");
    readonly Shadow? shadow = Shadow.Read(node);
    readonly float tail = Numbers.Read(node, node["tail"] ?? "0");

    public override float Reach => (shadow?.Reach ?? 0) + Outside + tail;

    /// <summary>
    /// Negative insets push the box out of the skin: -4 on all sides gives 4, while positive ones
    /// give 0.
    /// </summary>
    float Outside => Math.Max(0, -Math.Min(Inset.Left.Number, Math.Min(Inset.Top.Number, Inset.Bottom.Number)));

    /// <summary>
    /// The tail sits in the middle and an uneven fill varies across, so neither can be stretched.
    /// Otherwise, with height 100, inset 4, radius 60 and shadow softness 7, the end is 4 + 50 +
    /// 18.9 + 1 = 73.9.
    /// </summary>
    public override float End(float height) => tail > 0 || fill is { IsUneven: true }
        ? float.PositiveInfinity
        : Math.Max(0, Inset.Left.Of(height)) + Math.Min(radius.Of(height), height / 2) + (shadow?.Spread ?? 0) + 1;

    public override void Draw(SKCanvas canvas, SKRect place)
    {
        using var outer = Shape(place, 0);
        // With a tail the shadow must follow the whole bubble; a plain box can use the faster
        // overload with the same corner radius.
        if (tail > 0) shadow?.Draw(canvas, outer);
        else shadow?.Draw(canvas, place, Math.Min(radius.Of(place.Height), place.Height / 2));
        if (line.Width > 0)
        {
            using var paint = Colors.Fill(line.Color);
            if (fill == null)
            {
                // Without a fill the inside must stay clear, so the line is cut out as a ring
                // instead of being covered later.
                using var hole = Shape(place, line.Width);
                using var ring = outer.Op(hole, SKPathOp.Difference);
                canvas.DrawPath(ring, paint);
            }
            else
            {
                canvas.DrawPath(outer, paint);
            }
        }
        if (fill != null)
        {
            using var inner = Shape(place, line.Width);
            // Takes the full place rather than the inner shape, so a wider line does not shift the
            // gradient.
            using var paint = fill.Paint(place);
            canvas.DrawPath(inner, paint);
        }
        if (rim.Width > 0)
        {
            using var inner = Shape(place, line.Width + rim.Width / 2);
            using var paint = Colors.Line(rim.Color, rim.Width);
            canvas.DrawPath(inner, paint);
        }
    }

    SKPath Shape(SKRect place, float inside)
    {
        // Uses the size before Inflate and then subtracts, which keeps the corners concentric:
        // radius 20 becomes 15 at 5 inside, and never less than 0.
        var round = Math.Max(0, Math.Min(radius.Of(place.Height), Math.Min(place.Width, place.Height) / 2) - inside);
        place.Inflate(-inside, -inside);
        using var box = new SKPathBuilder();
        box.AddRoundRect(place, round, round, SKPathDirection.Clockwise);
        if (tail <= 0) return box.Detach();
        using var point = new SKPathBuilder();
        var (middle, foot) = (place.MidX, place.Bottom);
        var (wide, tip) = (tail * 0.85f - inside, foot + tail - inside * 0.9f);
        // Starts 6 above the foot so that the pointer overlaps the box and the union has no seam.
        point.MoveTo(middle - wide, foot - 6);
        point.QuadTo(middle - wide * 0.27f, foot + 4, middle, tip);
        point.QuadTo(middle + wide * 0.27f, foot + 4, middle + wide, foot - 6);
        point.Close();
        using var bubble = box.Detach();
        using var pointer = point.Detach();
        return bubble.Op(pointer, SKPathOp.Union);
    }

    static (float, SKColor) Line(TemplateNode node, string attribute) => node[attribute]?.Split(' ') switch
    {
        null => default,
        [var width, var color] => (Numbers.Read(node, width), Colors.Read(node, color)),
        _ => throw node.Error($"a {attribute} has a width and a colour"),
    };
}
