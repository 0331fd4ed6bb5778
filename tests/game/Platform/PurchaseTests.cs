/*
 * Follows a purchase from the buy button through the test store's dialog to the receipt sent to
 * the server, the diamonds granted and the host call that consumes it. The central rule is that a
 * receipt stays pending until the server answers it, through lost replies, dropped connections and
 * restarts, and is granted once. HoldReplies keeps answers back while a test drops the connection,
 * and Reconnect waits until the game is connected again.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class PurchaseTests : IDisposable
{
    const string Pack = "dc_cz_3";
    const int PackDiamonds = 320;

    /// <summary>
    /// Not readonly, because the debug-buy test replaces the game. Dispose ends whichever game the
    /// field holds at that time.
    /// </summary>
    GameFixture game = GameFixture.Start(player => player.Diamonds(0));

    static AdManager Bridge => AdManager.Instance;

    /// <summary>
    /// Adds the pending diamonds to the shown ones, so the checks hold whether or not a reward is
    /// still held back for its animation.
    /// </summary>
    int Diamonds => game.Player.m_diamondNum + game.Player.TempDiamond;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_purchase_is_granted_and_consumed_and_only_the_first_asks_for_a_rating()
    {
        Bridge.BuyButtonClick(Pack);
        Assert.Equal(("320 diamonds", "$4.99"), (game.Text("PurchaseDialog/Product"), game.Text("PurchaseDialog/Price")));
        game.DoubleTap("PurchaseDialog/Buy");
        Assert.Equal(PackDiamonds, Diamonds);
        // The last space-separated field of the receipt request must be the very value handed to
        // the host for consuming. Single also shows that the double tap on Buy sent one receipt,
        // not two.
        Assert.Equal(game.Sent(Net_receipt).Single().Split(' ')[^1], game.HostCalls(HostCall.ConfigPurchase).Single());
        Assert.Single(game.HostCalls(HostCall.Appraise));

        game.Restart();
        Bridge.BuyButtonClick(Pack);
        game.ConfirmPurchase();
        Assert.Equal(2 * PackDiamonds, Diamonds);
        // Sent requests are counted across the restart, one for each purchase, while host calls
        // start anew with it. The empty rating list below therefore speaks for the second purchase
        // alone.
        Assert.Equal(2, game.Sent(Net_receipt).Count);
        Assert.Empty(game.HostCalls(HostCall.Appraise));
    }

    [Fact]
    public void A_failed_payment_says_so_and_cancelling_buys_nothing()
    {
        Bridge.BuyButtonClick("dc_lb_1");
        Assert.Contains("20 timber", game.Text("PurchaseDialog/Contents"));
        game.Tap("PurchaseDialog/PaymentFails");
        Assert.True(game.Shown("PurchaseDialog/Failure"));
        game.Tap("PurchaseDialog/Cancel");
        Bridge.RestoreButtonClick();
        game.Run(1);
        Assert.False(game.IsOpen<PurchaseDialog>());
        Assert.Empty(game.Sent(Net_receipt));
    }

    [Fact]
    public void A_bad_receipt_is_explained_and_neither_consumed_nor_resent()
    {
        Bridge.BuyButtonClick(Pack);
        game.Tap("PurchaseDialog/BadReceipt");
        Reconnect();
        Assert.Equal(["Something went wrong. Please try again."], game.Tips);
        Assert.Single(game.Sent(Net_receipt));
        Assert.Empty(game.HostCalls(HostCall.ConfigPurchase));
        Assert.Empty(game.HostCalls(HostCall.Appraise));
        Assert.Equal(0, Diamonds);
    }

    [Fact]
    public void A_receipt_that_a_closed_store_refuses_stays_pending()
    {
        using (game.HoldReplies())
        {
            Bridge.BuyButtonClick(Pack);
            game.Tap("PurchaseDialog/Buy");
            // The refusal is applied by hand while the real reply is held back. The two receipts
            // counted below are the first send and a resend, which shows that a refusal for a
            // closed store does not settle the receipt.
            ServerMessages.Apply(new Refused(Refusal.ServerOff, Message.CodeNumber(Net_receipt)).ToFields());
            game.DropConnection();
        }
        Assert.Equal(["Closed at the moment."], game.Tips);
        Assert.Equal(2, game.Sent(Net_receipt).Count);
    }

    [Theory]
    [InlineData("Buy", Net_receipt, 1)]
    [InlineData("FourFields", Net_receiptFields, 0)]
    public void A_receipt_whose_reply_is_lost_is_resent_until_answered_and_granted_once(string button, string code, int consumed)
    {
        using (game.HoldReplies())
        {
            Bridge.BuyButtonClick(Pack);
            game.Tap("PurchaseDialog/" + button);
            game.DropConnection();
        }
        game.Skip(31);
        Reconnect();
        Assert.Equal(PackDiamonds, Diamonds);
        // A receipt travels under one of two codes, so both lists are joined. The result must be
        // the same request exactly twice, the first send and one resend, with nothing under the
        // other code, although the diamonds were granted once: 320, not 640.
        Assert.Equal([game.Sent(code)[0], game.Sent(code)[0]], [.. game.Sent(Net_receiptFields), .. game.Sent(Net_receipt)]);
        Assert.Equal(consumed, game.HostCalls(HostCall.ConfigPurchase).Count);
    }

    [Fact]
    public void Purchases_that_never_reached_the_server_are_granted_after_the_next_start()
    {
        game.CutConnection();
        var store = PlatformStandIn.Instance.Get<StandInStore>()!;
        store.Sell(Pack);
        store.Sell("dc_cz_2");
        game.Run(1);

        game.Restart();
        Assert.Equal(PackDiamonds + 60, Diamonds);
        // Both receipts were settled after the restart, giving 320 + 60 = 380 diamonds, so
        // restoring must not send a third.
        Bridge.RestoreButtonClick();
        game.Run(1);
        Assert.Equal(2, game.Sent(Net_receipt).Count);
    }

    [Fact]
    public void Restore_reports_an_open_purchase_again()
    {
        game.CutConnection();
        PlatformStandIn.Instance.Get<StandInStore>()!.Sell(Pack);
        game.Frame();
        // The bridge keeps only the newest receipt for the reconnect.
        Bridge.BuyButtonCallack("dc_cz_2#test-dc_cz_2-12345678");
        game.RestoreConnection();
        game.Run(1);
        Assert.Equal(60, Diamonds);

        // Pack was pushed out by the newer receipt, but the store still has it open. Restoring
        // reports it again and the balance goes from 60 to 380.
        Bridge.RestoreButtonClick();
        game.Run(1);
        Assert.Equal(60 + PackDiamonds, Diamonds);
    }

    [Fact]
    public void With_debug_buy_a_known_product_becomes_a_tester_command()
    {
        game.Dispose();
        game = GameFixture.Start(player => player.Diamonds(0), new() { Settings = new() { DebugBuy = true } });
        Bridge.BuyButtonClick("unknown");
        Bridge.BuyButtonClick(Pack);
        Bridge.LikeButtonClick();
        game.Run(0.5f);
        // The unknown product produces no command, so the one for Pack is the only entry.
        Assert.Equal(["0000 Recharge||3"], game.Sent(Net_testerCommand));
        Assert.Equal(PackDiamonds, Diamonds);
        Assert.False(game.IsOpen<PurchaseDialog>() || game.IsOpen<RatingDialog>());
    }

    void Reconnect()
    {
        // Reconnect messages of earlier reconnects stay in the record, so the wait compares with
        // the count from before the drop; otherwise it could end at once.
        var before = game.Fired(Msg.Reconnect).Count;
        game.DropConnection();
        game.WaitUntil(() => game.Fired(Msg.Reconnect).Count > before);
        game.Run(0.2f);
    }
}
