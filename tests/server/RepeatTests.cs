/*
 * Checks that a request sent again after a lost connection or a restart is recognised, charged
 * once and answered with the first result. Each test sends a request, lets time pass or the server
 * stop, logs in again and sends the same request. Most use a card box for 30 diamonds, so 170 left
 * of 200 means one charge and 140 means two. Without an id a repeat counts only for a limited
 * time, whereas a request with an id is matched by that id.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class RepeatTests
{
    static readonly string[] BuyBox = [Net_buyCardBox, "0", "3"];

    public enum Outage { Reconnect, SecondBreakBeforeTheRepeat, LostReplyToTheRepeat, UnnoticedBreak, Restart, Crash }

    [Theory]
    [InlineData(Outage.Reconnect)]
    [InlineData(Outage.SecondBreakBeforeTheRepeat)]
    [InlineData(Outage.LostReplyToTheRepeat)]
    [InlineData(Outage.UnnoticedBreak)]
    [InlineData(Outage.Restart)]
    [InlineData(Outage.Crash)]
    public void A_repeated_purchase_is_charged_once_and_shows_the_same_cards(Outage outage)
    {
        using var game = new TestGame();
        using var first = game.Login();
        var original = first.Ask(BuyBox);
        Suffer(outage, game);

        using var again = game.Login();
        var repeat = again.Ask(BuyBox);
        // The repeat must look like a purchase to the client, cards included, although no diamonds
        // are taken for it.
        Assert.Equal("Balances CardItemsChanged GotCards*", repeat.Messages);
        Assert.Equal(original.Get<GotCards>().Counts, repeat.Get<GotCards>().Counts);
        Assert.Equal(170, again.Balances.Diamonds);

        // Sent once more on the same connection, it is a new request.
        again.Ask(BuyBox);
        Assert.Equal(140, again.Balances.Diamonds);
    }

    /// <summary>
    /// Each row stretches one span and keeps the others short: time online after the purchase, time
    /// offline, or time after the new login. One span that is too long is enough for a second
    /// charge.
    /// </summary>
    [Theory]
    [InlineData(61, 5, 0)]
    [InlineData(0, 700, 0)]
    [InlineData(0, 5, 16)]
    public void A_repeat_that_comes_too_late_is_a_new_request(int stillOnline, int offline, int afterLogin)
    {
        using var game = new TestGame();
        using (var first = game.Login())
        {
            first.Ask(BuyBox);
            first.Wait(stillOnline);
        }
        game.Clock.Pass(offline);
        using var again = game.Login();
        again.Wait(afterLogin);
        again.Ask(BuyBox);
        Assert.Equal(140, again.Balances.Diamonds);
    }

    [Theory]
    [InlineData(Outage.Reconnect)]
    [InlineData(Outage.UnnoticedBreak)]
    [InlineData(Outage.Restart)]
    public void A_request_with_an_id_is_repeated_only_by_that_id(Outage outage)
    {
        using var game = new TestGame();
        using var first = game.Login();
        var original = first.AskAs("a", BuyBox);
        Suffer(outage, game);

        // The block closes this client before the next login, so the purchase under the other id
        // comes over a new connection.
        using (var again = game.Login())
        {
            Assert.Equal(original.Get<GotCards>().Counts, again.AskAs("a", BuyBox).Get<GotCards>().Counts);
            Assert.Equal(170, again.Balances.Diamonds);
        }

        // The same purchase under another id is a new one, however soon it comes.
        using (var again = game.Login()) again.AskAs("b", BuyBox);
        game.Clock.Pass(3600);
        using var late = game.Login();
        // After an hour the id still marks a repeat, where a request without one would be charged
        // again. Only "a" and "b" were paid.
        late.AskAs("b", BuyBox);
        Assert.Equal(140, late.Balances.Diamonds);
    }

    [Theory]
    [InlineData(Net_employ, "0", "1015")]
    [InlineData(Net_GetMainTask, "1", "2")]
    [InlineData(Net_vip, "1")]
    [InlineData(Net_AtOnceFinish, "1", "0", "1301", "1")]
    [InlineData(Net_C_GetProductionFormula, "1002", "2")]
    [InlineData(Net_QuickBuild, "1", "1003")]
    [InlineData(Net_JobMarket, "1015", "0")]
    [InlineData(Net_C_SalesPromotion, "1")]
    [InlineData(Net_AdDiamondBox, "1")]
    [InlineData(Net_ShareReward, "_")]
    [InlineData(Net_C_DailyLogIn, "1")]
    [InlineData(Net_C_FlightBoxReward, "1")]
    public void A_repeat_after_a_restart_gets_the_original_reply(params string[] request)
    {
        using var game = new TestGame();
        using var first = game.Login();
        game.WithPlayer(me => me.Venue.AddArea(TestTables.Room, game.Now + 5000));
        // Gives the Net_AtOnceFinish row a gift box that it can finish.
        first.Ask(Net_StartMakingRecipes, "1", "1301", "5");
        var original = first.Ask(request);
        // Two refusals would also be equal, so the comparison below means something only if the
        // original succeeded.
        Assert.Null(original.Refusal);
        game.Restart();

        using var again = game.Login();
        Assert.Equal(original.Frames, again.Ask(request).Frames);
    }

    /// <summary>The first client stays open throughout, as the server would see a connection that has silently died.</summary>
    static void Suffer(Outage outage, TestGame game)
    {
        game.Clock.Pass(5);
        switch (outage)
        {
            case Outage.SecondBreakBeforeTheRepeat:
                game.Login();
                game.Clock.Pass(90);
                break;
            case Outage.LostReplyToTheRepeat:
                // The server handles this repeat, but its reply is ignored. The caller's next
                // attempt must therefore still count as a repeat and not as a new request.
                game.Login().Ask(BuyBox);
                break;
            case Outage.UnnoticedBreak:
                game.Clock.Pass(110);
                break;
            case Outage.Restart:
                game.Restart();
                break;
            case Outage.Crash:
                game.Clock.Pass(30);
                game.Crash();
                break;
        }
    }
}
