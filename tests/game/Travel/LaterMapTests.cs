/*
 * Plays the later maps through the user interface: unlocking by stars, building their areas,
 * staffing the entrance and earning while away. The fixture's player setup puts the save into the
 * needed state, and the test then taps, travels and restarts with a number of seconds away to let
 * time pass. Offline earnings are collected after such a restart before the test goes on, since
 * their window opens first. Several tests end by comparing the client's balances with the
 * server's.
 */
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

/// <summary>Maple Valley, Cloud Harbour, the zoo and the casino, from unlocking to fully built.</summary>
public sealed class LaterMapTests
{
    const int TopLevel = 12, EightHours = 8 * 3600;

    [Theory]
    [InlineData(4), InlineData(5)]
    public void Stars_unlock_the_map_by_its_tile_and_it_earns_while_the_player_is_elsewhere(int map)
    {
        // Map 4 is opened with 5 + 5 = 10 stars from maps 1 and 2, map 5 with a further 5 from map
        // 4, 15 together.
        using var game = GameFixture.Start(player =>
        {
            player.Stars(5).Map(2).Stars(5);
            if (map == 5) player.Map(4).Stars(5);
        });

        game.Tap("SelectMapButton");
        game.Tap($"Map{map}/Open");
        game.WaitForLevel();
        Assert.Equal($"{map}", game.Player.m_mapId);
        Assert.True(game.Shown($"MiniMap/Map{map}"));

        // Leaving for map 1 before the restart makes the hour count as time away from the map
        // under test.
        game.Travel(1);
        game.CollectOfflineEarnings();
        game.Restart(awaySeconds: 3600);
        game.CollectOfflineEarnings();
        // Taken before the journey back, so that the earnings collected on arrival must raise the
        // cash above it.
        var cash = game.Player.GetMapData($"{map}").CashNum;
        game.Travel(map);
        game.WaitUntil(game.IsOpen<OfflineEarnings>);
        game.CollectOfflineEarnings();
        game.Run(3);
        Assert.True(game.Map.CashNum > cash);
        game.AssertBalancesMatchServer();
    }

    [Theory]
    [InlineData(4), InlineData(5), InlineData(101), InlineData(102)]
    public void Every_area_is_built_from_its_site_and_then_shows_its_room_and_facilities(int map)
    {
        using var game = GameFixture.Start(player => Supply(player.Map(map).Rich()), DuringActivity);
        // The names are copied into a list because the loop restarts the game, which replaces the
        // layout being read.
        var sites = game.Layout.LockRegionInfo.Select(region => region.RegionName).ToList();
        Assert.NotEmpty(sites);

        foreach (var area in sites)
        {
            Assert.False(IsFurnished(area), area);
            game.TapArea(area);
            game.Tap("BuildButton");
            // The absence lets the building time run out: 8 hours, or 8 / 4 = 2 hours on map 102.
            game.Restart(awaySeconds: EightHours / (map == 102 ? 4 : 1));
            game.CollectOfflineEarnings();

            Assert.True(IsFurnished(area), area);
            Assert.Contains(game.Models(area), model => model.Object.IsActive);
        }

        // The furnished room is a model named after the area with "_open" added; it exists from
        // the beginning and is switched on when the area is built, so activity is tested and not
        // presence.
        bool IsFurnished(string area) => game.Venue.AllModel.Transform.FindDeep(area + "_open")!.Object.IsActive;

        // Provides what building asks for: 500 of each listed material and, except on map 101, a
        // power area at the top level.
        void Supply(PlayerSetup player)
        {
            foreach (var material in (int[])[5001, 5002, 5003, 5004, 5005, 6001, 6002]) player.Goods(material, 500);
            if (map != 101) player.Area("power_area", TopLevel);
        }
    }

    /// <summary>
    /// The area name is passed on exactly as written, including the blank at the end of
    /// "zoo_entrance ", and serves both for the tap and for finding the desk.
    /// </summary>
    [Theory]
    [InlineData(4, "front_desk", "ReceptionDesk"), InlineData(5, "front_desk", "ReceptionDesk")]
    [InlineData(101, "zoo_entrance ", "TicketBooth"), InlineData(102, "front_desk", "ReceptionDesk")]
    public void The_entrance_is_staffed_and_its_desk_is_raised_to_its_top_by_taps(int map, string area, string desk)
    {
        using var game = GameFixture.Start(player =>
        {
            player.Map(map).Rich();
            if (map != 101) player.Area("power_area", TopLevel);
        }, DuringActivity);

        game.TapArea(area);
        game.Tap("EmployeeItem[0]/notHiring", wait: 1);
        game.Tap("talentMarketItem[0]/hireButton", wait: 1);
        // The new employee has to appear in the scene with an id before the area is tapped again
        // for its desk.
        game.WaitUntil(() => game.All<AIAction>().Any(person => person.EmployId != ""));

        game.Run(1);
        game.TapArea(area);
        game.Tap("goodsattribute[0]/Select", wait: 1);
        // The desk starts at level 1, so 11 taps lead to level 12. The wait of 2 seconds lets one
        // upgrade finish before the next tap.
        for (var level = 1; level < TopLevel; level++) game.Tap("UpButton", wait: 2);
        Assert.Equal(TopLevel, game.Item(area, desk).ModelLevel);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_zoo_earns_while_the_player_is_at_the_hotel()
    {
        using var game = GameFixture.Start(player => player.Map(101).AllAreas(1));
        game.Travel(1);
        game.CollectOfflineEarnings();
        game.Restart(awaySeconds: 3600);
        game.CollectOfflineEarnings();
        // The zoo's own balance, read while the player is still in map 1; the rise after the
        // return is measured against it.
        var love = game.Player.GetMapData("101").CashNum;

        game.Travel(101);
        game.WaitUntil(game.IsOpen<OfflineEarnings>);
        game.CollectOfflineEarnings();
        game.Run(3);

        Assert.True(game.Map.CashNum > love);
        game.AssertBalancesMatchServer();
    }
}
