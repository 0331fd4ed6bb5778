using Quarnel.Rules;

namespace Quarnel;

/// <summary>The rows of the configuration tables that the venue is built from.</summary>
static class MapTables
{
    static ExcelData Tables => GlobalDataManater.Tables;

    static string MapId => GlobalDataManater.Instance.m_mapId;

    /// <summary>An area of the current map by its name.</summary>
    public static RowData? Area(string name) =>
        Tables.Rows("SceneArea", "area_id", name).FirstOrDefault(area => area.GetValue("scene_id") == MapId);

    public static RowData? Model(int id) => Tables.Row("Model", id);

    /// <summary>The row for one level of a facility, by item id.</summary>
    public static RowData? Level(int itemId) => Tables.Row("SceneAreaItemLvModel", itemId);

    /// <summary>The row for a facility's list id and level; null above the maximum level.</summary>
    public static RowData? Level(int listId, int level) => Tables.Row("SceneAreaItemLvModel", "list_id", listId, "lv", level);

    /// <summary>The sort key of a facility within its region; the highest comes first.</summary>
    public static int SortKey(int itemId) =>
        Tables.Rows("SceneAreaItem", "list_id", Level(itemId).Int("list_id")).FirstOrDefault().Int("icon_sort");
}
