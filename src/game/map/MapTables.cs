using Quarnel.Rules;

namespace Quarnel;

/// <summary>The rows of the configuration tables that the venue is built from.</summary>
static class MapTables
{
    static string MapId => Player.m_mapId;

    /// <summary>An area of the current map by its name.</summary>
    public static RowData? Area(string name) => Area(MapId, name);

    public static RowData? Area(string mapId, string name)
    {
        // Queues call this every frame, so it must not allocate.
        var areas = Tables.Rows("SceneArea", "area_id", name);
        for (var i = 0; i < areas.Count; i++)
            if (areas[i].GetValue("scene_id") == mapId)
                return areas[i];
        return null;
    }

    /// <summary>The area that the server books an area's income for: the selling area for an order area, else itself.</summary>
    public static RowData? BookingArea(string name) =>
        Area(name) is { } area ? Tables.Row("SceneArea", area.GetValue("area_skip")) ?? area : null;

    public static RowData? Model(int id) => Tables.Row("Model", id);

    /// <summary>The row for one level of a facility, by item id.</summary>
    public static RowData? Level(int itemId) => Tables.Row("SceneAreaItemLvModel", itemId);

    /// <summary>The row for a facility's list id and level; null above the maximum level.</summary>
    public static RowData? Level(int listId, int level) => Tables.Row("SceneAreaItemLvModel", "list_id", listId, "lv", level);

    /// <summary>The sort key of a facility within its region; the highest comes first.</summary>
    public static int SortKey(int itemId) =>
        Tables.Rows("SceneAreaItem", "list_id", Level(itemId).Int("list_id")).FirstOrDefault().Int("icon_sort");
}
