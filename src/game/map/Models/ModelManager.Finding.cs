using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Finds facilities by id. A facility id names an area and an index (<see cref="FacilityIds"/>); a relation id encodes a position
/// (<see cref="LayoutText.RelationKey"/>).
/// </summary>
public sealed partial class ModelManager
{
    static MapDetails Details => DataManager.Instance.MapDetails;

    /// <summary>The item id of the unlocked facility with that relation id, or 0. The game does not use it.</summary>
    public int GetModelItemID(int relationID) => Details.UnlockRegionInfo
        .SelectMany(region => Details.MapItemDetails.GetValueOrDefault(region.RegionName) ?? [])
        .LastOrDefault(item => KeyOf(item) == relationID.ToString())?.ItemID ?? 0;

    /// <summary>A facility's position in layout coordinates. The game does not use it.</summary>
    public Vector3 GetModelPosition(int sceneAreaFacilityID) => FindItem(sceneAreaFacilityID)?.StartPosition[0] ?? default;

    /// <summary>A facility's model; null while it is hidden.</summary>
    public SceneObject? GetModelBySceneAreaFacilityID(int sceneAreaFacilityID) => FindItem(sceneAreaFacilityID) is { } item
        ? Facilities(item.RegionName).FirstOrDefault(model => model.StartPosition == item.StartPosition[0])?.Object : null;

    /// <summary>Where a guest of a facility stands.</summary>
    public SceneObject? GetNextPointBySceneAreaFacilityID(int sceneAreaFacilityID) =>
        GetModelBySceneAreaFacilityID(sceneAreaFacilityID)?.Transform.Children.LastOrDefault()?.Object;

    public int GetSceneAreaFacilityID(Transform modelTransform, string regionName) =>
        modelTransform.Object.Get<Model>() is { } model
            ? FacilityId(regionName, model.RegionName, item => item.StartPosition[0] == model.StartPosition)
            : 0;

    public int GetSceneAreaFacilityID(ItemDetails itemDetails) =>
        FacilityId(itemDetails.RegionName, itemDetails.RegionName, item => item.StartPosition[0] == itemDetails.StartPosition[0]);

    public int GetSceneAreaFacilityID(int relationID, int regionId)
    {
        var area = Tables.Row("SceneArea", regionId).Text("area_id");
        var index = IndexOf(area, item => KeyOf(item) == relationID.ToString());
        return index < 0 ? 0 : FacilityIds.Of(regionId, index);
    }

    /// <summary>
    /// Upgrades a facility of the selling area and its counterpart in the order area. The game does not use it.
    /// </summary>
    public void BuyOrderAreaModel(int sceneAreaFacilityID, int level)
    {
        var index = sceneAreaFacilityID - FacilityIds.Of(MapTables.Area(SpecialAreaName()).Int("id"), index: 0);
        foreach (var area in (string[])[SpecialAreaName(), MapTraits.Current.OrderArea])
            if (Details.MapItemDetails.GetValueOrDefault(area)?.ElementAtOrDefault(index) is { } item)
                DataManager.Instance.GetModelUpgradeID(item, upgrade: true, level, doAnim: false);
    }

    /// <summary>The order area shares its facility ids with the selling area.</summary>
    int FacilityId(string regionName, string owner, Predicate<ItemDetails> matches)
    {
        var index = IndexOf(regionName, matches);
        var area = MapTables.Area(IsOrderArea(owner) ? SpecialAreaName() : regionName);
        return index < 0 ? 0 : FacilityIds.Of(area.Int("id"), index);
    }

    static int IndexOf(string regionName, Predicate<ItemDetails> matches) =>
        Details.MapItemDetails.GetValueOrDefault(regionName)?.FindLastIndex(matches) ?? -1;

    static ItemDetails? FindItem(int facility)
    {
        var region = Tables.Row("SceneAreaFacility", facility).Int("regionId");
        return Tables.Row("SceneArea", region)?.GetValue("area_id") is { } area
            ? Details.MapItemDetails.GetValueOrDefault(area)?.ElementAtOrDefault(FacilityIds.IndexOf(facility)) : null;
    }

    static string KeyOf(ItemDetails item) => LayoutText.RelationKey(item.StartPosition[0]);
}
