using Quarnel.Rules;

namespace Quarnel;

/// <summary>Fills the current map's lists from a layout and creates its objects in the venue.</summary>
/// <param name="editor">Set when the layout is opened for editing; the grid and the move points are then shown too.</param>
/// <param name="hasRegions">Whether regions get their boxes in the scene.</param>
sealed class LayoutReader(DataManager data, ILayoutEditor? editor, bool hasRegions)
{
    readonly MapDetails map = data.MapDetails;

    public void Read(MapInfo layout)
    {
        foreach (var region in layout.SaveRegionInfo) Read(region);
        editor?.ShowRegions([.. layout.SaveRegionInfo.Select(region => new MeshData
        {
            saveName = region.RegionName,
            levelId = region.RegionLevel.ToString(),
            areaMeshData = region.AreaMeshData,
        })]);
    }

    void Read(RegionSaveInfo region)
    {
        (region.Look ? map.LockRegionInfo : map.UnlockRegionInfo).Add(new RegionInfo(region));
        if (hasRegions) ModelManager.Instance.CreatRegion(region);

        // Facilities add their own points to this list, so it must exist before they are created.
        map.MovePointDetails.Add(region.RegionName, [.. region.MovePointData.Select(Point)]);
        if (editor != null)
            foreach (var point in region.MovePointData)
                ModelManager.Instance.CreatItem(point, true, region.RegionName, false, true);

        var items = new List<ItemDetails>();
        foreach (var item in region.MapItemData.Where(item => string.IsNullOrEmpty(item.RelationID)))
        {
            items.Add(Facility(item, region.RegionName));
            if (item.ModelLevel != 0) ModelManager.Instance.CreatItem(item, true, region.RegionName, region.Look, true);
        }
        map.MapItemDetails.Add(region.RegionName, data.SortMapItem(items));
    }

    ItemDetails Point(ItemInfo point)
    {
        var places = Array.ConvertAll(LayoutText.ParsePositions(point.StartPosition), place => place - ModelManager.GetMapShiftPos());
        return new()
        {
            ModelType = point.ModelType - ItemInfo.MovePoint,
            ModelKeyID = point.ModelKeyID,
            ModelLevel = point.ModelLevel,
            StartPosition = places,
            StartRotation = LayoutText.Rotation(point.StartRotation),
            StartScale = LayoutText.Vector(point.StartScale),
            RegionName = point.RegionName ?? "",
            RelationID = point.RelationID ?? "",
            ZoneAndFloor = data.GetPointZoneAndFloor(places[0]),
        };
    }

    static ItemDetails Facility(ItemInfo item, string regionName) => new()
    {
        ModelType = item.ModelType,
        ItemID = item.ModelLevel != 0 ? item.ItemID : MapTables.Level(item.ModelKeyID, 1).Int("item_id"),
        ModelKeyID = item.ModelKeyID,
        ModelLevel = item.ModelLevel,
        FunctionType = MapTables.Model(item.ModelType).Int("type"),
        StartPosition = LayoutText.ParsePositions(item.StartPosition),
        StartRotation = LayoutText.Rotation(item.StartRotation),
        StartScale = LayoutText.Vector(item.StartScale),
        RegionName = regionName,
    };
}
