/*
 * Tests building, upgrading and speeding up areas, star rewards, opening maps and keeping areas
 * across a change of tables. Each test starts its own game, sends requests through a logged-in
 * player and compares the names of the answered messages, the refusal and the balances. WithPlayer
 * reads or changes the player's state directly, to set up a case that would take many requests.
 * The expected sums start from 20000 cash, 200 diamonds and one star.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class AreaTests
{
    const int Bricks = 6001;

    /// <summary>
    /// The refusals come one by one as the test removes their causes: first the missing bricks,
    /// then the electricity. Later requests show that an area under construction can be neither
    /// bought again nor upgraded.
    /// </summary>
    [Fact]
    public void An_area_takes_cash_material_and_time_to_build()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.MaterialShort, player.Ask(Net_unlockRegion, "1003").Refusal);
        game.WithPlayer(me => me.Materials[Bricks] = 3);
        // At level 2 the bar leaves too little electricity for the new area; back at level 1 there
        // is enough.
        SetBarLevel(2);
        Assert.Equal(Refusal.ElectricityShort, player.Ask(Net_unlockRegion, "1003").Refusal);
        SetBarLevel(1);

        var answer = player.Ask(Net_unlockRegion, "1003");
        Assert.Equal("RegionChanged KeyedUpdates Balances*", answer.Messages);
        Assert.Equal(600, answer.Get<RegionChanged>().Region.BuildSeconds);
        // Two of the three bricks are used, so the change is -2 and the total left is 1.
        Assert.Equal(new MaterialChanged(1, Bricks, -2, 1), answer.Pairs<MaterialChanged>().Single());
        // The area costs 1000 of the 20000 cash.
        Assert.Equal(19000, player.Balances.Cash);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_unlockRegion, "1003").Refusal);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_upgrade, "1003", "100300").Refusal);

        // The build takes 600 seconds. Splitting the wait into 599 and 1 shows that the completion
        // is announced in the last second and not before.
        player.Wait(599);
        Assert.Equal("Balances CountersChanged KeyedUpdates", player.Wait(1).Messages);
        // The refusal is no longer NotReady, so the area is built and the request gets as far as
        // the electricity check.
        Assert.Equal(Refusal.ElectricityShort, player.Ask(Net_upgrade, "1003", "100300").Refusal);

        // Sets the level without a request, so neither price nor electricity is checked and the
        // cash stays as it was.
        void SetBarLevel(int level) => game.WithPlayer(me => me.Venue.GetArea(Bar).SetLevel(101500, level));
    }

    [Fact]
    public void Diamonds_finish_a_build_at_once_and_ads_shorten_it()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me => me.Materials[Bricks] = 2);
        player.Ask(Net_unlockRegion, "1003");
        // The ad brings the build from 600 seconds down to 300.
        Assert.Equal(300, player.Ask(Net_QuickBuild, "1", "1003").Get<RegionChanged>().Region.BuildSeconds);
        // After one more second 299 are left, which is four full minutes and a started fifth, so
        // the price is 5 * 3 = 15 diamonds. Without this wait the build would stand at exactly
        // five minutes and rounding up would not be tested.
        player.Wait(1);
        var answer = player.Ask(Net_QuickBuild, "0", "1003");
        Assert.Equal("Balances RegionChanged*", answer.Messages);
        Assert.Equal(0, answer.Get<RegionChanged>().Region.BuildSeconds);
        // Three diamonds for each started minute.
        Assert.Equal(200 - 5 * 3, player.Balances.Diamonds);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_QuickBuild, "0", "1003").Refusal);
    }

    [Fact]
    public void Once_the_advertising_managers_skips_are_used_up_a_speed_up_counts_as_watched()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // The manager is added directly, and the area gets a long build time so that it is still
        // unfinished at the third speed-up. A finished area would be refused with AlreadyDone.
        game.WithPlayer(me =>
        {
            me.Managers.Add(2);
            me.Venue.AddArea(Room, game.Now + 5000);
        });
        // While a skip is used, the day's values change and DayChanged comes first. The third
        // request gets the same result without it, because no skip is left to count.
        Assert.Equal("DayChanged RegionChanged*", player.Ask(Net_QuickBuild, "1", "1003").Messages);
        player.Ask(Net_QuickBuild, "1", "1003");
        Assert.Equal("RegionChanged*", player.Ask(Net_QuickBuild, "1", "1003").Messages);
    }

    [Fact]
    public void Each_level_has_its_own_price_and_upgrades_stop_at_the_maximum()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var answer = player.Ask(Net_upgrade, "1002", "100200");
        Assert.Equal("ItemChanged Balances*", answer.Messages);
        Assert.Equal(new ItemChanged(PowerRoom, 100200, 1010102, 2), answer.Get<ItemChanged>());
        // The first upgrade costs 200 cash. The second costs 300, which is why the cash stands at
        // 19500 further down.
        Assert.Equal((19800, 20), (player.Balances.Cash, player.Balances.ElectricityCapacity));
        player.Ask(Net_upgrade, "1002", "100200");
        // The facility began at level 1 and two upgrades brought it to 3, its maximum.
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_upgrade, "1002", "100200").Refusal);

        // The second facility of the bar costs diamonds.
        player.Ask(Net_upgrade, "1015", "101501");
        Assert.Equal((19500, 100), (player.Balances.Cash, player.Balances.Diamonds));
        // Facility 101400 exists, but it belongs to area 1014 and not to the bar.
        Assert.Equal(Refusal.NotFound, player.Ask(Net_upgrade, "1015", "101400").Refusal);
        // Checks the price of 200 from both sides: 199 is refused and stays untouched, 200 is
        // enough.
        game.WithPlayer(me => me.Venue.Cash = 199);
        Assert.Equal(Refusal.CashShort, player.Ask(Net_upgrade, "1015", "101500").Refusal);
        Assert.Equal(199, game.WithPlayer(me => me.Venue.Cash));
        game.WithPlayer(me => me.Venue.Cash = 200);
        Assert.Null(player.Ask(Net_upgrade, "1015", "101500").Refusal);
    }

    [Fact]
    public void A_facility_of_a_production_area_cannot_be_upgraded_alone()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask(Net_upgrade, "1014", "101400").Refusal);
    }

    /// <summary>
    /// Facility 0 stands for the whole area. This works for the dining room, while the bar refuses
    /// it with NotFound.
    /// </summary>
    [Fact]
    public void The_dining_room_is_upgraded_as_a_whole_and_gives_experience()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var answer = player.Ask(Net_upgrade, "1014", "0");
        Assert.Equal("RegionChanged Balances* GameValue GameValue", answer.Messages);
        // One request raises the first facility from 1 to 2 and leaves the second at 0.
        Assert.Equal([2, 0], answer.Get<RegionChanged>().Region.Items.Select(item => item.Level));
        Assert.Equal((1, 60L), game.WithPlayer(me => (me.PassLevel, me.PassExperience)));
        Assert.Equal(Refusal.NotFound, player.Ask(Net_upgrade, "1015", "0").Refusal);
    }

    [Fact]
    public void A_dining_room_upgrade_skips_facilities_that_are_already_higher()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // With the second facility already at level 2, the upgrade must raise the first one to 2
        // and must not take the second to 3.
        game.WithPlayer(me => me.Venue.GetArea(TestTables.Restaurant).SetLevel(101401, 2));
        var region = player.Ask(Net_upgrade, "1014", "0").Get<RegionChanged>().Region;
        Assert.Equal([2, 2], region.Items.Select(item => item.Level));
    }

    [Fact]
    public void Stars_are_rewarded_once()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(1, player.Balances.Stars);
        Assert.Equal("GameValue Balances*", player.Ask(Net_StarAward, "1", "1").Messages);
        // The reward for the first star is 500 cash. The second reward needs a star the player
        // does not have yet.
        Assert.Equal(20500, player.Balances.Cash);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_StarAward, "1", "1").Refusal);
        Assert.Equal(Refusal.StarShort, player.Ask(Net_StarAward, "1", "2").Refusal);
    }

    [Fact]
    public void A_map_opens_with_enough_stars_and_has_its_own_cash()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.Locked, player.Ask(Net_changeMap, "2").Refusal);
        Assert.Equal(Refusal.StarShort, player.Ask(Net_unlockMap, "101").Refusal);
        Assert.Equal(Refusal.NotFound, player.Ask(Net_unlockMap, "102").Refusal);
        Assert.Equal(Refusal.NotFound, player.Ask(Net_unlockMap, "3").Refusal);
        // Unlocking also moves the player to the new map, as the next request shows: its cash goes
        // to map 2.
        Assert.Equal("MapChanged GameValue*", player.Ask(Net_unlockMap, "2").Messages);
        Assert.Equal(2, player.Ask(Net_testerCommand, "AddCash||5").Get<Balances>().Map);
        // Both maps start with 20000. The 5 added on map 2 must not show up on map 1.
        Assert.Equal((20005, 20000), (player.Balances.Cash, game.WithPlayer(me => me.GetVenue(1).Cash)));
        // Areas are looked up on the current map, and 1014 belongs to map 1.
        Assert.Equal(Refusal.NotFound, player.Ask(Net_upgrade, "1014", "101400").Refusal);
        Assert.Equal("MapChanged GameValue*", player.Ask(Net_changeMap, "1").Messages);
    }

    [Fact]
    public void An_area_removed_from_the_tables_is_restored_when_it_returns()
    {
        using var game = new TestGame();
        game.Login().Ask(Net_upgrade, "1002", "100200");
        game.Tables = TestTables.Create();
        // Assigning the area to another scene takes it out of map 1. The restart is needed so that
        // the server loads the save with the changed tables.
        game.Tables.Rows("SceneArea").Single(row => row.id == "1002").Add("scene_id", "7");
        game.Restart();
        Assert.DoesNotContain(game.Login().Me.Maps[1].Regions, region => region.Id == PowerRoom);
        game.Tables = TestTables.Create();
        game.Restart();
        // Level 2 was bought before the area vanished, so the save must have kept the area while
        // the tables did not place it on this map.
        Assert.Equal(2, game.Login().Me.Maps[1].Regions.Single(region => region.Id == PowerRoom).Items[0].Level);
    }
}
