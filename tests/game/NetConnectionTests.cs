/*
 * Tests how a game keeps, loses and regains its connection to the server without paying twice or
 * getting stuck. NetGame supplies the game and a real server, while OddServer takes the connection
 * itself and sends raw bytes or stays silent. A test acts through game.Socket and then calls
 * Until, which runs frames until a condition holds. The outcome is read from the bus messages in
 * Told, the requests in Sent and the message boxes on the screen. LoseAnswer breaks the line after
 * the server has done its work but before the game goes on.
 */
using System.Net;
using System.Net.Sockets;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class NetConnectionTests
{
    [Fact]
    public void What_was_bought_while_the_line_broke_is_paid_once()
    {
        using var game = NetGame.LoggedIn();
        var (diamonds, gold) = (game.Player.m_diamondNum, game.Player.m_goldNum);
        // Price and amount come from the game's own table, so the test holds when the shop's
        // numbers change.
        var brick = Manager.ExcelDataHelper.Instance.GetRow("Shop", "type", "2")!;
        var (price, amount) = (brick.GetValue("price_English").ToInt(), brick.GetValue("num").ToInt());

        game.Socket.SendMsg([SocketMessage.Net_BuyGold, brick.id]);
        LoseAnswer(game);
        // A purchase made twice would take the price twice and a lost one would take nothing, so
        // the exact difference proves that it counted once.
        Assert.Equal((diamonds - price, gold + amount), (game.Player.m_diamondNum, game.Player.m_goldNum));
        Assert.False(game.AsksToTryAgain || game.IsWaiting);
    }

    [Fact]
    public void A_reward_that_was_recorded_is_asked_for_again_and_given_once()
    {
        using var game = NetGame.LoggedIn();
        var diamonds = game.Player.m_diamondNum;
        var prize = ExtensionString.ToInt(Manager.ExcelDataHelper.Instance.GetValue("Cost", "9002", "numValue"));

        // The request is also entered in Resend, which makes the game ask again after the
        // reconnection.
        game.Socket.SendMsg([SocketMessage.Net_AdDiamondBox, "1"]);
        (game.Socket.Resend.sendType, game.Socket.Resend.sendParameter) = (SocketMessage.Net_AdDiamondBox, "1");
        LoseAnswer(game);
        // An empty sendType shows that nothing is left to be repeated.
        game.Until(() => game.Socket.Resend.sendType == "");
        Assert.Equal(2, game.Sent.Count(sent => sent[0] == SocketMessage.Net_AdDiamondBox));
        // The prize may have reached either m_diamondNum or TempDiamond, so the sum of both is
        // compared.
        Assert.Equal(diamonds + prize, game.Player.m_diamondNum + game.Player.TempDiamond);
    }

    [Fact]
    public void Two_games_of_one_player_do_not_throw_each_other_out_for_ever()
    {
        using var game = NetGame.LoggedIn();
        using var other = new TcpClient();
        other.Connect(IPEndPoint.Parse(game.Server!.GameAddress));
        // A login for the same account over a second connection puts the game out, and it comes
        // back once by itself.
        other.GetStream().Write(Framing.Request([SocketMessage.Net_login, game.Socket.Account]));
        game.Until(() => game.Count("Msg_Reconnect") == 1);

        using var again = new TcpClient();
        again.Connect(IPEndPoint.Parse(game.Server!.GameAddress));
        again.GetStream().Write(Framing.Request([SocketMessage.Net_login, game.Socket.Account]));
        // The second time the game must ask the player. If it returned by itself again, both sides
        // would go on displacing each other.
        game.Until(() => game.AsksToTryAgain);
        Assert.Equal(1, game.Count("Msg_Reconnect"));
    }

    [Fact]
    public void The_player_comes_back_when_the_server_does()
    {
        using var game = NetGame.LoggedIn();
        game.StopServer();
        game.Until(() => game.AsksToTryAgain);
        game.TapTryAgain();
        game.Until(() => game.AsksToTryAgain);

        var sent = game.Sent.Count;
        // While the question is open a request must not even raise the socket's Sending event,
        // which is what fills Sent.
        game.Socket.SendMsg([SocketMessage.Net_StarAward, "1", "1"]);
        Assert.Equal(sent, game.Sent.Count);

        // StartServer also gives the socket the new server's address, so it has to come before the
        // tap.
        game.StartServer();
        game.TapTryAgain();
        game.Until(() => game.Count("Msg_Reconnect") == 1);
        Assert.False(game.AsksToTryAgain || game.IsWaiting);
    }

    [Fact]
    public void A_server_that_keeps_silent_counts_as_lost()
    {
        using var game = new NetGame();
        using var server = new OddServer(game);
        game.Until(() => game.Logins == 1);
        var asked = game.World.Time.RealNow;
        Assert.True(game.IsWaiting);
        // The second login marks the end of the wait for an answer. At 0.1 seconds a frame, 15
        // seconds of the game take about 150 frames, which fits into the ten real seconds that
        // Until allows.
        game.Until(() => game.Logins == 2, frameTime: 0.1f);
        Assert.InRange(game.World.Time.RealNow - asked, 15, 16);
        game.Until(() => game.AsksToTryAgain, frameTime: 0.1f);
        Assert.False(game.IsWaiting);
    }

    /// <summary>Frames that nobody can read are left out; the game goes on with the next one.</summary>
    [Fact]
    public void Frames_that_make_no_sense_do_no_harm()
    {
        using var game = new NetGame();
        using var server = new OddServer(game);
        // Blank lines, words in place of numbers and broken JSON arrive in one write, so the
        // reader must find the start of the next frame after each of them.
        server.Say("\r\n \r\na020\r\na020 0 x y z\r\na00a 0 101\r\na00a 0 nonsense 5 104 {]\r\na999 0 1 2\r\nzz\r\na000\r\n");
        server.Say("a021 0 {\"id\":1,\"A\":[{\"id\":\"no number\"}]} {}\r\na028 0 [null]\r\na014 0 0 {\"T\":\"9\"}\r\n");
        // Only this frame is expected to leave a mail, so a count of one shows that reading went
        // on to the end.
        server.Say("a082 {\"i\":1,\"t\":\"Still#here\"} \r\n");
        game.Until(() => game.Player.MailList.Count == 1);
        Assert.True(game.Socket.Connected);
    }

    /// <summary>
    /// The first frame is not valid UTF-8; the second reads "a002 0" and ends before any further
    /// data.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0xff, 0xfe, (byte)'\n' })]
    [InlineData(new byte[] { (byte)'a', (byte)'0', (byte)'0', (byte)'2', (byte)' ', (byte)'0', (byte)'\n' })]
    public void Without_a_login_reply_that_makes_sense_there_is_no_game(byte[] frame)
    {
        using var game = new NetGame();
        using var server = new OddServer(game);
        server.Say(frame);
        game.Until(() => server.IsCalledAgain);
        Assert.DoesNotContain("Msg_Login", game.Told);
    }

    [Fact]
    public void The_platform_hears_what_diamonds_are_spent_on()
    {
        using var game = NetGame.LoggedIn();
        var tables = Manager.ExcelDataHelper.Instance;
        // Sorts the facility ids by whether their item is priced in diamonds, which is price_type
        // "2", so that one of each kind can be requested.
        var facilities = tables.GetTable("SceneAreaFacility")!.rowList
            .ToLookup(row => CostsDiamonds(row.GetValue("itemId")), row => row.id);
        // The eight requests form four pairs of one kind each, and four events are expected in the
        // same order.
        string[][] requests =
        [
            [SocketMessage.Net_upgrade, "1", facilities[true].First()],
            [SocketMessage.Net_upgrade, "1", facilities[false].First()],
            [SocketMessage.Net_QuickBuild, "0", "1"], [SocketMessage.Net_QuickBuild, "1", "1"],
            [SocketMessage.Net_buyCardBox, "0", "3"], [SocketMessage.Net_buyCardBox, "0", "2"],
            [SocketMessage.Net_RandomEvent, "1", "2"], [SocketMessage.Net_RandomEvent, "0", "2"],
        ];
        foreach (var request in requests) game.Socket.SendMsg(request);
        // No frame runs between the requests and this check, so the event has to be reported while
        // the request is being sent.
        var told = ((Engine.SilentHost)game.World.Host).Calls
            .Where(call => call.Name == "TrackEvent").Select(call => call.Arguments[0]);
        Assert.Equal(["gemFacilityItem", "gemBuildComplete", "gemLegendaryChest", "gemTouristTaxi"], told);

        bool CostsDiamonds(string item) => tables.GetValue("SceneAreaItem", item, "price_type") == "2";
    }

    /// <summary>Waits until the server has done what it was asked for, and breaks the line before the game hears of it.</summary>
    static void LoseAnswer(NetGame game)
    {
        // After this frame of zero length the loop only sleeps; running more frames would let the
        // game take in the answer that is to be lost.
        game.World.Frame(0);
        while (game.Socket.Traffic is var (open, sent, received) && !game.Server!.IsIdle(open, sent, received)) Thread.Sleep(1);
        // Counted before the break, so that only a reconnection after it ends the wait, even if
        // there were earlier ones.
        var returns = game.Count("Msg_Reconnect");
        game.Socket.Disconnect();
        game.Until(() => game.Count("Msg_Reconnect") > returns);
    }

    /// <summary>Takes the game's connection and says only what it is told to.</summary>
    sealed class OddServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, so tests running side by side do not collide.
        /// </summary>
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly TcpClient client;

        public OddServer(NetGame game)
        {
            // The port is known only after Start, so the address is handed over afterwards.
            // AcceptTcpClient blocks until somebody calls, so Connect must come before it.
            listener.Start();
            game.Socket.SetIp(listener.LocalEndpoint.ToString()!);
            game.Socket.Connect();
            client = listener.AcceptTcpClient();
        }

        /// <summary>
        /// The constructor has already accepted the first call, so a pending one means that the
        /// game has given up that connection and dialled again.
        /// </summary>
        public bool IsCalledAgain => listener.Pending();

        public void Say(string text) => Say(System.Text.Encoding.UTF8.GetBytes(text));

        public void Say(byte[] bytes) => client.GetStream().Write(bytes);

        public void Dispose()
        {
            client.Dispose();
            listener.Dispose();
        }
    }
}
