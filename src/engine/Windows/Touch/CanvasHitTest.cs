/*
 * Walks the canvas tree depth first, later siblings before earlier ones and children before their
 * parent's own graphics, so the first touchable graphic met is the topmost. The two private
 * methods call each other, one testing a rectangle and the other going through its children. A
 * found graphic ends the walk, while a given list keeps it going.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Hit-tests a canvas front to back.</summary>
static class CanvasHitTest
{
    /// <summary>The topmost graphic at a point. If a list is given, all hits are added to it and the result is null.</summary>
    public static Graphic? Find(Canvas canvas, Vector2 point, List<Graphic>? all = null)
    {
        // The search below starts at the canvas's own rectangle, so the groups above it must be
        // checked here.
        for (var above = canvas.Transform.Parent; above != null; above = above.Parent)
            if (above is RectTransform { Fade.BlocksTouches: false })
                return null;
        return Find(canvas.Rect, point, all);
    }

    static Graphic? Find(RectTransform rect, Vector2 point, List<Graphic>? all)
    {
        // Either test drops the whole branch. Without a mask, children that stick out of the
        // rectangle can still be hit.
        if (rect.Fade is { BlocksTouches: false } || rect.Mask != null && !rect.Contains(point)) return null;
        var isFarRow = rect.Parent is RectTransform { IsScrolled: true } &&
            !CanvasArea.Around(rect.Size, rect.FromCenter, CanvasDrawing.CullMargin).Contains(point);
        if (isFarRow) return null;
        if (FindBelow(rect, point, all) is { } below) return below;
        for (var i = rect.Graphics.Count - 1; i >= 0; i--)
        {
            var graphic = rect.Graphics[i];
            if (!graphic.CanBeTouched || !rect.Contains(point)) continue;
            if (all == null) return graphic;
            all.Add(graphic);
        }
        return null;
    }

    static Graphic? FindBelow(Transform parent, Vector2 point, List<Graphic>? all)
    {
        for (var i = parent.ChildCount - 1; i >= 0; i--)
        {
            var child = parent.Child(i);
            if (!child.Object.ActiveSelf || child.Object.IsDestroyed || child.IgnoresParent) continue;
            // A child without a rectangle is only passed through. A nested canvas is left out with
            // all its descendants.
            var found = child is not RectTransform rect ? FindBelow(child, point, all)
                : rect.Canvas == null ? Find(rect, point, all) : null;
            if (found != null) return found;
        }
        return null;
    }
}
