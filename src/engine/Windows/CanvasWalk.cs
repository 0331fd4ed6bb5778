using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Goes through the objects of a canvas, to draw them from the lowest up or to find one from the uppermost down.</summary>
sealed class CanvasWalk
{
    /// <summary>How far shadows, outlines and ribbons may reach out of their rectangle and still be drawn at an edge.</summary>
    const float Reach = 80;

    readonly List<(ParticleSystem System, Outer Outer)> waiting = [];
    ICanvasPainter painter = null!;
    CanvasArea seen;
    int order, masks;

    public void Draw(Canvas canvas, ICanvasPainter onto, Vector2 screen)
    {
        (painter, order) = (onto, canvas.Order);
        seen = new(-screen / 2, screen / 2);
        var alpha = 1f;
        for (var above = canvas.Transform.Parent; above != null; above = above.Parent)
            if (above is RectTransform { Fade: { } fade })
                alpha *= fade.Alpha;
        Draw(canvas.Rect, new(alpha, Matrix3x2.Identity, false));
    }

    /// <summary>Draws the particles that want to be over the canvases up to this order.</summary>
    public void DrawWaiting(int upTo)
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var (system, outer) = waiting[i];
            if (system.SortingOrder > upTo) continue;
            CanvasParticles.Draw(system, painter, outer.Alpha, outer.Motion);
            waiting.RemoveAt(i--);
        }
    }

    /// <summary>What the objects above do to those below.</summary>
    /// <param name="Motion">Moves them on the canvas for the eye alone, such as the words of a button that is pressed.</param>
    readonly record struct Outer(float Alpha, Matrix3x2 Motion, bool IsDisabled);

    void Draw(RectTransform rect, Outer outer)
    {
        if (rect.Fade is { } fade) outer = outer with { Alpha = outer.Alpha * fade.Alpha };
        if (outer.Alpha <= 0) return;
        var (size, place) = (rect.Size, rect.FromMiddle);
        if (place.GetDeterminant() == 0) return;
        var sunk = Vector2.Zero;
        if (rect.Button is { } button)
        {
            sunk = Vector2.TransformNormal(new(0, -button.Sunk), place);
            outer = outer with { Motion = button.Motion(place) * outer.Motion, IsDisabled = !button.IsUsable };
        }
        if (!outer.Motion.IsIdentity) place *= outer.Motion;
        var isSeen = CanvasArea.Around(size, place, Reach).Touches(seen);
        if (!isSeen && rect.Parent is RectTransform { IsScrolled: true }) return;
        if (isSeen && rect.Graphics.Count > 0)
        {
            var pen = new CanvasPen(painter, size, place, outer.Alpha, outer.IsDisabled);
            rect.Graphics[0].Draw(pen);
            // What stands on the face of a button goes down with it.
            if (sunk != default) pen = pen with { Place = place * Matrix3x2.CreateTranslation(sunk) };
            for (var i = 1; i < rect.Graphics.Count; i++) rect.Graphics[i].Draw(pen);
        }
        if (rect.Particles is { } particles) Draw(particles, outer);
        if (rect.ChildCount == 0) return;
        if (sunk != default) outer = outer with { Motion = outer.Motion * Matrix3x2.CreateTranslation(sunk) };
        if (rect.Mask is not { } mask)
        {
            DrawChildren(rect, outer);
            return;
        }
        var seenOutside = seen;
        seen = seen.Common(CanvasArea.Around(size, place));
        if (seen.Size is { X: > 0, Y: > 0 })
        {
            masks++;
            painter.PushClip(size, place, mask.Radius);
            DrawChildren(rect, outer);
            painter.PopClip();
            masks--;
        }
        seen = seenOutside;
    }

    void DrawChildren(Transform parent, in Outer outer)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.Child(i);
            if (!child.Object.ActiveSelf || child.Object.IsDestroyed) continue;
            if (child is RectTransform rect)
            {
                if (rect.Canvas == null) Draw(rect, outer);
                continue;
            }
            if (child.Object.Get<ParticleSystem>() is { IsWorking: true } particles) Draw(particles, outer);
            DrawChildren(child, outer);
        }
    }

    /// <summary>Particles with a higher order than their canvas wait for the canvases below them; masked ones stay in their mask.</summary>
    void Draw(ParticleSystem system, in Outer outer)
    {
        if (system.SortingOrder > order && masks == 0) waiting.Add((system, outer));
        else CanvasParticles.Draw(system, painter, outer.Alpha, outer.Motion);
    }

    /// <summary>The uppermost graphic at a point; with a list, all of them go into it.</summary>
    public Graphic? Find(Canvas canvas, Vector2 point, List<Graphic>? all = null)
    {
        for (var above = canvas.Transform.Parent; above != null; above = above.Parent)
            if (above is RectTransform { Fade.BlocksTouches: false })
                return null;
        return Find(canvas.Rect, point, all);
    }

    static Graphic? Find(RectTransform rect, Vector2 point, List<Graphic>? all)
    {
        if (rect.Fade is { BlocksTouches: false }) return null;
        if (rect.Parent is RectTransform { IsScrolled: true } && !CanvasArea.Around(rect.Size, rect.FromMiddle, Reach).Holds(point)) return null;
        if ((rect.Mask == null || rect.Holds(point)) && FindBelow(rect, point, all) is { } below) return below;
        for (var i = rect.Graphics.Count - 1; i >= 0; i--)
        {
            var graphic = rect.Graphics[i];
            if (!graphic.CanBeTouched || !rect.Holds(point)) continue;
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
            if (!child.Object.ActiveSelf || child.Object.IsDestroyed) continue;
            var found = child is not RectTransform rect ? FindBelow(child, point, all)
                : rect.Canvas == null ? Find(rect, point, all) : null;
            if (found != null) return found;
        }
        return null;
    }
}
