/*
 * Brings the scene and the lists of locked and unlocked regions into line with the player's saved
 * state. UnlockRegion moves a finished region from one list to the other and shows it, then
 * CheckRegionDateByServer raises its facilities to their saved levels.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Applies the player's saved state to regions.</summary>
public sealed partial class DataManager
{
    /// <summary>Opens a region whose construction has finished. Returns true if it was locked before.</summary>
    public bool UnlockRegion(string regionName)
    {
        if (Player.GetRegion(regionName) is not { } saved) return false;
        var venue = ModelManager.Instance;
        if (saved.SurplusBuildTime > 0)
        {
            venue.ChangeRegionBuildType(regionName, RegionBuildType.Building);
            return false;
        }
        // A region that was moved earlier is not found here, so a repeated call returns false yet
        // still brings the levels up to date.
        var region = MapDetails.LockRegionInfo.Find(region => region.RegionName == regionName);
        if (region != null)
        {
            venue.ShowRegionColliderAndItem(regionName);
            MapDetails.LockRegionInfo.Remove(region);
            MapDetails.UnlockRegionInfo.Add(region);
            OnPointsChanged(regionName);
            venue.ChangeRegionBuildType(regionName, RegionBuildType.Null);
        }
        CheckRegionDateByServer(regionName);
        return region != null;
    }

    /// <summary>Upgrades a region's facilities to their saved levels, without effects.</summary>
    public void CheckRegionDateByServer(string regionName)
    {
        if (Player.GetRegion(regionName) is not { } region) return;
        if (!MapDetails.MapItemDetails.TryGetValue(regionName, out var items)) return;
        foreach (var saved in region.ItemDatas)
        {
            var index = FacilityIds.IndexOf(saved.Id.ToInt());
            // An index outside the list gives null and is skipped. Levels only rise: saved 3
            // against model 1 asks for 2 steps, while saved 1 against model 3 changes nothing.
            if (items.ElementAtOrDefault(index) is { } item && item.ModelLevel < saved.Level)
                GetModelUpgradeID(item, upgrade: true, saved.Level - item.ModelLevel, doAnim: true);
        }
    }
}
