/*
 * Checks the tutorial finger as it follows a target, cuts a hole in a mask, is hidden early and
 * changes its motion within a tutorial step, then the helpers that look up rectangles and type out
 * text. The test framework creates an instance of the class for each test, so the field starts a
 * new game each time and Dispose ends it. The shared properties look up the hint manager and the
 * settings button on each use.
 */
using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel.Game.Tests;

public sealed class HintFingerTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start();

    static TutorialManager Hints => TutorialManager.Instance;

    RectTransform Settings => (RectTransform)game.Find("SettingButton").Transform;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_finger_follows_its_target_and_ends_with_a_later_press_or_with_the_target()
    {
        Hints.ShowFinger(Settings);
        // This press follows the showing directly and must not end the finger, which is looked up
        // again below; the same press made later does end it.
        game.Tap("TimeBg", wait: 0.4f);
        Settings.AnchoredPosition -= new Vector2(0, 200);
        game.Frame();
        Assert.Equal(Settings.Position, game.Find("Image_touch").Transform.Position);

        game.Tap("TimeBg");
        Assert.False(Hints.IsShowingFinger || game.Shown("Image_touch"));

        // With autoHide off, the end of the finger is put down to its destroyed target and not to
        // a press.
        Hints.ShowFinger(Settings, autoHide: false);
        Settings.Object.Destroy();
        game.Frame();
        Assert.False(Hints.IsShowingFinger);
    }

    [Fact]
    public void A_mask_lets_taps_through_its_hole_only()
    {
        Hints.ShowFingerWithMask(Settings, Settings.Position);
        game.Run(0.6f);
        var canvases = game.World.Service<Canvases>();

        Assert.IsType<Fill>(canvases.At(((RectTransform)game.Find("StoreButton").Transform).Center));
        // The four points lie 2 units outside the hole, taking half the button's width in each
        // direction: for a width of 100, 52 units from the centre.
        Assert.All([Vector2.UnitX, Vector2.UnitY, -Vector2.UnitX, -Vector2.UnitY],
            side => Assert.IsType<Fill>(canvases.At(Settings.Center + side * (Settings.Width / 2 + 2))));
        game.Tap("SettingButton");
        Assert.True(game.IsOpen<SettingsPage>());
    }

    [Fact]
    public void A_hidden_hint_does_not_appear_after_its_wait_or_its_camera_flight()
    {
        Hints.ShowFingerWithMask(Settings, Settings.Position);
        // After 0.2 seconds the first hint is still in its wait. The second starts a camera flight
        // and is hidden at once, and the long run then gives both time to appear wrongly.
        game.Run(0.2f);
        Hints.ShowFingerOnModel(game.Models("front_desk")[0].Transform, order: -1, upodateCamera: true, mask: true);
        Hints.HideFinger();
        game.Run(2);

        Assert.False(Hints.IsShowingFinger || game.Shown("Image_touch") || game.Shown("Panel_mask") ||
            game.Shown("Image_clickMask"));
    }

    [Fact]
    public void The_step_finger_appears_after_its_delay_and_changes_its_motion()
    {
        var step = Templates.Create<TutorialFinger>("Tutorial_finger", Hud.canvas.Transform)!;
        // The finger is due after 0.5 seconds: hidden right after the call, it must be in place
        // after 0.6.
        step.Show(UIHelper.GetUIRect("UiMainInterface/SettingButton"), 0, showMask: true, showFinger: true,
            0.5f, false, 0.9f, true);
        Assert.False(game.Shown("Image_touch"));
        game.Run(0.6f);
        Assert.Equal(Settings.Position, game.Find("Image_touch").Transform.Position);

        (Action Start, string Shown)[] motions =
        [
            (step.finger.ShowFingerMove, "Image_arrow"), (step.finger.ShowFingerAnimate, "Image_circle"),
            (step.finger.ShowFingerPress, "Image_pressTips"), (() => step.finger.ShowFingerMove(new(0, 200, 0)), "Image_arrow"),
            (() => step.SetFingerPos(default, 0), "Image_light"),
        ];
        foreach (var (start, shown) in motions)
        {
            start();
            // The position is read after the start, so a jump made by the start itself does not
            // pass for motion. The motions run one after another on the same finger, and a failure
            // names the image of its case.
            var before = step.finger.hand.LocalPosition;
            game.Run(0.3f);
            Assert.True(step.finger.Transform.FindDeep(shown)!.Object.IsActive &&
                step.finger.hand.LocalPosition != before, shown);
        }

        step.ShowArrow(new(0, 0, 100, 100), showMask: false, showDelay: 0, maskAlpha: 0);
        Assert.True(game.Shown("Image_arrow") && !game.Shown("Image_finger") && !game.Shown("Panel_mask"));
    }

    [Fact]
    public void Lookups_find_rows_by_class_and_give_the_zero_rectangle_otherwise()
    {
        game.Tap("PlayerInformation/Stars");
        var claim = (RectTransform)game.Find("Star2/Claim").Transform;
        // The errors are announced before the lookups that log them: row 5 of the class and child
        // 1 of the interface. The last lookup gives zero without an announced error.
        game.ExpectError("could not found Component:StarLevelItem");
        game.ExpectError("could not found ui item:FunctionInterface child1");

        // Rows count from 0, so index 1 is the row Star2. The vector holds the centre, then width
        // and height.
        Assert.Equal(new Vector4(claim.Center, 210, 108), UIHelper.GetUIRectByClass("StarLevelItem", 1, "Claim"));
        Assert.Equal(default, UIHelper.GetUIRectByClass("StarLevelItem", 5));
        Assert.Equal(default, UIHelper.GetUIRectByName("FunctionInterface", 1));
        Assert.Equal(default, UIHelper.GetUIRect("UiMainInterface/NoSuchButton"));
    }

    [Fact]
    public void The_typewriter_skips_tags_and_runs_while_the_game_is_paused()
    {
        const string Text = "ab<color=#FF0000>cd</color>e<f";
        var label = Hud.uiMainInterface.newTask;
        var shown = new List<int>();
        var isDone = false;
        label.Text = "";
        game.World.Time.Scale = 0;

        UIHelper.ShowWords(label, Text, () => isDone = true, showSpeed: 10);
        // The limit of 100 frames keeps the test from hanging if the callback never comes.
        for (var i = 0; i < 100 && !isDone; i++)
        {
            game.Frame();
            shown.Add(Math.Min(label.LettersShown, label.Run.Glyphs.Count));
        }

        // Seven letters are visible: a, b, c, d, e, the lone < and f. Distinct keeps the order of
        // first appearance, so a skipped letter, or one counted for a tag, breaks the sequence.
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7], shown.Distinct());
        Assert.True(isDone);
    }
}
