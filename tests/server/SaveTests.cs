/*
 * Checks which player data survives a crash, a clock change, a torn write or a move to another
 * server, and how settings and account names are stored. The save tests log in through TestClient,
 * mark progress with small cash additions to the starting 20000, and read the balance at the next
 * login to see which write was kept. The game's clock moves only when a test moves it, so save
 * intervals are exact.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class SaveTests
{
    [Fact]
    public void A_crash_loses_half_a_minute_at_most()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_testerCommand, "AddCash||1");
        // 31 seconds exceed the half minute, so the first addition must be on disk. No time passes
        // after the second, so the crash loses it and 20000 + 1 remains.
        player.Wait(31);
        player.Ask(Net_testerCommand, "AddCash||2");

        game.Crash();
        game.Clock.Pass(3600);
        using var rest = game.Login();
        Assert.Equal(20001, rest.Balances.Cash);
        // The hour of downtime counts as offline time, not as timed income.
        Assert.Equal("", rest.Ask(Net_income, "1014").Messages);
    }

    [Fact]
    public void A_clock_that_is_set_back_stops_neither_time_nor_saving()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_testerCommand, "AddCash||1");
        // Online time and the save interval must run on from the earlier time instead of waiting a
        // day for the clock to catch up.
        game.Clock.Jump(-ServerTime.SecondsPerDay);
        player.Wait(31);
        Assert.Equal(31, game.WithPlayer(me => me.Day[DayKey.OnlineSeconds]));
        game.Crash();
        Assert.Equal(20001, game.Login().Balances.Cash);
    }

    [Fact]
    public void An_interrupted_write_leaves_the_previous_record()
    {
        using var game = new TestGame();
        using (var player = game.Login()) player.Ask(Net_testerCommand, "AddCash||1");
        // Taken between the two sessions, so the newest balance in the copy is 20001.
        var copy = CopyOf(game.Settings.Saves);
        using (var player = game.Login()) player.Ask(Net_testerCommand, "AddCash||2");
        // Put the truncated log of the second write beside the database of the first.
        var log = File.ReadAllBytes(game.Settings.Saves + "-wal");
        // SQLite replays a write-ahead log only up to its last complete commit, so the cut drops
        // the second session's final write.
        File.WriteAllBytes(copy + "-wal", log[..^100]);
        using var after = new TestGame(settings => settings with { Saves = copy });
        using var rest = after.Login();
        Assert.Equal(20001, rest.Balances.Cash);
    }

    [Fact]
    public void A_serialized_player_can_be_loaded_into_another_server()
    {
        string record;
        using (var game = new TestGame())
        {
            game.Login().Ask(Net_upgrade, "1002", "100200");
            record = game.Server.WritePlayer(TestGame.Account);
        }
        using var other = new TestGame();
        // This login takes an id first, so the loaded player is expected as 100002. The cash is
        // 20000 less 200 for the upgrade.
        other.Login("somebody-who-was-here").Dispose();
        other.Server.ReadPlayer(TestGame.Account, record);
        using var player = other.Login();
        Assert.Equal((100002, 19800), (player.Me.PlayerId, player.Balances.Cash));
    }

    [Fact]
    public void Settings_are_read_by_name_and_unknown_names_are_rejected()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """{ "start_cash": 5, "raffle_weights": [1, 2], /* why */ "tester": true }""");
        var settings = ServerSettings.Read(file);
        // The file leaves out the diamonds, so 200 is the default.
        Assert.Equal((5, true, 200), (settings.StartCash, settings.Tester, settings.StartDiamonds));
        File.WriteAllText(file, """{ "start_money": 5 }""");
        Assert.Throws<InvalidDataException>(() => ServerSettings.Read(file));
        File.Delete(file);
    }

    [Fact]
    public void Accounts_are_not_stored_in_plain_text()
    {
        using var game = new TestGame();
        game.Login().Dispose();
        // The pattern also matches the log beside the database, where recent writes may still be.
        foreach (var file in Directory.GetFiles(game.Settings.Files, "players.db*"))
            Assert.DoesNotContain(TestGame.Account, File.ReadAllText(file));
    }

    static string CopyOf(string file)
    {
        var copy = file + ".copy";
        // Recent commits may exist only in the log, so the database alone could be stale.
        foreach (var end in new[] { "", "-wal" }) File.Copy(file + end, copy + end);
        return copy;
    }
}
