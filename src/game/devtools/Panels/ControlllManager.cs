/*
 * Runs the layout editor by joining its panels, item editor, region grid, scenery and camera. Open
 * stores a map id and loads the scene; Start then wires the events and loads that map's layout if
 * one exists. Button broadcasts arrive in BtnListener, which picks the command by BtnName. SetMode
 * is the one place that switches between items and regions, and the panels' active state is itself
 * the record of the mode.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The layout editor's controller: opens and saves maps, and switches between editing items and regions.</summary>
public sealed class ControlllManager : Component, IUpdate
{
    const int Noon = 12;

    public LayoutEditor itemManager = null!;
    public DrawMeshMain drawMeshMain = null!;
    public EditorItems items = null!;
    public EditorScenery scenery = null!;
    public EditorCamera mCamera = null!;
    public UIEdit editPanel = null!;
    public UIDrawMesh drawMesh = null!;
    public UIGeneralFloder generalFloder = null!;
    public GridFileWindow gridFileWindow = null!;
    public EditorStatus status = null!;

    /// <summary>The frame around the cell under the pointer.</summary>
    public Transform cursor = null!;

    public static ControlllManager Instance =>
        World.Current.ServiceOrNull<ControlllManager>() ?? throw new InvalidOperationException("The editor is not open");

    /// <summary>Whether regions are edited instead of items.</summary>
    public bool isDrawMesh => drawMesh.Object.ActiveSelf;

    /// <summary>Whether the model picker is shown.</summary>
    public bool isGeneralFloder => generalFloder.Object.ActiveSelf;

    /// <summary>Whether a text field or a dialog has the keyboard.</summary>
    public bool IsKeyboardTaken => World.Service<Pointers>().IsTyping || Windows.Find<LocalDialog>() != null;

    /// <summary>The floor of the cell under the pointer; null over a panel and beside the grid.</summary>
    public Vector3? PointedFloor =>
        !SceneHelper.Instance.IsPointerOnUI && drawMeshMain.Grid.CellAt(mCamera.PointerRay) is { } cell
            ? drawMeshMain.Grid.FloorOf(cell)
            : null;

    /// <summary>
    /// Each access makes a new delegate, but delegates with the same target and method are equal,
    /// so OnDestroy can remove what Start added. Its type fixes the shape that broadcasts must use.
    /// </summary>
    CallBack<BtnName, CallBack<BtnName>> Listener => BtnListener;

    /// <summary>Replaces the current scene with the editor. It shows the map's saved layout if there is one.</summary>
    public static void Open(string mapId)
    {
        // Must be set before the scene loads, because the new controller's Start reads it.
        World.Current.Service<FirstMap>().Id = mapId;
        World.Current.Scenes.Load("LayoutEditor");
    }

    public void BtnListener(BtnName btnName, CallBack<BtnName> callBack)
    {
        LogUtil_qbt.LogInfo("BtnListener:" + btnName);
        // Commands read their inputs from drawMeshMain, such as the name that SaveRegion checks,
        // so the panel's values are copied there first.
        drawMesh.CopyInputsTo(drawMeshMain);
        switch (btnName)
        {
            // Both mode buttons toggle: a second press hides the panel and returns to plain item
            // editing.
            case BtnName.Btn_edit: SetMode(showsPicker: !isGeneralFloder, showsRegions: false); break;
            case BtnName.Btn_editmap: SetMode(showsPicker: false, showsRegions: !isDrawMesh); break;
            case BtnName.Btn_save: Save(); break;
            case BtnName.Btn_load: Load(); break;
            case BtnName.Btn_creat: drawMeshMain.CreationMesh(0, 0); break;
            case BtnName.Btn_delete: drawMeshMain.DestroyAll(); break;
            case BtnName.Btn_addRegion: drawMesh.AddRegion(); break;
            case BtnName.Btn_saveRegion: SaveRegion(); break;
            case BtnName.Btn_cancelSelect: drawMeshMain.CancelSelect(); break;
            case BtnName.Btn_getmodel: GetModel(editPanel.inputID.Text); break;
        }
        // Runs after the command, also when that only warned or the name has no case, such as
        // Btn_undo. It is called without a null check, so the sender must pass one.
        callBack(btnName);
    }

    /// <summary>Adds the model of a facility level to the picker.</summary>
    public void GetModel(string itemID)
    {
        var choice = EditorChoice.OfItem(itemID.ToInt());
        LogUtil_qbt.LogInfo($"提取出的ID : {choice?.ModelType ?? 0}");
        if (choice == null)
        {
            status.Warn("editorNoSuchItem", itemID);
            return;
        }
        SetMode(showsPicker: true, showsRegions: false);
        generalFloder.Add(choice);
    }

    public void Update()
    {
        var floor = PointedFloor;
        cursor.Object.SetActive(floor != null);
        if (floor != null) cursor.Position = floor.Value;
        if (isDrawMesh && World.Service<Input>().IsPressed(Key.J) && !IsKeyboardTaken) gridFileWindow.Toggle();
    }

    /// <summary>
    /// Instance throws until this has run, and again after OnDestroy.
    /// </summary>
    protected override void Awake() => World.SetService(this);

    protected override void Start()
    {
        World.Service<DrawList>().Light = DayLight.At(Noon);
        // The same listener serves every button type, so only the BtnName argument decides what
        // happens.
        foreach (var key in Enum.GetValues<BtnType>()) ButtonManager.AddListener(key, Listener);
        drawMeshMain.Changed = RefreshRegions;
        generalFloder.Taken = itemManager.TakeInHand;
        editPanel.swapButton.Clicked = Swap;
        drawMesh.fileButton.Clicked = gridFileWindow.Toggle;
        SetMode(showsPicker: false, showsRegions: false);

        var mapId = World.Service<FirstMap>().Id;
        editPanel.inputMapName.Text = mapId;
        // The same prefix and id that Save uses for its path, so a saved map is found again by its
        // exact name.
        var name = StageFolder.LayoutPrefix + mapId;
        if (StageFolder.Layouts.FirstOrDefault(file => file.Name == name) is { } file) Load(file);
        else status.Warn("editorNoLayout", mapId);
    }

    protected override void OnDestroy()
    {
        // The listener table belongs to the world, not to the scene, so a controller left in it
        // would still receive broadcasts.
        foreach (var key in Enum.GetValues<BtnType>()) ButtonManager.RemoveListener(key, Listener);
        World.DropService<ControlllManager>();
    }

    /// <summary>
    /// Showing regions also stops item editing, so one click cannot paint a cell and move an item.
    /// With both arguments false, items stay editable without the picker.
    /// </summary>
    void SetMode(bool showsPicker, bool showsRegions)
    {
        generalFloder.Object.SetActive(showsPicker);
        drawMesh.Object.SetActive(showsRegions);
        gridFileWindow.Object.SetActive(false);
        drawMeshMain.SetShown(showsRegions);
        itemManager.ResetSelectModel();
        itemManager.IsOpenOperate = !showsRegions;
        if (showsRegions) drawMesh.CreatRegionInfo();
    }

    void RefreshRegions()
    {
        drawMesh.CreatRegionInfo();
        gridFileWindow.Refresh();
    }

    void SaveRegion()
    {
        if (drawMeshMain.saveName == "")
        {
            status.Warn("editorNeedsName");
            return;
        }
        if (drawMeshMain.SelectedCount == 0)
        {
            status.Warn("editorNeedsCells");
            return;
        }
        // The message comes first so that its count is the one just checked, whatever saving does
        // to the selection.
        status.Inform("editorRegionSaved", drawMeshMain.saveName, drawMeshMain.SelectedCount);
        drawMeshMain.SaveRegion();
    }

    void Swap()
    {
        var itemID = editPanel.inputID.Text;
        // CreatItem also returns false for an empty selection, so that case is tested first to
        // give the right warning.
        if (itemManager.Selection.Count == 0) status.Warn("editorNeedsSelection");
        else if (!itemManager.CreatItem(itemID.ToInt())) status.Warn("editorNoSuchItem", itemID);
    }

    void Save()
    {
        var mapId = editPanel.inputMapName.Text;
        // Serves only the status text; SaveMapItemData is given the map id instead.
        var path = FileSystemManager.GetPath(FileSystemManager.FileType.FILE_JSON, StageFolder.LayoutPrefix + mapId);
        var grid = drawMeshMain.Grid;
        itemManager.ResetSelectModel();
        // A released item starts 0.6 above its floor. Without landing, one still falling would be
        // saved at a height in between.
        items.Land();
        // An empty map name skips the write and ends in the warning.
        var isSaved = mapId != ""
            && DataManager.Instance.SaveMapItemData(items.Object, mapId, drawMeshMain.Regions, grid.Length, grid.Width);
        if (isSaved) status.Inform("editorSaved", path);
        else status.Warn("editorNotSaved", path);
    }

    void Load() => LocalDialog.GetOpenFileName(editPanel.Transform.Parent!, "editorOpenLayout", StageFolder.Layouts, Load);

    /// <summary>The scene is cleared only after the file has been read.</summary>
    void Load(StageFile file)
    {
        if (StageFolder.ReadLayout(file) is not { } layout)
        {
            status.Warn("editorNotOpened", Path.GetFileName(file.Path)!);
            return;
        }
        // The name must begin with the prefix, since its length is cut off unchecked; what remains
        // is the map id.
        var mapId = file.Name[StageFolder.LayoutPrefix.Length..];
        editPanel.inputMapName.Text = mapId;
        // Show destroys the old items, so the selection must let go of them first.
        itemManager.ResetSelectModel();
        items.Show(layout);
        scenery.Show(mapId, layout);
        drawMesh.LoadRegionInfo(mapId);
        drawMeshMain.Show(mapId, layout);
        // A layout without items leaves the camera where it is.
        if (items.All.FirstOrDefault() is { } first) mCamera.LookAt(first.Transform.Position);
        // A null path marks a layout opened as a template; GetFileName then returns null, and the
        // layout's name is shown instead.
        status.Inform(file.Path == null ? "editorOpenedTemplate" : "editorOpened", Path.GetFileName(file.Path) ?? file.Name);
    }

    /// <summary>
    /// Held by the world so that the id outlives the scene change in Open.
    /// </summary>
    sealed class FirstMap
    {
        public string Id { get; set; } = "1";
    }
}
