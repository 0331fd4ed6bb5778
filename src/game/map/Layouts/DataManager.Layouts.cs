using Quarnel.Engine;

namespace Quarnel;

/// <summary>Loading and saving layouts.</summary>
public sealed partial class DataManager
{
    /// <summary>Reads a layout and builds the venue from it.</summary>
    /// <param name="mapName">A map, "Map1", or the path of a layout file; null lets the user of the layout editor choose
    /// one.</param>
    /// <param name="isExportExcel">Fill the lists only, without creating the region boxes.</param>
    public MapDetails LoadMapItemData(string? mapName, bool isExportExcel)
    {
        var editor = mapName == null ? World.Current.ServiceOrNull<ILayoutEditor>() : null;
        var path = mapName ?? editor?.ChooseLayout();
        if (path != null)
        {
            LogUtil_qbt.LogInfo("打开的文件路径：" + path);
            mapInfo = FileSystemManager.GetInstance().GetMapData(path);
            MapDetails = new();
            new LayoutReader(this, editor, hasRegions: mapName != null && !isExportExcel).Read(mapInfo);
        }
        ModelManager.Instance.LoadingMapFinish(mapName);
        return MapDetails;
    }

    /// <summary>Saves the objects in the layout editor's scene as a map's layout.</summary>
    public void SaveMapItemData(SceneObject parent, string mapName)
    {
        if (World.Current.ServiceOrNull<ILayoutEditor>() is not { } editor) return;
        if (new LayoutWriter(mapName, editor.Regions).Write(parent) is not { } layout) return;
        (layout.MapMeshLength, layout.MapMeshWidth) = (editor.GridLength, editor.GridWidth);
        LogUtil_qbt.LogInfo(layout.Write());
        var isSaved = FileSystemManager.GetInstance().SerializeObjectToJson(layout, "Map" + mapName);
        LogUtil_qbt.LogInfo($"----- {mapName} Save {(isSaved ? "Success" : "Error")}-----");
    }
}

/// <summary>The layout editor, registered as a service while it is open. It owns the grid that regions are drawn on.</summary>
public interface ILayoutEditor
{
    List<MeshData> Regions { get; }

    string GridLength { get; }

    string GridWidth { get; }

    /// <summary>Handles one frame of mouse and keyboard input.</summary>
    void CheckOperate();

    /// <summary>Asks the user for a layout file; null if cancelled.</summary>
    string? ChooseLayout();

    /// <summary>Replaces the regions on the grid.</summary>
    void ShowRegions(List<MeshData> regions);
}
