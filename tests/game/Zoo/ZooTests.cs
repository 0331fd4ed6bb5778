using Quarnel.Rules;
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

public sealed class ZooTests
{
    const int Zoo = 101;
    const string Plains = "grassland_fauna", FeedButton = "Animal_Paradise_FeedBtn";

    [Fact]
    public void The_card_page_leads_to_the_zoo_and_its_dock_leads_back()
    {
        using var game = GameFixture.Start(player => player.Map(2).Stars(4));
        game.Tap("ContributingStaffButton");
        game.Tap("EnterAnimal_ParadiseBtn");
        game.WaitForLevel();
        Assert.True(game.Player.IsAnimalMap);

        foreach (var button in new[] { "StoreButton", "HandlerButton", "StatisticsButton", "AnimalMapButton", "SettingButton" })
        {
            game.Tap($"UIButtom/{button}");
            Assert.Single(Hud.Pages.OpenWindows).Dismiss();
            game.Run(1);
        }
        game.Tap("mainInterfaceButton");
        game.WaitForLevel();

        Assert.Equal("2", game.Player.m_mapId);
    }

    [Fact]
    public void A_player_who_came_from_the_casino_returns_to_the_first_map()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Map(102), DuringActivity);
        game.Travel(Zoo);

        game.Tap("mainInterfaceButton");
        game.WaitForLevel();

        Assert.Equal("1", game.Player.m_mapId);
    }

    [Fact]
    public void The_plains_are_built_by_taps_under_one_countdown_and_then_appear_in_the_statistics()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Rich());
        var plains = AreaEmployeeAttribute.Of(Plains);
        game.TapArea(Plains);
        game.Tap("BuildButton");
        game.Tap("DataItem/Close", wait: 1);
        Animal_Paradise_Main.Instance!.FindBuildingArea(Plains);
        game.Run(0.5f);
        Assert.Single(game.All<SuperpositionEarnings>());

        game.Skip(plains.buildTotalTime + 5);
        game.Tap("UIButtom/StatisticsButton");

        game.Tap(game.All<ZooAreaRow>().Single(row => row.nameText.Text == plains.areaNameText).goButton);
        Assert.False(game.Shown("TopEarner"), "the gate earns more than the plains");
    }

    [Fact]
    public void The_hud_follows_the_clock_and_can_hide_its_dock_and_lift_its_counters()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Hour(13));
        var hud = Animal_Paradise_Main.Instance!;
        Assert.Matches(@"^01:\d\d  PM$", hud.amText.Text);

        hud.UIButtomShow(false);
        hud.UITopShow(true);
        game.Frame();

        Assert.False(game.Shown("UIButtom"));
        Assert.Equal(1, hud.uiTop.Order);
    }

    [Fact]
    public void Feeding_ends_after_five_and_the_next_day_brings_new_feedings_and_the_love_of_the_absence()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Area(Plains, 3).Diamonds(100));
        var love = game.Map.CashNum;
        game.Tap(FeedButton);
        game.Tap("VideoFeed");
        game.WatchAd();
        Assert.Equal("(4/5)", game.Text("AddLoveValue/Count"));
        Assert.False(game.Usable("VideoFeed"));

        for (var feeding = 0; feeding < 4; feeding++) game.DoubleTap("ZuanFeed");
        game.Run(5);
        Assert.False(game.Usable("ZuanFeed"));
        Assert.False(game.Shown(FeedButton));
        Assert.Equal(60, game.Player.m_diamondNum);
        Assert.True(game.Map.CashNum >= love + 5000);

        game.Restart(awaySeconds: TimeSpan.SecondsPerDay);
        game.CollectOfflineEarnings();
        game.Tap(FeedButton);
        Assert.Equal("(5/5)", game.Text("AddLoveValue/Count"));
        game.Tap("NoFeed");
        game.Tap("mainInterfaceButton");
        game.WaitForLevel();
        Assert.Equal("1", game.Player.m_mapId);
    }

    [Fact]
    public void A_feeding_whose_reply_is_lost_shows_after_the_reconnection()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Diamonds(100));
        game.Tap(FeedButton);

        game.TapAndLoseReply("ZuanFeed");
        game.Run(1);

        Assert.Equal(90, game.Player.m_diamondNum);
        Assert.Equal("(4/5)", game.Text("AddLoveValue/Count"));
    }

    [Fact]
    public void A_feeding_that_the_player_cannot_pay_is_explained()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Diamonds(9));
        game.Tap(FeedButton);
        game.Tap("ZuanFeed");
        Assert.Equal(["You need more diamonds for this."], game.Tips);
    }

    [Fact]
    public void The_ad_button_comes_back_when_the_countdown_ends()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo));
        game.Tap(FeedButton);
        game.Tap("VideoFeed");
        game.WatchAd();

        while (game.Shown("Enclosure/Waiting")) game.Skip(10);

        Assert.True(game.Usable("VideoFeed"));
    }

    [Fact]
    public void The_statistics_mark_the_best_area_and_lead_to_an_area()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Area(Plains, 8));
        game.Tap("UIButtom/StatisticsButton");
        var name = AreaEmployeeAttribute.Of(Plains).areaNameText;
        var row = game.All<ZooAreaRow>().Single(row => row.nameText.Text == name);
        Assert.Equal(1, game.Count("ReturnsTheHighest"));

        game.Tap(row.goButton, wait: 1);

        Assert.False(game.IsOpen<Animal_Paradise_Statistical>());
        Assert.True(game.IsOpen<GoodsProperty>());
    }

    [Fact]
    public void Visitors_come_and_the_statistics_count_them()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Area(Plains, 8));
        game.Skip(60);
        game.Tap("UIButtom/StatisticsButton");
        Assert.InRange(int.Parse(game.Get<Animal_Paradise_Statistical>().receptionCount.Text), 1, 200);
    }

    [Fact]
    public void The_compact_offline_window_triples_the_love_for_diamonds()
    {
        using var game = GameFixture.Start(player => player.Map(Zoo).Area(Plains, 3).Diamonds(100).Away(3909));
        game.WaitUntil(game.IsOpen<OfflineEarnings>);
        Assert.Equal("area_grassland_fauna_wide", game.Get<OfflineEarnings>().picture.Sprite?.Name);
        game.Get<OfflineEarnings>().Object.Destroy();
        var expected = game.Map.CashNum + 2 * game.Map.OfflineCashNum;
        Windows.Open<Animal_Paradise_OfflineEarnings>();
        game.Run(0.5f);
        Assert.StartsWith("01:05:", game.Text("Operating"));

        game.Tap("diamondGet");
        game.Tap("BtnGroup/enter", wait: 8);

        Assert.Equal(["7029 3"], game.Sent(SocketMessage.Net_offlineIncome));
        Assert.True(game.Map.OfflineCashNum > 0 && game.Map.CashNum >= expected);
        game.AssertBalancesMatchServer();
    }

    [Theory]
    [InlineData(3725, "01h02m05s")]
    [InlineData(65, "01m05s")]
    [InlineData(9.7, "09s")]
    public void The_countdown_drops_leading_units(double seconds, string text) =>
        Assert.Equal(text, Animal_Paradise_Feed.RemainingText(seconds));
}
