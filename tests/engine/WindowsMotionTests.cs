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
        game.World.Time.Scale = 0;
        Opening.Close(page);
        game.Tap(button.Rect);
        Assert.Equal(0, taps);
        game.World.RunFor(0.1f);
        Assert.False(page.IsAlive());
    }

    [Fact]
    public void Prizes_fly_to_their_counter_and_leave_nothing_behind()
    {
        var canvas = game.Show("""<image name="Coin" sprite="coin" at="300 800"/>""");
        var coin = (RectTransform)canvas.Find("Coin")!;
        var arrived = 0;
        Flight.Start(coin.Object.Get<Image>()!.Sprite!, Vector2.Zero, coin, count: 4, arrived: () => arrived++);
        game.World.Frame(0.02f);
        Assert.Equal(5, game.Drawn().Count(line => line.StartsWith("coin")));
        game.World.RunFor(1);
        Assert.Equal(1, arrived);
        Assert.Equal(Vector3.One, coin.LocalScale);
        Assert.Equal("coin 60x40 at 300,800", Assert.Single(game.Drawn()));
    }

    [Fact]
    public void A_number_counts_up_in_whole_steps_and_ends_exactly()
    {
        var label = game.Show("""<text/>""").Object.GetBelow<Label>()!;
        label.CountTo(10, 12.5, number => number.ToString("0.#"));
        var seen = new HashSet<string>();
        for (var i = 0; i < 40; i++)
        {
            game.World.Frame(0.02f);
            seen.Add(label.Text);
        }
        Assert.Equal(["10", "11", "12", "12.5"], seen.Order());
    }
}
