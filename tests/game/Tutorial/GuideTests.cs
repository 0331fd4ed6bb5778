/*
 * Tests the guides that appear later in the game, the single steps behind them, and the hint
 * window with its mask and finger. A guide is started by a task's button or directly by the
 * TutorialWeak event with the id of its first step; FollowTutorial then plays it. StartGuide
 * instead runs a guide row with some fields replaced, which reaches steps that the regular flow
 * does not. IsTutorial tells whether a guide is still running, and ScreenPoints.Of throws for a
 * control that cannot be tapped.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.Game.Tests.TutorialSteps;

namespace Quarnel.Game.Tests;

public sealed class GuideTests
{
    /// <summary>
    /// The cases vary what the player has when the guide starts: a gift box or none, packing under
    /// way, or a restart at an early or a late step.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(0, true)]
    [InlineData(0, false, "22005")]
    [InlineData(0, false, "22009")]
    public void The_order_task_starts_a_guide_that_ships_the_first_order_and_does_not_come_again(
        int giftBoxes, bool isPacking = false, string? restartStep = null)
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109).Goods(4001, giftBoxes), Guided);
        if (isPacking)
        {
            game.TapArea("storehouse");
            game.Run(1);
            game.Tap("AdUnlockOrProductionBtn", wait: 1);
            game.Tap("LabelPage/exitBut", wait: 2);
        }
        game.Tap("TaskTips/Go");
        Assert.Equal("22000", game.TutorialStep);
        if (restartStep != null)
        {
            // The restart ends the guide in the middle, and the task's button must start it again.
            game.FollowTutorial(restartStep);
            game.Restart();
            game.Tap("TaskTips/Go");
        }
        game.FollowTutorial(beforeTap: AssertSomethingIsLit);

        Assert.Equal(3, game.Player.MaterialDic["5001"].Held);
        // A guide reports its end by TutorialFinish2; TutorialFinish belongs to the forced
        // tutorial and must stay silent.
        Assert.Single(game.Fired(Msg.TutorialFinish2));
        Assert.Empty(game.Fired(Msg.TutorialFinish));
        game.Restart();
        game.Tap("TaskTips/Claim");
        game.Tap("TrucksButton", wait: 3);
        Assert.Null(game.TutorialStep);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_slow_click_on_the_rim_of_the_pulsing_button_counts()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109), Guided);
        game.Tap("TaskTips/Go");
        var button = Tutor.dialogs.m_dialog.box.button;
        // At rest a button reaches 0.5 of its width from its centre, at scale 1.18 it reaches
        // 0.59. The point at 0.57 is therefore on the button only while it is swollen.
        game.WaitUntil(() => button.Transform.LocalScale.X > 1.18f);
        var rim = game.World.Service<Canvases>().ToScreen(button.Rect.Center + new Vector2(button.Rect.Width * 0.57f, 0));

        // Start and end are the same point, so this is a press held for 0.4 seconds, in which the
        // pulse may shrink the button away from the finger.
        game.Drag(rim, rim, seconds: 0.4f);

        game.WaitUntil(() => game.TutorialStep != "22000", 2, "the next step");
    }

    [Fact]
    public void A_claim_in_the_task_window_starts_the_guide_too()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(116).PassLevel(13).Area("double_room_1"), Guided);
        game.Tap("TaskButton");
        game.Tap("MainTab");
        game.Tap("Task117/Claim");
        Assert.Equal("23000", game.TutorialStep);
        // The task window has to close, or it would cover the controls that the guide points at.
        Assert.False(game.IsOpen<TaskManagement>());
        game.FollowTutorial(untilStep: "23004");
    }

    [Fact]
    public void The_queue_guide_turns_the_page_to_the_queue_and_accepts_the_drag_that_it_shows()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(108), Guided);
        // Before the task is taken up, the locked trucks answer with a hint and start no guide.
        game.Tap("LockedTrucks");
        Assert.Equal(["Follow the tasks to unlock orders"], game.Tips);
        game.Tap("TaskTips/Go");
        game.FollowTutorial(untilStep: "21001");
        game.WaitUntil(() => game.TutorialCue != null);
        game.Run(1);
        // Exactly one tab may be on after the guide has turned the page.
        Assert.Single(game.Get<GoodsProperty>().sideTabs.GetAllBelow<Toggle>(), tab => tab.IsOn);

        game.Drag("localProducts[0]/Dish", "ItemsBox0");
        Assert.Single(game.Sent(SocketMessage.Net_StartMakingRecipes));
        Assert.Null(game.TutorialStep);
    }

    [Fact]
    public void The_pass_guide_accepts_a_tap_on_the_lit_row_beside_the_finger()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(107).PassLevel(3), Guided);
        Bus.Fire(Msg.TutorialWeak, "20000");
        game.FollowTutorial(untilStep: "20002");
        game.Run(1);

        // Taps the row itself instead of the cue, as a player may miss the finger but hit the lit
        // area.
        game.Tap("BgBtn[0]", wait: 1);

        Assert.Equal("20003", game.TutorialStep);
    }

    [Theory]
    [InlineData("20000", 5)]
    [InlineData("21000", 2)]
    [InlineData("23000", 5)]
    [InlineData("24000", 2)]
    [InlineData("25000", 2)]
    public void A_guide_finds_all_its_controls(string guide, int steps)
    {
        var log = new StringWriter();
        using var game = GameFixture.Start(player => player.TasksThrough(117).PassLevel(12),
            Guided with { Log = log, KeepProductionView = true });
        // A set counts distinct steps, so a step that needs several taps counts once.
        HashSet<string> tapped = [];

        Bus.Fire(Msg.TutorialWeak, guide);
        game.FollowTutorial(beforeTap: () => tapped.Add(game.TutorialStep!));

        Assert.Equal(steps, tapped.Count);
        Assert.DoesNotContain("could not", log.ToString());
        Assert.False(TutorialManager.IsTutorial);
    }

    [Fact]
    public void A_guide_whose_control_is_missing_ends_by_itself()
    {
        // The replaced type asks for a control that this scene does not offer; the guide must give
        // up without a tap, or the player would be locked in.
        using var game = StartGuide(player: null, "type=41");
        game.WaitUntil(() => !TutorialManager.IsTutorial);
    }

    [Theory]
    [InlineData("101")]
    [InlineData("101&102")]
    public void A_step_spawns_guests_and_follows_them_to_the_front_desk(string roles)
    {
        using var game = StartGuide(player => player.Area("room_1"), "type=19", $"value1={roles}#born_area#1#1201");
        // The following must be seen to start first; otherwise the check that it has stopped would
        // pass without the camera having moved. The guests then have 40 seconds to arrive.
        game.WaitUntil(CameraController.Instance.IsFollowing);
        game.WaitUntil(() => !TutorialManager.IsTutorial, 40);
        Assert.False(CameraController.Instance.IsFollowing());
    }

    [Fact]
    public void The_steps_that_no_row_selects_point_at_an_event_and_its_prompt()
    {
        using var game = StartGuide(player => player.TasksThrough(110), "type=0", "nextId=21000", "smallDialogPos=");
        var steps = new StepHandlers(Tutor).Get<HudSteps>();
        // The event comes first because the steps below point at the sponsor that it announces.
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.SponsorArrive, new SceneObject("Sponsor").Transform);
        game.Run(1);

        steps.ShowSponsorBtn();
        game.FollowTutorialStep();
        steps.ShowSponsorRewardBtn();
        Assert.True(Tutor.pointer.Target!.IsShown());

        Tutor.StartRoutine(VenueSteps.ShowSmallGameTutorial());
        Assert.NotNull(ModelManager.Instance.LastGameTip);
    }

    [Fact]
    public void The_input_blocker_of_a_step_can_be_hidden()
    {
        using var game = StartGuide(player: null, "type=0", "smallDialogPos=");
        game.Run(1);
        // While the step runs, its blocker lies over the whole screen and the button cannot be
        // reached.
        Assert.Throws<PlayException>(() => ScreenPoints.Of(game.Find("SettingButton")));

        // The tap follows directly, without waiting, so the call itself must take the blocker
        // away.
        Tutor.EnableClickDelay(5);
        game.Tap("SettingButton");
        Assert.True(game.IsOpen<SettingsPage>());
    }

    [Fact]
    public void The_hint_window_types_a_line_and_then_offers_its_button()
    {
        using var game = GameFixture.Start();
        var dialog = TutorialManager.Instance.Window.Object.GetBelow<Dialog>()!;

        dialog.Show("Over here!");
        // The button appears when the line is typed out, so the text is complete when it is
        // compared.
        game.WaitUntil(() => dialog.box.HasButton);
        Assert.Equal("Over here!", dialog.GetText().Text);
        dialog.Hide();
        game.WaitUntil(() => !dialog.box.Object.IsActive);
    }

    [Fact]
    public void A_hint_mask_lets_taps_through_only_inside_its_margins()
    {
        using var game = GameFixture.Start();
        var hints = TutorialManager.Instance;

        hints.ResetMask();
        Assert.Throws<PlayException>(() => ScreenPoints.Of(game.Find("SettingButton")));

        // The four margins leave an opening that contains the settings button but not the store
        // button; taps outside it stay blocked.
        hints.SetMask(new(800, 0, 0, 1400), rectCenter: false, showFinger: true, alpha: 0.8f);
        game.Run(1);
        Assert.Throws<PlayException>(() => ScreenPoints.Of(game.Find("StoreButton")));
        game.Tap("SettingButton");
        Assert.True(game.IsOpen<SettingsPage>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_the_tutorial_a_resting_player_gets_a_finger_and_an_absent_one_offline_earnings(bool hasGuides)
    {
        using var game = GameFixture.Start(player => player.Chapter(0), hasGuides ? Guided : null);
        game.FollowTutorial();
        game.Run(1);
        // The gift bag may open after the tutorial and would keep the player from counting as
        // resting.
        if (game.IsOpen<NewComerGiftBag>()) game.Tap("NewComerGiftBag/Close");

        game.WaitUntil(() => TutorialManager.Instance.IsShowingFinger, 20);
        game.Run(1);
        game.Tap("SettingButton");
        // A tap elsewhere takes the finger away at once.
        Assert.False(TutorialManager.Instance.IsShowingFinger);

        game.Restart(awaySeconds: 3600);
        Assert.True(game.IsOpen<OfflineEarnings>());
    }
}
