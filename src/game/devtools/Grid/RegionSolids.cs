using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Turns a grid's regions into solid objects. The game does not use it.</summary>
public static class RegionSolids
{
    /// <summary>
    /// One holder for each region. Its first child has the mesh of the cells, and its second is named after the region's rank. A
    /// rectangular region collides as one box, any other as its mesh.
    /// </summary>
    public static List<SceneObject> CreateGameMesh(this SaveMeshData grid) =>
        [.. grid.meshDataList.Where(region => region.areaMeshData.Count > 0)
            .Select(region => CreateHolder(region, grid.Parse(grid.parentVec)))];

    /// <summary>The rank of the holder with that name, or −1.</summary>
    public static int GetDataLevel(this List<SceneObject> holders, string areaName) =>
        holders.Find(holder => holder.Name == areaName)?.Transform.Child(1).Name.ToInt() ?? -1;

    static SceneObject CreateHolder(MeshData region, Vector3 origin)
    {
        var cells = region.areaMeshData.ConvertAll(cell => new Vector3(cell.x, cell.y, cell.z));
        var bounds = new Box(cells.Aggregate(Vector3.Min), cells.Aggregate(Vector3.Max));
        var holder = new SceneObject(region.saveName);
        holder.Transform.Position = origin + bounds.Center;
        var body = new SceneObject(region.saveName, holder.Transform);
        _ = new SceneObject(region.levelId, holder.Transform);

        var mesh = new CellMesh();
        foreach (var cell in cells) mesh.Add(cell - bounds.Center, 1, 1, Color.White);
        mesh.ShowIn(body.Add<MeshRenderer>());
        if (region.isRule) body.Add<BoxCollider>().Size = bounds.Size + Vector3.One;
        else body.Add<MeshCollider>();
        return holder;
    }
}
