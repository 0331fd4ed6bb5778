using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Shows the <see cref="Stage"/> below it in its rectangle, on a transparent background. It scrolls, clips and fades like an
/// image, and is rendered only while it is visible.
/// </summary>
public sealed class StageView : Graphic
{
    /// <summary>Put objects below its transform to show them.</summary>
    public Stage Stage => field ??= Object.GetBelow<Stage>(includeInactive: true)
        ?? throw new InvalidOperationException($"{this} has no Stage below it");

    /// <summary>The world-space ray through a canvas point, such as <see cref="Pointer.Position"/>, for picking.</summary>
    public Ray RayAt(Vector2 canvasPoint)
    {
        var target = Stage.Aim(Rect.Size);
        return Stage.Camera.ToRay((Rect.FromCanvas(canvasPoint) - Rect.Area.Min) / Rect.Size * target.Size);
    }

    /// <summary>The canvas point at which a world position on the stage appears, for labels and markers.</summary>
    public Vector2 ToCanvas(Vector3 position)
    {
        var target = Stage.Aim(Rect.Size);
        return Rect.ToCanvas(Rect.Area.Min + Stage.Camera.ToScreen(position).AsVector2() / target.Size * Rect.Size);
    }

    protected internal override void Draw(in CanvasPen pen)
    {
        if (!Stage.IsActiveAndEnabled) return;
        Span<CanvasVertex> corners = stackalloc CanvasVertex[4];
        new ImageShapes(corners, pen.Fade(Color).Packed).Whole(pen.Size);
        pen.Painter.Draw(Stage.Aim(pen.Size), corners, pen.Place, Material);
    }
}
