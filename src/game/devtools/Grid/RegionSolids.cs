using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Turns a grid's regions into solid objects.</summary>
public static class RegionSolids
{
    /// <summary>
    /// One holder for each region. Its first child has the cells, and its second is named after the region's rank. A regular
    /// region collides as one box, any other cell by cell.
    /// </summary>
    public static List<SceneObject> CreateGameMesh(this SaveMeshData grid) =>
        [.. grid.meshDataList.Where(region => region.areaMeshData.Count > 0)
            .Select(region => CreateHolder(region, grid.Parse(grid.parentVec)))];

    /// <summary>The rank of the holder with that name, or −1.</summary>
    public static int GetDataLevel(this List<SceneObject> holders, string areaName) =>
        holders.Find(holder => holder.Name == areaName)?.Transform.Child(1).Name.ToInt() ?? -1;

    static SceneObject CreateHolder(MeshData region, Vector3 origin)
    {
        var cells = region.areaMeshData.ConvertAll(cell => origin + new Vector3(cell.x, cell.y, cell.z));
        var bounds = new Box(cells.Aggregate(Vector3.Min), cells.Aggregate(Vector3.Max));
        var holder = new SceneObject(region.saveName);
        holder.Transform.Position = bounds.Center;
        var body = new SceneObject(region.saveName, holder.Transform);
        _ = new SceneObject(region.levelId, holder.Transform);
        if (region.isRule) body.Add<BoxCollider>().Size = bounds.Size + Vector3.One;
        foreach (var position in cells)
        {
            var cell = AssetManager.Instance.Find<Template>("grid_cell")!.Create(body.Transform);
            cell.Transform.Position = position;
            if (!region.isRule) cell.Add<MeshCollider>();
        }
        return holder;
    }
}
