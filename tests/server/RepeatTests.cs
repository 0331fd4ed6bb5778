using Quarnel.Rules;

namespace Quarnel.Server.Tests;

public class RepeatTests
{
    static readonly string[] BuyBox = [SocketMessage.Net_buyCardBox, "0", "3"];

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
        Assert.Equal("a020 a039 a03a*", repeat.Codes);
        Assert.Equal(original.Get<GotCards>().Counts, repeat.Get<GotCards>().Counts);
        Assert.Equal(170, again.Balances.Diamonds);

        // Sent once more on the same connection, it is a new request.
        again.Ask(BuyBox);
        Assert.Equal(140, again.Balances.Diamonds);
    }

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

        using (var again = game.Login())
        {
            Assert.Equal(original.Get<GotCards>().Counts, again.AskAs("a", BuyBox).Get<GotCards>().Counts);
            Assert.Equal(170, again.Balances.Diamonds);
        }

        // The same purchase under another id is a new one, however soon it comes.
        using (var again = game.Login()) again.AskAs("b", BuyBox);
        game.Clock.Pass(3600);
        using var late = game.Login();
        late.AskAs("b", BuyBox);
        Assert.Equal(140, late.Balances.Diamonds);
    }

    [Theory]
    [InlineData("7023 0 1015")]
    [InlineData("7026 1 2")]
    [InlineData("702a 1")]
    [InlineData("7047 1 0 1301 1")]
    [InlineData("704d 1002 2")]
    [InlineData("7051 1 1003")]
    [InlineData("7074 1015 0")]
    [InlineData("7101 1")]
    [InlineData("700f 1")]
    [InlineData("7009 _")]
    [InlineData("709d 1")]
    [InlineData("7203 1")]
    public void A_repeat_after_a_restart_gets_the_original_reply(string request)
    {
        using var game = new TestGame();
        using var first = game.Login();
        game.WithPlayer(me => me.Venue.AddArea(TestTables.Room, game.Now + 5000));
        first.Ask("7045", "1", "1301", "5");
        var original = first.Ask(request.Split(' '));
        Assert.Null(original.Refusal);
        game.Restart();

        using var again = game.Login();
        Assert.Equal(original.Frames, again.Ask(request.Split(' ')).Frames);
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
