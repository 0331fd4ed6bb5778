/*
 * Exercises the warehouse window: making and unlocking gift boxes on one tab, selling stored goods
 * on the other. Open sets the player up and walks through the order window to get there. Boxes are
 * finished by waiting, by an ad or with diamonds, and the results are read from the tiles and from
 * the server's stock. One test shows the banner of finished products without opening the
 * warehouse.
 */
using Quarnel.Engine;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class WarehouseTests
{
    /// <summary>
    /// One button with two jobs: it unlocks a locked box by an ad and starts an unlocked one. Its
    /// caption tells which applies.
    /// </summary>
    const string MainButton = "AdUnlockOrProductionBtn";
    const int Soup = 2001, LittleBox = 4001, BlueBox = 4002;

    [Fact]
    public void A_gift_box_that_finished_meanwhile_is_sold_with_some_soup()
    {
        using var game = Open(player => player.Goods(Soup, 7));
        game.DoubleTap(MainButton);
        Assert.StartsWith("1min", game.Text("Time/Text"));
        game.Tap("exitBut", wait: 1);
        // The box needs about a minute and finishes while the window is closed, so reopening must
        // show it as goods.
        game.Skip(65);

        ShowWarehouse(game);
        game.Tap("GoodsTab");
        Assert.Equal(["×7", "×1"], game.Texts("warehouseGoodsItem/Count"));
        game.Tap("warehouseGoodsItem[1]");
        Assert.Equal("20", game.Text("Sell/Total"));
        game.Tap("Sell", wait: 5);
        // Selling the last piece of a kind closes the sales panel, as nothing is left to choose
        // from.
        Assert.False(game.IsOpen<WarehouseSalesInterface>());
        Assert.Equal(0, game.OnServer(player => player.Held(LittleBox)));

        game.Tap("warehouseGoodsItem");
        var (slider, knob) = (game.Get<Slider>("Slider").Rect, game.Get<Image>("Slider/Handle").Rect);
        Assert.Equal(slider.Corners.C.X, knob.Corners.C.X, tolerance: 1);
        game.Tap("More");
        for (var i = 0; i < 4; i++) game.Tap("Less");
        // More cannot go past the stock of 7, and four taps on Less bring the amount down to 3.
        Assert.Equal($"{3 * new GoodsInfo($"{Soup}").Price}", game.Text("Sell/Total"));
        game.DoubleTap("Sell");
        // 7 - 3 leaves 4. Had the double tap sold twice, fewer would remain.
        Assert.Equal(["×4"], game.Texts("warehouseGoodsItem/Count"));
        Assert.Equal("×4", game.Text("warehouseSalesInterface/Amount"));
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void An_ad_unlocks_a_box_and_finishes_it()
    {
        using var game = Open(_ => { });
        game.Tap("GiftBoxCard[1]");
        game.Tap(MainButton);
        // An ad that is not watched to the end must leave the box locked.
        game.CloseAdEarly();
        Assert.Equal("Unlock", game.Text($"{MainButton}/Caption"));

        game.Tap(MainButton);
        game.WatchAd();
        // The box is unlocked by now, so this tap starts making it, and the second ad ends the
        // work at once.
        game.Tap(MainButton);
        game.Tap("adProductionBtn");
        game.WatchAd();
        game.Run(1.5f);

        Assert.Equal(1, QueueTests.Held(BlueBox));
        Assert.Equal("Make it", game.Text($"{MainButton}/Caption"));
    }

    [Fact]
    public void Each_diamond_button_compares_its_own_price()
    {
        using var game = Open(player => player.Diamonds(10));
        game.Tap("GiftBoxCard[2]");
        Assert.Equal("10", game.Text("DiamondUnlockBtn/Prices"));
        game.Tap("GiftBoxCard[0]");
        game.Tap(MainButton, wait: 2);
        // Finishing has a price of its own, different in origin from the 10 for unlocking, so it
        // is read before paying.
        var price = game.Text("diamondProductionBtn/Prices").ToInt();
        game.Tap("diamondProductionBtn", wait: 1.5f);
        Assert.Equal((10 - price, 1), (game.Player.m_diamondNum, QueueTests.Held(LittleBox)));

        game.Tap("GiftBoxCard[2]");
        // The balance is now below 10: the window closes and no unlock request goes out.
        game.Tap("DiamondUnlockBtn");
        Assert.Empty(game.Sent(Net_C_GetProductionFormula));
        Assert.False(game.IsOpen<WarehouseInterface>());
    }

    [Fact]
    public void A_box_is_requested_again_when_the_server_is_behind()
    {
        using var game = Open(_ => { });
        game.Tap(MainButton);
        // The server now ends the box 5 seconds later than the client expects, so the client's
        // first request comes too early.
        game.OnServer(player => player.Venue.GiftBox = player.Venue.GiftBox! with { Finish = player.Venue.GiftBox.Finish + 5 });
        game.Tap("GoodsTab");
        Assert.True(game.Shown("GoodsPage/Empty"));

        // Covers the minute of work, the 5 extra seconds and time for another request. The box
        // arrives only if the client asks again.
        game.Skip(75);

        Assert.Equal(["×1"], game.Texts("warehouseGoodsItem/Count"));
    }

    [Fact]
    public void The_banner_of_finished_products_shows_its_counts_and_leaves()
    {
        using var game = GameFixture.Start();
        var banner = Templates.Create<GetRawProduct>(name: null, Hud.functionInterfaceTf)!;
        // The two lists belong together by position: 3 soups and 1 box.
        banner.FinishedProductItemInit([Soup, LittleBox], [3, 1]);
        game.Run(0.5f);
        Assert.Equal(["×3", "×1"], game.Texts("FinishedProductItem/Count"));
        Assert.Equal(0, banner.bgRt.Center.X, 1f);

        game.Run(1.5f);
        // The banner removes itself; it has had 2 seconds in all.
        Assert.False(banner.IsAlive());
    }

    static GameFixture Open(Action<PlayerSetup> player)
    {
        var game = GameFixture.Start(setup => player(setup.TasksThrough(110)));
        ShowWarehouse(game);
        return game;
    }

    static void ShowWarehouse(GameFixture game)
    {
        game.Tap("TrucksButton");
        game.Tap("OrderInterface/Warehouse", wait: 1);
    }
}
