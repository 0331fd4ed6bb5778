/*
 * Checks that special offers deliver exactly what their pages name and that pages meant only for
 * browsing cause no transactions. Balances mostly start at zero, so the amount received can be
 * compared directly with the amount shown. StartInCasino prepares purchases made earlier and
 * changed tables; OpenExchangePage goes straight to the gold page. Purchases are completed with
 * ConfirmPurchase, ads with WatchAd.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Game.Tests.CasinoSetup;
using static Quarnel.Game.Tests.ShopSteps;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>The VIP pack, the advertiser's page and the exchange page.</summary>
public sealed class OfferTests
{
    /// <summary>Rows of "RechargeGoogle": the casino's other packs.</summary>
    const int NightPack = 22, LuckyPack = 23;

    [Fact]
    public void The_vip_pack_gives_what_it_names_and_a_reconnect_does_not_mark_it_as_bought()
    {
        // One other pack is already bought, which must not count as the VIP pack.
        using var game = StartInCasino(boughtPacks: [NightPack]);
        game.Tap("VipButton", OpenSeconds);
        Assert.Equal("+500 diamonds", game.Text("VipPurchaseInterface/Gain"));
        Assert.Equal("+15 card tokens\n+500 gold", game.Text("VipPurchaseInterface/Profit"));
        // The reconnect comes before the purchase, so the tap on Buy works only if the pack is
        // still on sale afterwards.
        game.DropConnection();

        game.Tap("VipPurchaseInterface/Buy");
        game.ConfirmPurchase();
        Assert.Equal((500, 15, 500), (game.Diamonds, game.Player.GetCardPropNum(), game.Player.m_goldNum));
        Assert.True(game.Shown("VipPurchaseInterface/Bought"));
    }

    [Fact]
    public void The_first_two_packs_of_an_activity_count_as_the_vip_pack()
    {
        using var game = StartInCasino([NightPack, LuckyPack], tables =>
        {
            // Points the casino's activity at group 5 and moves all shop rows but the first into
            // it, so the pack is found through the tables and not by fixed ids.
            tables.Row("ActivityCasinoScene", CasinoMap)!.Add("act_shop", "5");
            foreach (var pack in tables.Rows("ActivityCasinoShop").Skip(1)) pack.Add("group", "5");
        });
        game.Tap("VipButton", OpenSeconds);
        // Both packs were bought before the start, so the page must open in its bought state.
        Assert.Equal((true, false), (game.Shown("VipPurchaseInterface/Bought"), game.Shown("VipPurchaseInterface/Buy")));
    }

    [Fact]
    public void The_advertiser_pays_what_it_shows_and_the_sponsor_leaves()
    {
        using var game = GameFixture.StartWithHotel(player => player.Diamonds(0),
            new() { Settings = new() { Tester = true, ShowAdMode = AdMode.Manual } });
        game.Arrive(AIActionEventType.SponsorArrive);
        game.TapIcon(EventKind.SpecialBenefits);
        game.Run(OpenSeconds);
        // Read before the ad. The player starts with 0 diamonds, so the balance afterwards has to
        // equal this number.
        var diamonds = game.Number("AdvertiserInterface/Diamonds");
        game.Tap("Radio/Watch");
        game.WatchAd();

        Assert.Equal(["7302 1 2"], game.Sent(Net_GetAdDownloadAwards));
        Assert.Equal(diamonds, game.Diamonds);
        // The visit ends as a whole: the sponsor leaves once, the icon goes and the page closes.
        Assert.Equal(1, game.CountFired(AIActionEventType.SponsorLeave));
        Assert.Null(Hud.eventManager.GetEventTf(EventKind.SpecialBenefits));
        Assert.False(game.IsOpen<AdvertiserInterface>());
    }

    [Fact]
    public void The_exchange_page_sells_gold_at_the_price_on_each_tile()
    {
        using var game = OpenExchangePage();
        Assert.Equal(["$0.99", "$4.99"], game.Texts("Packs/buyButton"));
        Assert.Equal(["20", "100", "500"], game.Texts("Bricks/buyButton"));
        // 500 is more than the 110 diamonds that OpenExchangePage gives.
        Assert.False(game.Usable("Bricks/buyButton[2]"));

        // With the reply held back, the gold must not fly yet: the effect belongs to a confirmed
        // purchase, not to the tap.
        using (game.HoldReplies())
        {
            game.DoubleTap("Bricks/buyButton[0]");
            Assert.False(game.IsOpen<Flight>());
        }
        Assert.True(game.IsOpen<Flight>());
        // 110 - 20 = 90, so the double tap bought once.
        Assert.Equal((100, "90"), (game.Player.m_goldNum, game.Text("Balance")));
        // Was affordable at 110 and no longer is at 90, so the buttons must follow the balance.
        Assert.False(game.Usable("Bricks/buyButton[1]"));

        game.Tap("Packs/buyButton[0]");
        game.ConfirmPurchase();
        // The pack brings the diamonds back to at least 100, and the button wakes up without the
        // page being reopened.
        Assert.True(game.Usable("Bricks/buyButton[1]"));
    }

    [Fact]
    public void The_catalogue_and_the_withdrawal_tab_send_nothing()
    {
        using var game = OpenExchangePage();
        var requests = new List<string[]>();
        // Attached after the page has opened, so only requests caused by the taps below are
        // collected.
        game.Socket.Sending += requests.Add;
        game.Tap("Tabs/ExchangeItem");
        Assert.Equal("0", game.Text("Balance"));
        var offers = game.All<ExchangeItem>();
        Assert.All(offers, offer => Assert.NotEmpty(offer.Description));
        game.Tap(offers[0].picture);
        Assert.Equal(offers[0].Description, game.Text("GiftsDescribeBg"));
        // Scrolling the catalogue must put away the description that the tap opened.
        game.Drag("Catalogue/TitleText[4]", new Vector2(0, 100));
        Assert.False(game.Shown("GiftsDescribeBg"));
        game.Run(1);
        game.Tap(offers[1].exchangeButton);
        game.Tap("ExchangePage/Yes");

        game.Tap("Tabs/WithdrawalItem");
        Assert.Contains("pays no money", game.Text("Withdrawal/Notice"));
        var amounts = game.All<WithdrawalItem>();
        game.Tap(amounts[3]);
        // Single also fails when two amounts are switched on, so choosing one has to release the
        // others.
        Assert.Equal("$20", amounts.Single(amount => amount.Get<Toggle>()!.IsOn).valueText.Text);
        game.Tap("Options/Post");
        game.Tap("Withdrawal/Withdraw");
        game.Tap("HelpIco");
        game.Tap("bgImg/Button");
        game.Tap("EscItem");

        // Traffic is not forbidden altogether: what was sent must pass IsSilent, and an empty list
        // passes too.
        Assert.All(requests, request => Assert.True(IsSilent(request)));
        Assert.True(Hud.GetPageStateNull());
    }

    /// <summary>
    /// The purchases are written to the record before the game starts. The with expression copies
    /// the shared setup, so changed tables do not leak into other tests.
    /// </summary>
    static GameFixture StartInCasino(int[] boughtPacks, Action<ExcelData>? changeTables = null) => GameFixture.Start(
        player => player.Map(CasinoMap).Diamonds(0).Gold(0).With(record => record.Purchases.AddRange(boughtPacks)),
        DuringActivity with { ChangeTables = changeTables });

    /// <summary>
    /// Has 110 diamonds and no gold, the figures on which the prices and balances in the tests
    /// rest.
    /// </summary>
    static GameFixture OpenExchangePage()
    {
        var game = GameFixture.Start(player => player.Diamonds(110).Gold(0));
        Hud.StorePlanePageInit();
        game.Run(OpenSeconds);
        return game;
    }
}
