using Quarnel.Rules;

namespace Quarnel.Game.Tests;

static class NpcSetup
{
    static readonly Dictionary<int, string[]> staffedAreas = new()
    {
        [1] = ["front_desk", "rest_area", "restaurant", "bar", "ski_resort"],
        [2] = ["front_desk", "rest_area", "restaurant", "bar", "dive_area", "surf_area", "local_store"],
        [4] = ["front_desk", "rest_area", "restaurant", "bar"],
        [5] = ["front_desk", "rest_area", "restaurant", "bar"],
        [101] = ["grassland_fauna", "temperate_forest_fauna", "Mountain_fauna "],
        [102] = ["front_desk", "rest_area", "bar"],
    };

    /// <summary>A map with every area at top level and three people in each that has staff.</summary>
    public static PlayerSetup FullMap(this PlayerSetup player, int map, int hour = 8)
    {
        player.OpenHotel().Map(map).AllAreas(12).Stars(3).Hour(hour).Managers(1, 2, 3).Rich();
        foreach (var area in staffedAreas[map]) player.Staff(area, 3);
        return player;
    }

    /// <summary>The action row of a step, such as "meal.eat".</summary>
    public static RowData Step(this ExcelData tables, string step, int map = 1) =>
        tables.Rows(ActionTables.OfVenue($"{map}")).First(row => row.GetValue("desc") == step);

    public static string AreaId(this GameFixture game, string area) =>
        game.AreaRows().First(row => row.GetValue("area_id") == area).id;

    public static IReadOnlyList<RowData> AreaRows(this GameFixture game) =>
        Tables.Rows("SceneArea", "scene_id", game.Player.m_mapId);

    /// <summary>The number of payments that the client has requested for an area.</summary>
    public static int Payments(this GameFixture game, string area) =>
        game.Sent(SocketMessage.Net_immediateIncome, game.AreaId(area)).Count;
}
