/*
 * Walks one canvas's transform tree depth first, so a parent's graphics come before its
 * children's, and hands each graphic a pen holding its final matrix, opacity and disabled or gray
 * state. Those values travel down the recursion in Inherited, while the painter, the visible area,
 * the canvas order and the mask depth are fields set or adjusted along the way. Particle systems
 * that belong above their canvas wait in a list that outlives a single Draw. The caller therefore
 * runs DrawDeferred between canvases, in ascending order, and once more at the end to empty it.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Traverses a canvas back to front and sends its graphics to a painter.</summary>
sealed class CanvasDrawing
{
    /// <summary>Culling margin for shadows, outlines and ribbons that extend beyond their rectangle.</summary>
    internal const float CullMargin = 80;

    readonly List<(ParticleSystem System, Inherited Inherited)> deferred = [];
    ICanvasPainter painter = null!;
    CanvasArea visible;
    int order, masks;

    /// <summary>The state that an object inherits from its ancestors.</summary>
    /// <param name="Motion">A visual offset that does not affect layout, such as that of a pressed button's label.</param>
    readonly record struct Inherited(float Alpha, Matrix3x2 Motion, bool IsDisabled, bool IsGray)
    {
        /// <summary>
        /// The new motion comes first in the product, so it applies before the motions of the
        /// ancestors.
        /// </summary>
        public Inherited With(float alpha, Matrix3x2 motion) => this with { Alpha = Alpha * alpha, Motion = motion * Motion };

        public Inherited With(CanvasGroup group) => this with { Alpha = Alpha * group.Alpha, IsGray = IsGray || group.IsGray };
    }

    public void Draw(Canvas canvas, ICanvasPainter onto, Vector2 screen)
    {
        painter = onto;
        order = canvas.Order;
        visible = new(-screen / 2, screen / 2);
        var inherited = new Inherited(1, Matrix3x2.Identity, IsDisabled: false, IsGray: false);
        // Parents skip nested canvases, so the opacity and gray of groups above this one must be
        // gathered here; its own group is applied by the recursive Draw.
        for (var above = canvas.Transform.Parent; above != null; above = above.Parent)
            if (above is RectTransform { Fade: { } fade })
                inherited = inherited.With(fade);
        Draw(canvas.Rect, inherited);
    }

    /// <summary>Draws the deferred particle systems up to this sorting order.</summary>
    public void DrawDeferred(int upTo)
    {
        for (var i = 0; i < deferred.Count; i++)
        {
            var (system, inherited) = deferred[i];
            if (system.SortingOrder > upTo) continue;
            CanvasParticles.Draw(system, painter, inherited.Alpha, inherited.Motion);
            // Stepping back keeps the element that moves into this slot from being skipped.
            deferred.RemoveAt(i--);
        }
    }

    void Draw(RectTransform rect, Inherited inherited)
    {
        if (rect.Fade is { } fade) inherited = inherited.With(fade);
        if (inherited.Alpha <= 0) return;
        var (size, matrix) = (rect.Size, rect.FromCenter);
        if (matrix.GetDeterminant() == 0) return;
        var sunk = Vector2.Zero;
        if (rect.Opening is { IsRunning: true } opening) inherited = inherited.With(opening.Alpha, opening.Motion(matrix));
        if (rect.Button is { } button)
        {
            sunk = Vector2.TransformNormal(new(0, -button.Sunk), matrix);
            // Replaces the inherited disabled state instead of combining with it; IsUsable already
            // looks at the groups above.
            inherited = inherited.With(1, button.Motion(matrix)) with { IsDisabled = !button.IsUsable };
        }
        if (!inherited.Motion.IsIdentity) matrix *= inherited.Motion;
        var isVisible = CanvasArea.Around(size, matrix, CullMargin).Overlaps(visible);
        // Only direct children of scrolled content are dropped with their subtree; elsewhere a
        // child may still be visible although its parent's rectangle is not.
        if (!isVisible && rect.Parent is RectTransform { IsScrolled: true }) return;
        var pen = new CanvasPen(painter, size, matrix, inherited.Alpha, inherited.IsDisabled, inherited.IsGray);
        if (isVisible) DrawGraphics(rect.Graphics, pen, sunk);
        if (rect.Particles is { } particles) Draw(particles, inherited);
        if (rect.ChildCount == 0) return;
        if (sunk != default) inherited = inherited with { Motion = inherited.Motion * Matrix3x2.CreateTranslation(sunk) };
        if (rect.Mask is { } mask) DrawMasked(rect, mask, size, matrix, inherited);
        else DrawChildren(rect, inherited);
    }

    /// <summary>On a pressed button, every graphic except the first (the skin) is offset.</summary>
    static void DrawGraphics(List<Graphic> graphics, CanvasPen pen, Vector2 sunk)
    {
        for (var i = 0; i < graphics.Count; i++)
        {
            graphics[i].Draw(pen);
            if (i == 0 && sunk != default) pen = pen with { Place = pen.Place * Matrix3x2.CreateTranslation(sunk) };
        }
    }

    void DrawMasked(RectTransform rect, Mask mask, Vector2 size, in Matrix3x2 matrix, in Inherited inherited)
    {
        var visibleOutside = visible;
        // Nested masks can only narrow the area; an empty result skips both the clip and the
        // children.
        visible = visible.Intersect(CanvasArea.Around(size, matrix));
        if (visible.Size is { X: > 0, Y: > 0 })
        {
            masks++;
            painter.PushClip(size, matrix, mask.Radius);
            DrawChildren(rect, inherited);
            painter.PopClip();
            masks--;
        }
        visible = visibleOutside;
    }

    void DrawChildren(Transform parent, in Inherited inherited)
    {
        var rows = parent is RectTransform { Opening: { Rows: true, IsRunning: true } opening } ? opening : null;
        var row = 0;
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.Child(i);
            if (!child.Object.ActiveSelf || child.Object.IsDestroyed || child.IgnoresParent) continue;
            if (child is RectTransform rect)
            {
                var isRow = rows != null && rect.IsInLayout;
                if (rect.Canvas == null) Draw(rect, isRow ? inherited.With(rows!.AlphaOf(row), rows.MotionOf(row)) : inherited);
                // Inactive children were skipped above, so they leave no gap in the row numbering.
                if (isRow) row++;
                continue;
            }
            if (child.Object.Get<ParticleSystem>() is { IsActiveAndEnabled: true } particles) Draw(particles, inherited);
            DrawChildren(child, inherited);
        }
    }

    /// <summary>Particles with a positive order above their canvas's are deferred, unless they are inside a mask.</summary>
    void Draw(ParticleSystem system, in Inherited inherited)
    {
        // With canvas order 2, a system of order 3 waits until a canvas of order 4 or more is due,
        // or until the end; with canvas order -5, a system of order 0 draws at once. Inside a mask
        // it must draw now, because the clip is popped before deferred systems run.
        if (system.SortingOrder > Math.Max(order, 0) && masks == 0) deferred.Add((system, inherited));
        else CanvasParticles.Draw(system, painter, inherited.Alpha, inherited.Motion);
    }
}
