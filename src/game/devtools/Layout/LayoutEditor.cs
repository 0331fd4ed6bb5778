using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Selects, moves, turns, copies and deletes the items of a layout with mouse and keyboard.</summary>
public sealed class LayoutEditor : Component, IUpdate
{
    const float DragSeconds = 0.15f, TurnDegrees = 45, NudgePerSecond = 3;

    /// <summary>A press that moves no more pixels than this is a click.</summary>
    const float MaxClickDistance = 4;

    const int HighlightId = 1;

    static readonly (Key Key, Vector3 Direction)[] nudges =
        [(Key.W, new(1, 0, 1)), (Key.S, new(-1, 0, -1)), (Key.A, new(-1, 0, 1)), (Key.D, new(1, 0, -1))];

    readonly HashSet<Vector3> stampedCells = [];
    List<Model> selection = [];

    /// <summary>A new item from the list, until it is released.</summary>
    Model? followTarget;

    /// <summary>The item under the current press.</summary>
    Model? pressed;

    /// <summary>The floor under the carried items; null until they have been over a cell.</summary>
    Vector3? carriedTo;

    bool wasPressedSelected;
    float heldSeconds;

    /// <summary>Whether mouse and keyboard edit the items. Off while regions are painted.</summary>
    public bool IsOpenOperate { get; set; } = true;

    public IReadOnlyList<Model> Selection => selection;

    static ControlllManager Editor => ControlllManager.Instance;

    static EditorItems Items => Editor.items;

    static Ray PointerRay => Editor.mCamera.PointerRay;

    Input Input => World.Service<Input>();

    public void Update()
    {
        if (IsOpenOperate) CheckOperate();
    }

    public void CheckOperate()
    {
        if (Input.Touches is [var touch, ..])
        {
            if (touch.Phase == TouchPhase.Began) OnPress();
            else if (touch.Phase == TouchPhase.Ended) OnRelease(touch);
            else OnHold(touch);
        }
        else if (selection.Count > 0 && !Editor.IsKeyboardTaken)
        {
            CheckKeys();
        }
    }

    public void TakeInHand(EditorChoice choice)
    {
        ResetSelectModel();
        followTarget = Items.Create(choice);
        followTarget.Object.SetActive(false);
    }

    /// <summary>Puts an item's model in the place of the last selected item. Returns false if either is missing.</summary>
    public bool CreatItem(int itemID)
    {
        if (selection is not [.. var others, var last] || EditorChoice.OfItem(itemID) is not { } choice) return false;
        Items.Land();
        Select([.. others, Items.Replace(last, choice)]);
        return true;
    }

    public void ResetSelectModel() => Select([]);

    void Select(List<Model> chosen)
    {
        selection = chosen;
        SceneHelper.Instance.EnableHighLight(selection.SelectMany(item => PartsOf(item.Object)), HighlightId);
    }

    static IEnumerable<SceneObject> PartsOf(SceneObject model) => model.GetAllBelow<MeshRenderer>().Select(part => part.Object);

    static bool HasMoved(Touch touch) => Vector2.Distance(touch.Position, touch.Start) > MaxClickDistance;

    void OnPress()
    {
        heldSeconds = 0;
        if (SceneHelper.Instance.IsPointerOnUI) return;
        Items.Land();
        var hit = Items.At(PointerRay);
        var isSelected = hit != null && selection.Contains(hit);
        if (Input.IsHeld(Key.Control))
        {
            if (hit != null) Select(isSelected ? [.. selection.Except([hit])] : [.. selection, hit]);
            return;
        }
        pressed = hit;
        wasPressedSelected = isSelected;
        if (!isSelected) Select(hit == null ? [] : [hit]);
    }

    void OnHold(Touch touch)
    {
        heldSeconds += World.Time.RealDelta;
        if (followTarget != null) Follow(followTarget);
        else if (pressed != null && (carriedTo != null || heldSeconds > DragSeconds && HasMoved(touch))) Drag();
    }

