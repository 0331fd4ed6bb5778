/*
 * Tests the fixture itself: the described player, travel and restarts, changed tables, taps, error
 * reports and held or lost replies. Several tests provoke a failure on purpose and check the
 * message of the PlayException, since a fixture that stayed silent would let other tests pass
 * wrongly. The tap test builds its own canvas with awkward buttons, and the error test uses the
 * Faulty component. Values are read from the client through game.Player and game.Map, and from the
 * server through OnServer.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Other tests rely on the fixture to fail when the game misbehaves.</summary>
public sealed class FixtureTests
{
    [Fact]
    public void The_client_logs_in_as_the_described_player()
    {
        // Building leaves room_1 under construction with 90 seconds to go, which is why it is
        // expected not to be ready, unlike an area added with Area.
        using var game = GameFixture.Start(player => player
            .Area("bar", level: 4).Staff("bar", 2).Building("room_1", secondsLeft: 90).TasksThrough(103).Stars(2)
            .Cash(123).Diamonds(45).Gold(6).Goods(5001, 7).Recipes(1002).PassLevel(3)
            .Card(2, level: 3).Managers(1).Mail("Hello"));

        Assert.Equal((123, 45, 6), (game.Map.CashNum, game.Player.m_diamondNum, game.Player.m_goldNum));
        Assert.Equal((2, 2), (game.Map.StarNum, game.Player.GetRegion("bar")!.m_dayEmployeeNum));
        Assert.Equal([101, 102, 103], game.Map.FinishTasks);
        Assert.False(game.Player.GetRegion("room_1")!.IsReady);
        Assert.Equal(7, game.Player.MaterialDic["5001"].Held);
        Assert.Contains("1002", game.Player.MaterialGet);
        Assert.Equal("Hello", Assert.Single(game.Player.MailList).Title);
        // Read from the server's record, whereas the checks above read what the client received at
        // login.
        Assert.Equal((3, 3), game.OnServer(player => (player.PassLevel, player.Cards.Single().Level)));
    }

    [Fact]
    public void The_player_can_travel_restart_and_return_after_an_absence()
    {
        // Cash applies to the map named before it, and the last Map call decides where the player
        // starts.
        using var game = GameFixture.Start(player => player.Map(2).Cash(5).Map(1), new() { Screen = ScreenShape.Pad });
        Assert.Equal(1440, game.World.Service<Canvases>().Size.X);

        game.Travel(2);
        Assert.Equal("2", game.Map.MapId);

        // The change to the player is made between the two sessions, so the client learns of the 9
        // diamonds by logging in again. It returns to map 2, where it left.
        game.Restart(awaySeconds: 3600, player => player.Diamonds(9));
        Assert.Equal(("2", 9), (game.Map.MapId, game.Player.m_diamondNum));
        Assert.Contains(game.Map.OfflineDatas, absence => absence.OfflineSeconds >= 3600);
    }

    [Fact]
    public void Changed_tables_apply_to_both_sides_and_a_date_opens_the_activity_map()
    {
        using var game = GameFixture.Start(player => player.Map(102).Map(1).Diamonds(0), new()
        {
            Date = new DateTime(2026, 6, 11),
            ChangeTables = tables => tables.Row("Cost", 9002)!.Add("numValue", "77"),
        });

        game.Send(SocketMessage.Net_AdDiamondBox, "1");
        Assert.Equal("77", Manager.ExcelDataHelper.Instance.GetValue("Cost", "9002", "numValue"));
        // The client's table shows 77 and the server pays 77, so both sides read the changed row.
        // The activity number comes from the chosen date.
        Assert.Equal((77, 6), game.OnServer(player => (player.Diamonds, player.GetVenue(102).Activity)));
    }

    [Fact]
    public void A_tap_fails_unless_exactly_one_reachable_control_matches()
    {
        using var game = GameFixture.Start();
        var canvas = Add("Sheet", null, default).Add<Canvas>();
        // A high order puts this canvas above the game's own windows, which could otherwise cover
        // the buttons.
        canvas.Order = 1000;
        var clicks = new List<string>();
        AddButton("Twin", new(-200, 0));
        AddButton("Twin", new(200, 0));
        AddButton("Off", new(0, 200)).Object.SetActive(false);
        AddButton("Faded", new(0, 400)).Object.Add<CanvasGroup>().Alpha = 0;
        AddButton("Far", new(2000, 0));
        AddButton("Under", default);
        // Added after Under at the same place and size, the lid lies on top of it and takes the
        // tap.
        Add("Lid", canvas.Transform, default).Add<Fill>();

        (string Path, string Message)[] failures =
        [
            ("Twin", "ambiguous"), ("Off", "not shown"), ("Faded", "not shown"), ("Far", "outside the screen"),
            ("Under", "covered by Sheet/Lid"), ("Twine", "nothing has the name Twine"),
        ];
        foreach (var (path, message) in failures)
            Assert.Contains(message, Assert.Throws<PlayException>(() => game.Tap("Sheet/" + path)).Message);
        // An index settles the ambiguity and follows the order of creation, so Twin[1] is the
        // button at x = 200.
        game.Tap("Sheet/Twin[1]");
        game.DoubleTap("Sheet/Twin[0]");
        // The list also proves that none of the failed taps clicked anything.
        Assert.Equal(["200", "-200", "-200"], clicks);

        Button AddButton(string name, Vector2 position)
        {
            var button = Add(name, canvas.Transform, position).Add<Fill>().Object.Add<Button>();
            // Both taps of the double tap have to reach Clicked, which the two entries of -200
            // rely on.
            button.SingleClick = false;
            button.Clicked = () => clicks.Add($"{position.X}");
            return button;
        }

        // The objects are 100 by 100 and named by the caller, so that paths such as Sheet/Lid
        // appear in the messages.
        static SceneObject Add(string name, Transform? parent, Vector2 position) =>
            new(name, parent, new RectTransform { Size = new(100), AnchoredPosition = position });
    }

    [Fact]
    public void A_tap_scrolls_its_target_into_view()
    {
        using var game = GameFixture.Start();
        game.Tap("SelectMapButton");
        var last = (RectTransform)game.All<SelectMapItem>()[^1].Transform;
        var view = last.Object.GetAbove<ScrollView>()!.Viewport;
        // If the item were already visible, the test would not show that the tap scrolls.
        Assert.False(view.Contains(last.Center));

        game.Tap(last.Object);
        Assert.True(view.Contains(last.Center));
    }

    [Fact]
    public void An_exception_in_a_component_or_a_bus_receiver_fails_unless_it_is_declared()
    {
        using var game = GameFixture.Start();
        var faulty = new SceneObject().Add<Faulty>();
        Assert.Contains("in Update", Assert.Throws<PlayException>(() => game.Run(1)).Message);

        // From here on the error from Update is accepted, although the component throws it again
        // on each frame.
        game.ExpectError("in Update");
        game.Run(1);

        Bus.Subscribe(faulty, "Msg_Test");
        // Fire does not throw by itself: the receiver's exception surfaces in the next Run.
        // Declaring the Update error does not cover it, as its message differs.
        Bus.Fire("Msg_Test");
        Assert.Contains("in a receiver", Assert.Throws<PlayException>(() => game.Run(1)).Message);
    }

    [Fact]
    public void Replies_can_be_held_back_and_lost_and_the_balances_are_compared()
    {
        using var game = GameFixture.Start(player => player.Diamonds(10));

        using (game.HoldReplies())
        {
            game.Command("AddDiamond||5");
            game.Run(2);
            // The server has booked the five diamonds, while the client still waits for the reply
            // and shows 10.
            Assert.Equal((10, 15), (game.Player.m_diamondNum, game.OnServer(player => player.Diamonds)));
        }
        Assert.Equal(15, game.Player.m_diamondNum);

        // This hold is not released before the cut, so the reply is lost: the server has 20
        // diamonds and the client stays at 15.
        game.HoldReplies();
        game.Command("AddDiamond||5");
        game.CutConnection();
        game.Run(5);
        Assert.Equal(15, game.Player.m_diamondNum);
        game.RestoreConnection();
        // The command is not sent again after the reconnect, which would book it twice. The client
        // instead gets the balance of 20 from the server.
        Assert.Equal(2, game.Sent(SocketMessage.Net_testerCommand).Count);
        game.AssertBalancesMatchServer();

        // A change made on the server without telling the client must be reported as a difference.
        game.OnServer(player => player.Materials[5001] = 1);
        Assert.Contains("balances differ", Assert.Throws<PlayException>(() => game.AssertBalancesMatchServer()).Message);
    }

    /// <summary>
    /// Throws from both places where the fixture has to catch errors, the frame update and the bus,
    /// with different messages to tell them apart.
    /// </summary>
    sealed class Faulty : Component, IUpdate, IMsgReceiver
    {
        public void Update() => throw new InvalidOperationException("in Update");

        public bool OnMsgHandler(string msgName, object[] args) => throw new InvalidOperationException("in a receiver");
    }
}
