/*
 * Checks the buttons of the main screen: what they open, when they appear, and which dots, notes
 * and fingers they carry. Tests set up a player, tap through the fixture and then read the visible
 * state; several restart the game with further setup to compare two stages of progress. The
 * broadest test opens the page behind each shown button and closes it in two ways through a shared
 * helper, then compares the screen with the list of buttons taken before. Two tests need little or
 * no play and check names, paths and method attributes that other code relies on.
 */
using System.Numerics;
using System.Reflection;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel.Game.Tests;

public sealed class HudButtonTests
{
    /// <summary>These change the view or the HUD instead of opening a window.</summary>
    static readonly string[] notWindows = ["ProductionButton", "FunctionSelect"];

    static UiMainInterface View => Hud.uiMainInterface;

    /// <summary>The event prompt is the one page outside the window layer.</summary>
    static Window? TopWindow => Hud.Pages.OpenWindows.LastOrDefault() ?? Hud.eventManager.promptDialogBoxScr;

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(2, true)]
    [InlineData(4, false)]
    public void Every_button_can_be_tapped_and_the_hud_comes_back_whole_after_each_way_of_closing(int map, bool isPad)
    {
        using var game = GameFixture.Start(
            player => player.TasksThrough(109).Map(map).PassLevel(13).Rich(),
            new() { Screen = isPad ? ScreenShape.Pad : ScreenShape.Phone });
        game.Tap("FunctionSelect", wait: 0.5f);
        // Taken once the function menu is open, this list is the reference for each later
        // comparison. Assert.Equal compares it in order, so a button that comes back in another
        // place fails as well.
        var buttons = ShownButtons();
        // Without this check a nearly empty list would let the loop pass after tapping next to
        // nothing.
        Assert.Superset(new HashSet<string> { "StoreButton", "TrucksButton", "SelectMapButton1", "SettingButton" },
            buttons.ToHashSet());

        foreach (var button in buttons.Except(notWindows))
        {
            foreach (var byBackdrop in new[] { false, true })
            {
                // Single fails if the button has gone missing or exists twice after the previous
                // round.
                game.Tap(game.All<HudButton>().Single(each => each.Name == button), wait: 1.5f);
                // Closing one window may uncover or open another, so up to three are closed. The
                // limit ends the loop when a window refuses to close, and the check of the page
                // state then reports it.
                for (var left = 3; left > 0 && TopWindow is { } window; left--)
                    Close(game, window, byBackdrop);

                Assert.True(Hud.GetPageStateNull(), $"{button} has left a window or a page state");
                Assert.True(View.superstratumCanvas is { TakesTouches: true, Order: < 0 },
                    $"{button} has left the counters raised");
                Assert.Equal(buttons, ShownButtons());
            }
        }

        string[] ShownButtons() => [.. game.All<HudButton>().Select(button => button.Name)];
    }

    [Fact]
    public void Every_action_belongs_to_one_button_and_the_paths_of_other_features_exist()
    {
        using var game = GameFixture.Start();
        // Inactive buttons are included, because a new player does not see all of them yet but
        // their names must still be unique.
        var buttons = View.Object.GetAllBelow<HudButton>(includeInactive: true).Select(button => button.Name).ToList();
        string[] paths =
        [
            "PlayerInformation/SelectItem/TruckSchedule", "PlayerInformation/BtnGroup/dailyLogInBtn",
            "PlayerInformation/BtnGroupPoint", "PlayerInformation/GoadAndDiamondlcoBg/TimeBg",
            "PlayerInformation/GoadAndDiamondlcoBg/bg/experienceLevelBgRt/experienceLevelIcoBtn",
            "RightLowerInterface/TrucksButton",
            "RightLowerInterface/ContributingStaffButton", "RightLowerInterface/ProductionButton",
            "LeftLowerInterface/SalesPromotionButton/jindu/Fill", "LeftLowerInterface/SalesPromotionButton/jindu/Text",
            "EventManagerParent/EventManager", "progressBarParent",
        ];

        Assert.Distinct(buttons);
        Assert.Distinct(HudActions.ButtonNames);

        // The map window has the dispatch button.
        Assert.Empty(HudActions.ButtonNames.Except([.. buttons, "DispatchInterface", "limitGambleIsClickBtn"]));
        Assert.All(paths, path => Assert.NotNull(View.Transform.Find(path)));
    }

    [Fact]
    public void Actions_map_taps_and_dots_are_static_because_the_hud_calls_them_without_a_target()
    {
        const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        Type[] marks = [typeof(HudActionAttribute), typeof(MapTapAttribute), typeof(HudDotAttribute)];
        // The flags leave out static methods, so any marked method found here is an instance
        // method and fails the test.
        var methods = typeof(ServiceUpManage).Assembly.GetTypes().SelectMany(type => type.GetMethods(Instance));
        Assert.DoesNotContain(methods, method => marks.Any(method.IsDefined));
    }

    [Fact]
    public void Buttons_appear_as_the_player_advances()
    {
        string[] gated =
            ["TrucksButton", "SelectMapButton1", "SelectMapButton2", "SalesPromotionButton", "adButton", "VipButton"];
        using var game = GameFixture.Start(player => player.PassLevel(3));
        game.Tap("FunctionSelect", wait: 0.5f);
        Assert.DoesNotContain(gated, game.Shown);

        game.Restart(player: player => player.TasksThrough(109).PassLevel(12).Rich());
        game.Tap("FunctionSelect", wait: 0.5f);
        // The range drops the last name, VipButton, which this player still does not see. Where
        // keeps the order of the array, so the two sequences can be compared directly.
        Assert.Equal(gated[..^1], gated.Where(game.Shown));

        // The second tap folds the menu again, and the buttons in it must go with it.
        game.Tap("FunctionSelect", wait: 0.5f);
        Assert.False(game.Shown("HandlerButton"));
    }

    [Fact]
    public void A_map_without_production_has_the_managers_in_the_dock()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109).Map(4));

        game.Tap("DockHandlerButton");

        Assert.True(game.IsOpen<RecruitingManagerPage>());
        Assert.False(game.Shown("ProductionButton"));
    }

    [Fact]
    public void A_counter_opens_its_note_only_in_an_open_hotel_and_any_other_press_closes_it()
    {
        using var game = GameFixture.Start();
        // In a new game the hotel is not open yet, so the press must do nothing. The restart below
        // moves the same kind of player past that stage.
        game.Tap("Counters/Electricity");
        Assert.False(game.Shown("ResourceTag"));

        game.Restart(player: player => player.TasksThrough(104));
        game.Tap("Counters/Electricity", wait: 0.5f);
        Assert.StartsWith("Power used and power supplied", game.Text("resourceDescribeTex"));
        // The first note is still open at this press, so this also checks that one counter's note
        // can give way to another's.
        game.Tap("Counters/Cash", wait: 0.5f);
        Assert.Equal("Get more", game.Text("GoToBtn"));
        game.Tap("TimeBg");
        Assert.False(game.Shown("ResourceTag"));
    }

    [Fact]
    public void The_mask_that_the_earnings_note_puts_around_the_task_tip_ends_with_any_tap()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(104));
        game.Tap("PlayerInformation/Earnings", wait: 0.5f);
        game.Tap("ResourceTag/GoToBtn", wait: 1);
        Assert.True(game.Shown("Panel_mask"));

        // The tap lands away from the tip. That no window is open afterwards shows that it ended
        // the mask without reaching anything underneath.
        game.Tap(ScreenPoints.At(540, 900));

        Assert.False(game.Shown("Panel_mask"));
        Assert.Empty(Windows.All);
    }

    [Fact]
    public void A_dot_stays_while_any_of_its_reasons_holds()
    {
        using var game = GameFixture.Start(player => player.Stars(1));
        // The dot has two reasons here: a star reward to claim and the flag set by hand. Clearing
        // the flag leaves the reward, claiming the reward leaves the flag, and only clearing the
        // flag again removes the dot.
        View.Dots.Set("Stars", false);
        Assert.True(game.Shown("Stars/Dot"));

        View.Dots.Set("Stars", true);
        game.Send(SocketMessage.Net_StarAward, "1", "1");
        game.Run(0.5f);
        Assert.True(game.Shown("Stars/Dot"));

        View.Dots.Set("Stars", false);
        Assert.False(game.Shown("Stars/Dot"));
    }

    [Fact]
    public void A_dot_marks_what_can_be_had_now_but_not_what_is_almost_ready_or_was_had()
    {
        const int Soup = 2001, Pancakes = 2002, SoupOrder = 1001, MixedOrder = 1003;
        using var game = GameFixture.Start(player => Today(player, [1, 2, 4, 5, 6, 7, 8, 9, 10], signedIn: 1, ads: 5)
            .Stars(2).CardProps(4).Goods(Soup, 5).Mail("News")
            .With(record =>
            {
                // Rewards up to 2 are taken by a player with 2 stars, so none is left to claim.
                record.Venue.StarRewards = [0, 1, 2];
                record.SetMailState(record.Mails[0], MailRecord.Read);
                // Neither order can be delivered: the soup order still waits for 100 seconds, and
                // the mixed one lacks the pancakes that the next stage adds.
                record.Venue.Orders = [new() { Id = MixedOrder }, new() { Id = SoupOrder, WaitEnd = record.Server.Now + 100 }];
            }));
        Assert.Empty(Dots());

        // The restart continues with the same player, which is why the new mail has index 1 behind
        // the first. Several values now cross their limit by one: ads from 5 to 6, card props from
        // 4 to 5, stars from 2 to 3. The gift counts although it has been read, because it has not
        // been claimed.
        game.Restart(player: player => Today(player, [11], signedIn: 0, ads: 6)
            .PassLevel(1).Stars(3).CardProps(5).Goods(Pancakes, 5).Mail("Gift", 1)
            .With(record => record.SetMailState(record.Mails[1], MailRecord.Read)));
        // The names are sorted by ordinal value, which puts capitals before small letters, so
        // dailyLogInBtn comes after TrucksButton.
        Assert.Equal(
            [
                "SalesPromotionButton", "SelectMapButton", "SettingButton", "Stars", "StoreButton", "TaskButton", "TrucksButton",
                "dailyLogInBtn", "experienceLevelIcoBtn",
            ],
            Dots());

        // Takes away the reasons of the previous stage one by one: rewards and mail are claimed,
        // props and cash are used up, and the chest is taken.
        game.Restart(player: player => Today(player, [3], signedIn: 0, ads: 6)
            .PassReward(1).SignedIn(7).CardProps(0).Cash(0).Map(2).Map(1)
            .With(record =>
            {
                record.Day.IsChestTaken = true;
                record.Day[DayKey.PromotionDiamonds] = 1;
                record.Venue.StarRewards.Add(3);
                record.SetMailState(record.Mails[1], MailRecord.Claimed);
                // Both trucks are due 100 seconds from now, so neither has returned.
                foreach (var truck in new[] { 1, 2 }) record.Venue.Trucks[truck] = new() { Finish = record.Server.Now + 100 };
            }));
        Assert.Empty(Dots());

        // A dispatch with no time left, fragments of a card and a changed ad count are the new
        // reasons, and they must bring exactly three dots.
        game.Restart(player: player => player.Map(2).Dispatch(101, secondsLeft: 0).CardFragments(1, 5)
            .With(record => record.Day[DayKey.AdAward] = 1));
        Assert.Equal(["ContributingStaffButton", "SelectMapButton", "StoreButton"], Dots());

        static PlayerSetup Today(PlayerSetup player, int[] claimedTasks, int signedIn, int ads) => player.With(record =>
        {
            // The day is started before its values are written, so that starting it cannot replace
            // them.
            record.StartDay();
            record.Day.Tasks.AddRange(claimedTasks);
            record.Day[DayKey.SignedIn] = signedIn;
            record.Day[DayKey.PromotionAds] = ads;
        });

        // The casino's button is hidden on this day.
        IEnumerable<string> Dots() => View.Object.GetAllBelow<HudButton>(includeInactive: true)
            .Where(View.Dots.IsShown).Select(button => button.Name)
            .Except(["limitGambleIsClickBtn"]).Order(StringComparer.Ordinal);
    }

    [Fact]
    public void The_new_map_finger_returns_after_a_page_and_ends_with_a_tap_on_its_button()
    {
        using var game = GameFixture.Start();
        var finger = TutorialManager.Instance;
        View.UnlockMapHintUpdate();
        game.Tap("SettingButton");
        // The finger is hidden by hand while the page is open, so only the closing of the page can
        // bring it back.
        finger.HideFinger();
        game.Tap("Window/Close");
        Assert.Equal(View.facilitiesButton.Rect.Center, ((RectTransform)game.Find("Image_touch").Transform).Center);

        // A tap on the button itself settles the hint: neither closing its page nor asking for the
        // hint again may show the finger.
        game.Tap("FacilitiesButton");
        game.Tap("Window/Close");
        View.UnlockMapHintUpdate();
        Assert.False(finger.IsShowingFinger);
    }

    [Fact]
    public void The_first_task_hint_needs_a_claimable_task_and_comes_once()
    {
        using var game = GameFixture.Start();
        View.SetTaskRedDotIcoActive(true);
        Hud.Hints.FirstTaskHint();
        Assert.True(TutorialManager.Instance.IsShowingFinger);
        Assert.Equal("New task!", game.Text("TaskHint"));

        // Hiding the finger first means that one seen after the second call could only come from
        // that call.
        View.SetFingersHide((int)HudFinger.Task);
        Hud.Hints.FirstTaskHint();
        Assert.False(TutorialManager.Instance.IsShowingFinger);
    }

    [Fact]
    public void A_queue_at_the_chip_exchange_points_at_its_counter_once_and_again_after_a_page()
    {
        using var game = GameFixture.Start();
        var finger = TutorialManager.Instance;
        // The counter is looked for in the scene, so it must exist before the queue count rises.
        // Its parent keeps it there, and no variable is needed.
        _ = new SceneObject("DCX_G_duihuantai01(Clone)", ModelManager.Instance.EquipParent);

        // Setting the count makes the queue; no guests are placed.
        Parameters.EXCHANGE_WAIT_SUM = 2;
        game.Run(3);
        Assert.True(finger.IsShowingFinger);
        Assert.False(UiDataManager.Instance.playerSaveData.isFirstChipRoomHint);

        // The hint flag is already used up here, yet the finger has to return once the canvas
        // recovers, as it does after a page.
        finger.HideFinger();
        Hud.CanvasRecover();
        game.Run(2);
        Assert.True(finger.IsShowingFinger);
    }

    [Fact]
    public void The_roulette_is_marked_as_new_until_it_is_tapped()
    {
        using var game = GameFixture.Start(player => player.Rich());

        // The message marks the roulette as new. The dot on the closed menu leads to the mark on
        // the button inside, and the tap on that button clears it.
        Bus.Fire(Msg.TutorialBuildTwice);
        game.Run(0.1f);
        Assert.True(game.Shown("FunctionSelect/Dot"));

        game.Tap("FunctionSelect", wait: 0.5f);
        Assert.True(game.Shown("SelectMapButton1/New"));
        game.Tap("SelectMapButton1");
        Assert.False(View.features.newFunctionPromptRt.ActiveSelf);
    }

    static void Close(GameFixture game, Window window, bool byBackdrop)
    {
        // The comparison reads from left to right: whether the trigger lacks a button is compared
        // with byBackdrop. A trigger without a button is the backdrop, one with a button is the
        // close control.
        var trigger = window.Object.GetAllBelow<CloseTrigger>()
            .Find(trigger => trigger.Enabled && trigger.Get<Button>() == null == byBackdrop);
        // A window without a trigger of the wanted kind is dismissed directly, so the round can go
        // on.
        if (trigger == null) window.Dismiss();
        else if (byBackdrop) game.Tap(new Vector2(4, game.Host.ScreenSize.Y - 4));
        else game.Tap(trigger);
        game.Run(1.5f);
    }
}