    /// <summary>Keeps a new item under the pointer. With Shift, leaves a copy on every cell that it passes.</summary>
    void Follow(Model item)
    {
        carriedTo = Editor.PointedFloor;
        item.Object.SetActive(carriedTo != null);
        if (carriedTo is not { } floor) return;
        Float(item, floor);
        if (Input.IsHeld(Key.Shift) && stampedCells.Add(floor)) EditorItems.CheckPosByGravity(Items.Copy(item), floor);
    }

    /// <summary>With Shift, leaves copies where the drag began.</summary>
    void Drag()
    {
        if (Editor.PointedFloor is not { } floor) return;
        foreach (var item in selection)
        {
            if (carriedTo == null && Input.IsHeld(Key.Shift)) Items.Copy(item);
            Float(item, floor);
        }
        carriedTo = floor;
    }

    static void Float(Model item, Vector3 floor) => item.Transform.Position = floor + Vector3.UnitY * EditorItems.CarryHeight;

    void OnRelease(Touch touch)
    {
        if (followTarget != null) Place(followTarget);
        else if (pressed != null && (carriedTo != null || HasMoved(touch))) EndDrag();
        else if (pressed != null && wasPressedSelected) Select(selection.Count > 1 ? [pressed] : []);
        followTarget = pressed = null;
        carriedTo = null;
        stampedCells.Clear();
    }

    /// <summary>The item is discarded beside the grid, and on a cell that already has its stamped copy.</summary>
    void Place(Model item)
    {
        if (Editor.PointedFloor is not { } floor || stampedCells.Contains(floor))
        {
            item.Object.DestroyNow();
            return;
        }
        item.Object.SetActive(true);
        EditorItems.CheckPosByGravity(item, floor);
        Select([item]);
    }

    void EndDrag()
    {
        Drag();
        if (!SceneHelper.Instance.IsPointerOnUI && Editor.drawMeshMain.Grid.IsMissedBy(PointerRay)) DeleteSelection();
        else if (carriedTo is { } floor) selection.ForEach(item => EditorItems.CheckPosByGravity(item, floor));
    }

    void CheckKeys()
    {
        if (Input.IsPressed(Key.Left)) Turn(-TurnDegrees);
        if (Input.IsPressed(Key.Right)) Turn(TurnDegrees);
        foreach (var (key, direction) in nudges)
            if (Input.IsHeld(key) || Input.IsPressed(key))
                Nudge(direction * NudgePerSecond * World.Time.RealDelta);
        if (Input.IsPressed(Key.Z)) Upgrade();
        if (Input.IsPressed(Key.V)) PreviewUpgrade();
        if (Input.IsPressed(Key.Delete)) DeleteSelection();
    }

    void Turn(float degrees) => selection.ForEach(item => item.Transform.LocalRotation *= Angles.ToRotation(0, degrees, 0));

    void Nudge(Vector3 offset)
    {
        Items.Land();
        selection.ForEach(item => item.Transform.LocalPosition += offset);
    }

    void Upgrade()
    {
        Items.Land();
        Select(selection.ConvertAll(item => EditorChoice.NextLevelOf(item) is { } next ? Items.Replace(item, next) : item));
    }

    /// <summary>Shows the next level as a transparent model, which ends with the highlight.</summary>
    void PreviewUpgrade()
    {
        var ghosts = selection.Select(item => EditorChoice.NextLevelOf(item) is { } next
            ? AssetManager.Instance.Find<Template>(next.TemplateName)?.Instantiate("Preview", item.Transform)
            : null).OfType<SceneObject>().SelectMany(PartsOf).ToList();
        if (ghosts.Count > 0) SceneHelper.Instance.EnableAlphaHighLight(ghosts, HighlightId);
    }

    void DeleteSelection()
    {
        var deleted = selection;
        ResetSelectModel();
        foreach (var item in deleted) item.Object.DestroyNow();
    }
}
