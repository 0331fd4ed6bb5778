/*
 * Tests how an area is built, from the price on the build page to the finished area. Each test
 * starts a GameFixture with a prepared player, opens the page through TapArea or Hud, taps
 * controls by path and compares the labels with the game's state, the venue or the requests sent.
 * Run, Skip and WaitUntil move the game's time on. Settle gives pages time to fade before the next
 * step.
 */
using Manager;
using Quarnel.Rules;
using static Quarnel.Game.Tests.AreaSteps;

namespace Quarnel.Game.Tests;

public sealed class BuildTests
{
    const string Countdown = "ServiceUpManage/bar/Bubble";

    [Fact]
    public void A_room_is_built_for_the_price_shown_and_opens_when_its_floating_countdown_ends()
    {
        using var game = GameFixture.Start(player => player.Cash(50_000));
        game.TapArea("room_2");
        Assert.Empty(game.All<MaterialSlot>());
        // Price and power are read before the tap, because the page changes once the construction
        // has begun.
        var price = game.Number("factPrice/Value");
        var electricity = game.Map.OxygenNum + game.Number("factPower/Value");
        // The second tap must not pay again: the cash may fall by the price only once.
        game.DoubleTap("BuildButton");
        game.Run(0.5f);
        Assert.Equal((50_000 - price, electricity), (game.Map.CashNum, game.Map.OxygenNum));
        Assert.True(game.Shown("Construction"));

        game.Tap("DataItem/Close", Settle);
        var room = AreaEmployeeAttribute.Of("room_2");
        // The remaining time is rounded up, so 59.2 seconds show as 60 and the countdown does not
        // reach zero early.
        Assert.Equal(Format.Clock(Math.Ceiling(room.buildtimeRemaining)), game.Get<SuperpositionEarnings>().sumText.Text);
        game.Skip(room.buildTotalTime);
        Assert.Empty(game.All<SuperpositionEarnings>());
        game.TapArea("room_2");
        // The same tap that opened the build page now opens the finished area's own page.
        Assert.Equal("room_2", game.Get<GoodsProperty>().areaName);
    }

    [Fact]
    public void The_construction_manager_halves_the_time_that_is_shown_and_counted()
    {
        using var game = GameFixture.Start(player => player.Rich());
        var room = AreaEmployeeAttribute.Of("room_2");
        // Taken from the full time before the manager is hired, so it is the value that the page
        // has to show afterwards.
        var half = room.buildTotalTime / 2;
        var diamonds = game.Player.m_diamondNum;
        game.Tap("FunctionSelect", 0.5f);
        game.Tap("HandlerButton", Settle);
        Assert.False(game.Shown("leftButton"));
        var price = game.Number("EmployButton/Price");
        game.Tap("EmployButton", Settle);
        Assert.Equal(diamonds - price, game.Player.m_diamondNum);
        Assert.Equal((true, false), (game.Shown("recruitingManagerPage/Hired"), game.Shown("EmployButton")));
        game.Tap("recruitingManagerPage/Close", Settle);

        game.TapArea("room_2");
        Assert.Equal(Format.Duration(half), game.Text("factTime/Value"));
        game.Tap("BuildButton");
        // Up to a second may pass between the tap and this reading.
        Assert.InRange(room.buildtimeRemaining, half - 1, half);
    }

    [Fact]
    public void Diamonds_finish_a_construction_at_the_price_shown_once_it_has_fallen_to_what_the_player_holds()
    {
        using var game = GameFixture.Start(player => player.Building("bar", 3725).Diamonds(0));
        // The price comes from the running game's tables, so a first start is needed to learn it.
        // The restart then gives the player exactly that amount.
        var price = ExcelDataHelper.Instance.Economy.FinishBuildPrice(3720);
        game.Restart(player: player => player.Diamonds(price));
        Assert.True(game.Shown(Countdown));
        Hud.CreateBuildingOrBuildPage("bar");
        // The price falls with the remaining time: the construction starts at 3725 seconds, and
        // the price of 3720 is what the player can pay.
        game.WaitUntil(() => game.Number("DiamondButton/Price") == price);
        game.Run(1);
        game.Tap("DiamondButton", Settle);
        Assert.Equal(0, game.Player.m_diamondNum);
        Assert.False(game.IsOpen<BuildingAreaPage>());
        Assert.False(game.Shown(Countdown));
        Assert.True(game.HasHireMarker("bar"));
    }

