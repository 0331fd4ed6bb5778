/*
 * Tests start-up from signing in over the version check and the package download to the role
 * window and the first level. Serve prepares a server whose tables differ from the shipped ones in
 * the title text, so that text shows which tables are in use. Start serves and then starts the
 * client, and Until runs frames until a window or scene appears. Serve must come before
 * RemoteSettings is read, because that takes its addresses from the server.
 */
using System.Diagnostics;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using Quarnel.Server;

namespace Quarnel.Game.Tests;

/// <summary>Start-up of a game that signs in on a web page and downloads its packages from a server.</summary>
public sealed class NetStartTests : IDisposable
{
    static readonly AssetLocations shipped = GameFixture.Assets;

    readonly string folder = Directory.CreateTempSubdirectory("quarnel-start-").FullName;
    /// <summary>
    /// Shared by the clients of a test that starts the game twice, so settings and downloads in the
    /// folder outlast the first client.
    /// </summary>
    readonly SilentHost host;
    /// <summary>
    /// Names of the bus messages from each client opened, used for counting and for the timeout
    /// text.
    /// </summary>
    readonly List<string> messages = [];
    GameClient client;
    GameServer? server;

    public NetStartTests()
    {
        host = new SilentHost(folder);
        client = OpenClient();
    }

    public void Dispose()
    {
        client.Dispose();
        server?.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_new_player_gets_the_newest_tables_and_reaches_the_first_level()
    {
        Start(version: host.AppVersion, motto: "Now with a pool");
        Until(() => Window<RoleSelect>("RoleSelect") != null);
        // The text exists only in the served tables, so it proves that they were downloaded and in
        // use before the role window opened.
        Assert.Equal("Now with a pool", LocalizationManager.GetUIText("titleText"));
        Assert.Equal(AssetLoadMode.Bundle, GameConfigs.LoadMode);
        var window = Window<RoleSelect>("RoleSelect")!;
        window.manToggle.Click();
        window.heads[7].Click();
        // This name is refused: the window stays, shows its problem text and accepts a better name
        // afterwards.
        window.nameField.Text = "?";
        window.doneButton.Click();
        Assert.True(window.problemText.Object.IsActive);
        window.nameField.Text = "Theo";
        window.doneButton.Click();
        Until(() => client.World.Scenes.Active.Name == "Level1");
        var player = GlobalDataManater.Instance;
        // The values come from the clicks above: the man toggle gives 1, and the head at index 7
        // is kept as the text "7".
        Assert.Equal(("Theo", 1, "7"), (player.m_userName, player.m_userGender, player.PlayrHeadId));
    }

    [Fact]
    public void Downloaded_tables_also_hold_for_the_next_start()
    {
        Start(version: host.AppVersion, motto: "Now with a pool");
        Until(() => Window<RoleSelect>("RoleSelect") != null);
        // The first client has to be closed before the next one opens on the same host and folder.
        client.Dispose();
        client = OpenClient();
        client.Start(RemoteSettings);
        Until(() => Window<RoleSelect>("RoleSelect") != null);
        Assert.Equal("Now with a pool", LocalizationManager.GetUIText("titleText"));
    }

    [Fact]
    public void The_games_own_server_uses_the_downloaded_tables()
    {
        Serve(version: host.AppVersion, motto: "Now with a pool");
        using var own = OwnServer.Start(folder, shipped);
        // Two servers take part: one only offers the files, the other runs the game. The client
        // gets the address of the first for its resources.
        OwnServer.StartClient(own, client, new ClientSettings { Resources = server!.ResourceUrl });
        Until(() => Window<RoleSelect>("RoleSelect") != null);
        // Reads the tables from inside the game server, because client and server must calculate
        // with the same ones.
        var tables = own.WithPlayer(SocketManager.instance.Account, player => player.Server.Tables);
        var texts = tables.Find(LocalizationManager.UITexts)!;
        Assert.Equal("Now with a pool", texts.FindAll("name", "titleText")[0].GetValue(LocalizationManager.LanguageName));
        Assert.Equal("Now with a pool", LocalizationManager.GetUIText("titleText"));
    }

    [Fact]
    public void A_version_mismatch_forces_an_update()
    {
        Start(version: "99.0", motto: "");
        Until(() => Window<MessageBox>("MessageBox") != null);
        Assert.Equal(LocalizationManager.GetUIText("forcedUpdateText"), Window<MessageBox>("MessageBox")!.messageText.Text);
        // Yes opens the store page, but the question returns, so a player with a different version
        // cannot go on. No quits the game.
        Window<MessageBox>("MessageBox")!.yesButton.Click();
        Until(() => Window<MessageBox>("MessageBox") != null);
        Window<MessageBox>("MessageBox")!.noButton.Click();
        Assert.Equal(["https://example.com/store"], host.OpenedUrls);
        Assert.True(host.HasQuit);
        // Start-up must stop at the version check and never report finished packages.
        Assert.DoesNotContain(Msg.UnpackFinish, messages);
    }

    [Fact]
    public void A_failed_sign_in_can_be_retried()
    {
        LoggedErrors.Expect("http://127.0.0.1:1/login");
        client.Start(new ClientSettings { SignIn = "http://127.0.0.1:1/login" });
        // Each failed sign-in shows the question, and yes starts the next attempt. The loop ends
        // after two failures, which explains the two Tips messages below.
        for (var tries = 1; tries < 3; tries++)
        {
            Until(() => host.Calls.Count(call => call.Name == "Signin") == tries);
            Until(() => Window<MessageBox>("MessageBox") != null);
            Window<MessageBox>("MessageBox")!.yesButton.Click();
        }
        Assert.Equal(2, messages.Count(message => message == Msg.Tips));
    }

    /// <summary>
    /// The cases are a misspelt name, two values of the wrong type, a missing comma, a server
    /// without a port and an address without a scheme. The comment in the first case is legal and
    /// still counts as a line.
    /// </summary>
    [Theory]
    [InlineData("{ // a comment\n \"servr\": \"\" }", "line 2: the entry \"servr\"")]
    [InlineData("{ \"show_tutorial\": \"yes\" }", "the entry \"show_tutorial\"")]
    [InlineData("{ \"store_page\": null }", "the entry \"store_page\"")]
    [InlineData("{ \"server\": \"a:1\"\n \"log\": true }", "line 2: a quote, comma or bracket")]
    [InlineData("{ \"server\": \"example.com\" }", "\"server\" must be a host and a port")]
    [InlineData("{ \"resources\": \"example.com:8080\" }", "\"resources\" must be a web address")]
    public void A_wrong_entry_in_the_client_settings_is_named(string text, string problem)
    {
        var file = Path.Combine(folder, "client.json");
        File.WriteAllText(file, text);
        Assert.Contains(problem, Assert.Throws<InvalidDataException>(() => ClientSettings.Read(file)).Message);
    }

    /// <summary>The settings hold the id by which the server identifies the player.</summary>
    [Theory]
    [InlineData("{\"DeviceId\":\"abc")]
    [InlineData("")]
    public void A_truncated_settings_file_falls_back_to_the_backup(string rest)
    {
        var file = Path.Combine(folder, "settings.json");
        var settings = new SettingsStore(file);
        settings.Set("DeviceId", "somebody");
        settings.Save();
        settings.Set("Volume", 3);
        // DeviceId is part of both saves, so a backup of either one can restore it. Volume is only
        // in the second and is therefore not checked.
        settings.Save();
        File.WriteAllText(file, rest);
        Assert.Equal("somebody", new SettingsStore(file).GetText("DeviceId"));
    }

    /// <summary>
    /// Built anew at each use, since the server does not exist until Serve has run.
    /// </summary>
    ClientSettings RemoteSettings => new()
    {
        SignIn = server!.SignInUrl,
        Resources = server.ResourceUrl,
        StorePage = "https://example.com/store",
    };

    /// <summary>A client in which only the title screen has content.</summary>
    GameClient OpenClient()
    {
        var opened = new GameClient(host, seed: 1, shipped);
        var builder = opened.World.Scenes.Builder!;
        // Other scenes still load and become active but stay empty, so a test can wait for
        // "Level1" without building it.
        opened.World.Scenes.Builder = (name, load) => name == "Launcher" ? builder(name, load) : () => { };
        MsgDispatcher.GetInstance().Fired += (name, _) => messages.Add(name);
        return opened;
    }

    void Start(string version, string motto)
    {
        Serve(version, motto);
        client.Start(RemoteSettings);
    }

    /// <summary>Starts a server that offers only changed tables.</summary>
    void Serve(string version, string motto)
    {
        // Loads a separate copy of the tables, so the changed title does not touch those of other
        // tests.
        var tables = GameTables.Load(GameTables.FindContent());
        tables.Find(LocalizationManager.UITexts)!.FindAll("name", "titleText")[0].Add(LocalizationManager.LanguageName, motto);
        using var package = new MemoryStream();
        new Package("excelasset").Add(ExcelData.AssetName, tables).Write(package);

        var served = Path.Combine(folder, "served");
        var packages = Directory.CreateDirectory(Path.Combine(served, ResourceFiles.Platform)).FullName;
        // The version file lies at the root, while the package and its list lie in the folder of
        // the platform.
        File.WriteAllText(Path.Combine(served, ResourceFiles.Version), version + "\n");
        File.WriteAllBytes(Path.Combine(packages, "excelasset"), package.ToArray());
        // The entry is made from the same bytes as the file, because the client rejects a package
        // that does not match its list.
        File.WriteAllText(Path.Combine(packages, ResourceFiles.List), AssetInfo.Of("excelasset", package.ToArray()) + "\n");

        server = GameServer.Start(new ServerSettings { Files = served, Saves = "" }.OnFreePorts(), tables);
    }

    /// <summary>
    /// Gives null while the window is not open, so it can be polled in Until.
    /// </summary>
    T? Window<T>(string name) where T : Component => client.World.Scenes.Find(name + "(Clone)")?.Get<T>();

    void Until(Func<bool> condition)
    {
        for (var since = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
        {
            // Allows 20 real seconds. A frame advances the game by 0.01 seconds and takes at least
            // about a millisecond, so game time runs up to ten times as fast.
            var isPatient = Stopwatch.GetElapsedTime(since).TotalSeconds < 20;
            Assert.True(isPatient, "Timed out; the last messages were " + string.Join(' ', messages.TakeLast(9)));
            client.World.Frame(0.01f);
        }
    }
}
