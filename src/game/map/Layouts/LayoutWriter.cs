using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Builds a layout from the objects in the layout editor's scene.</summary>
sealed class LayoutWriter
{
    /// <summary>Maximum distance between an item and its owner.</summary>
    const float MaxOwnerDistance = 4;

    /// <summary>Values of the "type" column of "Model": a seat belongs to a table.</summary>
    const int Seat = 5, Table = 4;

    const string Barrier = "VQ1_TC_langani";

    /// <summary>The item id of a facility that never has to be bought.</summary>
    const int FreeItemId = 1030601;

    readonly MapInfo layout = new();

    public LayoutWriter(string mapId, IEnumerable<MeshData> grid)
    {
        var drawn = grid.Where(region => region.saveName != RegionSaveInfo.Other).Select(region => Region(mapId, region));
        layout.SaveRegionInfo = [.. drawn, new() { RegionName = RegionSaveInfo.Other }];
    }

    /// <summary>Returns null if an item that needs an owner has nothing near it.</summary>
    public MapInfo? Write(SceneObject parent)
    {
        foreach (var child in parent.Transform.Children)
        {
            if (child.Object.Get<Model>() is not { } model) continue;
            var isPoint = child.Object.Tag == ModelConfig.EditorTagMovePoint;
            var item = isPoint ? Point(model) : Facility(model);
            if (OwnerTest(model, isPoint) is { } isOwner)
            {
                var near = parent.World.Service<Physics>().OverlapSphere(child.Position, MaxOwnerDistance);
                if (near.Count == 0) return null;
                item.RelationID = Nearest(near, isOwner, child.LocalPosition) is { } owner ? LayoutText.RelationKey(owner) : "";
                LogUtil_qbt.LogInfo($"{child.LocalPosition}   {item.RelationID}");
            }
            item.StartPosition = LayoutText.FormatPosition(child.LocalPosition);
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
        // A facility placed at its last level is saved as not yet bought.
        if (MapTables.Level(item.ModelKeyID, item.ModelLevel + 1).Int("model_id") == 0)
            (item.ModelType, item.ModelLevel) = (MapTables.Level(item.ModelKeyID, 1).Int("model_id"), 0);
        if (item.ItemID == FreeItemId) item.ModelLevel = 1;
        return item;
    }

    /// <summary>A predicate for the possible owners of an item; null if the item has no owner.</summary>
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
