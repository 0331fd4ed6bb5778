using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Switches the scene objects that show region states: building sites, covers, signs and dirt. They are found by name under the
/// map's roof path; missing ones are ignored.
/// </summary>
sealed class RegionArt
{
    const string OpenSuffix = "_open", OpenHotelBar = "VQ_JB_kaifang";

    readonly Transform? roofs;
    readonly MapTraits map;
    readonly string mapId;
    readonly Dictionary<(string Region, string State), SceneObject> sites = [];
    readonly Dictionary<string, string> openings = [];
    readonly HashSet<string> unbuilt = [];

    public RegionArt(Transform allItem, string mapId)
    {
        this.mapId = mapId;
        map = MapTraits.Of(mapId);
        if (map.Roofs != "") roofs = allItem.Find(map.Roofs.TrimEnd('/'));
        if (roofs != null) FindSites(roofs);
    }

    /// <summary>Whether an object holds the art of all region states.</summary>
    public bool IsRoofGroup(Transform part) => part == roofs;

    /// <summary>Whether art in that group shows a built region, rather than its site, its dirt or its signs.</summary>
    public static bool IsBuilt(Transform part) => part.Name is OpenHotelBar or "OrderArea" || part.Name.EndsWith(OpenSuffix);

    /// <summary>Shows the building site of one state and hides the others.</summary>
    public void ShowSite(string region, RegionBuildType shown)
    {
        foreach (var state in Enum.GetValues<RegionBuildType>()) Site(region, state)?.SetActive(state == shown);
        if (shown == RegionBuildType.Null) unbuilt.Remove(region);
        else unbuilt.Add(region);
        ShowSigns(region);
    }

    public SceneObject? Site(string region, RegionBuildType state) => sites.GetValueOrDefault((region, state.ToString()));

    /// <param name="state">"Open" or "Close"; any other value hides both signs.</param>
    public void ShowOpening(string region, string state)
    {
        openings[region] = state;
        ShowSigns(region);
    }

    public void ShowGuests(string region, bool areThere)
    {
        foreach (var mark in Children("RegionCheckInType"))
            if (mark.Name == region)
                mark.Object.SetActive(areThere);
    }

    /// <summary>Returns false if the region has no art for dirt.</summary>
    public bool ShowDirt(string region, bool isDirty)
    {
        if (!map.HasRoomArt || Find(region) is not { } dirt) return false;
        dirt.SetActive(isDirty);
        return true;
    }

    /// <summary>Removes a region's cover.</summary>
    /// <param name="opening">The state for <see cref="ShowOpening"/>, for a region that had no sign while locked.</param>
    public void Open(string region, string opening)
    {
        Wall(region)?.SetActive(false);
        if (mapId == Define.HotelMapID && region == "bar")
        {
            Find(OpenHotelBar)?.SetActive(true);
            ShowOpening(region, opening);
        }
        else if (map.HasRoomArt)
        {
            Find(region + OpenSuffix)?.SetActive(true);
        }
    }

    /// <summary>The cover that represents a locked region; null if the region is open or has none.</summary>
    public SceneObject? Outline(string region) =>
        RoofWall.Of(mapId, region) is { IsOutline: true } && Wall(region) is { IsActive: true } wall ? wall : null;

    public Transform? OrderArea => roofs?.Find("OrderArea");

    public SceneObject? Find(string path) => roofs?.Find(path)?.Object;

    /// <summary>A region shows its opening hours only once it is built.</summary>
    void ShowSigns(string region)
    {
        var state = unbuilt.Contains(region) ? null : openings.GetValueOrDefault(region);
        foreach (var sign in Children("RegionOpenTips"))
            if (sign.Name.Split('|') is [var name, var meaning, ..] && name == region)
                sign.Object.SetActive(meaning == state);
    }

    SceneObject? Wall(string region) => RoofWall.Of(mapId, region) is { } wall ? Find(wall.Name) : null;

    IEnumerable<Transform> Children(string group) => roofs?.Find(group)?.Children ?? [];

    /// <summary>Caches the building sites, which are looked up often.</summary>
    void FindSites(Transform place)
    {
        foreach (var child in place.Children)
        {
            if (child.Name.Split('|') is [var region, var state, ..] && Enum.IsDefined(typeof(RegionBuildType), state))
                sites[(region, state)] = child.Object;
            FindSites(child);
        }
    }
}
