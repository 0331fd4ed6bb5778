using Quarnel.Rules;

namespace Quarnel.Server.Tests;

public class DayTests
{
    [Fact]
    public void Midnight_resets_the_daily_limits()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("a019 a020*", player.Ask("7009", " ").Codes);
        Assert.Equal("a00a*", player.Ask("7009", " ").Codes);
        Assert.Equal(220, player.Balances.Diamonds);
        player.Ask("7302", "2", "1");
        player.Wait(12 * 3600 - 1);
        var midnight = player.Wait(1);
        Assert.StartsWith("a08f a019 a014", midnight.Codes);
        Assert.Equal(0, midnight.Get<DayChanged>().Day.Values[26]);
        player.Ask("7009", " ");
        Assert.Equal(240, player.Balances.Diamonds);

        // The ad watched yesterday still pays, once.
        player.Ask("7302", "2", "2");
        Assert.Equal(20007, player.Balances.Cash);
        Assert.Equal(Refusal.NotReady, player.Ask("7302", "2", "2").Refusal);
    }

    [Fact]
    public void Online_chests_open_one_after_the_other()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask("7202", "1", "1").Refusal);
        player.Wait(59);
        Assert.Equal(2, player.Wait(1).Get<DayChanged>().Day.Values[57]);
        var answer = player.Ask("7202", "1", "1");
        Assert.Equal("a00a a020* a019", answer.Codes);
        Assert.Equal((20100, 2L), (player.Balances.Cash, answer.Pairs<MaterialChanged>().Single().Total));
        Assert.Equal(Refusal.NotReady, player.Ask("7202", "1", "1").Refusal);

        // An ad takes five minutes off, so the second is ready at once.
        Assert.Equal(Refusal.NotReady, player.Ask("7202", "2", "3").Refusal);
        Assert.Equal(2, player.Ask("7202", "2", "2").Get<DayChanged>().Day.Values[58]);
        player.Ask("7202", "1", "2");
        Assert.Equal(203, player.Balances.Diamonds);

        // The next ad can end a few seconds later.
        Assert.Equal("a019*", player.Ask("7202", "2", "3").Codes);
        Assert.Equal(Refusal.Locked, player.Ask("7202", "3", "4").Refusal);
        game.WithPlayer(me => me.Managers.Add(2));
        player.Ask("7202", "3", "4");
        Assert.Equal(Refusal.AlreadyDone, player.Ask("7202", "3", "4").Refusal);
        Assert.Equal(20150, player.Balances.Cash);
    }

    [Fact]
    public void Signing_in_pays_once_a_day_and_doubles_only_eligible_rewards()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("a020* a08e a011 a019", player.Ask("709d", "2").Codes);
        Assert.Equal(220, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("709d", "1").Refusal);
        player.Wait(86400);
        Assert.Equal(Refusal.BadRequest, player.Ask("709d", "2").Refusal);
        var second = player.Ask("709d", "1");
        Assert.Equal("a039 a020* a08e a011 a019", second.Codes);
        Assert.Equal(3, second.Get<CardItemsChanged>().Totals[100]);
    }

    [Fact]
    public void The_reserve_fills_while_the_player_is_online()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var pushed = player.Wait(720);
        Assert.Equal("0#1", pushed.Get<GameValue>().Value);
        player.Wait(720 * 9);
        Assert.Equal(5, player.Balances.ReservedGold);
        Assert.Equal(Refusal.StarShort, player.Ask("7027", " ").Refusal);
    }

    [Fact]
    public void Mails_are_read_claimed_and_deleted()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me =>
        {
            me.AddMail("first one", "a b", "1");
            me.AddMail("second", "c", "2");
            me.AddMail("third", "d");
        });
        var mail = player.Ask("7080", "1").Get<MailChanged>().Mail;
        Assert.Equal(("first one", MailRecord.Read), (mail.Title, mail.State));
        Assert.Equal("a080 a020*", player.Ask("7081", "1").Codes);
        Assert.Equal(MailRecord.Claimed, player.Ask("7080", "1").Get<MailChanged>().Mail.State);
        Assert.Equal(Refusal.AlreadyDone, player.Ask("7081", "1").Refusal);
        Assert.Equal(Refusal.AlreadyDone, player.Ask("7081", "3").Refusal);
        player.Ask("7084", " ");
        Assert.Equal([2], game.WithPlayer(me => me.Mails.Select(left => left.Id).ToList()));

        // Two fragments of card 1, and two from the box.
        var all = player.Ask("7083", " ");
        Assert.Equal("a039 a080 a020*", all.Codes);
        Assert.Equal(4, all.Get<CardItemsChanged>().Totals.Values.Sum());
        Assert.Equal((230, 4), (player.Balances.Diamonds, player.Balances.Gold));
    }

    [Fact]
    public void Counters_are_sent_after_a_short_delay()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask("7022", "1014", "0");
        player.Ask("7022", "1002", "100200");
        var pushed = player.Wait(3);
        Assert.Equal(2, pushed.Get<CountersChanged>().Counters.Values[Counter.LevelsBought]);
        Assert.Equal(new DayCounterChanged(Counter.LevelsBought, 0, 2), pushed.Pairs<DayCounterChanged>().Single());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(5, false)]
    [InlineData(5, true)]
    public void Ads_count_for_their_own_day_when_a_promotion_runs_over_midnight(int adsBefore, bool claims)
    {
        using var game = new TestGame();
        game.Clock.Pass(12 * 3600 - 60);
        using var player = game.Login();
        for (var ad = 0; ad < adsBefore; ad++) Watch();
        player.Wait(120);

        Assert.Equal(adsBefore + 1, Watch());
        Watch();
        if (claims) Assert.Null(player.Ask("7101", "2").Refusal);
        player.Wait(3600);

        Assert.Equal(claims ? 1 : 3, Watch());

        int Watch() => player.Ask("7101", "1").Get<PromotionChanged>().Ads;
    }
}
