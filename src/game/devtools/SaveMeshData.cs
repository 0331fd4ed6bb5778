using System.Globalization;
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The regions of a map as they were drawn on the grid. The fields have the names and the order that they have in the file.
/// </summary>
public sealed class SaveMeshData
{
    public string mapId = "0";

    /// <summary>Where the grid lies, "(0,0,0)".</summary>
    public string parentVec = "(0,0,0)";

    public List<MeshData> meshDataList = [];

    public void Init()
    {
        meshDataList = [];
        LogUtil_qbt.LogInfo("yyyyyyyyyyyyyyyyyyy   mapID:" + mapId);
    }

    /// <summary>Adds a region in place of those of its name.</summary>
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

/// <summary>A region of the grid.</summary>
public sealed class MeshData
{
    public string saveName = "";

    /// <summary>A whole number: which region comes first.</summary>
    public string levelId = "0";

    /// <summary>A plain rectangle.</summary>
    public bool isRule = true;

    /// <summary>Its squares, in the order in which they were chosen.</summary>
    public List<AreaMeshData> areaMeshData = [];

    public void AddAreaMeshData(AreaMeshData cell) => areaMeshData.Add(cell);

    public void ClearList() => areaMeshData.Clear();
}
