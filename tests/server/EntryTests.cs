using System.Text;
using System.Text.Json;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class EntryTests
{
    [Fact]
    public void A_created_role_survives_a_crash()
    {
        using var game = new TestGame();
        using var first = game.Login();
        Assert.False(first.Me.HasRole);
        Assert.Equal(Refusal.NameInvalid, first.Ask(Net_createRole, "no_good man", "0", "1").Refusal);
        Assert.Equal(Refusal.NameInvalid, first.Ask(Net_createRole, "The_Admin", "0", "1").Refusal);
        Assert.Equal(Refusal.NotFound, first.Ask(Net_createRole, "Käthe_1", "0", "9").Refusal);
        Assert.Equal("RoleCreated* NewMail", first.Ask(Net_createRole, "Käthe_1", "0", "1").Messages);
        Assert.Equal(Refusal.AlreadyDone, first.Ask(Net_createRole, "Other", "0", "1").Refusal);
        game.Crash();
        using var again = game.Login();
        Assert.Equal(("Käthe_1", 0, true), (again.Me.Name, again.Me.Gender, again.Me.HasRole));
        Assert.Equal(1, again.Me.PlayerValues[PlayerValue.Head]);
        Assert.Single(again.Me.Mails);
    }

    [Fact]
    public void The_first_login_sends_the_initial_areas_and_balances()
    {
        using var game = new TestGame();
        using var player = game.Connect();
        Assert.Equal("LoginReply MapChanged Balances", player.Login(TestGame.Account).Messages);
        var map = player.Me.Maps[1];
        Assert.Equal([1001, 1002, 1008, 1014, 1015], map.Regions.Select(region => region.Id));
        // Purchasable facilities start at level 0, except the first one of the production area.
        Assert.Equal([1, 0], map.Regions.Single(region => region.Id == TestTables.Restaurant).Items.Select(item => item.Level));
        Assert.Equal((20000, 200, game.Now), (map.Cash, player.Me.Diamonds, player.Me.Now));
    }

    [Fact]
    public void A_second_login_of_a_player_closes_the_first()
    {
        using var game = new TestGame();
        using var first = game.Login();
        first.Ask(Net_testerCommand, "AddCash||5");
        using var second = game.Login();
        Assert.Null(first.Read());
        Assert.Equal(20005, second.Me.Maps[1].Cash);
        Assert.Equal(second.Me.PlayerId + 1, game.Login("another-account-of-theirs").Me.PlayerId);
    }

    [Fact]
    public async Task The_sign_in_page_issues_single_use_tokens_that_expire()
    {
        using var game = new TestGame();
        using var web = new HttpClient();
        Assert.Equal("0", await web.GetStringAsync(game.Server.SignInUrl + "?atype=5&id_cellphone=short&g=10", Cancel));
        var token = await SignIn();
        using (var player = game.Connect())
            Assert.Equal("LoginReply MapChanged Balances", player.Ask(Net_loginToken, token).Messages);
        Assert.Equal(Refusal.LoginFailed, Try(token));
        token = await SignIn();
        game.Clock.Pass(301);
        Assert.Equal(Refusal.LoginFailed, Try(token));

        async Task<string> SignIn()
        {
            var text = await web.GetStringAsync(game.Server.SignInUrl + $"?atype=5&id_cellphone={TestGame.Account}&g=10", Cancel);
            var data = JsonDocument.Parse(text).RootElement.GetProperty("result").GetProperty("data");
            Assert.Equal(game.Server.GameAddress, data.GetProperty("url").GetString());
            return data.GetProperty("token").GetString()!;
        }

        string? Try(string token)
        {
            using var player = game.Connect();
            player.Write(Framing.Request([Net_loginToken, token]));
            return player.Read() is [Net_refused, var word, ..] && player.Read() == null ? word : null;
        }
    }

    [Fact]
    public async Task Resource_files_come_from_their_folder_only()
    {
        using var game = new TestGame();
        Directory.CreateDirectory(Path.Join(game.Settings.Files, "Android"));
        await File.WriteAllTextAsync(Path.Join(game.Settings.Files, "version.txt"), "1.0", Cancel);
        await File.WriteAllTextAsync(Path.Join(game.Settings.Files, "Android", "a b.txt"), "asset", Cancel);
        using var web = new HttpClient { BaseAddress = new Uri(game.Server.ResourceUrl) };
        Assert.Equal("1.0", await web.GetStringAsync("version.txt", Cancel));
        Assert.Equal("asset", await web.GetStringAsync("Android/a%20b.txt", Cancel));
        string[] hidden = ["Android/none", "Android", "players.db", "Android%2F..%2Fplayers.db", "..%2F..%2Fetc%2Fpasswd"];
        foreach (var path in hidden)
            Assert.Equal(404, (int)(await web.GetAsync(path, Cancel)).StatusCode);
    }

    [Theory]
    [InlineData("7022\r1014\r101400\r\n")]
    [InlineData("GET / HTTP/1.1\r\n")]
    [InlineData("7000\r\n")]
    [InlineData("\n")]
    public void A_client_that_does_not_log_in_first_is_disconnected(string line)
    {
        using var game = new TestGame();
        using var stranger = game.Connect();
        stranger.Write(line);
        Assert.Null(stranger.Read());
    }

    [Fact]
    public void Overlong_or_binary_lines_close_only_their_connection()
    {
        using var game = new TestGame();
        byte[] tooLong = [.. Encoding.UTF8.GetBytes("7002\r" + new string('x', 5000) + "\r\n")];
        byte[] noText = [0x37, 0xff, 0xfe, 0x0a];
        foreach (var line in new[] { tooLong, noText })
        {
            using var player = game.Login();
            player.Write(line);
            Assert.Null(player.Read());
        }
        using var again = game.Login();
        Assert.Equal("KeyedUpdates*", again.Ask(Net_TutorialStepRecord, "1", "2", "3").Messages);
    }

    [Theory]
    [InlineData("7fff")]
    [InlineData("")]
    [InlineData(Net_upgrade, "1014")]
    [InlineData(Net_upgrade, "1014", "101400", "1")]
    [InlineData(Net_upgrade, "-1014", "101400")]
    [InlineData(Net_upgrade, "1014", "9999999999")]
    [InlineData(Net_QuickBuild, "2", "1014")]
    [InlineData(Net_createRole, "Anna", "7", "1")]
    [InlineData(Net_TutorialStepRecord, "first", "2", "3")]
    [InlineData(Net_TutorialStepRecord, "1", "-2", "3")]
    [InlineData(Net_DeleteMail)]
    [InlineData("706b", "1", "1")]
    public void Malformed_requests_are_refused(params string[] request)
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.BadRequest, player.Ask(request).Refusal);
    }

    [Theory]
    [InlineData(Net_SaveToturial, "twelve", "13")]
    [InlineData(Net_SaveToturial, "15", "13")]
    [InlineData(Net_immediateIncome, "1014", "7", "yes", "2")]
    public void Malformed_silent_requests_have_no_effect(params string[] request)
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("", player.Ask(request).Messages);
        Assert.Equal((0, 20000), game.WithPlayer(me => (me.SavePoint, me.Venue.Cash)));
    }

    [Fact]
    public void A_silent_client_is_disconnected_and_its_player_saved()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_testerCommand, "AddDiamond||7");
        for (var second = 0; second < 120; second++) game.Clock.Pass(1);
        player.Poll();
        for (var second = 0; second < 121; second++) game.Clock.Pass(1);
        Assert.Null(player.Read());
        Assert.Equal(207, game.Login().Me.Diamonds);
    }

    [Fact]
    public void The_server_is_idle_only_when_no_data_is_in_flight()
    {
        using var game = new TestGame();
        Assert.True(game.Server.IsIdle(0, 0, 0));
        var player = game.Login();
        Assert.True(game.Server.IsIdle(1, player.BytesSent, player.BytesReceived));
        player.Write("9998\r\n");
        Assert.False(game.Server.IsIdle(1, player.BytesSent, player.BytesReceived));
        player.Read();
        Assert.True(game.Server.IsIdle(1, player.BytesSent, player.BytesReceived));
        player.Dispose();
        SpinWait.SpinUntil(() => game.Server.IsIdle(0, 0, 0), 5000);
        Assert.True(game.Server.IsIdle(0, 0, 0));
    }

    static CancellationToken Cancel => TestContext.Current.CancellationToken;
}
