/*
 * Looks up, by map id and region name, the object that hides a region while it is locked.
 * RegionArt finds that object under the map's roof path and switches it off when the region opens.
 * While the object is still active and IsOutline is set, RegionArt also hands it out as the
 * region's outline, which ModelManager prefers to the region's box.
 */
namespace Quarnel;

/// <summary>The object under the map's roof path that covers a locked region.</summary>
/// <param name="IsOutline">Whether it represents the locked region as a camera target and for highlights.</param>
public readonly record struct RoofWall(string Name, bool IsOutline = true)
{
    /// <summary>
    /// Keys must match the map id and region name exactly, including case. Object numbers cannot be
    /// computed from region numbers: on map 1, triple_room_1 to triple_room_4 run from 009 down to
    /// 006. A key entered twice still compiles, and the later entry silently wins.
    /// </summary>
    static readonly Dictionary<(string Map, string Region), RoofWall> walls = new()
    {
        [("1", "bar")] = new("VQ_JB_wudingqiang"),
        [("1", "room_1")] = new("VQ_K_wudingqiang001"),
        [("1", "room_2")] = new("VQ_K_wudingqiang002"),
        [("1", "double_room_1")] = new("VQ_K_wudingqiang003"),
        [("1", "double_room_2")] = new("VQ_K_wudingqiang004"),
        [("1", "double_room_3")] = new("VQ_K_wudingqiang005"),
        [("1", "triple_room_1")] = new("VQ_K_wudingqiang009"),
        [("1", "triple_room_2")] = new("VQ_K_wudingqiang008"),
        [("1", "triple_room_3")] = new("VQ_K_wudingqiang007"),
        [("1", "triple_room_4")] = new("VQ_K_wudingqiang006"),

        [("2", "local_store")] = new("VQ2_LST_wuding"),
        [("2", "rest_area")] = new("VQ2_X_wuding"),
        [("2", "luxury_triple_room_1")] = new("VQ2_QZF_qiang001"),
        [("2", "luxury_triple_room_2")] = new("VQ2_QZF_qiang002"),
        [("2", "luxury_triple_room_3")] = new("VQ2_QZF_qiang003"),
        [("2", "luxury_triple_room_4")] = new("VQ2_QZF_qiang004"),
        [("2", "luxury_double_room_1")] = new("VQ2_TF_wuding003"),
        [("2", "luxury_double_room_2")] = new("VQ2_TF_wuding006"),
        [("2", "luxury_double_room_3")] = new("VQ2_TF_wuding002"),
        [("2", "luxury_double_room_4")] = new("VQ2_TF_wuding005"),
        [("2", "luxury_double_room_5")] = new("VQ2_TF_wuding001"),
        [("2", "luxury_double_room_6")] = new("VQ2_TF_wuding004"),
        [("2", "double_room_1")] = new("VQ3_DCF_wuding001"),
        [("2", "double_room_2")] = new("VQ3_DCF_wuding002"),
        [("2", "double_room_3")] = new("VQ3_DCF_wuding003"),
        [("2", "double_room_4")] = new("VQ3_DCF_wuding004"),
        [("2", "double_room_5")] = new("VQ3_DCF_wuding005"),
        [("2", "triple_room_1")] = new("VQ3_SCF_wuding001"),
        [("2", "triple_room_2")] = new("VQ3_SCF_wuding002"),
        [("2", "triple_room_3")] = new("VQ3_SCF_wuding003"),
        [("2", "triple_room_4")] = new("VQ3_SCF_wuding004"),
        [("2", "triple_room_5")] = new("VQ3_SCF_wuding005"),
        [("2", "bar")] = new("OutDoorBar", IsOutline: false),
        [("2", "dive_area")] = new("OutDoorDiveArea", IsOutline: false),
        [("2", "surf_area")] = new("OutDoorSurfArea", IsOutline: false),

        [("101", "temperate_forest_fauna")] = new("temperate_forest_fauna_wuding", IsOutline: false),
        [("101", "Mountain_fauna")] = new("Mountain_fauna_wuding", IsOutline: false),
    };

    /// <summary>
    /// A miss gives null rather than a default RoofWall, whose Name would be null, so callers can
    /// test for a cover before searching by name. Only the region is trimmed, not the map id.
    /// </summary>
    public static RoofWall? Of(string map, string region) => walls.TryGetValue((map, region.Trim()), out var wall) ? wall : null;
}
