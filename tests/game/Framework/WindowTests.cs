/*
 * Exercises the window base class through a real window and through BoxWindow, a small one that
 * counts its taps, refreshes and replies, and also checks row lists and number formats. Tests that
 * need the game start a GameFixture before they use the static Windows, Bus and Hud. Time moves
 * through the fixture's Frame, Run and WaitUntil, so a test decides whether it looks at a window
 * before or after its closing has finished.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class WindowTests
{
    const string BuyBox = SocketMessage.Net_buyCardBox;

    [Theory]
    [InlineData("button")]
    [InlineData("backdrop")]
    public void A_window_opens_once_and_closes_by_its_button_or_backdrop(string closedBy)
    {
        using var game = GameFixture.Start();
        var window = Windows.Open<SelectMapProperty>()!;
        var events = new List<string>();
        window.Closing += () => events.Add("closing");
        window.Closed += () => events.Add("closed");
        Assert.Null(Windows.Open<SelectMapProperty>());
        // A single sound is playing, so the refused second opening was silent.
        Assert.Equal(["menu_open"], PlayingSounds());
        game.Run(2);
        // This tap lands on a text inside the window and must not pass for one on the backdrop.
        game.Tap(game.World.Service<Canvases>().ToScreen(window.starRatioText.Rect.Center));
        Assert.True(window.IsOpen);

        // With no wait after the tap, the next checks see the window while it closes: the sound
        // has started and Find no longer returns it.
        if (closedBy == "button") game.Tap("selectmapproperty/Close", wait: 0);
        else game.Tap(new Vector2(540, 20), wait: 0);
        Assert.Contains("menu_close", PlayingSounds());
        Assert.Null(Windows.Find<SelectMapProperty>());
        // Closing a window that is already closing must not raise the two events again.
        window.Close();
        game.Run(0.5f);
        Assert.Equal(["closing", "closed"], events);
    }

    [Fact]
    public void A_closing_window_ignores_taps_messages_and_replies()
    {
        using var game = GameFixture.Start(player => player.Rich());
        var window = BoxWindow.Open(game);
        window.Buy();
        window.Close();
        window.Yes.Click();
        Bus.Fire(Msg.Order, "");
        game.Run(1);
        // The one refresh is from opening. The reply to Buy arrives after Close, so neither of its
        // callbacks runs.
        Assert.Equal((0, 1), (window.Taps, window.Refreshes));
        Assert.Empty(window.Outcomes);
    }

    [Fact]
    public void Messages_refresh_a_window_once_per_frame_and_stop_with_their_owner()
    {
        using var game = GameFixture.Start();
        var window = BoxWindow.Open(game);
        var received = 0;
        Bus.On(window, Msg.Order, _ => received++);
        Bus.Fire(Msg.Order, "");
        Bus.Fire(Msg.Order, "");
        game.Frame();
        window.Object.Destroy();
        Bus.Fire(Msg.Order, "");
        game.Frame();
        // The handler runs for both messages, but the window merges them into one refresh, which
        // makes two with the one from opening. The third message comes after the owner is
        // destroyed and adds to neither count.
        Assert.Equal((2, 2), (received, window.Refreshes));
    }

    [Fact]
    public void A_request_is_sent_once_until_its_reply_and_then_refreshes_the_window()
    {
        using var game = GameFixture.Start(player => player.Rich());
        var window = BoxWindow.Open(game);
        // Replies are held back until the end of this block, so the second Buy meets a request
        // that is still pending and returns false.
        using (game.HoldReplies())
        {
            Assert.True(window.Buy());
            game.Run(1);
            Assert.False(window.Buy());
        }
        Assert.Single(game.Sent(BuyBox));
        Assert.Equal(["accepted"], window.Outcomes);
        Assert.Equal(2, window.Refreshes);
        Assert.True(window.Buy());
    }

    [Theory]
    [InlineData("refused")]
    [InlineData("connection lost")]
    [InlineData("offline")]
    [InlineData("unanswered")]
    public void A_failed_request_can_be_sent_again(string failure)
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        var window = BoxWindow.Open(game);
        if (failure == "offline") game.CutConnection();
        // This request gets no answer, so its failure comes from a timeout, which is why the wait
        // below allows 16 seconds instead of half a second.
        if (failure == "unanswered") window.Request = [SocketMessage.Net_changePlayerHead, "9999"];
        window.Buy();
        if (failure == "connection lost") SocketManager.instance.Disconnect();
        game.WaitUntil(() => window.Outcomes.Count > 0, seconds: failure == "unanswered" ? 16 : 0.5f);
        Assert.Equal(["failed"], window.Outcomes);
        // True means that the earlier request no longer blocks a new one, not that this one will
        // succeed: there are still no diamonds to pay with.
        Assert.True(window.Buy());
    }

    [Fact]
    public void A_list_reuses_its_rows_and_drops_the_surplus()
    {
        using var game = GameFixture.Start();
        var list = new SceneObject("List", transform: new RectTransform()).Transform;
        var first = Show("a", "b", "c");
        // The first row is reused for "d" and must be the same component; the two surplus rows go.
        Assert.Equal([first[0]], Show("d"));
        Show("e", "f");
        game.Frame();
        Assert.Equal(["e", "f"], list.Children.Select(row => row.Name));

        List<SelectMapItem> Show(params string[] names) =>
            list.ShowRows(names, (SelectMapItem row, string name) => row.Object.Name = name);
    }

    [Fact]
    public void Numbers_and_times_are_formatted_at_their_unit_boundaries()
    {
        // Digits are cut towards zero, so 999,999 stays 999.9K instead of becoming 1M, and
        // -128,490 gives -128.4K.
        Assert.Equal(
            ["99,999", "100K", "999.9K", "1M", "-128.4K", "130M"],
            new[] { 99_999, 100_000, 999_999, 1_000_000, -128_490, 130_000_000d }.Select(Format.Abbreviated));
        Assert.Equal(["+1,200", "-0.5", "0"], new[] { 1200, -0.5, 0 }.Select(Format.Signed));
        // Negative time shows as zero, fractions of a second are cut, and hours run on past a day.
        Assert.Equal(["00:00", "59:59", "01:00:00", "100:00:01"], new[] { -3, 3599.9, 3600, 360_001 }.Select(Format.Countdown));
        // The two largest units remain: 9059 seconds are 2h 30m 59s, and 187,260 are 2d 4h 1m.
        Assert.Equal(["59s", "1m", "2h 30m", "2d 4h"], new[] { 59, 60, 9059, 187_260d }.Select(Format.Duration));
    }

    static IEnumerable<string> PlayingSounds() => AudioMannager.Instance.Object.Components.OfType<AudioSource>()
        .Where(source => source.IsPlaying && source.Group != SoundGroup.Music).Select(source => source.Clip!.Name);

    sealed class BoxWindow : Window
    {
        public string[] Request { get; set; } = [BuyBox, "0", "3"];

        public List<string> Outcomes { get; } = [];

        public int Refreshes { get; private set; }

        public int Taps { get; private set; }

        public Button Yes => Transform.FindDeep("Yes")!.Object.Get<Button>()!;

        /// <summary>
        /// The frame before returning lets the window open and refresh once, so tests count
        /// refreshes from one.
        /// </summary>
        public static BoxWindow Open(GameFixture game)
        {
            const string Layout =
                """<rect anchor="fill"><Opening/><button name="Yes" skin="greenButton" size="300 120"/></rect>""";
            var template = new Template("Box", new TemplateReader().Read(Layout, "Box.xml"));
            var window = template.Create(Hud.functionInterfaceTf).Add<BoxWindow>();
            game.Frame();
            return window;
        }

        /// <summary>
        /// Returns whether the request was taken; the outcome is added later by one of the two
        /// callbacks.
        /// </summary>
        public bool Buy() => Send(Request, () => Outcomes.Add("accepted"), () => Outcomes.Add("failed"));

        public override void Refresh() => Refreshes++;

        protected override void OnOpen()
        {
            Yes.Clicked = () => Taps++;
            RefreshOn(Msg.Order);
        }
    }
}
