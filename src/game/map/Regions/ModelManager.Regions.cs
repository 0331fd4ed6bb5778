using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>How regions are shown: locked, being built, open, closed for the night, taken, dirty.</summary>
public sealed partial class ModelManager
{
    readonly Dictionary<string, SceneObject> regionBoxes = [];
    RegionArt art = null!;
    SceneObject[] storehouse = [];

    /// <summary>"Open" or "Close" as the bar of the hotel was last told, for the moment when it is built.</summary>
    public string isBarRegionOpen { get; private set; } = "";

    /// <summary>How far layouts lie off the places in the world.</summary>
    public static Vector3 GetMapShiftPos() => MapTraits.Current.Shift;

    /// <summary>The path below "AllItem" of what shows the states of regions.</summary>
    public string GetCurMapRoofPath(string curMapId)
    {
        var path = MapTraits.Current.Roofs;
        if (path == "") LogUtil_qbt.LogError("未找到对应屋顶路径 CurMapId  = " + curMapId);
        return path;
    }

    public void ChangeRegionBuildType(string regionName, RegionBuildType regionBuildType) =>
        art.ShowSite(regionName, regionBuildType);

    /// <summary>The building site of a region in one of its states, shown or not; null when the map has none.</summary>
    public SceneObject? GetRegionBuildTypeGameObject(string regionName, RegionBuildType regionBuildType) =>
        art.Site(regionName, regionBuildType);

    /// <inheritdoc cref="GetRegionBuildTypeGameObject"/>
    public SceneObject? GetRegionBuildTypeObject(string regionName, RegionBuildType regionBuildType) =>
        art.Site(regionName, regionBuildType);

    /// <param name="isRegionOpen">"Open" or "Close"; anything else takes both signs away.</param>
    public void ChangeRegionOpenType(string regionName, string isRegionOpen) => art.ShowOpening(regionName, isRegionOpen);

    public void ChangeRegionCheckInType(string regionName, bool checkIn) => art.ShowGuests(regionName, checkIn);

    public bool ChangeRegionCleanType(string regionName, bool isDirty) => art.ShowDirt(regionName, isDirty);

    /// <summary>Shows a region that has just been opened, with all that stands in it.</summary>
    public void ShowRegionColliderAndItem(string regionName)
    {
        regionBoxes.GetValueOrDefault(regionName)?.SetActive(true);
        foreach (var model in Facilities(regionName, includeInactive: true)) model.Object.SetActive(true);
        art.Open(regionName, isBarRegionOpen);
    }

    /// <summary>What stands for a region when it is looked at: what closes it, or its box once it is open.</summary>
    public SceneObject? GetRegionColliderByName(string regionName) =>
        art.Outline(regionName) ?? regionBoxes.GetValueOrDefault(regionName);

    /// <summary>The middle of a region in the world.</summary>
    public Vector3 GetRegionCentreByName(string regionName) =>
        regionBoxes.GetValueOrDefault(regionName)?.Transform.Position ?? default;

    void ShowOpening(string regionName, bool isOpen)
    {
        var state = isOpen ? "Open" : "Close";
        if (Player.m_mapId == "1" && regionName == "bar") isBarRegionOpen = state;
        ChangeRegionOpenType(regionName, state);
    }

    /// <summary>The scene's own things belong to the storehouse and come with it.</summary>
    void ShowStorehouse()
    {
        var isOpen = Hud is { isThreeLvUnlock: true };
        foreach (var thing in storehouse) thing.SetActive(isOpen);
    }
}
