using Quarnel.Rules;

namespace Quarnel;

/// <summary>A map that players can choose.</summary>
/// <param name="ico">The name of its picture.</param>
/// <param name="index">Its place in the list counts up with this.</param>
/// <param name="starCondition">The stars that it asks for besides those for its place.</param>
public sealed record SelectMapData(int mapId, string ico, string titleName, string describe, int index, int starCondition)
{
    /// <summary>From here on ids belong to the zoo and to maps of activities.</summary>
    const int FirstSpecial = 100;

    public bool IsOrdinary => mapId < FirstSpecial;

    /// <summary>Every map of the tables in the order of the list.</summary>
    public static SelectMapData[] ReadAll() => [.. GlobalDataManater.Tables.Rows("Scene").Select(Read).OrderBy(map => map.index)];

    static SelectMapData Read(RowData row)
    {
        var name = row.GetValue("name");
        return new(row.id.ToInt(), row.GetValue("map_icon"),
            LocalizationManager.GetExcelValue("Launguage", "name", name),
            LocalizationManager.GetExcelValue("Launguage", "name", name, "desc_"),
            row.Int("scene_order"), GlobalDataManater.Tables.Row("SceneNumber", row.id).Int("pre_scene_star"));
    }
}
