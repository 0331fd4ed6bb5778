/*
 * Tests what depends on the day or on time spent online: daily limits, chests, signing in, the
 * reserve, mails, counters and ads. The game's clock starts at noon, so midnight is 12 hours away,
 * and tests wait up to the second before a change to see that it comes exactly then. Rewards are
 * checked by the balances, which start at 20000 cash and 200 diamonds.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class DayTests
{
    [Fact]
    public void Midnight_resets_the_daily_limits()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("DayChanged Balances*", player.Ask(Net_ShareReward, " ").Messages);
        // Sharing a second time is answered, but it pays nothing: the diamonds stay at 220.
        Assert.Equal("KeyedUpdates*", player.Ask(Net_ShareReward, " ").Messages);
        Assert.Equal(220, player.Balances.Diamonds);
        // The ad is watched before midnight but claimed after it, to show that the reset leaves it
        // alone.
        player.Ask(Net_GetAdDownloadAwards, "2", "1");
        player.Wait(12 * 3600 - 1);
        var midnight = player.Wait(1);
        Assert.StartsWith("Midnight DayChanged GiftChanged", midnight.Messages);
        Assert.Equal(0, midnight.Get<DayChanged>().Day.Values[26]);
        player.Ask(Net_ShareReward, " ");
        // The limit is open again, so the same share pays another 20.
        Assert.Equal(240, player.Balances.Diamonds);

        // The ad watched yesterday still pays, once.
        player.Ask(Net_GetAdDownloadAwards, "2", "2");
        Assert.Equal(20007, player.Balances.Cash);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_GetAdDownloadAwards, "2", "2").Refusal);
    }

    [Fact]
    public void Online_chests_open_one_after_the_other()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask(Net_OnlinePrize, "1", "1").Refusal);
        player.Wait(59);
        // The first chest is ready after 60 seconds online, and its value changes to 2 at that
        // moment.
        Assert.Equal(2, player.Wait(1).Get<DayChanged>().Day.Values[57]);
        var answer = player.Ask(Net_OnlinePrize, "1", "1");
        Assert.Equal("KeyedUpdates Balances* DayChanged", answer.Messages);
        Assert.Equal((20100, 2L), (player.Balances.Cash, answer.Pairs<MaterialChanged>().Single().Total));
        Assert.Equal(Refusal.NotReady, player.Ask(Net_OnlinePrize, "1", "1").Refusal);

        // An ad takes five minutes off, so the second is ready at once.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_OnlinePrize, "2", "3").Refusal);
        Assert.Equal(2, player.Ask(Net_OnlinePrize, "2", "2").Get<DayChanged>().Day.Values[58]);
        player.Ask(Net_OnlinePrize, "1", "2");
        Assert.Equal(203, player.Balances.Diamonds);

        // The next ad can end a few seconds later.
        Assert.Equal("DayChanged*", player.Ask(Net_OnlinePrize, "2", "3").Messages);
        Assert.Equal(Refusal.Locked, player.Ask(Net_OnlinePrize, "3", "4").Refusal);
        // Opening a chest this way needs the manager; without it the same request was Locked.
        game.WithPlayer(me => me.Managers.Add(2));
        player.Ask(Net_OnlinePrize, "3", "4");
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_OnlinePrize, "3", "4").Refusal);
        // The cash is 50 above the 20100 after the first chest, so the refused repeat paid
        // nothing.
        Assert.Equal(20150, player.Balances.Cash);
    }

    [Fact]
    public void Signing_in_pays_once_a_day_and_doubles_only_eligible_rewards()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("Balances* SignedIn PlayerValue DayChanged", player.Ask(Net_C_DailyLogIn, "2").Messages);
        Assert.Equal(220, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_C_DailyLogIn, "1").Refusal);
        player.Wait(86400);
        // The second day's reward cannot be doubled. The refusal does not use up the day, so the
        // plain request right after it still pays.
        Assert.Equal(Refusal.BadRequest, player.Ask(Net_C_DailyLogIn, "2").Refusal);
        var second = player.Ask(Net_C_DailyLogIn, "1");
        Assert.Equal("CardItemsChanged Balances* SignedIn PlayerValue DayChanged", second.Messages);
        Assert.Equal(3, second.Get<CardItemsChanged>().Totals[100]);
    }

    [Fact]
    public void The_reserve_fills_while_the_player_is_online()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var pushed = player.Wait(720);
        Assert.Equal("0#1", pushed.Get<GameValue>().Value);
        // Together with the first wait this makes ten game days of 720 seconds, after which the
        // reserve holds 5.
        player.Wait(720 * 9);
        Assert.Equal(5, player.Balances.ReservedGold);
        Assert.Equal(Refusal.StarShort, player.Ask(Net_exchangeGold, " ").Refusal);
    }

    [Fact]
    public void Mails_are_read_claimed_and_deleted()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // Two mails carry rewards and the third carries none, so the three differ in what can be
        // claimed and deleted.
        game.WithPlayer(me =>
        {
            me.AddMail("first one", "a b", "1");
            me.AddMail("second", "c", "2");
            me.AddMail("third", "d");
        });
        var mail = player.Ask(Net_ReadMail, "1").Get<MailChanged>().Mail;
        Assert.Equal(("first one", MailRecord.Read), (mail.Title, mail.State));
        Assert.Equal("MailChanged Balances*", player.Ask(Net_AcceptMail, "1").Messages);
        // Reading a claimed mail must not set it back to Read, or its reward could be claimed
        // again.
        Assert.Equal(MailRecord.Claimed, player.Ask(Net_ReadMail, "1").Get<MailChanged>().Mail.State);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_AcceptMail, "1").Refusal);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_AcceptMail, "3").Refusal);
        player.Ask(Net_DeleteAllMail, " ");
        // Mail 2 stays because its reward is unclaimed. Mail 3 is deleted although it was not
        // read, as it has nothing to claim.
        Assert.Equal([2], game.WithPlayer(me => me.Mails.Select(left => left.Id).ToList()));

        // Two fragments of card 1, and two from the box.
        var all = player.Ask(Net_AcceptAllMail, " ");
        Assert.Equal("CardItemsChanged MailChanged Balances*", all.Messages);
        Assert.Equal(4, all.Get<CardItemsChanged>().Totals.Values.Sum());
        Assert.Equal((230, 4), (player.Balances.Diamonds, player.Balances.Gold));
    }

    /// <summary>
    /// The upgrade of the whole dining room counts as one bought level, like that of a single
    /// facility. Both arrive in one push, so the day's counter goes from 0 to 2 in a single change.
    /// </summary>
    [Fact]
    public void Counters_are_sent_after_a_short_delay()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_upgrade, "1014", "0");
        player.Ask(Net_upgrade, "1002", "100200");
        var pushed = player.Wait(3);
        Assert.Equal(2, pushed.Get<CountersChanged>().Counters.Values[Counter.LevelsBought]);
        Assert.Equal(new DayCounterChanged(Counter.LevelsBought, 0, 2), pushed.Pairs<DayCounterChanged>().Single());
    }

    /// <summary>
    /// The cases differ in the ads watched before midnight and in whether the reward is claimed
    /// before the promotion ends.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(5, false)]
    [InlineData(5, true)]
    public void Ads_count_for_their_own_day_when_a_promotion_runs_over_midnight(int adsBefore, bool claims)
    {
        using var game = new TestGame();
        // Logs in a minute before midnight, so the 120 seconds after the first ads end a minute
        // past it.
        game.Clock.Pass(12 * 3600 - 60);
        using var player = game.Login();
        for (var ad = 0; ad < adsBefore; ad++) Watch();
        player.Wait(120);

        // The running promotion keeps its count over midnight: after 5 ads this is the sixth.
        Assert.Equal(adsBefore + 1, Watch());
        Watch();
        if (claims) Assert.Null(player.Ask(Net_C_SalesPromotion, "2").Refusal);
        player.Wait(3600);

        // Unclaimed, the two ads since midnight carry over and this is the third, while those of
        // the day before are dropped. A claim uses them up, so the count starts again at 1.
        Assert.Equal(claims ? 1 : 3, Watch());

        int Watch() => player.Ask(Net_C_SalesPromotion, "1").Get<PromotionChanged>().Ads;
    }
}
