/*
 * Checks behaviour that unfolds over time or reaches across a subtree: closing windows, flying
 * icons, counting numbers, graying and lists fitted to the screen. Each test starts an effect on a
 * window shown by the fixture, advances the world by a chosen time and inspects the objects or the
 * recorded draw calls. Run times slightly exceed the effect's duration, so rounding in the frame
 * steps cannot leave it unfinished.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsMotionTests : IDisposable
{
    readonly WindowsFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_closing_window_ignores_taps_and_is_then_destroyed()
    {
        var canvas = game.Show("""<rect name="Page" size="400"><Opening/><button name="Yes" size="200"/></rect>""");
        var (page, button) = (canvas.Find("Page")!.Object, canvas.Object.GetBelow<Button>()!);
        var taps = 0;
        button.Clicked = () => taps++;
        // With game time stopped, the window can only disappear if closing runs on unscaled time.
        // The tap comes straight after Close, while the page is still there.
        game.World.Time.Scale = 0;
        Opening.Close(page);
        game.Tap(button.Rect);
        Assert.Equal(0, taps);
        game.World.RunFor(0.1f);
        Assert.False(page.IsAlive());
    }

    [Fact]
    public void Flying_icons_scatter_and_have_all_arrived_when_the_flight_ends()
    {
        const string Flyer = """<rect><image name="Icon" sprite="coin"/></rect>""";
        var flight = game.Show($"""<rect class="Flight" scatter="100">{Flyer}{Flyer}{Flyer}</rect>""").Object.GetBelow<Flight>()!;
        var target = new Vector3(300, 800, 0);
        var tween = flight.Fly(Vector3.Zero, target, seconds: 1);
        game.World.RunFor(0.3f);
        // Three different lines mean that the icons have scattered; without that they would share
        // one position.
        Assert.Equal(3, game.Drawn().Distinct().Count());
        game.World.RunFor(0.75f);
        Assert.True(tween.IsDone);
        Assert.All(flight.Transform.Children, flyer => Assert.InRange(Vector3.Distance(target, flyer.Position), 0, 0.1f));
        // Arrived icons still exist at the target but must no longer be drawn.
        Assert.Empty(game.Drawn());
    }

    [Fact]
    public void A_number_counts_up_in_whole_steps_and_ends_exactly()
    {
        var label = game.Show("""<text/>""").Object.GetBelow<Label>()!;
        // The format allows one decimal, so the absence of values such as 11.3 shows that CountTo
        // itself steps in whole numbers and gives the fraction only at the end.
        label.CountTo(10, 12.5, number => number.ToString("0.#"));
        var seen = new HashSet<string>();
        for (var i = 0; i < 40; i++)
        {
            game.World.Frame(0.02f);
            seen.Add(label.Text);
        }
        // The set drops repeated texts, and the 40 frames, 0.8 seconds in all, must cover the
        // whole count.
        Assert.Equal(["10", "11", "12", "12.5"], seen.Order());
    }

    [Fact]
    public void A_gray_subtree_includes_nested_canvases_and_can_be_restored()
    {
        var canvas = game.Show("""
            <image sprite="coin"/>
            <rect name="Card"><image sprite="coin"/><canvas order="1"><image sprite="coin"/></canvas></rect>
            """);
        canvas.Find("Card")!.Object.SetGray(true);
        // The values follow drawing order: the loose image, the card's image, then the canvas of
        // order 1.
        Assert.Equal([false, true, true], DrawnInGray());
        canvas.Find("Card")!.Object.SetGray(false);
        Assert.Equal([false, false, false], DrawnInGray());

        IEnumerable<bool> DrawnInGray()
        {
            var painter = new RecordingPainter();
            game.Canvases.Draw(painter);
            // A picture drawn without a material counts as not gray.
            return painter.Materials.Select(material => material?.Shader == Material.Gray);
        }
    }

    /// <summary>
    /// The screen height of 1920 less the reserve of 400 and the column's other 300, a 200 high box
    /// and twice 50 of padding, leaves 1220. With shrinks the list takes its content's height if
    /// that is smaller, so 100 stays 100 and 5000 is held to 1220.
    /// </summary>
    [Theory]
    [InlineData("no", 100, 1220)]
    [InlineData("yes", 100, 100)]
    [InlineData("yes", 5000, 1220)]
    public void A_list_takes_the_screen_height_that_its_panel_leaves(string shrinks, float contentHeight, float listHeight)
    {
        var canvas = game.Show($"""
            <column width="900" padding="50">
              <rect height="200"/>
              <scroll name="List" height="0">
                <ScreenFit reserve="400" shrinks="{shrinks}"/>
                <rect name="Content" anchor="wide top" height="{contentHeight}"/>
              </scroll>
            </column>
            """);
        game.World.RunFor(0.1f);
        Assert.Equal(listHeight, ((RectTransform)canvas.FindDeep("List")!).Height);
    }
}
