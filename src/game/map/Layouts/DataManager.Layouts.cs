using Quarnel.Engine;

namespace Quarnel;

/// <summary>Layouts in and out.</summary>
public sealed partial class DataManager
{
    /// <summary>Reads a layout and lets the venue be built from it.</summary>
    /// <param name="mapName">A map, "Map1", or the path of a layout file; null lets the user of the layout editor choose
    /// one.</param>
    /// <param name="isExportExcel">Only the lists are wanted, not the regions of the scene.</param>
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

    /// <summary>Writes what stands in the scene of the layout editor as the layout of a map.</summary>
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

/// <summary>The layout editor, while it is open: it has the grid that regions are drawn on.</summary>
public interface ILayoutEditor
{
    /// <summary>The regions of the grid.</summary>
    List<MeshData> Regions { get; }

    string GridLength { get; }

    string GridWidth { get; }

    /// <summary>One frame of its mouse and keys.</summary>
    void CheckOperate();

    /// <summary>Asks for a layout file; null when the user wants none.</summary>
    string? ChooseLayout();

    /// <summary>Draws other regions on the grid.</summary>
    void ShowRegions(List<MeshData> regions);
}