    [Fact]
    public void The_advertising_manager_skips_the_ad_until_the_skips_are_used_up()
    {
        using var game = GameFixture.Start(player => player.Building("bar", 100_000).Managers(2));
        var bar = AreaEmployeeAttribute.Of("bar");
        game.TapArea("bar");
        // The number of skips is read once. Before each tap the label must show what is left, down
        // to 1.
        for (var left = game.Player.RemainFreeAdCount; left > 0; left--)
        {
            Assert.Equal(left, game.Number("AdButton/Source"));
            game.Tap("AdButton");
        }
        var before = bar.buildtimeRemaining;
        game.Tap("AdButton");
        // With no skip left the tap itself shortens nothing; up to 2 seconds may simply pass. Only
        // the watched ad takes off more than a minute.
        Assert.InRange(before - bar.buildtimeRemaining, 0, 2);
        game.WatchAd();
        game.Run(0.5f);
        Assert.True(before - bar.buildtimeRemaining > 60);
    }

    [Fact]
    public void A_construction_whose_reply_is_lost_has_its_site_and_countdown_after_the_reconnect()
    {
        using var game = GameFixture.Start(player => player.Rich());
        game.TapArea("room_2");
        // The request goes out, but its reply is held and the connection cut, so the client has to
        // learn of the construction from the state that it gets after the reconnect.
        using (game.HoldReplies())
        {
            game.Tap("BuildButton");
            game.DropConnection();
        }
        game.WaitFor("BuildArea/Construction");
        Assert.Single(game.All<SuperpositionEarnings>());
        game.Skip(AreaEmployeeAttribute.Of("room_2").buildTotalTime);
        Assert.Empty(game.All<SuperpositionEarnings>());
        Assert.Equal(OwnedLevels("room_2"), VenueLevels("room_2"));
    }

    [Fact]
    public void Another_area_finishing_leaves_the_open_page_as_it_is()
    {
        // The bar has 8 seconds left and finishes while the page of room_2 is open.
        using var game = GameFixture.Start(player => player.Rich().Building("bar", 8));
        game.TapArea("room_2");
        game.WaitUntil(() => Hud.GetIsBuild("bar"));
        game.Run(0.5f);
        Assert.True(game.Usable("BuildButton"));
    }

    [Fact]
    public void The_build_button_names_the_first_shortage_and_leads_to_its_source()
    {
        using var game = GameFixture.Start(player => player.Cash(0));
        game.TapArea("bar");
        Assert.False(game.Usable("BuildButton"));
        // Without cash and materials the button names the material, and of those the first one
        // with its count.
        Assert.Equal($"{AreaEmployeeAttribute.Of("bar").BuildMaterials.First().Count} missing", game.Text("BuildButton/Price"));
        game.Tap("DataItem/Close", Settle);
        game.TapArea("room_2");
        game.Tap("BuildButton", Settle);
        Assert.False(game.IsOpen<BuildingAreaPage>());
        // Room_2 needs no materials, so the shortage is cash. The tap leads away from the page and
        // must not send a request.
        Assert.Empty(game.Sent(SocketMessage.Net_unlockRegion));

        // Now the two areas at level 12 leave electricity as the shortage, and the button leads to
        // the power station.
        game.Restart(player: player => player.TasksThrough(109).Area("ski_resort", 12).Area("swim_pool", 12));
        game.TapArea("bar");
        Assert.Equal("Go", game.Text("BuildButton"));
        game.Tap("BuildButton", Settle);
        Assert.Equal("power_area", game.Get<GoodsProperty>().areaName);
        Assert.Empty(game.Sent(SocketMessage.Net_unlockRegion));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(101)]
    public void On_a_map_without_a_restaurant_missing_cash_leads_to_the_area_that_earns_most(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).AllStaff().Cash(0));
        var unbuilt = PageData.OfCurrentMap().First(kind => !kind.isBuild).Next;
        // Makes sure that cash is what is missing; another shortage would lead elsewhere, and the
        // last assertion would test the wrong path.
        Assert.Equal(BuildShortage.Cash, BuildRules.ShortageOf(unbuilt));
        Hud.CreateBuildingOrBuildPage(unbuilt.areaName);
        game.Run(Settle);
        game.Tap("BuildButton", Settle);
        Assert.True(AreaRanking.IsTopOfMap(game.Get<GoodsProperty>().curAreaData));
    }

    [Fact]
    public void The_material_popup_shows_a_recipe_and_leads_from_its_window_to_the_production_view()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109).Goods(2001, 7));
        game.TapArea("bar");
        const string SeasideProduct = "2105";
        game.Get<MaterialInformationDetails>().SetData(SeasideProduct);
        game.Run(0.5f);
        Assert.Equal("Made on another map", game.Text("Popup/Go/Reason"));
        game.Tap("Popup/Close");
        // Closing the popup must leave the build page beneath it open and usable.
        Assert.True(game.Usable("BuildButton"));

        game.Get<MaterialInformationDetails>().Show("2001");
        game.Run(0.5f);
        Assert.Equal(7, game.Number("Popup/factStock/Value"));
        game.Tap("Popup/Go", 2);
        Assert.False(game.IsOpen<BuildingAreaPage>());
        Assert.True(CameraController.Instance.IsProductionAreaCamera());
    }
}
