/*
 * Edits the map id and origin of the editor's live region data and moves that data to and from
 * grid files. Awake wires the fields to write each change straight into the data, so Save
 * serializes what is already there; Refresh goes the other way and fills the fields from the data.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A floating window that imports and exports the regions alone, as a grid file named after its map id.</summary>
public sealed class GridFileWindow : Component, IDrag
{
    public TextField mapId = null!, parentVec = null!;
    public Button importButton = null!, saveButton = null!, closeButton = null!;
    public Label saveState = null!;

    /// <summary>
    /// Looked up on each use, so the handlers set in Awake act on the region data that is current
    /// when they run.
    /// </summary>
    static DrawMeshMain Regions => ControlllManager.Instance.drawMeshMain;

    public void Toggle() => Object.SetActive(!Object.ActiveSelf);

    public void Refresh()
    {
        mapId.Text = Regions.meshSaveData.mapId;
        parentVec.Text = Regions.meshSaveData.parentVec;
        saveState.Text = "";
    }

    public void OnDrag(Pointer pointer) => ((RectTransform)Transform).AnchoredPosition += pointer.Delta;

    protected override void Awake()
    {
        mapId.Changed = text => Regions.meshSaveData.mapId = text;
        parentVec.Changed = text => Regions.meshSaveData.parentVec = text;
        importButton.Clicked =
            () => LocalDialog.GetOpenFileName(Object.GetAbove<Canvas>()!.Transform, "editorImport", StageFolder.Grids, Import);
        saveButton.Clicked = Save;
        closeButton.Clicked = Toggle;
    }

    /// <summary>
    /// A null result from reading leaves the drawn regions as they are, and only the status line
    /// tells of it.
    /// </summary>
    void Import(StageFile file)
    {
        var data = StageFolder.ReadGrid(file);
        if (data != null) Regions.Import(data);
        saveState.Text = Format.Text(data != null ? "editorOpened" : "editorNotOpened", Path.GetFileName(file.Path)!);
    }

    /// <summary>
    /// The map id doubles as the file's name: id "12" is reported as "12.json".
    /// </summary>
    void Save()
    {
        var data = Regions.meshSaveData;
        var isSaved = FileSystemManager.GetInstance().SerializeObjectToJson(data, data.mapId);
        LogUtil_qbt.LogInfo(isSaved ? "保存成功!" : "保存失败!");
        saveState.Text = Format.Text(isSaved ? "editorSaved" : "editorNotSaved", data.mapId + ".json");
    }
}
