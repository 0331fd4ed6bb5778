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

    /// <summary>What a facility is at one of its levels.</summary>
    public static RowData? Level(int itemId) => Tables.Row("SceneAreaItemLvModel", itemId);

    /// <summary>A level of a line of facilities; null above the highest.</summary>
    public static RowData? Level(int line, int level) => Tables.Row("SceneAreaItemLvModel", "list_id", line, "lv", level);

    /// <summary>Where facilities of a line stand among those of their region; the highest comes first.</summary>
    public static int SortKey(int itemId) =>
        Tables.Rows("SceneAreaItem", "list_id", Level(itemId).Int("list_id")).FirstOrDefault().Int("icon_sort");
}
