using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Selects, moves, turns, copies and deletes the items of a layout with mouse and keyboard.</summary>
public sealed class LayoutEditor : Component, IUpdate
{
    const float DragSeconds = 0.15f, TurnDegrees = 45, NudgePerSecond = 3;

    static readonly (Key Key, Vector3 Direction)[] nudges =
        [(Key.W, new(1, 0, 1)), (Key.S, new(-1, 0, -1)), (Key.A, new(-1, 0, 1)), (Key.D, new(1, 0, -1))];

    readonly List<Model> selection = [];
    readonly HashSet<Vector3> stampedCells = [];

    /// <summary>A new item from the list, until it is released.</summary>
    Model? inHand;

    bool isPressedOnSelection, isDragging;
    float heldSeconds;

    EditorItems Items => Controller.items;

    DrawMeshMain Grid => Controller.drawMeshMain;

    Ray PointerRay => Controller.mCamera.PointerRay;

    ControlllManager Controller => Object.GetAbove<ControlllManager>()!;

    Input Input => World.Service<Input>();

    public void Update() => CheckOperate();

    public void CheckOperate()
    {
        if (Input.Touches is [var touch, ..])
        {
            if (touch.Phase == TouchPhase.Began) OnPress();
            else if (touch.Phase == TouchPhase.Ended) OnRelease(touch);
            else OnHold(touch);
        }
        if (World.Service<Pointers>().Selected.OrNull()?.Get<TextField>() == null) CheckKeys();
    }

    public void TakeInHand(EditorChoice choice)
    {
        ResetSelectModel();
        inHand = Items.Create(choice);
        inHand.Object.SetActive(false);
    }

    public void ResetSelectModel() => Select([]);

    public void SaveMapItemData(string mapName)
    {
        ResetSelectModel();
        DataManager.Instance.SaveMapItemData(Items.Object, mapName, Grid);
    }

    void Select(IReadOnlyList<Model> chosen)
    {
        selection.Clear();
        selection.AddRange(chosen);
        if (selection.Count == 0) SceneHelper.Instance.DisableHightLight();
        else SceneHelper.Instance.EnableHighLight(selection.Select(item => item.Object), 1);
    }

    void OnPress()
    {
        heldSeconds = 0;
        isPressedOnSelection = false;
        if (SceneHelper.Instance.IsPointerOnUI) return;
        var hit = Items.At(PointerRay);
        if (Input.IsHeld(Key.Control))
        {
            if (hit != null) Select(selection.Contains(hit) ? [.. selection.Except([hit])] : [.. selection, hit]);
            return;
        }
        isPressedOnSelection = hit != null && selection.Contains(hit);
        if (!isPressedOnSelection) Select(hit == null ? [] : [hit]);
    }

    void OnHold(Touch touch)
    {
        heldSeconds += World.Time.RealDelta;
        var cell = SceneHelper.Instance.IsPointerOnUI ? null : Grid.GroundAt(PointerRay);
        if (inHand != null) Carry(inHand, cell);
        else if (isPressedOnSelection && heldSeconds > DragSeconds && touch.Position != touch.Start) Drag(cell);
    }

    /// <summary>With Shift, leaves a copy on every cell that the item passes.</summary>
    void Carry(Model item, Vector3? cell)
    {
        item.Object.SetActive(cell != null);
        if (cell is not { } position) return;
        item.Transform.Position = position;
        if (Input.IsHeld(Key.Shift) && stampedCells.Add(position)) Items.Copy(item);
    }

    /// <summary>With Shift, leaves copies where the drag began.</summary>
    void Drag(Vector3? cell)
    {
        if (!isDragging && Input.IsHeld(Key.Shift)) selection.ForEach(item => Items.Copy(item));
        isDragging = true;
        if (cell is { } position) selection.ForEach(item => item.Transform.Position = position);
    }

    void OnRelease(Touch touch)
    {
        if (inHand != null)
        {
            // A stamped cell already has its copy.
            if (inHand.Object.ActiveSelf && !stampedCells.Contains(inHand.Transform.Position)) Select([inHand]);
            else inHand.Object.DestroyNow();
        }
        else if (isDragging && Grid.GroundAt(PointerRay) == null)
        {
            DeleteSelection();
        }
        else if (isPressedOnSelection && touch.Position == touch.Start)
        {
            Select(selection.Count > 1 && Items.At(PointerRay) is { } hit ? [hit] : []);
        }
        inHand = null;
        isDragging = false;
        stampedCells.Clear();
    }

    void CheckKeys()
    {
        var turn = (Input.IsPressed(Key.Right) ? TurnDegrees : 0) - (Input.IsPressed(Key.Left) ? TurnDegrees : 0);
        foreach (var item in selection)
        {
            if (turn != 0) item.Transform.LocalRotation *= Angles.ToRotation(0, turn, 0);
            foreach (var (key, direction) in nudges)
                if (Input.IsHeld(key))
                    item.Transform.LocalPosition += direction * NudgePerSecond * World.Time.RealDelta;
        }
        if (Input.IsPressed(Key.Delete)) DeleteSelection();
        if (Input.IsPressed(Key.Z) || Input.IsPressed(Key.V))
            Select([.. selection.ToList().Select(item => ShowNextLevel(item, isUpgrade: Input.IsPressed(Key.Z)))]);
    }

    Model ShowNextLevel(Model item, bool isUpgrade)
    {
        var next = EditorItems.IsPoint(item) ? null : MapTables.Level(item.ModelKeyID, item.ModelLevel + 1);
        if (next.Int("model_id") is not (> 0 and var modelType)) return item;
        var shown = Items.ShowAs(item, modelType);
        if (!isUpgrade) return shown;
        shown.ModelType = modelType;
        shown.ItemID = next.Int("item_id");
        shown.ModelLevel++;
        return shown;
    }

    void DeleteSelection()
    {
        var deleted = selection.ToList();
        ResetSelectModel();
        foreach (var item in deleted) item.Object.DestroyNow();
    }
}
