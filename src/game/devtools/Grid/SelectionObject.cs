using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Reports clicks and holds on cells to the grid. The key J shows the grid's file window.</summary>
public sealed class SelectionObject : Component, IUpdate
{
    const float HoldSeconds = 0.3f;

    /// <summary>Null unless the press began on a cell.</summary>
    float? heldSeconds;

    public void Update()
    {
        var editor = Object.GetAbove<ControlllManager>()!;
        var (grid, fileWindow) = (editor.drawMeshMain, editor.gridFileWindow);
        var input = World.Service<Input>();
        var isTyping = World.Service<Pointers>().Selected.OrNull()?.Get<TextField>() != null;
        if (input.IsPressed(Key.J) && !isTyping) fileWindow.Object.SetActive(!fileWindow.Object.ActiveSelf);

        heldSeconds = input.Touches.Count == 0 ? null : heldSeconds + World.Time.RealDelta;
        if (input.Touches is not [var touch, ..] || SceneHelper.Instance.IsPointerOnUI) return;
        if (grid.CellAt(editor.mCamera.PointerRay) is not { } cell) return;
        if (touch.Phase == TouchPhase.Began)
        {
            heldSeconds = 0;
            grid.SceneGUI(cell);
        }
        else if (heldSeconds >= HoldSeconds)
        {
            grid.OnMouseHold(cell);
        }
    }
}
