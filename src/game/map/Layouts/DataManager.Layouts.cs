using Quarnel.Engine;

namespace Quarnel;

/// <summary>Loading and saving layouts.</summary>
public sealed partial class DataManager
{
    /// <summary>Reads a layout and builds the venue from it.</summary>
    /// <param name="mapName">A map, "Map1", or the path of a layout file.</param>
    /// <param name="isExportExcel">Only return the layout's lists, and leave the venue and the current lists alone.</param>
    public MapDetails LoadMapItemData(string mapName, bool isExportExcel)
    {
        LogUtil_qbt.LogInfo("打开的文件路径：" + mapName);
        var layout = FileSystemManager.GetInstance().GetMapData(mapName);
        if (isExportExcel) return new LayoutReader(this, new MapDetails(), venue: null).Read(layout);
        mapInfo = layout;
        MapDetails = new();
        new LayoutReader(this, MapDetails, ModelManager.Instance).Read(layout);
        ModelManager.Instance.LoadingMapFinish(mapName);
        return MapDetails;
    }

    /// <summary>Saves the objects in the layout editor's scene as a map's layout. Returns false if no file was written.</summary>
    public bool SaveMapItemData(SceneObject parent, string mapName, List<MeshData> regions, int gridLength, int gridWidth)
    {
        if (new LayoutWriter(mapName, regions).Write(parent) is not { } layout) return false;
        layout.MapMeshLength = $"{gridLength}";
        layout.MapMeshWidth = $"{gridWidth}";
        var isSaved = FileSystemManager.GetInstance().SerializeObjectToJson(layout, "Map" + mapName);
        LogUtil_qbt.LogInfo($"----- {mapName} Save {(isSaved ? "Success" : "Error")}-----");
        return isSaved;
    }
}
