/*
 * Wires a toggle and two buttons to the region grid of the controller above it. Import takes over
 * a JSON file's regions; Save writes the grid's data under its map id and shows the result.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Imports and exports the regions alone, as a grid file named after the map.</summary>
public sealed class GridFileWindow : Component
{
    public Toggle isRule = null!;
    public Button importButton = null!, saveButton = null!;
    public Label stateText = null!;

    DrawMeshMain Grid => Object.GetAbove<ControlllManager>()!.drawMeshMain;

    protected override void Awake()
    {
        isRule.Changed = isOn => Grid.isRule = isOn;
        importButton.Clicked = () => LocalDialog.GetOpenFileName(Transform.Parent!, "*.json", Import);
        saveButton.Clicked = Save;
    }

    void Import(string path)
    {
        var data = StageFolder.TryRead(path, FileSystemManager.GetInstance().DecodeStreamToObject);
        // A file that gives null or an empty meshDataList leaves the current regions as they are.
        if (data is { meshDataList.Count: > 0 }) Grid.Import(data);
    }

    void Save()
    {
        var isSaved = FileSystemManager.GetInstance().SerializeObjectToJson(Grid.meshSaveData, Grid.meshSaveData.mapId);
        LogUtil_qbt.LogInfo(isSaved ? "保存成功!" : "保存失败!");
        stateText.Text = Format.Text(isSaved ? "editorSaved" : "editorNotSaved");
    }
}
