using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Reports clicks and holds on cells to the region editor.</summary>
public sealed class SelectionObject : Component, IUpdate
{
    const float HoldSeconds = 0.3f;

    /// <summary>A stroke is sampled at this distance in pixels, so that a fast one leaves no gaps.</summary>
    const float StrokeStep = 3;

    /// <summary>Null unless the press began on a cell.</summary>
    float? heldSeconds;

    Vector2 strokeEnd;

    public void Update()
    {
        var touches = World.Service<Input>().Touches;
        heldSeconds = touches.Count == 0 ? null : heldSeconds + World.Time.RealDelta;
        if (touches is not [var touch, ..] || SceneHelper.Instance.IsPointerOnUI) return;
        if (touch.Phase == TouchPhase.Began) Press(touch.Position);
        else if (heldSeconds >= HoldSeconds && touch.Position != strokeEnd) StrokeTo(touch.Position);
    }

    static ControlllManager Editor => ControlllManager.Instance;

    static Cell? CellAt(Vector2 point) => Editor.drawMeshMain.Grid.CellAt(Editor.mCamera.Camera.ToRay(point));

    void Press(Vector2 point)
    {
        if (CellAt(point) is not { } cell) return;
        heldSeconds = 0;
        strokeEnd = point;
        Editor.drawMeshMain.SceneGUI(cell);
    }

    void StrokeTo(Vector2 point)
    {
        var steps = MathF.Ceiling(Vector2.Distance(strokeEnd, point) / StrokeStep);
        for (var step = 1; step <= steps; step++)
            if (CellAt(Vector2.Lerp(strokeEnd, point, step / steps)) is { } cell)
                Editor.drawMeshMain.OnMouseHold(cell);
        strokeEnd = point;
    }
}
