/*
 * Checks the tools around the game: the button event table, the tester console, the sample scene
 * with its two walkers, and the token request sample. Tests of the console and the samples run in
 * a full GameFixture, with OpenSamples loading the scene. The button table and the token request
 * need only a bare World with a silent host. For the request, AnswerOnce plays the web server on a
 * local port and returns the text it received.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Quarnel.Engine;
using Quarnel.Samples;

namespace Quarnel.Game.Tests;

public sealed class DevtoolsTests
{
    [Fact]
    public void A_key_of_the_button_table_keeps_the_shape_of_its_first_listener()
    {
        using var world = new World(new SilentHost());
        var sum = 0;
        CallBack<int> add = number => sum += number;
        // The same callback is registered twice and removed once. One registration is left, so
        // broadcasting 5 gives a sum of 5, not 0 or 10.
        ButtonManager.AddListener(BtnType.Btn_edit, add);
        ButtonManager.AddListener(BtnType.Btn_edit, add);
        ButtonManager.RemoveListener(BtnType.Btn_edit, add);
        ButtonManager.Broadcast(BtnType.Btn_edit, 5);
        // A key without listeners is broadcast without an error and leaves the sum alone.
        ButtonManager.Broadcast(BtnType.Btn_drawMesh, 7);

        Assert.Equal(5, sum);
        // The first listener took an int, so the key now rejects a broadcast without a value as
        // well as a listener without a parameter.
        Assert.Throws<InvalidOperationException>(() => ButtonManager.Broadcast(BtnType.Btn_edit));
        Assert.Throws<InvalidOperationException>(() => ButtonManager.AddListener(BtnType.Btn_edit, new CallBack(() => { })));
    }

    [Fact]
    public void A_tester_gets_diamonds_from_the_console_and_hides_the_hud()
    {
        var settings = new ClientSettings { DebugMod = true, Tester = true };
        using var game = GameFixture.Start(player => player.Diamonds(0), new() { Settings = settings });
        game.Tap("OpenConsole");
        // The console separates a command from its argument with two bars.
        game.Get<TextField>("Console/Command").Text = "AddDiamond||70";
        game.Tap("Console/Ok", wait: 3);
        Assert.Equal(70, game.Player.m_diamondNum);
        game.Tap("HideHud");
        Assert.False(game.Shown("StoreButton"));
        // The button toggles, so a second tap must bring the HUD back.
        game.Tap("HideHud");
        Assert.True(game.Shown("StoreButton"));
    }

    [Fact]
    public void The_sample_walker_goes_round_the_wall_and_the_hot_fix_targets_run()
    {
        using var game = OpenSamples();
        Assert.Equal("30", game.Text("Fps"));
        var sample = game.Get<TestAI>();
        sample.MoveToTarget(Utils.SceneHelper.Instance.GetShortestPath(0, 2));
        // The goal lies at Z = 0. Passing Z = 4 on the way proves the detour round the wall, so
        // this wait has to come before the one for the goal.
        game.WaitUntil(() => sample.Player.Position.Z > 4);
        game.WaitUntil(() => sample.Player.Position == new Vector3(4, 0, 0));

        game.Tap("OpenPanel");
        game.Tap("HotFix");
        Assert.Contains("TestX(int:1,long:1111)", game.Text("Calls"));
        Assert.Equal(1000, game.Get<Samples.Template>().Result);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_right_click_sends_the_path_finder_round_the_wall(bool isManual)
    {
        using var game = OpenSamples();
        var (walker, target) = (game.Get<Findpath>(), new Vector3(3, 0, 1));
        walker.IsManual = isManual;
        walker.curSpeed = 4;
        walker.Transform.Position = new(-3, 0, 1);
        // The click is a screen position, so the target is projected through the camera, and the
        // pointer must be there before the button goes down.
        game.World.Service<Input>().Move(0, game.Get<Camera>().ToScreen(target).AsVector2());
        game.Press(Key.MouseRight);

        // Start and target both lie at Z = 1, so a straight walk would never reach Z = 2.9.
        game.WaitUntil(() => walker.Transform.Position.Z > 2.9f);
        game.WaitUntil(() => Vector3.Distance(walker.Transform.Position, target) < 0.3f);
    }

    [Fact]
    public async Task The_token_request_posts_its_five_fields_to_the_configured_address()
    {
        // Port 0 lets the system pick a free port. It is known only after Start, so the address is
        // read from the listener later.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Accepting a connection blocks, so the server side runs on another thread while this one
        // drives the world.
        var request = Task.Run(() => AnswerOnce(listener, until: "client_secret=s"));
        using (var world = new World(new SilentHost()))
        {
            var sample = new SceneObject("TestPay").Add<TestPay>();
            sample.Address = $"http://{listener.LocalEndpoint}/token";
            sample.ClientId = "i";
            sample.Code = "4/c";
            sample.ClientSecret = "s";
            // The fields are set before the first frame, which is the one that sends the request.
            world.Frame(0);
        }

        Assert.StartsWith("POST /token", await request);
        Assert.EndsWith(
            "client_id=i&redirect_uri=urn:ietf:wg:oauth:2.0:oob&grant_type=authorization_code&code=4/c&client_secret=s",
            await request);
    }

    static GameFixture OpenSamples()
    {
        var game = GameFixture.Start();
        game.World.Scenes.Load("Samples");
        game.Run(1);
        return game;
    }

    /// <summary>
    /// Reads byte by byte until the text ends with the given mark, so the mark must be the last
    /// field of the body. A closed connection yields -1 and ends the loop with what has arrived.
    /// The empty reply lets the client finish.
    /// </summary>
    static string AnswerOnce(TcpListener listener, string until)
    {
        using var client = listener.AcceptTcpClient();
        var (stream, request) = (client.GetStream(), "");
        while (!request.EndsWith(until) && stream.ReadByte() is >= 0 and var next) request += (char)next;
        stream.Write(Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"));
        return request;
    }
}
