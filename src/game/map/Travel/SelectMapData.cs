using Quarnel.Rules;

namespace Quarnel;

/// <summary>A map that players can choose.</summary>
/// <param name="ico">The name of its sprite.</param>
/// <param name="index">Its sort order in the list.</param>
/// <param name="starCondition">
/// Stars required in addition to those for its list position. The game reads the sum, <see cref="Economy.StarsToOpen"/>.
/// </param>
public sealed record SelectMapData(int mapId, string ico, string titleName, string describe, int index, int starCondition)
{
    public bool IsOrdinary => MapIds.IsOrdinary(mapId);

    public bool IsAnnouncedOnly => mapId == MapIds.Closed;

    public MapData State => Player.GetMapData($"{mapId}");

    /// <summary>The player's stars on the ordinary ones of these maps.</summary>
    public static int StarsOn(IEnumerable<SelectMapData> maps) => maps.Where(map => map.IsOrdinary).Sum(map => map.State.StarNum);

    /// <summary>All maps in list order.</summary>
    public static SelectMapData[] LoadSelectMapData() =>
        [.. Tables.Rows("Scene").Select(Read).OrderBy(map => map.index)];

    static SelectMapData Read(RowData row)
    {
        var name = row.GetValue("name");
        return new(row.id.ToInt(), row.GetValue("map_icon"),
            NameOf(name),
            DescriptionOf(name),
            row.Int("scene_order"), Tables.Row("SceneNumber", row.id).Int("pre_scene_star"));
    }
}
