using Quarnel.Rules;

namespace Quarnel;

/// <summary>Layout items that belong to another item, as a chair belongs to its table.</summary>
public sealed partial class DataManager
{
    /// <summary>The point types of special seats; any other seat is a table chair.</summary>
    static readonly Dictionary<string, NPCPointType> seats = new()
    {
        ["VQ1_G_gaojiaodeng"] = NPCPointType.BarChairPoint,
        ["VQ2_K_diannaoyi"] = NPCPointType.ComputerChairPoint,
    };

    /// <summary>Creates all items that belong to an owner, at the owner's level. The game does not use it.</summary>
    /// <param name="addMovePoint">Also create their move points.</param>
    /// <param name="isLock">Keep them hidden until the region opens.</param>
    /// <param name="doAnim">Despite its name, true skips the smoke and the bounce.</param>
    public void GetRelationItem(ItemInfo itemInfo, bool addMovePoint, bool isLock, bool doAnim)
    {
        var key = LayoutText.RelationKey(LayoutText.Vector(itemInfo.StartPosition));
        foreach (var region in mapInfo.SaveRegionInfo.Where(region => region.RegionName == itemInfo.RegionName))
        {
            foreach (var item in region.MapItemData.Where(item => item.RelationID == key))
            {
                SetLevel(item, itemInfo.ModelLevel);
                var instance = ModelManager.Instance.CreatItem(item, doAnim, region.RegionName, isLock, addMovePoint);
                if (!addMovePoint || instance?.Get<Model>() is not { } model) continue;
                AddPoint(seats.GetValueOrDefault(model.Kind, NPCPointType.TableChairPoint), region.RegionName,
                    model.Transform.Position, model.Transform.Rotation, key);
                if (!doAnim) model.UpgradeItemEff(childAnim: true);
            }
            if (!addMovePoint) continue;
            foreach (var point in region.MovePointData.Where(point => point.RelationID == key))
                AddPoint(point.PointType, region.RegionName,
                    LayoutText.Vector(point.StartPosition), LayoutText.Rotation(point.StartRotation), key);
        }
    }

    /// <summary>Sets an item to the model of a level, falling back to level 1.</summary>
    static void SetLevel(ItemInfo item, int level)
    {
        if (item.ModelLevel == level) return;
        item.ModelLevel = level;
        var row = MapTables.Level(item.ModelKeyID, Math.Max(level, 1)) ?? MapTables.Level(item.ModelKeyID, 1);
        item.ModelType = row.Int("model_id");
    }
}
