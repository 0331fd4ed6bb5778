/*
 * Plays the shop as a player would, in a game started by GameFixture with a prepared player. A
 * test opens the shop by a button or a Hud call, taps controls by name, answers the purchase or ad
 * dialog, and then compares balances, visible controls and the messages sent. Dialogs stand
 * between a tap and its reward, so the tests check both sides: nothing is granted on a refusal,
 * and the grant comes once on success. Every test disposes its own fixture, and some restart the
 * game, cut the connection or move the clock past midnight within it.
 */
using System.Numerics;
using Quarnel.Engine;
using static Quarnel.Game.Tests.ShopSteps;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class ShopTests
{
    /// <summary>
    /// An index in brackets, counted from zero, picks one of several controls that share a name.
    /// Without an index the name covers the whole group, as in the count of "Aditem/Bought".
    /// </summary>
    const string BuildersPack = "Aditem[1]", FreeDiamonds = "diamondBuyingItem[0]/buyButton", FreeBox = "BuyBoxItem[0]";

    [Fact]
    public void Only_a_paid_pack_is_granted_and_it_stays_bought_after_a_restart()
    {
        // With no diamonds at the start, the 300 checked later can only have come from the pack.
        using var game = GameFixture.Start(player => player.Diamonds(0));
        game.Tap("RapidChangeButton", OpenSeconds);
        Assert.Equal("$9.99", game.Text($"{BuildersPack}/Buy"));
        game.Tap($"{BuildersPack}/Buy");
        game.Tap("PurchaseDialog/Cancel");
        // Cancelling is silent. The single tip expected below is the total for the cancelled and
        // the failed attempt, so a tip added here would break that check too.
        Assert.Empty(game.Tips);

        game.Tap($"{BuildersPack}/Buy");
        game.Tap("PurchaseDialog/PaymentFails");
        Assert.True(game.Shown("PurchaseDialog/Failure"));
        game.Tap("PurchaseDialog/BadReceipt");
        Assert.Single(game.Tips);
        // Neither a failed payment nor a bad receipt may grant anything, and the pack must stay on
        // sale for the attempt that follows.
        Assert.Equal(0, game.Diamonds);

        game.Tap($"{BuildersPack}/Buy");
        game.ConfirmPurchase();
        // The pack is granted as a whole: 300 diamonds, 30 of goods 5002 and the manager are
        // checked together, because a partial grant would also raise the diamonds.
        Assert.Equal((300, 30), (game.Diamonds, new GoodsInfo("5002").Held));
        Assert.True(game.Player.HaveManagerOf(ManagerType.buildType));
        Assert.False(game.Shown($"{BuildersPack}/Buy"));

        // After the restart the pack has to be shown as bought again without another purchase. The
        // count of one makes sure that the other packs were not marked along with it.
        game.Restart();
        game.OpenShop();
        Assert.True(game.Shown($"{BuildersPack}/Bought"));
        Assert.Equal(1, game.Count("Aditem/Bought"));
    }

    [Fact]
    public void A_pack_is_not_sold_to_a_player_who_has_its_manager()
    {
        // The player owns the manager without having bought the pack, so "Bought" has to follow
        // from the manager. The two remaining "Buy" buttons show that the other packs stay on
        // sale.
        using var game = GameFixture.Start(player => player.Managers((int)ManagerType.buildType));
        game.OpenShop();
        Assert.True(game.Shown($"{BuildersPack}/Bought"));
        Assert.Equal(2, game.Count("Aditem/Buy"));
    }

    [Fact]
    public void Diamonds_bought_while_the_server_is_away_arrive_once_at_the_next_start()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0), new() { Settings = new() { ShowStoreSettings = true } });
        Hud.GotoShopToDiamondsItem();
        game.Run(OpenSeconds);
        game.Tap("diamondBuyingItem[2]/buyButton");
        // The connection is cut while the purchase dialog is already open. The payment then goes
        // through with no server to grant the diamonds, which is why the balance is still 0 after
        // the tap on Buy.
        game.CutConnection();

        game.Tap("PurchaseDialog/Buy", wait: 1);
        Assert.Equal(0, game.Diamonds);

        game.Restart();
        game.Tap("RatingDialog/Ok");
        game.Tap("SettingButton", OpenSeconds);
        // Restoring orders gives the paid purchase a second chance to be granted. A balance of 320
        // and a single receipt message prove that it was counted once.
        game.Tap("BuyOrderRestoreBtn", wait: 1);
        Assert.Equal(320, game.Diamonds);
        Assert.Single(game.Sent(Net_receipt));
    }

    [Fact]
    public void A_card_box_for_an_ad_comes_once_and_only_after_a_watched_ad()
    {
        // One free box is already used today, so the next one is offered for an ad and the button
        // reads "AD(1/4)".
        using var game = GameFixture.Start(player => player.Today(day => day.FreeBoxes = 1));
        Hud.CardToShop(isCardSkip: true);
        game.Run(OpenSeconds);
        game.Tap($"{FreeBox}/ParticularButton");
        Assert.Equal(("Ordinary box", "AD(1/4)"), (game.Text("BoxParticulars/Ribbon"), game.Text("BuyBtn")));
        Assert.Equal("x3-5", game.Text("Quantity/Value"));
        game.Tap("BuyBtn");
        // Both ways of missing the reward are tried, no ad to show and an ad closed early. The
        // request for the box may be sent only after a complete ad, so the list of requests has to
        // be empty after both.
        game.Tap("AdDialog/NoAd", wait: 1);
        game.Tap("BuyBtn");
        game.CloseAdEarly();
        Assert.Empty(game.Sent(Net_buyCardBox));

        game.Tap("BuyBtn");
        game.WatchAd();
        // One finished ad makes one request, which the server counts as one ad box, and the window
        // closes by itself.
        Assert.Equal(["7036 2 1"], game.Sent(Net_buyCardBox));
        Assert.Equal(1, game.OnServer(player => player.Day.AdBoxes));
        Assert.False(game.IsOpen<BoxParticulars>());
    }

    [Fact]
    public void The_advertising_manager_gets_every_reward_without_an_ad()
    {
        // The 500 diamonds are used up by the manager: the balance falls to 0, and the free
        // offer's 10 are all that is left afterwards. A reserve of 50 gold lies below the vault's
        // limit of 200, so one extraction empties it.
        using var game = GameFixture.Start(player => player.PassLevel(4).Diamonds(500).Gold(0).ReservedGold(50)
            .Today(day => day.FreeBoxes = 1));
        game.OpenShop();
        Assert.True(game.Shown("SpecialAward"));
        game.Send(Net_C_DiamondManager, $"{AdManagerId}");
        // Hiring removes the special award while the shop is open, without reopening it.
        Assert.False(game.Shown("SpecialAward"));
        game.Tap(FreeDiamonds);
        Assert.Equal(10, game.Diamonds);
        game.Tap("Shop/EscItem");

        game.OpenFromTray("SelectMapButton2");
        game.Tap("extract");
        Assert.Equal(50, game.Player.m_goldNum);
        game.Tap("goldReservesPage/Close");

        game.OpenShop();
        game.Tap($"{FreeBox}/ParticularButton");
        game.Tap("BuyBtn");
        Assert.Equal(1, game.OnServer(player => player.Day.AdBoxes));
        // Checked at the very end so that it covers the diamonds, the vault and the card box
        // together. A single ad request from one of the three would fail the test.
        Assert.Empty(game.HostCalls(HostCall.AdButton));
    }

    [Fact]
    public void The_first_share_of_a_day_pays_and_completes_its_daily_task()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        game.Tap("SettingButton", OpenSeconds);
        // A cancelled share pays nothing, the first completed one pays, and the second completed
        // one on the same day pays nothing more. The balance must therefore equal the server's
        // amount exactly once.
        foreach (var answer in new[] { "Cancel", "Done", "Done" })
        {
            game.Tap("ShareBtn");
            game.Tap("ShareDialog/" + answer);
        }
        Assert.Equal(game.OnServer(player => player.Server.Cost(1001)), game.Diamonds);

        game.Tap("androidSettingPlanePage/Close", OpenSeconds);
        game.Tap("TaskButton");
        // The task can be claimed without further steps because the share above has completed it.
        game.Tap("Task11/Claim");
        Assert.Equal(["11"], game.Player.FinishedDayTaskList);
        Assert.NotEmpty(game.HostCalls(HostCall.TrackEvent));
    }

    [Fact]
    public void The_diamond_box_runs_out_and_is_refilled_at_midnight()
    {
        // Four of the day's five boxes are used, so the button starts at "1/5" and a single ad
        // exhausts it. The clock stands 30 seconds before midnight.
        using var game = GameFixture.Start(player => player.Diamonds(0).Today(day => day[Rules.DayKey.DiamondBoxes] = 4),
            new() { Date = new DateTime(2026, 3, 4, 23, 59, 30) });
        game.OpenShop();
        Assert.Equal("1/5", game.Text(FreeDiamonds));
        game.Tap(FreeDiamonds);
        game.WatchAd();
        Assert.Equal((10, "0/5", false), (game.Diamonds, game.Text(FreeDiamonds), game.Usable(FreeDiamonds)));

        // 35 seconds are more than what is left of the day, however long the taps above took. The
        // shop stays open meanwhile, so the refill has to reach a button that is already on
        // screen.
        game.Skip(35);
        Assert.Equal(("5/5", true), (game.Text(FreeDiamonds), game.Usable(FreeDiamonds)));
    }

    [Fact]
    public void At_midnight_the_special_ad_is_offered_again_for_the_first_chest()
    {
        using var game = GameFixture.Start(options: new() { Date = new DateTime(2026, 3, 4, 23, 59, 30) });
        game.OpenShop();
        game.Tap("SpecialAward/Ad");
        game.WatchAd();
        game.Tap("SpecialAward/Claim", wait: 2);
        // Kept to compare with the text after midnight. The hint has to change as well, because
        // the offer goes back to the first chest instead of only switching the button on.
        var hint = game.Text("SpecialAward/Hint");
        Assert.False(game.Usable("SpecialAward/Ad"));

        game.Skip(35);
        Assert.True(game.Usable("SpecialAward/Ad"));
        Assert.NotEqual(hint, game.Text("SpecialAward/Hint"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_special_ad_shortens_the_wait_and_unlocks_one_award(bool losesConnection)
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        game.OpenShop();
        // These are the amounts that the claim pays out below: 5 diamonds and 3 of goods 5003.
        Assert.Equal(["×5", "×3"], game.Texts("AdAwardSlot"));
        game.Tap("SpecialAward/Ad");
        // The cut falls between opening the ad and its end, so the ad finishes while the server is
        // out of reach. Both runs must reach the same ready chest, which is why the rest of the
        // test doesn't ask which case it is.
        if (losesConnection) game.CutConnection();
        game.WatchAd();
        if (losesConnection) game.RestoreConnection();
        game.WaitFor("SpecialAward/Claim");
        Assert.Equal(ChestState.Ready, OnlineChest.Current!.State);

        // The second tap must not pay again: a double grant would leave 10 diamonds and 6 goods.
        game.DoubleTap("SpecialAward/Claim");
        game.Run(2);
        Assert.Equal((5, 3), (game.Player.m_diamondNum, new GoodsInfo("5003").Held));
        Assert.False(game.Usable("SpecialAward/Ad"));
        // The ad button, unusable since the claim, comes back with this message. Switching it off
        // through the window afterwards hides it.
        game.Send(Net_OnlinePrize, "1", "1");
        Assert.True(game.Usable("SpecialAward/Ad"));
        game.Get<AdSpecialAwards>().SetAdBtnActive(false);
        Assert.False(game.Shown("SpecialAward/Ad"));
    }

    /// <summary>
    /// The test below runs once for each of these screen shapes, since the visible part of the list
    /// depends on them.
    /// </summary>
    public static TheoryData<Vector2> Screens => [ScreenShape.Phone, ScreenShape.TallPhone, ScreenShape.Pad];

    [Theory]
    [MemberData(nameof(Screens))]
    public void Openers_and_tabs_bring_their_section_into_view(Vector2 screen)
    {
        using var game = GameFixture.Start(player => player.CardProps(5), new() { Screen = screen });
        game.Tap("buyIcoButton", wait: 0.5f);
        var shop = game.Get<Shop>();
        // Only the centre of a control is compared with the viewport, so one that is partly cut
        // off at the edge can still count as in view.
        Assert.True(game.IsInShopView($"{FreeBox}/buyButton"));
        Assert.False(game.Shown("buyIcoButton"), "A tap on it would pass through the lifted counters");

        Hud.GotoShopToDiamondsItem();
        game.Run(OpenSeconds);
        Assert.Equal((ShopTab.Diamonds, true), (shop.curIndex, game.IsInShopView(FreeDiamonds)));
        game.Tap("PacksTab");
        Assert.Equal((ShopTab.GiftPacks, true), (shop.curIndex, game.IsInShopView("Aditem[0]/Name")));

        // Scrolling by hand has to move the selected tab too, not just the reverse. The second
        // after the drag lets the list come to rest before the toggle is read.
        game.Drag("Aditem[0]/Name", new Vector2(0, -700));
        game.Run(1);
        Assert.True(game.Get<Toggle>("ChestsTab").IsOn);
        game.Tap("Shop/EscItem");
        Assert.True(game.Usable("StoreButton"));
    }

    [Fact]
    public void A_player_who_cannot_pay_for_a_construction_is_led_to_the_diamonds()
    {
        // The building still needs 3600 seconds and the player has no diamonds to shorten that, so
        // the diamond button can't complete the construction and opens the shop at its diamond
        // section.
        using var game = GameFixture.Start(player => player.Building("bar", 3600).Diamonds(0));
        game.TapArea("bar");
        game.Tap("DiamondButton", wait: 1.5f);
        Assert.Equal(ShopTab.Diamonds, game.Get<Shop>().curIndex);
    }

    [Fact]
    public void A_title_can_offer_an_ad_and_the_plain_store_page_holds_six_tiles()
    {
        using var game = GameFixture.Start();
        game.OpenShop();
        var taps = 0;
        game.Get<Shop>().diamondTitle.AdBtnRender("-5 min", () => taps++);
        game.Tap("Shop/Diamonds/Ad");
        Assert.Equal(1, taps);

        Windows.Open<StorePlanePage>(page => page.SetDataInit(Templates.Load("diamondBuyingItem")!));
        game.Run(OpenSeconds);
        // Tiles are numbered from zero, so number 5 is the sixth.
        Assert.True(game.Shown("taskMessageItem5"));
        game.Tap("StorePlanePage/Close");
        Assert.False(game.IsOpen<StorePlanePage>());
    }
}
