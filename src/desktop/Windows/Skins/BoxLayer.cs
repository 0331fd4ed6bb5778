/*
 * A skin layer that turns the attributes of its node into a rounded panel or a speech bubble. The
 * constructor parses them once; Draw then stacks shadow, outline, fill and rim, each over the one
 * before. All contours come from Shape, which shrinks box and tail together, so outline and fill
 * stay parallel around the pointer too.
 */
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>
/// A rounded rectangle with optional shadow, outline, fill and inner rim. With a <c>tail</c> length it is a speech bubble that
/// points down.
/// </summary>
sealed class BoxLayer(TemplateNode node) : SkinLayer(node)
{
    readonly Length radius = Length.Read(node, node["radius"] ?? "0");
    /// <summary>
    /// Null when the node has no fill; the line then becomes a hollow ring.
    /// </summary>
    readonly Fill? fill = Fill.Read(node);
    readonly (float Width, SKColor Color) line = Line(node, "line"), rim = Line(node, "rim");
    readonly Shadow? shadow = Shadow.Read(node);
    readonly float tail = SkinNumbers.Read(node, node["tail"] ?? "0");

    /// <summary>
    /// The three parts add up: a shadow reach of 26.9, an inset of -4 on all sides and a tail of 20
    /// need 50.9 units.
    /// </summary>
    public override float Reach => (shadow?.Reach ?? 0) + Outside + tail;

    float Outside => Math.Max(0, -Math.Min(Inset.Left.Number, Math.Min(Inset.Top.Number, Inset.Bottom.Number)));

    /// <summary>
    /// Infinity means that nothing between the ends is uniform. For a plain box, the end covers the
    /// inset, the corner and the distance over which the shadow's blur still changes.
    /// </summary>
    public override float End(float height) => tail > 0 || fill is { IsUneven: true }
        ? float.PositiveInfinity
        : Math.Max(0, Inset.Left.Of(height)) + Math.Min(radius.Of(height), height / 2) + (shadow?.Spread ?? 0) + 1;

    public override void Draw(SKCanvas canvas, SKRect rect)
    {
        using var outer = Shape(rect, 0);
        // The overload for rectangles knows nothing of the tail, so a bubble passes its path
        // instead.
        if (tail > 0) shadow?.Draw(canvas, outer);
        else shadow?.Draw(canvas, rect, Math.Min(radius.Of(rect.Height), rect.Height / 2));
        if (line.Width > 0)
        {
            using var paint = SkinColors.Fill(line.Color);
            if (fill == null)
            {
                using var hole = Shape(rect, line.Width);
                using var ring = outer.Op(hole, SKPathOp.Difference);
                canvas.DrawPath(ring, paint);
            }
            else
            {
                // Paints the whole contour in the line color; the fill then covers all but its
                // edge, so no gap can show between them.
                canvas.DrawPath(outer, paint);
            }
        }
        if (fill != null)
        {
            using var inner = Shape(rect, line.Width);
            using var paint = fill.Paint(rect);
            canvas.DrawPath(inner, paint);
        }
        if (rim.Width > 0)
        {
            // Half the rim's width is added because strokes extend to both sides of the path; the
            // rim thus begins where the line ends.
            using var inner = Shape(rect, line.Width + rim.Width / 2);
            using var paint = SkinColors.Line(rim.Color, rim.Width);
            canvas.DrawPath(inner, paint);
        }
    }

    SKPath Shape(SKRect rect, float inside)
    {
        var round = Math.Max(0, Math.Min(radius.Of(rect.Height), Math.Min(rect.Width, rect.Height) / 2) - inside);
        // The rectangle is a copy, so the caller's stays unchanged. The radius is computed first
        // since a percentage refers to the full height.
        rect.Inflate(-inside, -inside);
        using var box = new SKPathBuilder();
        box.AddRoundRect(rect, round, round, SKPathDirection.Clockwise);
        if (tail <= 0) return box.Detach();
        using var point = new SKPathBuilder();
        var (center, foot) = (rect.MidX, rect.Bottom);
        // For a tail of 20 the pointer is 17 to each side and 20 deep. At 2 inside it is 15 and
        // 18.2, measured from a foot that is itself 2 higher.
        var (wide, tip) = (tail * 0.85f - inside, foot + tail - inside * 0.9f);
        point.MoveTo(center - wide, foot - 6);
        point.QuadTo(center - wide * 0.27f, foot + 4, center, tip);
        point.QuadTo(center + wide * 0.27f, foot + 4, center + wide, foot - 6);
        point.Close();
        using var bubble = box.Detach();
        using var pointer = point.Detach();
        // One merged path keeps strokes and rings from crossing the box where the tail joins it.
        return bubble.Op(pointer, SKPathOp.Union);
    }

    /// <summary>
    /// Expects a width and a color with one space between, such as "4 FFFFFF"; other counts are an
    /// error.
    /// </summary>
    static (float, SKColor) Line(TemplateNode node, string attribute) => node[attribute]?.Split(' ') switch
    {
        null => default,
        [var width, var color] => (SkinNumbers.Read(node, width), SkinColors.Read(node, color)),
        _ => throw node.Error($"{attribute} needs a width and a color"),
    };
}
