/*
 * Draws on the prize wheel of the kitchen and checks that what the server grants, what the window
 * shows and what the player ends up with agree. KitchenGame.Start opens the kitchen; RaffleJinDu
 * leads to the wheel and ChouJiang starts a draw, which costs energy. Several tests change the
 * server's state or hold its replies, so that a draw is refused, cut off or answered late. The
 * rest cover the timed offers that raise prizes, timed bonuses and the energy gathered during an
 * absence.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class RaffleTests
{
    /// <summary>
    /// Watch lets the wheel run out, Skip taps StopEffect as soon as it appears, and Close shuts
    /// the window during the draw.
    /// </summary>
    public enum Ending { Watch, Skip, Close }

    [Theory]
    [InlineData(Ending.Watch)]
    [InlineData(Ending.Skip)]
    [InlineData(Ending.Close)]
    public void Every_prize_reaches_the_player_as_announced_however_the_draw_ends(Ending ending)
    {
        using var game = KitchenGame.Start();
        // Paying customers would roll the cash counter too.
        AIFactory.Instance.Object.SetActive(false);
        var status = game.Kitchen.RaffleStatus;
        WonPrize? prize = null;
        // Registered before the first draw, so that prize is filled by the time the loop reads it.
        // It holds the latest draw only.
        ServerMessages.Instance.Listen<RafflePrize>(game.Kitchen, (won, _) => prize = WonPrize.From(won, status));
        // The loop goes on until every segment has come up once, since the test does not choose
        // where the wheel stops.
        var unseen = Enum.GetValues<RaffleSegment>().ToHashSet();

        for (var draws = 0; unseen.Count > 0; draws++)
        {
            // Bounds the loop: a segment that never comes up fails the test instead of hanging it.
            Assert.InRange(draws, 0, 200);
            game.OnServer(player => player.AddEnergy(100));
            // The energy was added on the server alone; the client has to ask for it before it
            // will allow a draw.
            status.RequestState();
            // An ending by Close leaves the wheel shut, while the other endings leave it open.
            if (!game.Shown("Raffle")) game.Tap("RaffleJinDu");
            game.Tap("ChouJiang");
            Assert.False(game.Shown("GetMaterialTips(Clone)/BG"));
            // The gain is already booked but held back until it is presented, so the pending
            // amounts must equal the prize from the moment of the draw.
            Assert.Equal(Total(RaffleSegment.Cash) + Total(RaffleSegment.CashCow), game.Map.TempCash);
            Assert.Equal(Total(RaffleSegment.Diamonds), game.Player.TempDiamond);
            // Remove returns true just for the first draw of a segment. That draw gets the ending
            // under test; repeats are closed to save time.
            End(unseen.Remove(prize!.Segment) ? ending : Ending.Close);

            // Shorter than the HUD waits before it presents a forgotten gain by itself.
            game.Skip(7);
            Assert.Equal((0, 0), (game.Map.TempCash, game.Player.TempDiamond));
            Assert.Equal(0, game.Kitchen.effectManager.ChildCount);
        }

        // Counts the prize itself and whatever lies inside it, so cash found in a box is included.
        long Total(RaffleSegment segment) =>
            prize!.Contents.Append(prize).Where(item => item.Segment == segment).Sum(item => item.Amount);

        void End(Ending way)
        {
            if (way == Ending.Close) game.Tap("Raffle/Close");
            else game.WaitFor("StopEffect");
            if (way == Ending.Skip) game.Tap("StopEffect");
            // The disc must rest on the segment that the server chose, at most 12 degrees from its
            // position.
            if (way != Ending.Close)
                Assert.InRange(game.Kitchen.RaffleGroup.disc.Angle - (int)prize.Segment * WheelDisc.SegmentDegrees, -12, 12);
            game.WaitForDrawToEnd();
        }
    }

    [Fact]
    public void Energy_that_arrives_during_a_draw_counts_after_it_and_a_second_tap_draws_nothing()
    {
        using var game = KitchenGame.Start();
        game.Tap("RaffleJinDu");
        game.Tap("ChouJiang");
        // This tap falls into the running draw: it may bring up a tip but must not send a second
        // request.
        game.Tap("ChouJiang");
        Assert.True(game.Shown("ChouJiangTips"));

        game.Kitchen.LingQuLingGanQiu();
        game.Run(0.5f);
        // The energy just collected is kept out of the bar during the draw, which reads 90 here
        // and 91 after the end.
        Assert.Equal("90/100", game.Text("zhen/Bar/Text"));
        game.WaitForDrawToEnd();

        Assert.Equal("91/100", game.Text("zhen/Bar/Text"));
        Assert.Equal(["704f 2 1014 1"], game.Sent(Net_C_Raffle_Production, "2"));
    }

    [Fact]
    public void A_prize_that_arrives_after_the_wheel_was_closed_is_settled_at_once()
    {
        using var game = KitchenGame.Start();
        game.Tap("RaffleJinDu");
        // Keeps the prize from arriving until the block is left, by which time another page has
        // taken the wheel's place.
        using (game.HoldReplies())
        {
            game.Tap("ChouJiang", wait: 0.1f);
            game.Kitchen.OpenUI(2);
        }
        game.Run(0.2f);

        Assert.False(game.Kitchen.RaffleStatus.IsDrawing);
        Assert.Equal("3/3", game.Text("2002/get/Text"));
        // The 0 sent for the draw must be followed by its 1 even though the wheel was closed
        // before the prize came.
        Assert.Equal([0, 1], game.Fired(Msg.SetAISound).Select(args => (int)args[0]));
    }

    [Fact]
    public void A_refused_draw_frees_the_wheel_and_short_energy_sends_the_player_to_the_cooks()
    {
        using var game = KitchenGame.Start();
        game.Tap("RaffleJinDu");
        // The client still believes it has enough energy, so its first draw is sent and refused.
        game.OnServer(player => player.AddEnergy(-100));

        game.Tap("ChouJiang", wait: 1);
        Assert.Equal("0/100", game.Text("zhen/Bar/Text"));
        // Now the client knows about the shortage: it closes the wheel with a warning and sends
        // nothing more.
        game.Tap("ChouJiang");

        Assert.Equal((false, false), (game.Shown("Raffle"), game.Shown("CanDraw")));
        Assert.Single(game.Sent(Net_C_Raffle_Production, "2"));
        Assert.True(game.Shown("WarnTips"));

        // A single ball does not fill the bar, so the next attempt has to point the player onwards
        // with the finger.
        game.WaitFor("ProductEnergyBall", seconds: 120);
        game.Tap("RaffleJinDu");
        game.Tap("ChouJiang");
        Assert.True(Tutorial.TutorialManager.Instance.IsShowingFinger);
    }

    [Fact]
    public void A_lost_connection_does_not_leave_the_wheel_turning()
    {
        using var game = KitchenGame.Start();
        game.Tap("RaffleJinDu");
        using (game.HoldReplies())
        {
            game.Tap("ChouJiang", wait: 0.1f);
            // Dropped while the reply is still held, so the draw can never get its answer.
            game.DropConnection();
        }

        // The wait is the check: the draw has to end although no prize was received.
        game.WaitForDrawToEnd();
    }

    [Fact]
    public void An_offer_comes_up_expires_comes_again_and_raises_the_prizes_for_its_price()
    {
        using var game = KitchenGame.Start(player => player.Diamonds(100));
        // An offer is due within 182 seconds, lapses within 62 when left alone, and is due again
        // within another 182.
        game.Skip(182);
        Assert.True(game.Shown("RaffleUpBtn"));
        game.Skip(62);
        Assert.False(game.Shown("RaffleUpBtn"));
        game.Skip(182);

        game.Tap("RaffleUpBtn");
        game.Tap("Five/btn", wait: 1);
        game.Tap("RaffleJinDu");

        // The raise costs 30 diamonds, 100 - 70, and has all 3 of its draws left.
        Assert.Equal((70, "×5", "3/3"), (game.Player.m_diamondNum, game.Text("BeiShu/Multiplier"), game.Text("UpCount/Text")));
        Assert.Equal("15", game.Text("RewardUI/Diamonds/rewardText"));
        // Longer than the 182 seconds that brought the earlier offers, so a raise in use must be
        // what keeps a new one away.
        game.Skip(200);
        Assert.False(game.Shown("RaffleUpBtn"));
    }

    [Fact]
    public void The_kitchen_closes_on_a_click_during_which_an_offer_comes_up()
    {
        using var game = KitchenGame.Start();
        // Stops just short of the offer, so that the countdown ends between the press and the
        // release of the close button.
        game.WaitUntil(() => game.Kitchen.RaffleUpUITra.roulette_time < 0.1f, seconds: 182);

        game.Hold("Controls/Close", 0.1f);
        game.Run(1);

        // Proves that the offer did come up during the click; without it the test could pass
        // without meeting the case.
        Assert.Contains(RaffleRequest.Raise, game.RaffleRequests);
        Assert.False(game.IsOpen<Production_New>());
    }

    [Fact]
    public void Timed_prizes_go_on_in_a_new_window_and_end_with_their_time()
    {
        // Both bonuses are in the record before the window exists, so it has to pick them up from
        // saved end times, 30 seconds ahead.
        using var game = KitchenGame.Start(player => player.With(record =>
            record.Raffle.SpeedUpEnd = record.Raffle.DoubleEarningsEnd = record.Server.Now + 30));
        string[] timers = ["AutomaticJiaSuUI", "DoubleEarnings"];
        Assert.All(timers, timer => Assert.True(game.Shown(timer)));
        Assert.Equal((true, false), (game.Kitchen.isJiaSuEx, game.Shown("StepUpBtn")));

        game.Skip(31);

        Assert.DoesNotContain(timers, game.Shown);
        Assert.Equal((false, true), (game.Kitchen.isJiaSuEx, game.Shown("StepUpBtn")));
    }

    [Fact]
    public void Energy_balls_gather_while_the_player_is_away()
    {
        using var game = KitchenGame.Start(player => player.Energy(0));
        game.Restart(awaySeconds: 3 * 600);
        game.Run(1);
        var restored = Manager.ExcelDataHelper.Instance.Data.Cost(CostRow.RestoredEnergy);
        // An absence of 1800 seconds holds three spans of 600, and each adds 1 plus the amount
        // from the cost table. Reading that amount keeps the test valid when the table changes.
        Assert.Equal(3 + 3 * restored, game.Kitchen.RaffleStatus.Latest.Energy);
    }

    [Fact]
    public void The_energy_button_knows_whether_the_pointer_is_on_it()
    {
        using var game = KitchenGame.Start();
        var button = game.Kitchen.energyButton;
        Assert.True(button.IsRaffleJinDuOrTutorial());

        game.Tap(button);

        // After the tap the pointer rests on the button, which turns both answers around.
        Assert.Equal((false, true), (button.IsRaffleJinDuOrTutorial(), button.IspMoneyOrBall()));
    }
}
