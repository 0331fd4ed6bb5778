/*
 * Picks the height of a region's box from the map id and the kind that AreaName.KindOf returns for
 * the trimmed region name; pairs not listed get Ground.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The heights of region boxes, for upper floors and sunken areas.</summary>
public static class RegionHeight
{
    const float Ground = 0.5f;

    /// <summary>
    /// The same kind differs by map: double_room gives 4.6 on map 1, 13.12 on map 2 and 3.5 on map
    /// 5, but falls through to 0.5 on map 3.
    /// </summary>
    public static float Of(string mapId, string region) => (mapId, AreaName.KindOf(region.Trim())) switch
    {
        ("1", "room" or "double_room" or "power_area") => 4.6f,
        ("1", "triple_room") => 8.3f,
        ("2", "dive_area" or "bar" or "surf_area") => -2.25f,
        ("2", "restaurant" or "front_desk" or "power_area" or "manager_area" or "local_store" or "luxury_double_room") => 0.55f,
        ("2", "double_room" or "triple_room" or "luxury_triple_room" or "rest_area") => 13.12f,
        ("3", "nroom" or "viproom") => 3.7f,
        ("3", "game_area") => 4.28f,
        ("4", "triple_room" or "hot_spring") => 4.1f,
        ("5", "double_room" or "power_area" or "sky_deck") => 3.5f,
        ("5", "triple_room") => 6.5f,
        ("101", "zoo_entrance" or "Mountain_fauna" or "grassland_fauna" or "temperate_forest_fauna") => -3,
        _ => Ground,
    };
}
