/*
 * Tests the material shop, whose tiles sell building goods for cash or diamonds and whose stock
 * can be refreshed. Offering fixes the tiles on sale, while other tests change the tables so that
 * the drawn offers do not matter. The main paths are buying and then building with the goods,
 * refreshing for free or for a rising price, and being led elsewhere when a tile is too dear.
 * Which way the player is led depends on task progress and on the map.
 */
using System.Numerics;
using static Quarnel.Game.Tests.ShopSteps;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class MallTests
{
    /// <summary>Rows of "SceneStore".</summary>
    const int TimberForCash = 1, TimberForDiamonds = 2;

    /// <summary>
    /// Four hours, the wait for a free refresh.
    /// </summary>
    const int FreeRefreshSeconds = 14400;

    [Fact]
    public void Missing_bricks_are_bought_on_the_second_page_after_a_free_refresh()
    {
        using var game = GameFixture.Start(
            player => player.Cash(10_000_000).Area("power_area", 12).Goods(5001, 20),
            new() { ChangeTables = SellOnlyBricks });
        // Cash and the first material suffice, so bricks are all that stands between the player
        // and the bar.
        Assert.Equal(BuildShortage.Materials, BuildRules.ShortageOf(AreaEmployeeAttribute.Of("bar")));
        // Leaves 30 seconds on the clock, so the change from a priced to a free refresh happens
        // with the window open.
        game.Restart(awaySeconds: FreeRefreshSeconds - 30);
        game.CollectOfflineEarnings();
        game.OpenFromTray("SpecialShopButton");
        Assert.True(game.Shown("Refresh/Cost"));
        game.WaitFor("Refresh/Free", seconds: 40);
        Assert.Equal("00:00:00", game.Text("SpecialShopInterface/Time"));
        game.DoubleTap("Refresh");
        // A free refresh is sent without a confirmation, even on a double tap.
        Assert.EndsWith(" 1 1", game.Sent(Net_AlpsMallInit)[^1]);
        Assert.False(game.IsOpen<CostConfirmationPage>());

        Assert.False(game.Usable("Pages/Left"));
        game.Drag("SpecialShopItem[3]", new Vector2(-200, 0));
        game.Run(0.5f);
        // One swipe reaches the last page: back is possible, forward is not.
        Assert.Equal((true, false), (game.Usable("Pages/Left"), game.Usable("Pages/Right")));
        // Worked out before the purchase from the price on the tile, so the player must pay what
        // was shown.
        var cash = game.Map.CashNum - game.Number("SpecialShopItem[5]/Price");
        game.Tap("SpecialShopItem[5]");
        Assert.Equal(cash, game.Map.CashNum);
        Assert.True(game.Shown("SpecialShopItem[5]/SoldOut"));
        game.Tap("SpecialShopItem[5]", OpenSeconds);
        // The second tap hit a sold tile and must not send another purchase.
        Assert.Single(game.Sent(Net_AlpsMallBuy));
        game.Tap("SpecialShopInterface/Close");

        game.TapArea("bar");
        game.Tap("BuildButton");
        Assert.True(game.Shown("Construction"));

        // Gives all offers the same goods and price, so whichever ones the refresh draws, any tile
        // sells 5 bricks for 3000 cash.
        static void SellOnlyBricks(Rules.ExcelData tables)
        {
            foreach (var offer in tables.Rows("SceneStore"))
            {
                offer.Add("material", "5002");
                offer.Add("count", "5");
                offer.Add("gold", "3000");
            }
        }
    }

    [Fact]
    public void Each_map_has_its_own_offers_and_a_single_page_has_no_arrows()
    {
        using var game = GameFixture.Start(player => Offering(player.Stars(3).Cash(1500), TimberForCash));
        game.OpenFromTray("SpecialShopButton");
        Assert.False(game.Shown("SpecialShopInterface/Pages"));
        game.Tap("SpecialShopItem");
        game.Tap("SpecialShopInterface/Close");

        game.Travel(2);
        game.OpenFromTray("SpecialShopButton");
        // The purchase on the first map must not mark anything as sold here, and this map has its
        // full set of 8.
        Assert.Equal((8, 0), (game.Count("SpecialShopItem"), game.Count("SpecialShopItem/SoldOut")));
    }

    [Fact]
    public void Diamonds_are_spent_after_a_confirmation_and_a_tile_that_is_too_dear_leads_to_the_source()
    {
        using var game = GameFixture.Start(player =>
            Offering(player.TasksThrough(109).Cash(0).Diamonds(8), TimberForCash, TimberForDiamonds, TimberForDiamonds));
        game.OpenFromTray("SpecialShopButton");
        game.Tap("SpecialShopItem[1]");
        // Paying with diamonds waits for the confirmation, so the first tap sends nothing.
        Assert.Empty(game.Sent(Net_AlpsMallBuy));
        game.Tap("CostConfirmationPage/Confirm");
        // The 8 in the text counts timber, not diamonds, of which none are left. The tile for cash
        // shows it too, because it sells the same goods.
        Assert.Equal((0, "You have 8"), (game.Diamonds, game.Text("SpecialShopItem[0]/Stock")));

        // The same offer again, now out of reach: the shop gives way to the orders, where timber
        // can be earned.
        game.Tap("SpecialShopItem[2]", OpenSeconds);
        Assert.Equal((false, true), (game.IsOpen<SpecialShopInterface>(), game.IsOpen<OrderInterface>()));
        Assert.Single(game.Sent(Net_AlpsMallBuy));
    }

    [Fact]
    public void A_tile_that_is_too_dear_leads_nowhere_while_orders_are_locked()
    {
        // One task fewer than in the test above, which is just enough to keep orders locked. The
        // shop stays open and a tip explains why.
        using var game = GameFixture.Start(player => Offering(player.TasksThrough(108).Cash(0), TimberForCash));
        game.OpenFromTray("SpecialShopButton");
        game.Tap("SpecialShopItem", OpenSeconds);
        Assert.Equal((true, false), (game.IsOpen<SpecialShopInterface>(), game.IsOpen<OrderInterface>()));
        Assert.Equal("Timber: orders open with a later task", Assert.Single(game.Tips));
    }

    [Fact]
    public void A_tile_that_is_too_dear_is_explained_where_no_truck_brings_the_goods()
    {
        // Task progress would allow orders here, so it is the map that rules them out and leaves
        // only a tip.
        using var game = GameFixture.Start(
            player => Offering(player.TasksThrough(110).Map(102).Cash(0), TimberForCash), CasinoSetup.DuringActivity);
        game.Tap("DockMarketButton", OpenSeconds);
        var market = game.Get<SpecialShopInterface>();
        game.Tap("SpecialShopItem", OpenSeconds);
        Assert.Same(market, game.Get<SpecialShopInterface>());
        Assert.Equal(["You need more cash for this."], game.Tips);
    }

    [Fact]
    public void Early_refreshes_get_dearer_until_the_limit_and_start_over_at_midnight()
    {
        using var game = GameFixture.Start(player => player.Diamonds(20), new()
        {
            Date = new DateTime(2026, 3, 4, 23, 59, 30),
            ChangeTables = tables => tables.Row("Cost", 2105)!.Add("numValue", "2"),
        });
        game.OpenFromTray("SpecialShopButton");
        foreach (var price in new[] { "5", "10" })
        {
            Assert.Equal(price, game.Text("Refresh/Cost"));
            game.Tap("Refresh");
            game.Tap("CostConfirmationPage/Confirm");
        }
        game.Tap("Refresh");
        Assert.Equal(Format.Text("refreshIsFull"), game.Text("CostConfirmationPage/Lead"));
        game.Tap("CostConfirmationPage/Confirm");
        // 20 - 5 - 10 = 5. Confirming the notice about the limit costs nothing, although 5
        // diamonds would have paid the first price.
        Assert.Equal(5, game.Diamonds);

        // Crosses midnight, after which the price is back at 5 and takes the last diamonds.
        game.Skip(35);
        Assert.Equal("5", game.Text("Refresh/Cost"));
        game.Tap("Refresh");
        game.Tap("CostConfirmationPage/Confirm");
        Assert.Equal(0, game.Diamonds);

        game.Tap("Refresh");
        game.Tap("CostConfirmationPage/Confirm", OpenSeconds);
        // With nothing left to pay the next price, confirming leads to the diamond tab of the
        // shop.
        Assert.Equal(ShopTab.Diamonds, game.Get<Shop>().curIndex);
    }

    /// <summary>
    /// Replaces the offers and keeps the rest of the mall's record. The order given is the order of
    /// the tiles, and an offer may appear twice.
    /// </summary>
    static void Offering(PlayerSetup player, params int[] offers) =>
        player.With(record => record.Venue.Mall = record.Venue.Mall with { Offers = offers });
}
