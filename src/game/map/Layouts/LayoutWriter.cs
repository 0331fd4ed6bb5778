using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Makes a layout out of the things that stand in the scene of the layout editor.</summary>
sealed class LayoutWriter
{
    /// <summary>How far a thing may stand from the one that it belongs to.</summary>
    const float Reach = 4;

    /// <summary>The kinds of "Model" that belong to another, and that others belong to.</summary>
    const int Seat = 5, Table = 4;

    const string Barrier = "VQ1_TC_langani";

    /// <summary>A facility that always stands there from the start.</summary>
    const int AlwaysThere = 1030601;

    readonly MapInfo layout = new();

    public LayoutWriter(string mapId, IEnumerable<MeshData> grid)
    {
        var drawn = grid.Where(region => region.saveName != RegionSaveInfo.Other).Select(region => Region(mapId, region));
        layout.SaveRegionInfo = [.. drawn, new() { RegionName = RegionSaveInfo.Other }];
    }

    /// <summary>Null when a thing that must belong to another stands all alone.</summary>
    public MapInfo? Write(SceneObject parent)
    {
        foreach (var child in parent.Transform.Children)
        {
            if (child.Object.Get<Model>() is not { } model) continue;
            var isPoint = child.Object.Tag == ModelConfig.EditorTagMovePoint;
            var item = isPoint ? Point(model) : Facility(model);
            if (OwnerTest(model, isPoint) is { } isOwner)
            {
                var near = parent.World.Service<Physics>().OverlapSphere(child.Position, Reach);
                if (near.Count == 0) return null;
                item.RelationID = Nearest(near, isOwner, child.LocalPosition) is { } owner ? LayoutText.RelationKey(owner) : "";
                LogUtil_qbt.LogInfo($"{child.LocalPosition}   {item.RelationID}");
            }
            item.StartPosition = LayoutText.Place(child.LocalPosition);
            item.StartRotation = LayoutText.Write(child.LocalRotation);
            item.StartScale = LayoutText.Write(model.StartScale);
            item.RegionName = model.RegionName;
            foreach (var region in RegionsOf(item, child.LocalPosition))
                (isPoint ? region.MovePointData : region.MapItemData).Add(item);
        }
        return layout;
    }

    static RegionSaveInfo Region(string mapId, MeshData region)
    {
        var area = GlobalDataManater.Tables.Rows("SceneArea", "area_id", region.saveName)
            .FirstOrDefault(area => area.GetValue("scene_id") == mapId);
        return new()
        {
            RegionName = region.saveName,
            RegionLevel = region.levelId.ToInt(),
            AreaMeshData = region.areaMeshData,
            Look = region.saveName is not ("manager_area" or "storehouse")
                && GlobalDataManater.Tables.Row("SceneAreaNumber", area.Int("id")).Int("open_type") == 1,
            ShowLevel = area.Int("show_level"),
        };
    }

    static ItemInfo Point(Model model) => new()
    {
        ModelType = model.ModelType,
        ItemID = model.ItemID,
        ModelKeyID = model.ModelKeyID,
        ModelLevel = model.ModelLevel,
    };

    static ItemInfo Facility(Model model)
    {
        var level = MapTables.Level(model.ItemID);
        var item = new ItemInfo
        {
            ModelType = model.ModelType,
            ItemID = model.ItemID,
            ModelKeyID = level.Int("list_id"),
            ModelLevel = level.Int("lv"),
        };
        // One that stands at its last level waits to be bought.
        if (MapTables.Level(item.ModelKeyID, item.ModelLevel + 1).Int("model_id") == 0)
            (item.ModelType, item.ModelLevel) = (MapTables.Level(item.ModelKeyID, 1).Int("model_id"), 0);
        if (item.ItemID == AlwaysThere) item.ModelLevel = 1;
        return item;
    }

    /// <summary>Tells what a thing can belong to; null when it belongs to none.</summary>
    static Func<Model, bool>? OwnerTest(Model model, bool isPoint)
    {
        const int CarCheckIn = ItemInfo.MovePoint + (int)NPCPointType.CarCheckInPoint;
        if (isPoint) return model.ModelType == CarCheckIn ? other => other.Kind == Barrier : null;
        return MapTables.Model(model.ModelType).Int("type") == Seat
            ? other => MapTables.Model(other.ModelType).Int("type") == Table : null;
    }

    static Vector3? Nearest(List<Collider> near, Func<Model, bool> isOwner, Vector3 place) => near
        .Select(collider => collider.Get<Model>()).Where(model => model != null && isOwner(model))
        .MinBy(model => Vector3.DistanceSquared(model!.Transform.LocalPosition, place))?.Transform.LocalPosition;

    IEnumerable<RegionSaveInfo> RegionsOf(ItemInfo item, Vector3 place)
    {
        var regions = layout.SaveRegionInfo.FindAll(region => string.IsNullOrEmpty(item.RegionName)
            ? region.AreaMeshData.Exists(cell => cell.x == (int)place.X && cell.z == (int)place.Z)
            : region.RegionName == item.RegionName);
        return regions.Count > 0 ? regions : [layout.SaveRegionInfo[^1]];
    }
}
