/*
 * Checks the casino activity, which is open for a few days a month on a map of its own, from its
 * announcement to the prizes after its end. Nearly all tests place the clock relative to start and
 * end and then play on from there, so the game's own calendar decides what is visible and when the
 * player is sent home. StartInPalace serves the tests that need an ordinary hour on that map.
 * Others begin seconds before the end, so that it arrives while a page or a game is open.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class ActivityTests
{
    const int Palace = 102, Hour = 3600, Day = 24 * Hour;
    const string Entrance = "limitGambleIsClickBtn";

    /// <summary>
    /// The initializers run from left to right, so start must stay before end.
    /// </summary>
    static readonly DateTime start = new(2026, 6, 10, 12, 0, 0), end = start.AddDays(4);

    /// <summary>
    /// The entrance is hidden 25 hours ahead and announces the casino one hour ahead. With 2 stars
    /// it stays hidden even while the casino is open. The casino lasts 96 hours, so 97 is one hour
    /// past the end, when the ranking is shown.
    /// </summary>
    [Theory]
    [InlineData(3, -25, ServiceUpManage.ActivityStage.NULL)]
    [InlineData(3, -1, ServiceUpManage.ActivityStage.YURE)]
    [InlineData(3, 1, ServiceUpManage.ActivityStage.NOSCENE)]
    [InlineData(2, 1, ServiceUpManage.ActivityStage.NULL)]
    [InlineData(3, 97, ServiceUpManage.ActivityStage.RANK)]
    public void The_entrance_follows_the_calendar_and_the_stars(int stars, int hours, ServiceUpManage.ActivityStage stage)
    {
        using var game = GameFixture.Start(player => player.Map(4).Stars(stars), new() { Date = start.AddHours(hours) });
        Assert.Equal(stage, Hud.EntranceShowStage);
        Assert.Equal(stage != ServiceUpManage.ActivityStage.NULL, game.Shown(Entrance));
    }

    /// <summary>
    /// The clock starts one minute before the end, so the change of map happens while the staff
    /// list or the facility page still shows the bar. Map 1 has no such area, and the open page
    /// must survive that with no tip but the closing notice.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_casino_can_close_while_the_page_of_an_area_that_the_hotel_lacks_is_open(bool isStaffList)
    {
        using var game = GameFixture.Start(
            player => player.Map(Palace).AllAreas(3).AllStaff().Rich(), new() { Date = end.AddMinutes(-1) });
        if (isStaffList)
        {
            game.Tap("StatisticsButton", wait: 1);
            game.Tap("EmployeePageButton");
            game.Tap("StaffList/bar/Unfold");
        }
        else
        {
            game.OpenArea("bar");
            game.SelectFacility(2);
        }
        game.WaitForLevel();
        Assert.Equal("1", game.Player.m_mapId);
        game.Run(1);
        Assert.Equal(["The casino has closed."], game.Tips);
    }

    /// <summary>
    /// Only the two largest units are shown and the rest is cut off, not rounded: 2910 minutes are
    /// 2 days and 30 minutes, so 2d 0h, and 8.5 minutes give 0h 8m.
    /// </summary>
    [Theory]
    [InlineData(2 * 24 * 60 + 30, "2d 0h")]
    [InlineData(8.5, "0h 8m")]
    public void The_window_and_the_entrance_show_the_same_time_left(double minutes, string expected)
    {
        using var game = GameFixture.Start(player => player.Map(Palace), new() { Date = end.AddMinutes(-minutes) });
        Assert.Equal(expected, game.Get<ActivityEntrance>().activityEndTime.Text);

        game.Tap(Entrance);

        Assert.Equal(expected, game.Get<UILimitGamble>().overtimeTxt.Text);
    }

    [Fact]
    public void The_calendar_follows_the_year_while_the_game_runs()
    {
        using var game = GameFixture.Start(options: new() { Date = new DateTime(2026, 12, 31, 23, 59, 50) });
        Assert.Equal(2026, StartOfFirst());
        // Ten seconds to midnight plus 15 lead to 00:00:05 on the first of January, without a
        // restart.
        game.Skip(15);
        Assert.Equal(2027, StartOfFirst());

        static int StartOfFirst() => ServerTime.WallClock(Hud.activityTimeList[0].Start).Year;
    }

    [Fact]
    public void A_player_earns_while_away_claims_rewards_and_goes_home()
    {
        using var game = GameFixture.Start(player => player.Map(4).Stars(3), new() { Date = start.AddHours(1) });
        game.Tap(Entrance);
        Assert.Equal("×3", game.Texts("Awards/Text")[1]);
        game.Tap("GotoActivitySceneBtn");
        game.WaitForLevel();
        Assert.Equal($"{Palace}", game.Player.m_mapId);

        // The areas are added for the hour away, so that the income of that hour completes the
        // tasks claimed below.
        game.Restart(Hour, player => player.AllAreas(level: 6));
        game.CollectOfflineEarnings();
        game.Tap(Entrance);
        var diamonds = game.Player.m_diamondNum;
        game.DoubleTap("task2/TaskGridIsClickBtn");
        game.WaitUntil(game.IsOpen<UIGetItem>);
        game.Run(1);
        game.Tap(game.Get<UIGetItem>().ConfirmBtn, wait: 3);
        Assert.Equal(diamonds + 20, game.Player.m_diamondNum);
        game.Tap("task2/TaskGridIsClickBtn");
        // Neither the double tap nor the later tap on the claimed task may send a second request.
        // This must be checked before task3 sends its own.
        Assert.Single(game.Sent(Net_activityGetTaskAward));
        Assert.True(game.Shown("task2/isGet"));

        game.Tap("task3/TaskGridIsClickBtn");
        game.SkipBoxReveal();
        Assert.Equal([2, 3], game.Player.ActivityFinishedChests);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_casino_takes_no_orders_so_materials_come_from_the_market()
    {
        using var game = GameFixture.Start(player => player.Map(Palace), new() { Date = start.AddHours(1) });
        Assert.False(game.Shown("TrucksButton"));
        game.Tap("DockMarketButton");
        game.Get<SpecialShopInterface>().Dismiss();
        // Lets the dismissed shop disappear; if it were still open, the last check would pass
        // without GoTo having done anything.
        game.Run(1);

        GoodsSources.GoTo(new GoodsInfo("5001"), from: null);
        game.Run(1);
        Assert.True(game.IsOpen<SpecialShopInterface>());
    }

    [Fact]
    public void The_return_button_works_after_a_login_onto_the_map()
    {
        using var game = GameFixture.Start(
            player => player.Map(4).Stars(3).Map(Palace), new() { Date = start.AddHours(1) });
        game.Tap(Entrance);
        // A long press opens the task's description instead of claiming it. The short tap that
        // follows sends nothing either, as the task is not complete.
        game.Hold("task2/TaskGridIsClickBtn", 1.2f);
        game.Tap("UILimitGambleTaskInfo(Clone)/Close");
        game.Tap("task2/TaskGridIsClickBtn");
        Assert.Empty(game.Sent(Net_activityGetTaskAward));
        game.Tap("ReturnNormalSceneBtn");
        game.WaitForLevel();
        // The player logged in on the casino's map and has not come from another map in this run,
        // so the way back leads to map 1.
        Assert.Equal("1", game.Player.m_mapId);
    }

    [Fact]
    public void The_end_takes_the_player_home_and_the_next_month_starts_from_nothing()
    {
        // With runs after Map(Palace), so the income is written to the casino's own record. Income
        // and purchase are the two things that must be gone next month.
        using var game = GameFixture.Start(player => player.Map(4).Stars(3).Map(Palace).With(record =>
        {
            record.Venue.ActivityIncome = 900_000_000;
            record.Purchases.Add(22);
        }), new() { Date = end.AddSeconds(-30) });
        game.Skip(25);
        game.WaitUntil(() => game.Player.m_mapId == "1", seconds: 10);
        game.WaitForLevel();
        Assert.Equal(["The casino has closed."], game.Tips);
        game.Tap(Entrance);
        Assert.Equal("500", game.Text("Own/Diamonds"));
        game.Tap("LimitGambleRankHelpBtn");
        Assert.True(game.IsOpen<UILimitGambleHelp>());

        var diamonds = game.Player.m_diamondNum;
        // The casino ended on the 14th at noon. 26 days and an hour later it is 13:00 on the 10th
        // of the next month, one hour into the next opening.
        game.Restart(awaySeconds: 26 * Day + Hour);
        game.CollectOfflineEarnings();
        game.Run(5);
        // Rewards completed but not claimed are paid out as well: 290 diamonds on top of the 500
        // for the rank, so 790 in all.
        const int LeftOnTrack = 20 + 40 + 80 + 150;
        Assert.Equal(diamonds + 500 + LeftOnTrack, game.Player.m_diamondNum);
        game.Tap(Entrance);
        game.Tap("GotoActivitySceneBtn");
        game.WaitForLevel();
        // Leaves room for what comes in during the first moments, while the 900 million of the
        // last month would be far outside.
        Assert.InRange(game.Player.ActivityTotalIncome, 0, 1000);
        Assert.DoesNotContain(22, game.Player.ShopBuyList!);
    }

    [Fact]
    public void Areas_are_built_and_raised_with_the_activitys_requests()
    {
        using var game = StartInPalace(player => player.Rich());
        game.TapArea("slot_machine");
        game.Tap("BuildButton");
        Assert.Single(game.Sent(Net_activityUnlockRegion));
        Assert.NotNull(game.Player.GetRegion("slot_machine"));
        game.Skip(60);
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void Staff_is_hired_and_a_facility_is_upgraded_on_the_activitys_map()
    {
        using var game = StartInPalace(player => player.Rich());
        game.OpenArea("front_desk");
        game.Tap("SideTabs/Staff", AreaSteps.Settle);
        game.Tap("EmployeeItem[1]/notHiring", AreaSteps.Settle);
        game.Tap("talentMarketItem[1]/hireButton", AreaSteps.Settle);
        Assert.Equal(1, game.Map.TotalEmployNum());

        // The levels are summed over the area, so one upgrade must raise the sum by exactly 1,
        // whichever facility took it.
        var levels = AreaSteps.OwnedLevels("front_desk").Sum();
        game.OpenArea("front_desk");
        game.Tap("SideTabs/Facilities", AreaSteps.Settle);
        game.SelectFacility(0);
        game.Tap("UpButton", AreaSteps.Settle);
        Assert.Single(game.Sent(Net_activityUpgradeItem));
        Assert.Equal(levels + 1, AreaSteps.OwnedLevels("front_desk").Sum());
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void A_small_pack_stamps_itself_and_the_vip_pack_stamps_them_all()
    {
        using var game = StartInPalace(player => player.Diamonds(0).Gold(0));
        game.Tap(Entrance);
        game.Tap("UILimitGambleShopGrid[1]/Buy");
        game.ConfirmPurchase();
        game.AssertBalancesMatchServer();
        Assert.Equal((120, 100, 1), (game.Player.m_diamondNum, game.Player.m_goldNum, game.Count("Bought")));

        // The casino window has to be closed to reach the VIP button and is opened again
        // afterwards, so the three stamps are counted on a freshly opened window.
        game.Tap("UILimitGamble(Clone)/Close", AreaSteps.Settle);
        game.Tap("VipButton", AreaSteps.Settle);
        game.Tap("VipPurchaseInterface/Buy");
        game.ConfirmPurchase();
        game.Tap("VipPurchaseInterface/Close", AreaSteps.Settle);
        game.Tap(Entrance);
        Assert.Equal(3, game.Count("Bought"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void Gold_from_the_palaces_vault_is_played_until_the_end_takes_the_player_from_the_table()
    {
        using var game = GameFixture.Start(player => player.Map(Palace).PassLevel(4).Gold(0).ReservedGold(500).Chapter(14),
            new() { Date = end.AddSeconds(-40) });
        game.OpenFromTray("SelectMapButton2");
        game.Tap("extract");
        game.WatchAd();
        Assert.Single(game.Sent(Net_activityChestGold, "1"));
        // One ad pays out 200, not the whole reserve of 500.
        Assert.Equal(200, game.Player.m_goldNum);
        game.Tap("goldReservesPage/Close", AreaSteps.Settle);

        game.OpenFromTray("SelectMapButton1");
        // The end is at most 40 seconds away, so 45 are enough for it to arrive while the player
        // is still at the roulette.
        game.WaitUntil(() => game.Player.m_mapId == "1", seconds: 45);
        game.WaitForLevel();
        Assert.Single(game.Sent(Net_rouletteEnterOrLeave, "1"));
        // Being moved home must also end the game at the table, or the player would still count as
        // playing on map 1.
        Assert.False(game.Player.IsOpenLittleGame);
    }

    /// <summary>
    /// Selects the map before setUp runs, so that gold, areas and the like are given to the
    /// casino's map.
    /// </summary>
    static GameFixture StartInPalace(Action<PlayerSetup> setUp) =>
        GameFixture.Start(player => setUp(player.Map(Palace)), new() { Date = start.AddHours(1) });
}
