using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Goes through the objects of a canvas, from the lowest up, and has a painter draw them.</summary>
sealed class CanvasDrawing
{
    /// <summary>How far shadows, outlines and ribbons may reach out of their rectangle and still be drawn at an edge.</summary>
    internal const float Reach = 80;

    readonly List<(ParticleSystem System, Outer Outer)> waiting = [];
    ICanvasPainter painter = null!;
    CanvasArea seen;
    int order, masks;

    /// <summary>What the objects above do to those below.</summary>
    /// <param name="Motion">Moves them on the canvas for the eye alone, such as the words of a button that is pressed.</param>
    readonly record struct Outer(float Alpha, Matrix3x2 Motion, bool IsDisabled)
    {
        public Outer With(float alpha, Matrix3x2 motion) => this with { Alpha = Alpha * alpha, Motion = motion * Motion };
    }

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

    void Draw(RectTransform rect, Outer outer)
    {
        if (rect.Fade is { } fade) outer = outer.With(fade.Alpha, Matrix3x2.Identity);
        if (outer.Alpha <= 0) return;
        var (size, place) = (rect.Size, rect.FromMiddle);
        if (place.GetDeterminant() == 0) return;
        var sunk = Vector2.Zero;
        if (rect.Opening is { IsRunning: true } opening) outer = outer.With(opening.Alpha, opening.Motion(place));
        if (rect.Button is { } button)
        {
            sunk = Vector2.TransformNormal(new(0, -button.Sunk), place);
            outer = outer.With(1, button.Motion(place)) with { IsDisabled = !button.IsUsable };
        }
        if (!outer.Motion.IsIdentity) place *= outer.Motion;
        var isSeen = CanvasArea.Around(size, place, Reach).Touches(seen);
        if (!isSeen && rect.Parent is RectTransform { IsScrolled: true }) return;
        if (isSeen) DrawGraphics(rect.Graphics, new(painter, size, place, outer.Alpha, outer.IsDisabled), sunk);
        if (rect.Particles is { } particles) Draw(particles, outer);
        if (rect.ChildCount == 0) return;
        if (sunk != default) outer = outer with { Motion = outer.Motion * Matrix3x2.CreateTranslation(sunk) };
        if (rect.Mask is { } mask) DrawMasked(rect, mask, size, place, outer);
        else DrawChildren(rect, outer);
    }

    /// <summary>Of what stands on a button all but its face goes down with it.</summary>
    static void DrawGraphics(List<Graphic> graphics, CanvasPen pen, Vector2 sunk)
    {
        for (var i = 0; i < graphics.Count; i++)
        {
            graphics[i].Draw(pen);
            if (i == 0 && sunk != default) pen = pen with { Place = pen.Place * Matrix3x2.CreateTranslation(sunk) };
        }
    }

    void DrawMasked(RectTransform rect, Mask mask, Vector2 size, in Matrix3x2 place, in Outer outer)
    {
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
        var rows = parent is RectTransform { Opening: { Rows: true, IsRunning: true } opening } ? opening : null;
        var row = 0;
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.Child(i);
            if (!child.Object.ActiveSelf || child.Object.IsDestroyed) continue;
            if (child is RectTransform rect)
            {
                var isRow = rows != null && rect.IsInLayout;
                if (rect.Canvas == null) Draw(rect, isRow ? outer.With(rows!.AlphaOf(row), rows.MotionOf(row)) : outer);
                if (isRow) row++;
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
}
