/*
 * Checks the bridge between the game and the platform's ads: who gets told when an ad ends, what
 * is reported to the server and which events are tracked. A test asks for an ad with
 * AdButtonClick, then has it watched, closed early or missing, or passes a state to
 * AdButtonCallBack directly. The results are read from the messages fired, the requests sent and
 * the calls to the host. Several checks compare complete lists, so an extra report fails as well
 * as a missing one.
 */
using Quarnel.Engine;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class AdTests
{
    /// <summary>
    /// Looked up on each use, so a test gets the instance of the game it has just started.
    /// </summary>
    static AdManager Bridge => AdManager.Instance;

    [Fact]
    public void A_watched_ad_is_announced_reported_and_tracked_once()
    {
        using var game = GameFixture.Start();
        Bridge.AdButtonClick(AdEventId.DiamondBoxAward);
        // The second request comes while the first ad is open and must have no effect: the dialog,
        // the callback and the report all belong to the first.
        Bridge.AdButtonClick(AdEventId.Reward_vip);
        game.Run(2.5f);
        Assert.Equal(("adShopFreeDias", "1"), (game.Get<AdDialog>().placementText.Text, game.Text("AdDialog/Countdown")));
        Assert.Empty(game.Fired(Msg.AdDoneCallback));

        game.WatchAd();
        Assert.Equal([[AdEventId.DiamondBoxAward, 0]], game.Fired(Msg.AdDoneCallback));
        Assert.Equal(["7301 5 adShopFreeDias desktop"], game.Sent(Net_AdRecord));
        Assert.Equal("adShopFreeDias ", game.HostCalls(HostCall.TrackEvent)[^1]);
    }

    [Fact]
    public void An_ad_that_is_closed_early_or_missing_gives_nothing_and_the_next_one_works()
    {
        using var game = GameFixture.Start();
        Bridge.AdButtonClick(AdEventId.Reward_gold);
        game.CloseAdEarly();
        Bridge.AdButtonClick(AdEventId.OnlineDeductAd);
        game.Tap("AdDialog/NoAd", wait: 4);
        Assert.Empty(game.Fired(Msg.AdDoneCallback));
        Assert.Equal([LocalizationManager.GetUIText("ADNotReady")], game.Tips);

        // The same ad as the one that was just missing is asked for again, to show that a failed
        // attempt does not block the next.
        Bridge.AdButtonClick(AdEventId.OnlineDeductAd);
        game.WatchAd();
        Assert.Single(game.Fired(Msg.AdDoneCallback));
        Assert.Equal([[AdEventId.OnlineDeductAd, 1]], game.Fired(Msg.AdDownloadCallback));
        // There is one report for each attempt, in order. The first has two spaces because its
        // placement is empty.
        Assert.Equal(["7301 6  desktop", "7301 4 addailychest desktop", "7301 8 addailychest desktop"], game.Sent(Net_AdRecord));
    }

    [Fact]
    public void An_ad_that_ends_while_the_connection_is_down_pays_once_after_the_reconnect()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        AdManager.OnAdDone(Bridge, AdEventId.DiamondBoxAward,
            () => SocketManager.instance.Resend.Send(Net_AdDiamondBox, "1"));
        Bridge.AdButtonClick(AdEventId.DiamondBoxAward);
        game.CutConnection();
        game.WatchAd();
        // Another state arrives after the ad has ended. It is reported with an empty placement but
        // must not pay again.
        Bridge.AdButtonCallBack("2#desktop");

        game.RestoreConnection();
        game.Run(31);
        // The connection is lost a second time, so a request still kept for resending would go out
        // twice and fail the check below.
        game.DropConnection();
        game.Run(1);
        Assert.Equal(["7301 5 adShopFreeDias desktop", "7301 2  desktop"], game.Sent(Net_AdRecord));
        Assert.Single(game.Sent(Net_AdDiamondBox));
        Assert.Equal(1, game.Player.diamondBoxSum);
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void Unknown_ad_states_are_ignored()
    {
        using var game = GameFixture.Start();
        // The text is a state number and a name, split by "#". An empty text, a word in place of
        // the number and the numbers 0, 8 and 9 must all be dropped without an exception.
        foreach (var text in new[] { "", "0#a", "8#a", "9#a", "five#a" }) Bridge.AdButtonCallBack(text);
        game.Frame();
        Assert.Empty(game.Sent(Net_AdRecord));
        Assert.Empty(game.Fired(Msg.AdDoneCallback));
    }

    [Theory]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 0)]
    public void The_switches_keep_ads_from_the_platform(bool debugAd, bool enableTradPlus, int rewards)
    {
        var settings = new ClientSettings { DebugAD = debugAd, EnableTradPlus = enableTradPlus };
        using var game = GameFixture.Start(options: new() { Settings = settings });
        Bridge.AdButtonClick(AdEventId.Reward_bus);
        game.Run(4);
        // With DebugAD the reward comes without any ad, and in the other case there is none.
        // Neither may reach the host or send a report.
        Assert.Equal(rewards, game.Fired(Msg.AdDoneCallback).Count);
        Assert.Empty(game.HostCalls(HostCall.AdButton));
        Assert.Empty(game.Sent(Net_AdRecord));
    }

    [Fact]
    public void Players_see_no_test_choices_and_can_use_the_dialog_over_the_loading_indicator()
    {
        using var game = GameFixture.Start(options: new() { Settings = new() });
        Bridge.ShowInterstitialAd();
        Bridge.AdButtonClick(AdEventId.Reward_bus);
        LoadingHubWindow.Show();
        game.Run(0.5f);
        Assert.False(game.IsOpen<InterstitialNotice>());
        Assert.False(game.Shown("AdDialog/NoAd") || game.Shown("AdDialog/Placement"));
        game.CloseAdEarly();
        Assert.False(game.IsOpen<AdDialog>());
    }

    [Fact]
    public void The_interstitial_notice_takes_no_taps_and_leaves_by_itself()
    {
        using var game = GameFixture.Start();
        game.Run(3);
        Bridge.ShowInterstitialAd();
        game.Run(0.5f);
        var notice = game.Get<Label>("InterstitialNotice/Text");
        // Looks up what a tap on the middle of the text would hit. Nothing at all passes, and so
        // does anything that lies outside the notice.
        Assert.Null(game.World.Service<Canvases>().At(notice.Rect.Center)?.Object.GetAbove<InterstitialNotice>());
        game.Run(2);
        Assert.False(game.IsOpen<InterstitialNotice>());
    }

    [Fact]
    public void Events_can_carry_their_values_as_json()
    {
        using var game = GameFixture.Start(options: new() { Settings = new() { TrackEventWithValue = true } });
        Bridge.AdButtonClick(AdEventId.Sales_Promotion);
        game.CloseAdEarly();
        Bridge.TrackGemBuyEvent("gemDawnGet");
        Bridge.TrackUpgrade("Lobby", "1014201", "Owner's desk", 2);
        Bridge.TrackUpgrade("Lobby", "1014201", "Owner's desk", 3);
        // The whole list is compared in order. Events without values keep the plain form, a name
        // and a space, even when JSON is switched on.
        Assert.Equal(
        [
            "Nftue_00_Gameload ",
            """adWatch {"adUnit":"ad20%incomeget","adComplete":"incomplete"}""",
            """gemBuy {"gemUnit":"gemDawnGet"}""",
            """facilityUpgrade {"map":"Sunny Peak","area":"Lobby","facility":"Owner's desk","level":"2"}""",
            "ftue_28_Gotask ",
            """facilityUpgrade {"map":"Sunny Peak","area":"Lobby","facility":"Owner's desk","level":"3"}""",
        ], game.HostCalls(HostCall.TrackEvent));

        Bridge.TrackTutorialState("12", stepTime: 4, clickCnt: 2);
        game.Run(0.1f);
        Assert.Equal(["7300 12 4 2"], game.Sent(Net_TutorialStepRecord));
        Assert.Empty(game.Fired(Msg.RequestRefused));
    }
}
