/*
 * Turns a saved layout into the run-time lists, region by region: first the region itself, then
 * its move points, then its facilities. With a venue, the matching objects are created along the
 * way; without one, only the lists are filled. Text fields are parsed here, so later code works
 * with vectors and rotations.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Fills the current map's lists from a layout and creates its objects in the venue.</summary>
/// <param name="venue">Null to fill the lists only.</param>
sealed class LayoutReader(DataManager data, MapDetails map, ModelManager? venue)
{
    /// <summary>
    /// With a venue, the map passed in must be the one in data.MapDetails, because facilities add
    /// their points there through DataManager.AddPoint.
    /// </summary>
    public MapDetails Read(MapInfo layout)
    {
        foreach (var region in layout.SaveRegionInfo) Read(region);
        return map;
    }

    void Read(RegionSaveInfo region)
    {
        (region.Look ? map.LockRegionInfo : map.UnlockRegionInfo).Add(new RegionInfo(region));
        venue?.CreatRegion(region);

        // Facilities add their own points to this list, so it must exist before they are created.
        map.MovePointDetails.Add(region.RegionName, [.. region.MovePointData.Select(Point)]);

        var items = new List<ItemDetails>();
        // Items with a RelationID belong to another item, such as a seat to its table, and are
        // neither listed nor created here.
        foreach (var item in region.MapItemData.Where(item => string.IsNullOrEmpty(item.RelationID)))
        {
            items.Add(Facility(item, region.RegionName));
            // Level 0 means not yet bought: the facility is listed but gets no object.
            if (item.ModelLevel != 0) venue?.CreatItem(item, doAnim: true, region.RegionName, region.Look, true);
        }
        map.MapItemDetails.Add(region.RegionName, data.SortMapItem(items));
    }

    ItemDetails Point(ItemInfo point)
    {
        var shift = ModelManager.GetMapShiftPos();
        // AddPoint subtracts the same shift, so its duplicate check compares like with like.
        var places = Array.ConvertAll(LayoutText.ParsePositions(point.StartPosition), place => place - shift);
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
