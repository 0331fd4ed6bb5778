/*
 * Plays the forced tutorial of a new player from start to end, and again under disturbances: stray
 * taps, restarts, lost replies, reconnects, slow play and night hours. FollowTutorial taps
 * whatever is lit until a given step or the end, and beforeTap lets a test check the state or pass
 * time before a tap. Most scenarios end in AssertFinished, which counts the requests sent and so
 * detects a purchase made twice as well as one left out. TutorialStep names the current step and
 * becomes null once the tutorial is over.
 */
using System.Numerics;
using Quarnel.Engine;
using Tutorial;
using static Quarnel.Game.Tests.TutorialSteps;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class ForcedTutorialTests
{
    /// <summary>Ten seconds without anything to tap, and the moment in which the player reacts.</summary>
    const double MaxWaitSeconds = 11;

    [Fact]
    public void A_new_player_reads_the_story_and_is_led_to_a_hotel_with_a_guest()
    {
        var log = new StringWriter();
        using var game = GameFixture.StartAsNewPlayer(Guided with { Log = log });
        game.CreateRole();
        game.WaitForLevel();
        var start = game.World.Time.Now;

        game.FollowTutorial(untilStep: "1000");
        // Up to step 1000 simulated game time is measured; after it, the real time between two
        // taps, so that a pause without anything to tap is found at the step where it occurs.
        Assert.InRange(game.World.Time.Now - start, 0, 60);
        var lastTap = game.World.Time.RealNow;
        game.FollowTutorial(beforeTap: () =>
        {
            var wait = game.World.Time.RealNow - lastTap;
            Assert.True(wait < MaxWaitSeconds, $"nothing to tap for {wait:0} s before step {game.TutorialStep}");
            lastTap = game.World.Time.RealNow;
        });

        AssertFinished(game);
        Assert.DoesNotContain("could not", log.ToString());
        Assert.Single(game.Fired(Msg.RoleAndStoryFinish));
        Assert.Equal([1, 0], game.Fired(Msg.ChangeSceneMaterial).Select(args => args[0]));
        // Thirteen save points, sent as the previous and the new one: "7053 0 1" first, "7053 12
        // 13" last. A gap or a repeated point breaks the sequence.
        Assert.Equal(Enumerable.Range(1, 13).Select(point => $"7053 {point - 1} {point}"), game.Sent(Net_SaveToturial));
        Assert.StartsWith("7300 2 ", game.Sent(Net_TutorialStepRecord)[0]);
        // The last event is the one that counts: one room is in use, by the guest.
        Assert.Equal(1, game.Fired(Msg.UpdateUsedRoomNum)[^1][0]);
        game.Tap("NewComerGiftBag/Close");
        game.Tap("TaskButton");
        Assert.True(game.IsOpen<TaskManagement>());
    }

    [Fact]
    public void On_a_pad_stray_taps_open_nothing_and_the_finger_is_never_hidden()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided with { Screen = ScreenShape.Pad });
        var canvases = game.World.Service<Canvases>();

        game.FollowTutorial(beforeTap: () =>
        {
            // Nothing to compare when the finger has no target, and the step that unlocks the
            // hotel is left out.
            if (Tutor.pointer.Target is not { } target || Tutor.CurTutorialType == NewTutorialType.ShowUnlockHotel) return;
            // Hole holds the centre in X and Y and the size in Z and W of the tappable area, grown
            // by 2 so that points on its edge are not taken for stray ones.
            var (step, windows, hole) = (game.TutorialStep, Windows.All.Count(), Tutor.pointer.Tappable!.Grown(2, 2).Measure());
            Assert.True(target.IsShown(), $"step {step} points at nothing");
            Assert.DoesNotContain(game.All<SpeechBox>(), box => ((RectTransform)box.Transform).Contains(target.Center));
            if (Tutor.CurTutorialType == NewTutorialType.ShowEnergyBall)
                Assert.Equal(0, Tutor.m_stepReward.Get<CanvasGroup>()!.Alpha);
            // A grid of 4 columns and 5 rows: index 7 becomes column 3, row 1.
            foreach (var (x, y) in Enumerable.Range(0, 20).Select(index => (index % 4, index / 4)))
            {
                // Offsets from the centre of the canvas, as parts of its size: columns run from
                // -0.42 to 0.42 and rows from -0.44 to 0.44, close to the edges.
                var point = new Vector2((x - 1.5f) * 0.28f, (y - 2) * 0.22f) * canvases.Size;
                var distance = Vector2.Abs(point - hole.AsVector2());
                // Points inside the hole are skipped, as a tap there would rightly advance the
                // step. With a wait of 0 the taps follow one another without time in between.
                if (distance.X > hole.Z / 2 || distance.Y > hole.W / 2) game.Tap(canvases.ToScreen(point), wait: 0);
            }
            Assert.Equal(step, game.TutorialStep);
            Assert.InRange(Windows.All.Count(), 0, windows);
        });

        AssertFinished(game);
    }

    [Theory]
    [InlineData("3000", "TaskTips/Goal")]
    [InlineData("3001", "StepReward/Slider")]
    [InlineData("3004", "GetUI/Close")]
    public void A_tap_anywhere_on_the_lit_control_counts(string step, string path)
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        game.FollowTutorial(untilStep: step);
        game.WaitUntil(() => game.TutorialCue != null);

        // The tap goes to the middle of the named control and not to the cue, which may lie
        // elsewhere on it.
        game.Tap(path);

        game.WaitUntil(() => game.TutorialStep != step, 10, "the next step");
    }

    [Fact]
    public void Money_that_the_finger_does_not_point_at_can_be_collected_too()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        game.FollowTutorial(untilStep: "1003");
        game.WaitUntil(() => game.TutorialCue != null);
        // Remembered so that the search below finds a different pile of money, which may take up
        // to 60 seconds to drop.
        var pointedAt = AIFactory.Instance.GetDropMoney()!.Object;
        ProductionMarker? other = null;
        game.WaitUntil(() => (other = game.All<ProductionMarker>().FirstOrDefault(marker =>
            marker.Object.IsActive && marker.Object.Name.StartsWith("DropMoneyCount") && marker.Object != pointedAt)) != null, 60);

        game.Tap(other!);

        Assert.False(other!.Object.IsActive);
        // Collecting the other pile fulfils the step just as the pointed one would.
        Assert.Equal("1004", game.TutorialStep);
        game.FollowTutorial(untilStep: "2000");
    }

    [Fact]
    public void Killed_once_at_every_step_the_tutorial_goes_on_and_asks_for_nothing_twice()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        HashSet<string> killedAt = [];

        while (game.TutorialStep is { } step)
        {
            // Add returns true on the first visit to a step, which leads to the restart below; on
            // a later visit it returns false and the step is played. A restart may fall back to an
            // earlier step, which is then in the set already, so the loop still moves on.
            if (!killedAt.Add(step))
            {
                game.FollowTutorialStep(beforeTap: AssertSomethingIsLit);
                continue;
            }
            game.Restart();
            var upgrade = Production_New.Instance?.diningRoomUpgradeBtn;
            // A missing window passes, as does a visible button. The upgrade button may be hidden
            // only while no production area has a level yet.
            Assert.True(upgrade?.Object.ActiveSelf != false || game.Player.GetProductionAreaMaxLevel() == 0);
        }

        AssertFinished(game);
    }

    [Fact]
    public void A_reply_lost_at_any_step_does_not_stop_the_tutorial()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        HashSet<string> cutAt = [];

        while (game.TutorialStep is { } step)
        {
            game.WaitUntil(() => game.TutorialStep != step || game.TutorialCue != null, 90, $"a cue at step {step}");
            // The order of the conditions matters: the step enters the set only when the finger
            // has a target, so a step seen too early can still be cut later.
            if (game.TutorialStep == step && Tutor.pointer.Target != null && cutAt.Add(step))
            {
                game.Run(0.5f);
                // Receiving stops before the tap, so the request goes out but its reply is lost
                // with the connection. The client then has to learn the result after reconnecting
                // without sending the purchase again.
                game.Socket.IsReceivingPaused = true;
                game.Tap(game.TutorialCue!.Value, wait: 0.1f);
                game.CutConnection();
                game.RestoreConnection();
            }
            else if (game.TutorialStep == step)
            {
                game.FollowTutorialStep();
            }
        }

        AssertFinished(game);
    }

    [Fact]
    public void A_drag_on_the_pointed_recipe_does_not_scroll_it_out_of_reach()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        game.FollowTutorial(untilStep: "5001");
        game.WaitUntil(() => game.TutorialCue != null);
        var cue = game.TutorialCue!.Value;

        // A quick swipe from the recipe to the left edge, which would scroll an unlocked list; the
        // cue must stay within 1 unit of its old place.
        game.Drag(cue, cue with { X = 0 }, seconds: 0.1f);

        Assert.Equal(cue.X, game.TutorialCue!.Value.X, tolerance: 1);
        game.FollowTutorial(untilStep: "6000");
    }

    [Fact]
    public void Reconnects_while_the_first_customers_eat_bring_no_further_ones()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        // Cuts the connection four times, 3 seconds into the visit of the first customers. Further
        // customers would disturb the counts that AssertFinished checks.
        for (var reconnects = 0; reconnects < 4; reconnects++)
        {
            game.FollowTutorial(untilStep: "1001");
            game.Run(3);
            game.CutConnection();
            game.RestoreConnection();
        }

        game.FollowTutorial();

        AssertFinished(game);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(21)]
    public void A_slow_player_gets_through_at_night_too(int hour)
    {
        using var game = GameFixture.Start(player => player.Chapter(0).Hour(hour), Guided);
        // Eight seconds pass before each tap, so that steps are also answered long after they
        // appear.
        game.FollowTutorial(beforeTap: () => game.Skip(8));
        AssertFinished(game);
    }

    [Fact]
    public void A_save_with_a_room_from_before_the_tutorial_is_not_taught()
    {
        using var game = GameFixture.Start(player => player.Chapter(0).Area("room_1"), Guided);
        Assert.Null(game.TutorialStep);
        Assert.Equal(GlobalDataManater.TutorialOver, game.OnServer(player => player.SavePoint));
    }

    [Fact]
    public void A_bonus_that_the_server_lost_in_a_crash_is_offered_again_and_the_bar_stays_hidden_after_the_last_one()
    {
        using var game = GameFixture.Start(player => player.Chapter(0), Guided);
        game.FollowTutorial(untilStep: "3002");
        // Takes back a bonus on the server alone, as if it had crashed before saving. The restart
        // makes the client load that state, and the tutorial must lead through the bonus once
        // more.
        game.OnServer(player => player.TutorialRewards.Remove(1));
        game.Restart();
        game.FollowTutorial(untilStep: "3002");
        Assert.Contains(1, game.OnServer(player => player.TutorialRewards));

        game.FollowTutorial(untilStep: "12001");
        game.Restart();

        Assert.False(Tutor.m_stepReward.Object.ActiveSelf);
    }

    [Fact]
    public void The_story_is_hurried_by_taps_and_skipped_page_by_page()
    {
        using var game = GameFixture.StartAsNewPlayer(Guided);
        game.CreateRole();
        game.WaitFor("Office/Text");
        // A tap on the middle of the screen ends the page about the office; the letter must follow
        // within 0.7 seconds.
        game.Tap(game.World.Host.ScreenSize / 2, wait: 0.7f);
        Assert.False(game.Shown("Office/Text"));
        Assert.True(game.Shown("Letter/Text"));

        game.Tap("Button_skip", wait: 3);
        Assert.Equal("Sunny Peak! The air still smelled of pine and pancakes.", game.Text("Valley/Text"));
        Assert.Empty(game.Fired(Msg.RoleAndStoryFinish));

        // The finishing event was absent after the previous skip and must come exactly once after
        // this one.
        game.Tap("Button_skip", wait: 0);
        game.WaitForLevel();
        Assert.Single(game.Fired(Msg.RoleAndStoryFinish));
    }

    /// <summary>Everything that the tutorial buys, builds, hires or pays has happened exactly once.</summary>
    static void AssertFinished(GameFixture game)
    {
        // Gives the last replies and events a second to arrive before they are counted.
        game.Run(1);
        Assert.Equal(GlobalDataManater.TutorialOver, game.Player.TutorialIndex);
        Assert.Equal([101, 102, 103, 104, 105, 106], game.Map.FinishTasks!);
        Assert.Equal([0, 1, 2, 3], game.OnServer(player => player.TutorialRewards));
        Assert.Equal(2, game.Sent(Net_upgrade).Count);
        Assert.Equal(2, game.Sent(Net_C_GetProductionFormula).Count);
        Assert.Single(game.Sent(Net_unlockRegion));
        Assert.Single(game.Sent(Net_employ));
        Assert.Single(game.Sent(Net_C_Raffle_Production, "2"));
        Assert.Single(game.Fired(Msg.TutorialFinish));
        Assert.True(game.Shown("TaskTips"));
        game.AssertBalancesMatchServer();
    }
}
