/*
 * Tests how the client keeps money and state right when replies get lost, connections drop,
 * servers restart or stay silent, and frames are malformed. Tests on GameFixture hold replies or
 * cut the connection through the fixture, while those on NetGame run on the real clock against a
 * real or a scripted server. Most of them bring the game into a known state, disturb the
 * connection, run frames until a condition holds, and only then compare balances, sent requests or
 * open windows.
 */
using System.Net;
using System.Net.Sockets;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class NetConnectionTests
{
    [Fact]
    public void A_purchase_whose_reply_is_lost_is_charged_once()
    {
        using var game = GameFixture.Start(player => player.Diamonds(200).Gold(0));
        var brick = Manager.ExcelDataHelper.Instance.GetRow("Shop", "type", "2")!;

        // Replies are held before the request goes out; otherwise the answer could arrive before
        // the drop and nothing would be lost.
        game.HoldReplies();
        game.Send(SocketMessage.Net_BuyGold, brick.id);
        game.DropConnection();
        game.WaitForMessage(Msg.Reconnect);

        // The player starts with 200 diamonds and no gold, so a second charge would show as twice
        // the price missing and twice the gold.
        Assert.Equal((200 - brick.Int("price_English"), brick.Int("num")), (game.Player.m_diamondNum, game.Player.m_goldNum));
        Assert.False(game.IsOpen<MessageBox>() || game.IsOpen<LoadingHubWindow>());
    }

    [Fact]
    public void A_recorded_reward_request_is_resent_and_granted_once()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        var prize = Manager.ExcelDataHelper.Instance.GetValue("Cost", "9002", "numValue").ToInt();

        game.HoldReplies();
        // Going through Resend records the request, which is what makes the client repeat it after
        // the reconnect.
        game.Socket.Resend.Send(SocketMessage.Net_AdDiamondBox, "1");
        game.Frame();
        game.DropConnection();
        // An empty sendType means that no request is waiting for its reply any more, so the repeat
        // has been answered by then.
        game.WaitUntil(() => game.Socket.Resend.sendType == "");

        Assert.Equal(2, game.Sent(SocketMessage.Net_AdDiamondBox).Count);
        // The prize may sit in either field, so the sum is compared. A double grant would give
        // twice the prize.
        Assert.Equal(prize, game.Player.m_diamondNum + game.Player.TempDiamond);
    }

    public enum Pause { Restart, Reconnect, ReconnectAfterTheAd }

    /// <summary>The second request equals the first, which the server has accepted seconds before.</summary>
    [Theory]
    [InlineData(Pause.Restart)]
    [InlineData(Pause.Reconnect)]
    [InlineData(Pause.ReconnectAfterTheAd)]
    public void A_second_ad_pays_too_although_the_connection_was_new_in_between(Pause pause)
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        StartAd();
        game.WatchAd();
        game.AssertBalancesMatchServer();
        // The balance started at 0, so after one ad it equals the prize of one ad.
        var prize = game.Player.m_diamondNum;
        if (pause == Pause.Restart) game.Restart();
        if (pause == Pause.Reconnect) game.DropConnection();

        StartAd();
        // The cut comes after the ad has started and before it ends, so the reward falls due while
        // the game is offline. It can be paid only after the connection is restored below.
        if (pause == Pause.ReconnectAfterTheAd) game.CutConnection();
        game.WatchAd();
        if (pause == Pause.ReconnectAfterTheAd) game.RestoreConnection();

        game.AssertBalancesMatchServer();
        Assert.Equal(2 * prize, game.Player.m_diamondNum);

        void StartAd()
        {
            // This runs twice in a test, and the shop can still be open from the first ad.
            if (!game.IsOpen<Shop>()) game.OpenShop();
            game.Tap("diamondBuyingItem[0]/buyButton", wait: 1);
        }
    }

    [Fact]
    public void Two_games_of_one_player_do_not_disconnect_each_other_forever()
    {
        using var game = NetGame.LoggedIn();
        using var other = new TcpClient();
        other.Connect(IPEndPoint.Parse(game.Server!.GameAddress));
        // A second login with the same account, made over a bare socket, costs the game its
        // connection. The first time, the game comes back by itself.
        other.GetStream().Write(Framing.Request([SocketMessage.Net_login, game.Socket.Account]));
        game.Until(() => game.Count(Msg.Reconnect) == 1);

        using var again = new TcpClient();
        again.Connect(IPEndPoint.Parse(game.Server!.GameAddress));
        again.GetStream().Write(Framing.Request([SocketMessage.Net_login, game.Socket.Account]));
        game.Until(() => game.AsksToTryAgain);
        // The count stays at 1 because the second loss ends in a question to the player.
        // Reconnecting by itself each time would let two clients push each other out endlessly.
        Assert.Equal(1, game.Count(Msg.Reconnect));
    }

    [Fact]
    public void The_game_reconnects_after_a_server_restart()
    {
        using var game = NetGame.LoggedIn();
        game.StopServer();
        game.Until(() => game.AsksToTryAgain);
        // The server is still down, so this attempt fails and the question has to come back.
        game.TapTryAgain();
        game.Until(() => game.AsksToTryAgain);

        // Sent grows with each Sending event, so an unchanged count shows that a request made
        // while disconnected is not put on the wire.
        var sent = game.Sent.Count;
        game.Socket.SendMsg([SocketMessage.Net_StarAward, "1", "1"]);
        Assert.Equal(sent, game.Sent.Count);

        // Starting the server also gives the socket its new address, so it must come before the
        // tap.
        game.StartServer();
        game.TapTryAgain();
        game.Until(() => game.Count(Msg.Reconnect) == 1);
        Assert.False(game.AsksToTryAgain || game.IsWaiting);
    }

    [Fact]
    public void A_silent_server_counts_as_a_lost_connection()
    {
        using var game = new NetGame();
        using var server = new ScriptedServer(game);
        game.Until(() => game.Logins == 1);
        var asked = game.World.Time.RealNow;
        Assert.True(game.IsWaiting);
        // With 0.1 game seconds per frame, 15 seconds pass in about 150 frames. At the default
        // 0.001 they would need 15000 frames of at least a millisecond and run into the ten-second
        // timeout of Until.
        game.Until(() => game.Logins == 2, frameTime: 0.1f);
        Assert.InRange(game.World.Time.RealNow - asked, 15, 16);
        // The scripted server accepts a single connection. The second one waits in the listener's
        // queue and its login stays unanswered too, after which the game stops waiting and asks
        // the player.
        game.Until(() => game.AsksToTryAgain, frameTime: 0.1f);
        Assert.False(game.IsWaiting);
    }

    /// <summary>Unreadable frames are skipped; the game continues with the next one.</summary>
    [Fact]
    public void Malformed_frames_are_skipped()
    {
        LoggedErrors.Expect("Failed to handle server message");
        LoggedErrors.Expect("parse 0xA00A data error!!!");
        using var game = new NetGame();
        using var server = new ScriptedServer(game);
        // The frames are blank, lack fields, hold text where numbers belong or contain broken
        // JSON. They go out in few writes, so the client must also find the line breaks between
        // them.
        server.Send("\r\n \r\na020\r\na020 0 x y z\r\na00a 0 101\r\na00a 0 nonsense 5 104 {]\r\na999 0 1 2\r\nzz\r\na000\r\n");
        server.Send("a021 0 {\"id\":1,\"A\":[{\"id\":\"no number\"}]} {}\r\na028 0 [null]\r\na014 0 0 {\"T\":\"9\"}\r\n");
        // This frame is well formed and comes last. Its mail can arrive only if the reader got
        // past all the bad frames on the same connection.
        server.Send("a082 {\"i\":1,\"t\":\"Still#here\"} \r\n");
        game.Until(() => game.Player.MailList.Count == 1);
        Assert.True(game.Socket.Connected);
    }

    [Theory]
    [InlineData(new byte[] { 0xff, 0xfe, (byte)'\n' })]
    [InlineData(new byte[] { (byte)'a', (byte)'0', (byte)'0', (byte)'2', (byte)' ', (byte)'0', (byte)'\n' })]
    public void A_malformed_login_reply_does_not_log_in(byte[] frame)
    {
        // Only the frame with a readable code is expected to reach a handler and log its failure.
        if (frame[0] == 'a') LoggedErrors.Expect("Failed to handle server message a002");
        using var game = new NetGame();
        using var server = new ScriptedServer(game);
        server.Send(frame);
        // The constructor of the server took the first connection, so a pending one means that the
        // game gave that up and tried anew. At the default frame time this comes before the
        // 15-second limit for silence, so the bad reply caused it.
        game.Until(() => server.HasPendingConnection);
        Assert.DoesNotContain(Msg.Login, game.Messages);
    }

    [Fact]
    public void Diamond_spending_is_reported_to_the_platform()
    {
        using var game = GameFixture.Start();
        var tables = Manager.ExcelDataHelper.Instance;
        // Splits the facility ids by whether their item is priced in diamonds, so that the test
        // does not depend on fixed ids.
        var facilities = tables.GetTable("SceneAreaFacility")!.rowList
            .ToLookup(row => CostsDiamonds(row.GetValue("itemId")), row => row.id);
        // Four kinds of request, each in two variants, of which one is to be reported: eight
        // requests give four events, in the order of sending.
        string[][] requests =
        [
            [SocketMessage.Net_upgrade, "1", facilities[true].First()],
            [SocketMessage.Net_upgrade, "1", facilities[false].First()],
            [SocketMessage.Net_QuickBuild, "0", "1"], [SocketMessage.Net_QuickBuild, "1", "1"],
            [SocketMessage.Net_buyCardBox, "0", "3"], [SocketMessage.Net_buyCardBox, "0", "2"],
            [SocketMessage.Net_RandomEvent, "1", "2"], [SocketMessage.Net_RandomEvent, "0", "2"],
        ];
        // Drops the calls made during start-up, which would otherwise be counted too.
        game.Host.Calls.Clear();
        foreach (var request in requests) game.Socket.SendMsg(request);
        var messages = game.Host.Calls.Where(call => call.Name == "TrackEvent").Select(call => call.Arguments[0]);
        Assert.Equal(["gemFacilityItem", "gemBuildComplete", "gemLegendaryChest", "gemTouristTaxi"], messages);

        bool CostsDiamonds(string item) => tables.GetValue("SceneAreaItem", item, "price_type") == "2";
    }

    /// <summary>Accepts the game's connection and sends only what the test specifies.</summary>
    sealed class ScriptedServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system pick a free port, so the address is known only after Start.
        /// </summary>
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly TcpClient client;

        public ScriptedServer(NetGame game)
        {
            // The order matters: the port exists once the listener runs, and the accept blocks
            // until a client arrives, so the game must begin to connect before it.
            listener.Start();
            game.Socket.SetIp(listener.LocalEndpoint.ToString()!);
            game.Socket.Connect();
            client = listener.AcceptTcpClient();
        }

        public bool HasPendingConnection => listener.Pending();

        public void Send(string text) => Send(System.Text.Encoding.UTF8.GetBytes(text));

        public void Send(byte[] bytes) => client.GetStream().Write(bytes);

        public void Dispose()
        {
            client.Dispose();
            listener.Dispose();
        }
    }
}
