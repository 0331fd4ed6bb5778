using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Finds facilities by their numbers. A facility id is the row of its area in "SceneArea" × 100 and its place among the
/// facilities there; a relation id is where it stands, as <see cref="LayoutText.RelationKey"/> writes it.
/// </summary>
public sealed partial class ModelManager
{
    static MapDetails Map => DataManager.Instance.MapDetails;

    /// <summary>The item of the open facility with that relation id; 0 when there is none.</summary>
    public int GetModelItemID(int relationID) => Map.UnlockRegionInfo
        .SelectMany(region => Map.MapItemDetails.GetValueOrDefault(region.RegionName) ?? [])
        .LastOrDefault(item => KeyOf(item) == relationID.ToString())?.ItemID ?? 0;

    /// <summary>Where a facility stands, as the layout says.</summary>
    public Vector3 GetModelPosition(int sceneAreaFacilityID) => FindItem(sceneAreaFacilityID)?.StartPosition[0] ?? default;

    /// <summary>The model of a facility; null while it is not seen.</summary>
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
        var area = Tables.Row("SceneArea", regionId)?.GetValue("area_id") ?? "";
        var place = PlaceOf(area, item => KeyOf(item) == relationID.ToString());
        return place < 0 ? 0 : regionId * 100 + place;
    }

    /// <summary>Raises a facility of the area that sells, and the one of the order area that goes with it.</summary>
    public void BuyOrderAreaModel(int sceneAreaFacilityID, int level)
    {
        var place = sceneAreaFacilityID - MapTables.Area(SpecialAreaName()).Int("id") * 100;
        foreach (var area in (string[])[SpecialAreaName(), MapTraits.Current.OrderArea])
            if (Map.MapItemDetails.GetValueOrDefault(area)?.ElementAtOrDefault(place) is { } item)
                DataManager.Instance.GetModelUpgradeID(item, upgrade: true, level, doAnim: false);
    }

    /// <summary>What is made in the kitchen is sold in the restaurant, so both count as the same facilities.</summary>
    int FacilityId(string regionName, string owner, Predicate<ItemDetails> isIt)
    {
        var place = PlaceOf(regionName, isIt);
        return place < 0 ? 0 : MapTables.Area(IsOrderArea(owner) ? SpecialAreaName() : regionName).Int("id") * 100 + place;
    }

    static int PlaceOf(string regionName, Predicate<ItemDetails> isIt) =>
        Map.MapItemDetails.GetValueOrDefault(regionName)?.FindLastIndex(isIt) ?? -1;

    static ItemDetails? FindItem(int facility)
    {
        var region = Tables.Row("SceneAreaFacility", facility).Int("regionId");
        return Tables.Row("SceneArea", region)?.GetValue("area_id") is { } area
            ? Map.MapItemDetails.GetValueOrDefault(area)?.ElementAtOrDefault(facility - region * 100) : null;
    }

    static string KeyOf(ItemDetails item) => LayoutText.RelationKey(item.StartPosition[0]);
}
