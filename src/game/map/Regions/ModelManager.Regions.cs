using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

public enum RegionBuildType { Null, CanNotBuild, CanBuild, Building }

/// <summary>Shows region states: locked, under construction, open, closed for the night, occupied, dirty.</summary>
public sealed partial class ModelManager
{
    readonly Dictionary<string, SceneObject> regionBoxes = [];
    RegionArt art = null!;
    SceneObject? storeGoods;

    /// <summary>The last state ("Open" or "Close") announced for the hotel's bar, applied when the bar is built.</summary>
    public string isBarRegionOpen { get; private set; } = "";

    /// <summary>The offset of layout coordinates from world coordinates.</summary>
    public static Vector3 GetMapShiftPos() => MapTraits.Current.Shift;

    /// <summary>The path under "AllItem" of the objects that show region states. The game does not use it.</summary>
    public string GetCurMapRoofPath(string curMapId)
    {
        var path = MapTraits.Current.Roofs;
        if (path == "") LogUtil_qbt.LogError("未找到对应屋顶路径 CurMapId  = " + curMapId);
        return path;
    }

    public void ChangeRegionBuildType(string regionName, RegionBuildType regionBuildType) =>
        art.ShowSite(regionName, regionBuildType);

    /// <summary>A region's building site for one state, active or not; null if the map has none.</summary>
    public SceneObject? GetRegionBuildTypeGameObject(string regionName, RegionBuildType regionBuildType) =>
        art.Site(regionName, regionBuildType);

    /// <param name="isRegionOpen">"Open" or "Close"; any other value hides both signs.</param>
    public void ChangeRegionOpenType(string regionName, string isRegionOpen) => art.ShowOpening(regionName, isRegionOpen);

    public void ChangeRegionCheckInType(string regionName, bool checkIn) => art.ShowGuests(regionName, checkIn);

    public bool ChangeRegionCleanType(string regionName, bool isDirty) => art.ShowDirt(regionName, isDirty);

    /// <summary>Activates a newly opened region and its facilities.</summary>
    public void ShowRegionColliderAndItem(string regionName)
    {
        foreach (var model in Facilities(regionName, includeInactive: true)) model.Object.SetActive(true);
        art.Open(regionName, isBarRegionOpen);
    }

    /// <summary>The object that represents a region for the camera: its cover while locked, otherwise its box.</summary>
    public SceneObject? GetRegionColliderByName(string regionName) =>
        art.Outline(regionName) ?? regionBoxes.GetValueOrDefault(regionName);

    /// <summary>The center of a region in world coordinates.</summary>
    public Vector3 GetRegionCentreByName(string regionName) =>
        regionBoxes.GetValueOrDefault(regionName)?.Transform.Position ?? default;

    void ShowOpening(string regionName, bool isOpen)
    {
        var state = isOpen ? "Open" : "Close";
        if (Player.m_mapId == Define.HotelMapID && regionName == "bar") isBarRegionOpen = state;
        ChangeRegionOpenType(regionName, state);
    }

    /// <summary>Shows the goods in the storehouse once it is unlocked.</summary>
    void ShowStoreGoods() => storeGoods?.SetActive(Hud is { isThreeLvUnlock: true });
}
