using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Game.Tests;

/// <summary>Maple Valley, Cloud Harbour, the zoo and the casino, from unlocking to fully built.</summary>
public sealed class LaterMapTests
{
    const int TopLevel = 12, GameDaySeconds = 720, EightHours = 8 * 3600;

    /// <summary>Longer than the longest path on any map takes.</summary>
    const int MaxWalkSeconds = 150;

    static readonly GameOptions duringActivity = new() { Date = new(2026, 6, 11, 12, 0, 0) };

    [Theory]
    [InlineData(4), InlineData(5)]
    public void Stars_unlock_the_map_by_its_tile_and_it_earns_while_the_player_is_elsewhere(int map)
    {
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

        game.Travel(1);
        game.CollectOfflineEarnings();
        game.Restart(awaySeconds: 3600);
        game.CollectOfflineEarnings();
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
        using var game = GameFixture.Start(player => Supply(player.Map(map).Rich()), duringActivity);
        var sites = game.Layout.LockRegionInfo.Select(region => region.RegionName).ToList();
        Assert.NotEmpty(sites);

        foreach (var area in sites)
        {
            Assert.False(IsFurnished(area), area);
            game.TapArea(area);
            game.Tap("BuildButton");
            game.Restart(awaySeconds: EightHours / (map == 102 ? 4 : 1));
            game.CollectOfflineEarnings();

            Assert.True(IsFurnished(area), area);
            Assert.Contains(game.Models(area), model => model.Object.IsActive);
        }

        bool IsFurnished(string area) => game.Venue.AllModel.Transform.FindDeep(area + "_open")!.Object.IsActive;

        void Supply(PlayerSetup player)
        {
            foreach (var material in (int[])[5001, 5002, 5003, 5004, 5005, 6001, 6002]) player.Goods(material, 500);
            if (map != 101) player.Area("power_area", TopLevel);
        }
    }

    [Theory]
    [InlineData(4, "check_in night cleaner meal drinks unwinding car sponsor")]
    [InlineData(5, "check_in night cleaner meal drinks unwinding car sponsor")]
    [InlineData(101, "tickets watching keeper")]
    [InlineData(102, "chips gaming snack drinks lobby car")]
    public void Guests_use_the_fully_built_map_for_three_days_and_nobody_is_stuck(int map, string chains)
    {
        using var game = GameFixture.Start(player => HireEverywhere(player.Map(map).AllAreas(TopLevel), map), duringActivity);
        var walks = new Dictionary<AIAction, (RowData Row, int Since)>();
        var seenChains = new HashSet<string>();
        var visitedAreas = new HashSet<string>();
        var hasLeft = false;

        for (var second = 0; second < 3 * GameDaySeconds; second += 2)
        {
            game.Skip(2);
            foreach (var person in game.All<AIAction>())
            {
                if (person.Row is not { } row) continue;
                var step = row.GetValue("desc");
                seenChains.Add(step.Split('.')[0]);
                hasLeft |= step.StartsWith("home.", StringComparison.Ordinal);
                if (person is { EmployId: "", CurPoint: { } point }) visitedAreas.Add(point.regionName);
                if (!walks.TryGetValue(person, out var walk) || walk.Row != row) walks[person] = walk = (row, second);
                var isWalking = row.Int("action_type") == (int)AIActionType.Seek;
                Assert.False(isWalking && second - walk.Since > MaxWalkSeconds,
                    $"{step} is stuck at {person.Transform.Position}");
            }
        }

        Assert.Empty(chains.Split(' ').Except(seenChains));
        Assert.Empty(AreasOf(map).Where(area => area.Int("showInUI") == 1).Select(area => area.GetValue("area_id"))
            .Except(["power_area", "rest_area", .. visitedAreas]));
        Assert.True(hasLeft);
    }

    [Theory]
    [InlineData(4, "front_desk", "ReceptionDesk"), InlineData(5, "front_desk", "ReceptionDesk")]
    [InlineData(101, "zoo_entrance ", "TicketBooth"), InlineData(102, "front_desk", "ReceptionDesk")]
    public void The_entrance_is_staffed_and_its_desk_is_raised_to_its_top_by_taps(int map, string area, string desk)
    {
        using var game = GameFixture.Start(player =>
        {
            player.Map(map).Rich();
            if (map != 101) player.Area("power_area", TopLevel);
        }, duringActivity);

        game.TapArea(area);
        game.Tap("EmployeeItem[0]/notHiring", wait: 1);
        game.Tap("talentMarketItem[0]/hireButton", wait: 1);
        game.WaitUntil(() => game.All<AIAction>().Any(person => person.EmployId != ""));

        game.Run(1);
        game.TapArea(area);
        game.Tap("goodsattribute[0]/Select", wait: 1);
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
        var love = game.Player.GetMapData("101").CashNum;

        game.Travel(101);
        game.WaitUntil(game.IsOpen<OfflineEarnings>);
        game.CollectOfflineEarnings();
        game.Run(3);

        Assert.True(game.Map.CashNum > love);
        game.AssertBalancesMatchServer();
    }

    static IReadOnlyList<RowData> AreasOf(int map) =>
        GameTables.Load(GameTables.FindContent()).Rows("SceneArea", "scene_id", map);

    static void HireEverywhere(PlayerSetup player, int map)
    {
        string[] staffed = map switch
        {
            101 => ["zoo_entrance ", "grassland_fauna", "temperate_forest_fauna", "Mountain_fauna "],
            102 => ["front_desk", "rest_area", "bar"],
            _ => ["front_desk", "rest_area", "bar", "restaurant"],
        };
        foreach (var area in staffed) player.Staff(area, 2);
    }
}
