using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsControlTests : IDisposable
{
    readonly WindowsFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_button_acts_on_release_over_it_and_says_why_it_cannot_be_used()
    {
        var canvas = game.Show("""
            <panel anchor="fill">
              <button name="Buy" skin="green" text="Buy" align="center"><text name="Reason" active="no"/></button>
            </panel>
            """);
        var button = canvas.Object.GetBelow<Button>()!;
        var taps = 0;
        button.Clicked += () => taps++;
        game.Tap(button.Rect);
        Assert.Equal(1, taps);

        game.Input.Down(0, game.Canvases.ToScreen(default));
        game.World.RunFor(0.2f);
        Assert.Equal(["green pressed 300x100 at 0,0", "\"Buy\" at 0,-9"], game.Drawn());
        game.Input.Move(0, game.Canvases.ToScreen(new(0, 400)));
        game.Input.Up(0, game.Canvases.ToScreen(new(0, 400)));
        game.World.RunFor(0.2f);
        Assert.Equal(1, taps);
        Assert.Equal(["green 300x100 at 0,0", "\"Buy\" at 0,0"], game.Drawn());

        button.Reason = "4 missing";
        game.Tap(button.Rect);
        game.World.RunFor(0.3f);
        Assert.Equal(1, taps);
        Assert.Equal(["grey 300x100 at 0,0", "\"Buy\" at 0,0", "\"4 missing\" at 0,0"], game.Drawn());
        button.Reason = "";
        game.Tap(button.Rect);
        Assert.Equal(2, taps);
    }
}
