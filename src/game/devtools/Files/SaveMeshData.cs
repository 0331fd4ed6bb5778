using System.Globalization;
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The regions of a map as drawn on the editor's grid. Field names and order match the file format.</summary>
public sealed class SaveMeshData
{
    public string mapId = "0";

    /// <summary>The grid's origin, as "(x,y,z)".</summary>
    public string parentVec = "(0,0,0)";

    public List<MeshData> meshDataList = [];

    public void Init()
    {
        meshDataList = [];
        LogUtil_qbt.LogInfo("yyyyyyyyyyyyyyyyyyy   mapID:" + mapId);
    }

    /// <summary>Adds a region, replacing any with the same name.</summary>
    public void AddSaveAreaMeshData(MeshData data, Vector3 vec)
    {
        LogUtil_qbt.LogInfo("当前的名字为：" + data.saveName);
        for (var same = meshDataList.RemoveAll(region => region.saveName == data.saveName); same > 0; same--)
            LogUtil_qbt.LogInfo("删除同名链表！！！");
        meshDataList.Add(data);
        parentVec = string.Create(CultureInfo.InvariantCulture, $"({vec.X:G7},{vec.Y:G7},{vec.Z:G7})");
        LogUtil_qbt.LogInfo($"当前保存链表的数量为：{meshDataList.Count}  坐标位置：{parentVec}");
    }

    public Vector3 Parse(string name) => LayoutText.Vector(name.Trim('(', ')'));

    public void OnDestroyList() => meshDataList.Clear();
}

public sealed class MeshData
{
    public string saveName = "";

    /// <summary>The region's sort order, an integer.</summary>
    public string levelId = "0";

    /// <summary>Whether the region is a plain rectangle.</summary>
    public bool isRule = true;

    /// <summary>The region's cells in the order in which they were selected.</summary>
    public List<AreaMeshData> areaMeshData = [];

    public void AddAreaMeshData(AreaMeshData cell) => areaMeshData.Add(cell);

    public void ClearList() => areaMeshData.Clear();
}
