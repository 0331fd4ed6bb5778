using Quarnel.Rules;

namespace Quarnel;

/// <summary>Things of a layout that belong to another one, as a chair belongs to its table.</summary>
public sealed partial class DataManager
{
    /// <summary>Where people sit on things of these kinds; on all others at a table.</summary>
    static readonly Dictionary<string, NPCPointType> seats = new()
    {
        ["VQ1_G_gaojiaodeng"] = NPCPointType.BarChairPoint,
        ["VQ2_K_diannaoyi"] = NPCPointType.ComputerChairPoint,
    };

    /// <summary>Puts everything into the venue that belongs to a thing, at the level of that thing.</summary>
    /// <param name="addMovePoint">People may use it.</param>
    /// <param name="isLock">It stays hidden until its region opens.</param>
    /// <param name="doAnim">Without smoke and bounce.</param>
    public void GetRelationItem(ItemInfo itemInfo, bool addMovePoint, bool isLock, bool doAnim)
    {
        var key = LayoutText.RelationKey(LayoutText.Vector(itemInfo.StartPosition));
        foreach (var region in mapInfo.SaveRegionInfo.Where(region => region.RegionName == itemInfo.RegionName))
        {
            foreach (var item in region.MapItemData.Where(item => item.RelationID == key))
            {
                Follow(item, itemInfo.ModelLevel);
                var made = ModelManager.Instance.CreatItem(item, doAnim, region.RegionName, isLock, addMovePoint);
                if (!addMovePoint || made?.Get<Model>() is not { } model) continue;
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

    /// <summary>Gives a thing the model of another level; the first one where it has none for that.</summary>
    static void Follow(ItemInfo item, int level)
    {
        if (item.ModelLevel == level) return;
        item.ModelLevel = level;
        var row = MapTables.Level(item.ModelKeyID, Math.Max(level, 1)) ?? MapTables.Level(item.ModelKeyID, 1);
        item.ModelType = row.Int("model_id");
    }
}
