/*
 * Checks that play goes on while the player database cannot be written, and that progress is saved
 * once it can. A second connection to the same file causes the failures, either by holding an
 * exclusive transaction or by a trigger that makes updates fail. The tests then look at the log,
 * the notices sent to the player, and the diamonds found after a restart.
 */
using System.Diagnostics;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public sealed class SaveFailureTests : IDisposable
{
    readonly List<string> log = [];
    readonly TestGame game;

    /// <summary>Another program that has the player database open.</summary>
    readonly Database other;

    public SaveFailureTests()
    {
        game = new TestGame(settings => settings with { TestStore = true }, log: log.Add);
        other = new Database(game.Settings.Saves);
    }

    public void Dispose()
    {
        other.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_foreign_lock_stalls_neither_requests_nor_new_players()
    {
        using var player = game.Login();
        player.Ask(Net_GetEveryDataTask, "0");
        Lock();
        // Measures real time. The waits below move only the game's clock, by 350 seconds in all,
        // so a save that blocked on the lock would show here.
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < 10; i++) player.Wait(35);
        using var second = game.Login("the-second-player-here");
        using var third = game.Login("the-third-player-is-here");
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 5);
        // New players get consecutive ids even though the database is locked.
        Assert.Equal((100002, 100003), (second.Me.PlayerId, third.Me.PlayerId));
        Assert.StartsWith("Saving failed", Assert.Single(log));
    }

    [Fact]
    public void The_player_is_warned_once_of_a_lasting_failure_and_told_when_it_ends()
    {
        using var player = game.Login();
        Lock();
        // A failure is not reported at 30 seconds but is by 35, and it is not repeated in the
        // following minute.
        Assert.Null(player.Wait(30).Find<SaveNotice>());
        Assert.Equal(SaveNotice.Failing, player.Wait(5).Get<SaveNotice>().Kind);
        Assert.Null(player.Wait(60).Find<SaveNotice>());
        Unlock();
        Assert.Equal(SaveNotice.Recovered, player.Wait(1).Get<SaveNotice>().Kind);
    }

    [Fact]
    public void A_save_that_fails_at_disconnect_is_logged_and_retried_however_long_it_takes()
    {
        using (var player = game.Login())
        {
            player.Ask(Net_testerCommand, "AddDiamond||7");
            // Unlike a lock, the trigger leaves the file readable and fails only updates. The
            // client closes right after it, so the save at disconnect is the one that fails.
            other.Execute("CREATE TRIGGER full BEFORE UPDATE ON players BEGIN SELECT RAISE(FAIL, 'disk full'); END");
        }
        Assert.Contains("disk full", Assert.Single(log));
        game.Clock.Pass(3600);
        other.Execute("DROP TRIGGER full");
        other.Dispose();
        // One second after the obstacle is gone the retry must have written the 7 diamonds,
        // because the crash follows at once.
        game.Clock.Pass(1);
        game.Crash();
        Assert.Equal(207, game.Login().Me.Diamonds);
    }

    [Fact]
    public void A_receipt_counts_once_even_while_it_cannot_be_saved()
    {
        string[] purchase = [Net_receipt, "app", "pack_1", "test-pack_1-12345678"];
        using var player = game.Login();
        Lock();
        player.Ask(purchase);
        player.Ask(purchase);
        Assert.Equal(700, player.Balances.Diamonds);
        Unlock();
        game.Restart();
        using var again = game.Login();
        again.Ask(purchase);
        Assert.Equal(700, again.Balances.Diamonds);
    }

    [Fact]
    public async Task Shutdown_waits_for_a_short_lock()
    {
        game.Login().Ask(Net_testerCommand, "AddDiamond||7");
        Lock();
        var shutdown = Task.Run(game.Server.Dispose, TestContext.Current.CancellationToken);
        // Unlocks only after a failure has been logged, so the shutdown has met the lock at least
        // once.
        Assert.True(SpinWait.SpinUntil(() => log.Count > 0, 10_000));
        Unlock();
        await shutdown;
        Assert.False(game.Server.HasLostProgress);
        game.Restart();
        Assert.Equal(207, game.Login().Me.Diamonds);
    }

    [Fact]
    public void Shutdown_reports_a_save_that_keeps_failing()
    {
        game.Login();
        Lock();
        Assert.False(game.Server.TrySave());
        game.Server.Dispose();
        Assert.True(game.Server.HasLostProgress);
        Assert.Contains("at shutdown", log[^1]);
    }

    /// <summary>
    /// An SQLite transaction that keeps other connections from writing until Unlock rolls it back.
    /// </summary>
    void Lock() => other.Execute("BEGIN EXCLUSIVE");

    void Unlock() => other.Execute("ROLLBACK");
}
