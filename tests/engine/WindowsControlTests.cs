/*
 * Drives the interface controls with simulated fingers, wheel and keys, and checks their values
 * and what they draw. Each test shows a snippet of markup through the fixture, finds the control,
 * sends input at canvas positions and lets the world run. Positions are measured from the centre
 * of the canvas with y upwards. Drawn describes the visible pieces as text with size and centre,
 * so many expected numbers follow from the layout in the snippet.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsControlTests : IDisposable
{
    readonly WindowsFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_button_acts_on_release_over_it_and_shows_why_it_is_disabled()
    {
        var canvas = game.Show("""
            <panel anchor="fill">
              <button name="Buy" skin="green" text="Buy" align="center" singleClick="no"><text name="Reason" active="no"/></button>
            </panel>
            """);
        var button = canvas.Object.GetBelow<Button>()!;
        var taps = 0;
        button.Clicked += () => taps++;
        game.Tap(button.Rect);
        Assert.Equal(1, taps);

        // The default vector is the centre of the canvas, where the button lies. While it is held,
        // it shows its pressed picture and its text sits 9 lower.
        game.Input.Down(0, game.Canvases.ToScreen(default));
        game.World.RunFor(0.2f);
        Assert.Equal(["green pressed 300x100 at 0,0", "\"Buy\" at 0,-9"], game.Drawn());
        // The finger leaves the button, which reaches only 50 up from the centre, before it is
        // lifted. The tap must not count.
        game.Input.Move(0, game.Canvases.ToScreen(new(0, 400)));
        game.Input.Up(0, game.Canvases.ToScreen(new(0, 400)));
        game.World.RunFor(0.2f);
        Assert.Equal(1, taps);
        Assert.Equal(["green 300x100 at 0,0", "\"Buy\" at 0,0"], game.Drawn());

        // A reason that is not empty disables the button, turns it grey and shows the text; an
        // empty one enables it again.
        button.Reason = "4 missing";
        game.Tap(button.Rect);
        game.World.RunFor(0.3f);
        Assert.Equal(1, taps);
        Assert.Equal(["grey 300x100 at 0,0", "\"Buy\" at 0,0", "\"4 missing\" at 0,0"], game.Drawn());
        button.Reason = "";
        game.Tap(button.Rect);
        Assert.Equal(2, taps);
    }

    [Fact]
    public void Exactly_one_tab_of_a_group_is_selected()
    {
        var canvas = game.Show("""
            <tabs gap="10">
              <toggle name="Room" size="100 50" isOn="yes" onSkin="green"><rect name="On"/><rect name="Off"/></toggle>
              <toggle name="Bath" size="100 50" onSkin="green"/>
              <toggle name="Staff" size="100 50" onSkin="green" interactable="no"/>
            </tabs>
            """);
        var (room, bath) = (Toggle("Room"), Toggle("Bath"));
        var changes = new List<string>();
        room.Changed = on => changes.Add($"room {on}");
        bath.Changed = on => changes.Add($"bath {on}");
        game.Tap(bath.Rect);
        // The second tap hits the tab that is already selected. It must neither clear it nor
        // report another change, and the disabled tab ignores its tap.
        game.Tap(bath.Rect);
        game.Tap(Toggle("Staff").Rect);
        Assert.Equal(["room False", "bath True"], changes);
        Assert.Same(bath, room.Group!.Selected);
        Assert.Equal((false, true), (room.Transform.Find("On")!.Object.IsActive, room.Transform.Find("Off")!.Object.IsActive));
        // Only the selected tab draws its skin. Three tabs of 100 with gaps of 10 put the middle
        // one at 0.
        Assert.Equal(["green 100x50 at 0,0"], game.Drawn());

        Toggle Toggle(string name) => canvas.FindDeep(name)!.Object.Get<Toggle>()!;
    }

    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        var canvas = game.Show("""
            <slider max="10" whole="yes" value="2" size="200 40" skin="green">
              <image name="Fill" anchor="fill" skin="green"/><rect name="Handle" size="10"/>
            </slider>
            """);
        var slider = canvas.Object.GetBelow<Slider>()!;
        // A value of 2 out of 10 fills 40 of the 200 units. Starting from the left edge at -100,
        // the centre of the filling is at -80.
        Assert.Equal("green 40x40 at -80,0", game.Drawn()[1]);
        // The finger ends far above the slider but keeps hold of it. Its x of 44 corresponds to
        // about 7.2, which is rounded to 7.
        game.Drag(new(-60, 0), new(44, 300));
        Assert.Equal(7, slider.Value);
        Assert.Equal("green 140x40 at -30,0", game.Drawn()[1]);
        // The handle is 10 wide and stays inside, so its centre travels 190 units from -95: -95 +
        // 0.7 * 190 = 38.
        Assert.Equal(38, ((RectTransform)slider.Transform.Find("Handle")!).Center.X);
        slider.Interactable = false;
        game.Tap(new Vector2(-60, 0));
        Assert.Equal(7, slider.Value);
        slider.Value = 99;
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void A_list_scrolls_by_finger_wheel_and_code_and_springs_back_from_overscroll()
    {
        var rows = string.Concat(
            Enumerable.Range(1, 20).Select(i => $"<button name=\"r{i}\" text=\"{i}\" skin=\"green\" height=\"100\"/>"));
        var canvas = game.Show($"""<scroll size="300 500"><column name="Content" anchor="wide top">{rows}</column></scroll>""");
        var scroll = canvas.Object.GetBelow<ScrollView>()!;
        var taps = 0;
        foreach (var button in canvas.Object.GetAllBelow<Button>()) button.Clicked = () => taps++;

        // A normalized position of 1 is the top of the list and 0 the bottom.
        Assert.Equal(1, scroll.NormalizedPosition.Y);
        // The drag starts on a row, yet must not count as a tap on it. Its 300 units move the
        // content, and the throw carries it on after the release.
        game.Drag(new(0, -100), new(0, 200));
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 299, 400);
        game.World.RunFor(3);
        var thrown = scroll.Content.AnchoredPosition.Y;
        Assert.InRange(thrown, 350, 1499);
        Assert.Equal(0, taps);

        // The list is still moving from this drag when its position is set, and the set position
        // must win. Twenty rows of 100 in a view of 500 leave 1500 to scroll.
        game.Drag(new(0, 0), new(0, 240));
        scroll.NormalizedPosition = Vector2.Zero;
        Assert.Equal(1500, scroll.Content.AnchoredPosition.Y);
        var shown = game.Drawn();
        // The last row ends at the lower edge of the view, -250, so its centre is at -200. Rows
        // outside the view are not drawn.
        Assert.Contains("\"20\" at 0,-200", shown);
        Assert.DoesNotContain(shown, line => line.StartsWith("\"1\""));
        game.Drag(new(0, -100), new(0, 100));
        // Past the end the content follows the finger only in part: a drag of 200 moves it by at
        // most 150, then it springs back.
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 1501, 1650);
        game.World.RunFor(2);
        Assert.Equal(1500, scroll.Content.AnchoredPosition.Y, 0.6f);

        game.Input.Move(0, game.Canvases.ToScreen(default));
        game.Input.Scroll(1);
        game.World.RunFor(1);
        // One notch of the wheel moves the list by 160 towards the top.
        Assert.Equal(1340, scroll.Content.AnchoredPosition.Y, 0.6f);
        scroll.ScrollTo((RectTransform)canvas.FindDeep("r10")!, Align.Top);
        // Nine rows of 100 lie above the tenth.
        Assert.Equal(900, scroll.Content.AnchoredPosition.Y);
        // The tenth row now spans 150 to 250 and takes this tap. The tap at 300 falls on the
        // ninth, which is cut off by the view and must not react.
        game.Tap(new Vector2(0, 200));
        Assert.Equal(1, taps);
        game.Tap(new Vector2(0, 300));
        Assert.Equal(1, taps);
    }

    [Fact]
    public void A_list_scrolls_from_the_gaps_between_its_rows()
    {
        // The content is a bare rect that draws nothing, with a skinned panel behind it, so wheel
        // and drag have to reach the scroll view itself.
        var canvas = game.Show("""
            <panel skin="green" size="300 500"/>
            <scroll size="300 500"><column name="Content" anchor="wide top"><rect height="1000"/></column></scroll>
            """);
        var scroll = canvas.Object.GetBelow<ScrollView>()!;
        game.Input.Move(0, game.Canvases.ToScreen(default));
        game.Input.Scroll(-1);
        game.World.RunFor(1);
        Assert.Equal(160, scroll.Content.AnchoredPosition.Y, 0.6f);
        game.Drag(new(0, -100), new(0, 100));
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 300, 500);
    }

    [Fact]
    public void Content_shorter_than_its_scroll_view_stays_at_the_top_when_the_position_is_set()
    {
        var canvas = game.Show(
            """<scroll size="300 500"><column name="Content" anchor="wide top"><rect height="100"/></column></scroll>""");
        var scroll = canvas.Object.GetBelow<ScrollView>()!;
        scroll.NormalizedPosition = Vector2.UnitY;
        // Content of 100 in a view of 500 has no distance to scroll, so the position must stay at
        // 0.
        Assert.Equal(0, scroll.Content.AnchoredPosition.Y);
    }

    [Fact]
    public void A_pager_snaps_to_a_page_and_passes_vertical_drags_to_the_enclosing_list()
    {
        var pages = string.Concat(Enumerable.Repeat("<image sprite=\"coin\" size=\"300 200\"/>", 5));
        var canvas = game.Show($"""
            <scroll name="Outer" size="300 500">
              <column name="Content" anchor="wide top">
                <scroll name="Inner" height="200" vertical="no" horizontal="yes" step="300">
                  <row name="Content" anchor="left high">{pages}</row>
                </scroll>
                <image sprite="coin" height="900"/>
              </column>
            </scroll>
            """);
        var (outer, inner) = (canvas.Find("Outer")!.Object.Get<ScrollView>()!,
            canvas.FindDeep("Inner")!.Object.Get<ScrollView>()!);
        // Mostly horizontal, so the pager takes it. After 190 units the second page at -300 is
        // nearer than the first, and the outer list does not move.
        game.Drag(new(100, 150), new(-90, 160), seconds: 1);
        game.World.RunFor(2);
        Assert.Equal((-300, 0), (MathF.Round(inner.Content.AnchoredPosition.X), outer.Content.AnchoredPosition.Y));
        // Mostly vertical, so the drag goes to the outer list although it starts on the pager.
        game.Drag(new(100, 100), new(90, 200), seconds: 1);
        Assert.InRange(outer.Content.AnchoredPosition.Y, 80, 120);
        Assert.Equal(-300, MathF.Round(inner.Content.AnchoredPosition.X));
    }

    [Fact]
    public void A_text_field_filters_and_limits_input_and_edits_at_the_caret()
    {
        var canvas = game.Show("""
            <field size="200 60" limit="6" takes="name" fontSize="20" skin="green"><text name="Placeholder" text="Name"/></field>
            """);
        var field = canvas.Object.GetBelow<TextField>()!;
        // Typed before the field has been tapped, so the text must be dropped.
        game.Input.Type("lost");
        game.World.Frame(0.02f);
        Assert.Equal("", field.Text);

        game.Tap(field.Rect);
        // The filter for names removes the angle brackets and keeps the letters.
        Type("Ann<b>a");
        Assert.Equal("Annba", field.Text);
        Assert.False(field.Transform.Find("Placeholder")!.Object.IsActive);
        // The caret moves before the last "a" and the "b" is deleted. Of "ette" only "et" fits
        // into the limit of 6, which gives "Ann" + "et" + "a".
        Press(Key.Left);
        Press(Key.Backspace);
        Type("ette");
        Assert.Equal("Anneta", field.Text);
        // Dragging across the start of the text selects "Ann", which the next letter replaces.
        game.Drag(new(-98, 0), new(-70, 0));
        Type("J");
        Assert.Equal("Jeta", field.Text);
        var done = "";
        field.Submitted = text => done = text;
        Press(Key.Enter);
        // Typing after Enter must not submit again or change what was submitted.
        Type("x");
        Assert.Equal("Jeta", done);

        void Type(string text)
        {
            game.Input.Type(text);
            game.World.Frame(0.02f);
        }

        void Press(Key key)
        {
            game.Input.Press(key);
            game.Input.Release(key);
            game.World.RunFor(0.1f);
        }
    }

    [Fact]
    public void A_dropdown_copies_its_item_for_each_choice()
    {
        var canvas = game.Show("""
            <dropdown size="200 50" skin="green">
              <text name="Value"/>
              <column name="List" anchor="bottom" at="0 -200" width="200">
                <button name="Item" skin="green" height="40"><text name="Text"/></button>
              </column>
            </dropdown>
            """);
        var dropdown = canvas.Object.GetBelow<Dropdown>()!;
        dropdown.SetOptions(["room", "bar", "shop"]);
        game.Tap(dropdown.Rect);
        // The item in the markup serves as the pattern, and the copies are told apart by the name
        // they get.
        Assert.Equal(3, canvas.Object.GetAllBelow<Button>().Count(button => button.Name == "Item(Clone)"));
        // The centre of the list is the middle one of three rows, index 1. Choosing it also closes
        // the list.
        game.Tap((RectTransform)dropdown.Transform.Find("List")!);
        Assert.Equal((1, "bar", false), (dropdown.Value, dropdown.Text, dropdown.IsOpen));
        Assert.Contains("\"bar\" at 0,0", game.Drawn());
        game.Tap(dropdown.Rect);
        // The list draws over the rest, so the last piece drawn is the text of its last choice.
        Assert.Equal("\"shop\"", game.Drawn()[^1].Split(' ')[0]);
        // A tap outside closes the list and keeps the value.
        game.Tap(new Vector2(400, 400));
        Assert.Equal((1, false), (dropdown.Value, dropdown.IsOpen));
    }
}
