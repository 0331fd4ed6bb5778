/*
 * Drives the engine's touch, key and wheel input end to end. A test shows markup through the
 * WindowsFixture, queues events on its Input (directly, or through Tap and Drag), lets the World
 * run frames that process them, and then checks click counters, logs or the state of Input.
 * Nothing queued is visible before a frame has run, so the order of queueing, running and
 * asserting matters. Three small components, named in the markup by their class, record what
 * reaches them: Witness and Touched in static members that outlive a test, Parcel in a log of its
 * own.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsTouchTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so cases share no window,
    /// input or world; only the static members below carry over.
    /// </summary>
    readonly WindowsFixture game = new();

    /// <summary>
    /// Runs once, before the first instance exists, so that markup such as class="Parcel" can find
    /// the component types nested here.
    /// </summary>
    static WindowsTouchTests() => ElementKinds.AddComponents(typeof(WindowsTouchTests).Assembly);

    public void Dispose() => game.Dispose();

    /// <summary>Records the pointer events that it receives.</summary>
    public sealed class Witness : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        /// <summary>
        /// One list for all witnesses, which is what lets a test compare the order of events across
        /// objects. A test has to clear it before it starts.
        /// </summary>
        public static List<string> Lines { get; } = [];

        public void OnPointerDown(Pointer pointer) => Lines.Add($"{Name} down {pointer.Finger}");
        public void OnPointerUp(Pointer pointer) => Lines.Add($"{Name} up {pointer.Finger}");
        public void OnPointerClick(Pointer pointer) => Lines.Add($"{Name} click {pointer.Finger}");
        public void OnPointerEnter(Pointer pointer) => Lines.Add($"{Name} enter {pointer.Finger}");
        public void OnPointerExit(Pointer pointer) => Lines.Add($"{Name} exit {pointer.Finger}");
    }

    /// <summary>Follows the pointer while dragged.</summary>
    public sealed class Parcel : Component, IDrag, IDrop
    {
        public string Log = "";

        public void OnBeginDrag(Pointer pointer)
        {
            // The dragged image lies right under the finger, so it must stop taking touches or it
            // would hide the drop target from the pointer. Nothing here turns it on again.
            Object.Get<Image>()!.TakesTouches = false;
            Transform.SetAsLastSibling();
        }

        /// <summary>
        /// Adding the movement, instead of jumping to the finger, keeps the distance between the
        /// finger and the parcel's centre.
        /// </summary>
        public void OnDrag(Pointer pointer) => Transform.Position += new Vector3(pointer.Delta, 0);

        /// <summary>
        /// With nothing under the finger the name is null and the text ends after "dropped on ".
        /// That still differs from the empty log of a parcel that was not dragged.
        /// </summary>
        public void OnEndDrag(Pointer pointer) => Log += $"dropped on {pointer.Under?.Name}";

        /// <summary>
        /// Runs on the parcel that receives the drop, so one drop leaves a line in two logs:
        /// "dropped on box" in that of a, "got a" in that of box.
        /// </summary>
        public void OnDrop(Pointer pointer) => Log += $"got {pointer.Dragged?.Name}";
    }

    /// <summary>Is collected by a touch.</summary>
    public sealed class Touched : Component, IPointerDown
    {
        public static int Count { get; set; }

        public void OnPointerDown(Pointer pointer)
        {
            Count++;
            // Hiding the object at once lets the next touch at the same place reach whatever lies
            // beneath it.
            Object.SetActive(false);
        }
    }

    [Fact]
    public void No_input_between_two_frames_is_lost()
    {
        var input = game.Input;
        // The finger goes down, moves and lifts before any frame runs. Input has to spread this
        // over several frames so that code which polls once per frame sees each phase.
        input.Down(0, new(10, 10));
        input.Move(0, new(14, 10));
        input.Up(0, new(20, 10));
        input.Press(Key.MouseRight);
        input.Release(Key.MouseRight);
        input.Type("a");
        input.Type("b");
        game.World.Frame(0.02f);
        // The first frame reports the touch where it began, at (10, 10), although the finger has
        // already lifted at (20, 10).
        Assert.Equal((TouchPhase.Began, new Vector2(10, 10)), (input.TouchOf(0)!.Phase, input.TouchOf(0)!.Position));
        Assert.Equal((true, true, "ab"), (input.IsPressed(Key.MouseRight), input.IsHeld(Key.MouseRight), input.Typed));
        game.World.Frame(0.02f);
        // The second frame carries the end together with the whole movement: 20 - 10 = 10, the
        // queued move included.
        Assert.Equal((TouchPhase.Ended, new Vector2(10, 0)), (input.TouchOf(0)!.Phase, input.TouchOf(0)!.Delta));
        // The key's release waits for the second frame too, so it counts as held for one full
        // frame. Typed text belongs to a single frame and is empty again.
        Assert.Equal((false, true, ""), (input.IsHeld(Key.MouseRight), input.IsReleased(Key.MouseRight), input.Typed));
        game.World.Frame(0.02f);
        Assert.Empty(input.Touches);
    }

    [Theory]
    [InlineData(0.1f, 8, 3, 1, 0, 1)]
    [InlineData(0.3f, 8, 8, 1, 0, 5)]
    [InlineData(0.4f, 8, 8, 1, 0, 6)]
    [InlineData(0.6f, 8, 8, 8, 7, 7)]
    public void Eight_clicks_in_a_row_count_only_for_what_was_there_at_the_first(
        float pace, int fast, int steady, int paused, int uncovered, int ongoing)
    {
        var counts = new int[5];
        var page = game.Show("""
            <button name="plus" skin="green" singleClick="no" at="0 300"/>
            <button name="claim" skin="green" text="Claim"/>
            <button name="sell" skin="green" needsPause="yes" at="0 600"/>
            <button name="buy" skin="green" at="0 -300"/>
            <button name="skip" skin="green" takesOngoingClicks="yes" at="0 -600"/>
            <button name="cover" skin="green" at="0 -300"/>
            <button name="open" skin="green" at="0 -600"/>
            """);
        var buttons = page.Object.GetAllBelow<Button>().ToArray();
        for (var i = 0; i < counts.Length; i++)
        {
            // A lambda captures the loop variable itself, which is 5 once the loop has ended; the
            // copy gives each button its own index.
            var index = i;
            buttons[i].Clicked = () => counts[index]++;
        }
        // Added after the counting handler and so run after it: the first click counts to 1 and
        // then changes the caption to "Claim 1". This button therefore changes with each counted
        // click.
        buttons[1].Clicked += () => buttons[1].Get<Label>()!.Text = $"Claim {counts[1]}";
        // The last two buttons lie over buy and skip. The first click of a series hides the cover,
        // and the others land on the button that it uncovered.
        foreach (var cover in buttons[counts.Length..]) cover.Clicked = () => cover.Object.SetActive(false);

        foreach (var button in buttons[..counts.Length])
            for (var click = 0; click < 8; click++)
            {
                game.Tap(button.Rect);
                // Leaves 0.1 s of the pace to the tap itself: at a pace of 0.1 no time is added,
                // at 0.6 another 0.5 s.
                game.World.RunFor(pace - 0.1f);
            }

        Assert.Equal([fast, steady, paused, uncovered, ongoing], counts);
    }

    [Theory]
    [InlineData("""singleClick="no" text="Upgrade""", "Go to")]
    [InlineData("""text="Buy""", "Upgrade")]
    [InlineData("""text="Upgrade""", "Upgrade")]
    public void A_button_that_its_first_click_has_changed_counts_again_after_a_pause(string button, string caption)
    {
        var clicks = 0;
        var changed = game.Show($"""<button skin="green" {button}"/>""").Object.GetBelow<Button>()!;
        changed.Clicked = () =>
        {
            clicks++;
            changed.SingleClick = false;
            changed.Get<Label>()!.Text = caption;
        };
        for (var click = 0; click < 8; click++) game.Tap(changed.Rect);
        // The first click has changed the button, so the other seven, aimed at what was there
        // before, must not count.
        Assert.Equal(1, clicks);

        game.World.RunFor(0.5f);
        for (var click = 0; click < 8; click++) game.Tap(changed.Rect);
        // After the pause the handler sets the same values again and changes nothing, so all eight
        // clicks count: 1 + 8 = 9.
        Assert.Equal(9, clicks);
    }

    [Fact]
    public void A_second_click_is_also_ignored_after_a_long_frame_and_may_end_as_a_drag_within_one_frame()
    {
        var clicks = 0;
        game.Show("""<button name="buy" skin="green"/>""").Object.GetBelow<Button>()!.Clicked = () => clicks++;
        game.Tap(default(Vector2));
        game.World.RunFor(0.1f);
        game.Input.Down(0, game.Canvases.ToScreen(default));
        // The press comes 0.1 s after the first click but is handled in a frame of 0.5 s. The
        // length of that frame must not pass for a pause between the clicks.
        game.World.Frame(0.5f);
        // The finger lifts 300 units away with no move queued before, so the drag's start and end
        // fall into one frame. The ignored press must neither click nor leave a touch behind.
        game.Input.Up(0, game.Canvases.ToScreen(new(0, 300)));
        game.World.Frame(0.02f);
        Assert.Equal((1, 0), (clicks, game.Input.Touches.Count));

        game.World.RunFor(0.5f);
        game.Tap(default(Vector2));
        Assert.Equal(2, clicks);
    }

    [Theory]
    [InlineData(30, 0, 0)]
    [InlineData(0, 30, 0)]
    [InlineData(0, 0, 30)]
    public void The_hand_may_slip_in_a_double_click(float firstSlip, float distance, float secondSlip)
    {
        var clicks = 0;
        // The later sibling lies on top, so open covers buy and gets the first click.
        var page = game.Show("""<rect><button name="buy" skin="green"/><button name="open" skin="green"/></rect>""");
        var open = page.FindDeep("open")!.Object;
        open.Get<Button>()!.Clicked = () => open.SetActive(false);
        page.FindDeep("buy")!.Object.Get<Button>()!.Clicked = () => clicks++;

        game.Drag(default, new(firstSlip, 0));
        game.Drag(new(distance, 0), new(distance + secondSlip, 0));
        // An inactive open proves that the first click counted despite its slip; zero clicks prove
        // that the second did not fall through to buy.
        Assert.Equal((false, 0), (open.IsActive, clicks));
    }

    [Fact]
    public void A_quick_click_after_a_short_drag_counts()
    {
        var clicks = 0;
        // The icon lies over the button and handles drags, so here 30 units make a drag and not a
        // slipped click. The parcel then no longer takes touches, and the tap at the centre
        // reaches the button.
        game.Show("""<button skin="green"/><icon class="Parcel" sprite="coin"/>""")
            .Object.GetBelow<Button>()!.Clicked = () => clicks++;
        game.Drag(default, new(30, 0));
        game.Tap(default(Vector2));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Touching_one_thing_after_another_collects_them_all_however_fast()
    {
        Touched.Count = 0;
        // The icons lie on top of each other and react to the press, not to a click. The guard
        // that drops a quick second click on a button must not hold back the second icon.
        game.Show("""<icon class="Touched" sprite="coin"/><icon class="Touched" sprite="coin"/>""");
        game.Tap(default(Vector2));
        game.Tap(default(Vector2));
        Assert.Equal(2, Touched.Count);
    }

    [Fact]
    public void A_drag_counts_even_right_after_a_click_that_uncovered_its_start()
    {
        var page = game.Show("""
            <rect><icon name="parcel" class="Parcel" sprite="coin"/><button name="cover" skin="green"/></rect>
            """);
        var cover = page.FindDeep("cover")!.Object;
        cover.Get<Button>()!.Clicked = () => cover.SetActive(false);
        game.Tap(default(Vector2));
        game.Drag(default, new(0, 300));
        // The text without a name proves that the drag began and ended on the parcel, over empty
        // space. Had it been swallowed like a second click, the log would be empty.
        Assert.Equal("dropped on ", page.FindDeep("parcel")!.Object.Get<Parcel>()!.Log);
    }

    [Fact]
    public void Pointer_events_reach_the_nearest_handler_and_raise_enter_and_exit()
    {
        Witness.Lines.Clear();
        game.Show("""
            <panel name="page" class="Witness" skin="green" size="600 400">
              <icon name="left" class="Witness" sprite="coin" at="-200 0"><icon name="inner" sprite="coin"/></icon>
              <icon name="right" class="Witness" sprite="coin" at="200 0"/>
            </panel>
            """);
        game.Tap(new Vector2(-200, 0));
        // The icon inner has no handler, so its parent left gets the events. Down, up and click
        // stop at that nearest handler, while enter and exit also reach the page around it.
        Assert.Equal(["left enter 0", "page enter 0", "left down 0", "left up 0", "left click 0", "page exit 0", "left exit 0"],
            Witness.Lines);
        Witness.Lines.Clear();
        game.Drag(new(-200, 0), new(200, 0));
        // The release goes to left, where the press began, although the finger is over right by
        // then, and no click follows. The page is not exited between the icons because both lie
        // inside it.
        Assert.Equal(
            ["left enter 0", "page enter 0", "left down 0", "left exit 0", "right enter 0", "left up 0", "right exit 0",
                "page exit 0"],
            Witness.Lines);
    }

    [Fact]
    public void Two_fingers_drag_two_objects_at_once()
    {
        var canvas = game.Show("""
            <rect anchor="fill">
              <icon name="a" class="Parcel" sprite="coin" at="-200 0"/>
              <icon name="b" class="Parcel" sprite="coin" at="200 0"/>
              <icon name="box" class="Parcel" sprite="coin" at="0 300" size="100"/>
            </rect>
            """);
        game.Input.Down(3, game.Canvases.ToScreen(new(200, 0)));
        game.World.Frame(0.02f);
        // Only queued here; the frames that run during the next drag process it, so both fingers
        // move at the same time.
        game.Input.Move(3, game.Canvases.ToScreen(new(200, -100)));
        game.Drag(new(-200, 0), new(0, 300));
        // The last 50 units arrive with the release, without a move of their own, and must still
        // be added: b ends at x = 250.
        game.Input.Up(3, game.Canvases.ToScreen(new(250, -100)));
        game.World.Frame(0.02f);
        Assert.Equal(new(0, 300, 0), canvas.FindDeep("a")!.Position, Near);
        Assert.Equal(new(250, -100, 0), canvas.FindDeep("b")!.Position, Near);
        // Sorted by name the logs are those of a, b and box; b was released over nothing.
        Assert.Equal(["dropped on box", "dropped on ", "got a"],
            canvas.Object.GetAllBelow<Parcel>().OrderBy(p => p.Name).Select(p => p.Log));

        // Converting points to the screen and back leaves small rounding errors, so exact equality
        // would be too strict.
        static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f;
    }

    [Fact]
    public void Masked_hidden_and_non_blocking_graphics_are_not_hit()
    {
        // The test point (30, 0) lies within below, which reaches 50 units from the centre, and
        // within above, which reaches 40, but outside the mask, which reaches 20. The image under
        // the CanvasGroup fills everything and must be passed over.
        var canvas = game.Show("""
            <rect anchor="fill">
              <button name="below" sprite="coin" size="100"/>
              <rect anchor="fill"><CanvasGroup blocksTouches="no"/><image sprite="coin" anchor="fill"/></rect>
              <mask size="40"><image name="masked" sprite="coin" size="300"/></mask>
              <canvas name="above" order="-1" size="80"><image sprite="coin" anchor="fill"/></canvas>
            </rect>
            """);
        var pointers = game.World.Service<Pointers>();
        var point = game.Canvases.ToScreen(new(30, 0));
        Assert.Equal("below", Topmost());
        // At the centre the point lies inside the mask, so the masked image is hit there.
        Assert.Equal("masked", game.Canvases.At(default)?.Name);
        canvas.FindDeep("above")!.Object.Get<Canvas>()!.Order = 1;
        // With order -1 the canvas lay beneath the others; order 1 lifts it to the top. Its image
        // has no name in the markup and goes by that of its element.
        Assert.Equal("image", Topmost());
        canvas.FindDeep("above")!.Object.Get<Canvas>()!.TakesTouches = false;
        Assert.Equal("below", Topmost());
        Assert.Equal(1, Count());

        game.Input.Move(0, point);
        game.World.Frame(0.02f);
        // A pointer that only hovers is over a window, but finger 0 has no touch until it goes
        // down.
        Assert.Equal((true, false), (pointers.IsOverWindow(), pointers.IsOverWindow(0)));
        game.Input.Down(0, point);
        game.World.Frame(0.02f);
        Assert.True(pointers.IsOverWindow(0));
        canvas.FindDeep("below")!.Object.SetActive(false);
        // No frame runs after the button is hidden, so the answer must follow the present state of
        // the objects and not that of the last frame.
        Assert.False(pointers.IsOverWindow());

        string? Topmost() => game.Canvases.At(new(30, 0))?.Name;

        int Count()
        {
            var found = new List<Graphic>();
            pointers.AllAt(point, found);
            return found.Count;
        }
    }

    [Fact]
    public void A_long_press_repeats_until_the_finger_leaves()
    {
        var canvas = game.Show("""<button sprite="coin"><LongPress delay="0.3" repeat="0.1"/></button>""");
        var calls = 0;
        canvas.Object.GetBelow<LongPress>()!.Held = () => calls++;
        game.Tap(default(Vector2));
        Assert.Equal(0, calls);
        game.Input.Down(0, game.Canvases.ToScreen(default));
        game.World.RunFor(0.7f, frame: 0.01f);
        // Despite the delay of 0.3 s, a press that follows a tap at once must not have called Held
        // after 0.7 s.
        Assert.Equal(0, calls);
        game.World.RunFor(0.35f, frame: 0.01f);
        // At 1.05 s in all, the first call and two repeats 0.1 s apart have fitted into the last
        // 0.35 s. The short frames of 0.01 s keep the count from depending on the frame length.
        Assert.Equal(3, calls);
        game.Input.Move(0, game.Canvases.ToScreen(new(500, 0)));
        // A whole second would be enough for ten more repeats; the count stays at 3 because the
        // finger has left the button.
        game.World.RunFor(1);
        Assert.Equal(3, calls);
    }

    [Fact]
    public void A_click_and_the_wheel_do_nothing_in_the_margin_of_a_wide_window()
    {
        // A negative x lies left of the game's picture. This also puts the pointer there, which
        // decides what becomes of the wheel step that follows.
        game.Input.Down(0, new(-20, 900));
        game.Input.Scroll(1);
        game.World.Frame(0.02f);
        Assert.Empty(game.Input.Touches);
        Assert.Equal(0, game.Input.Wheel);
    }

    [Fact]
    public void World_points_convert_to_canvas_points_and_back()
    {
        game.Host.ScreenSize = new(540, 1170);
        game.Show("<rect/>");
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new(-20, 30, -20);
        camera.Transform.LookAt(default);
        // The camera looks at the world's origin, so that point must fall on the canvas origin,
        // the middle of the screen.
        Assert.Equal(Vector2.Zero, game.Canvases.FromVenue(default, camera), (a, b) => Vector2.Distance(a, b) < 0.01f);
        var point = new Vector3(3, 1, -2);
        // A canvas point has no depth, so the way back yields a ray and not the point itself.
        var ray = game.Canvases.ToVenue(game.Canvases.FromVenue(point, camera), camera);
        // For a direction of length 1, the length of this cross product is the distance of the
        // point from the ray.
        var away = Vector3.Cross(point - ray.Origin, ray.Direction).Length();
        Assert.True(away < 0.01f, $"the ray misses the point by {away}");
    }
}
