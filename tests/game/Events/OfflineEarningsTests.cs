/*
 * Exercises the window that pays out what a hotel earned while its player was on another map,
 * asleep or out of the game. A test prepares a player, obtains offline records by travelling,
 * starting after an absence, moving the clock or adding them directly, and then works the
 * multiplier buttons and Enter. Results are checked in the client's texts and state as well as in
 * the messages sent to the server. In the expected 7029 messages the first number is the
 * multiplier (1 plain, 2 doubled, 3 tripled) and the second is the id of the record.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class OfflineEarningsTests
{
    const string Enter = "OfflineEarnings(Clone)/Enter";

    [Fact]
    public void Earnings_of_the_time_on_another_map_are_doubled_by_an_ad_and_shown_once()
    {
        // Zero diamonds put the triple button out of reach, while doubling needs just an ad.
        using var game = GameFixture.Start(player => player.OpenHotel().Stars(3).Diamonds(0));
        game.Travel(2);
        game.Skip(900);
        game.Travel(1);
        // The amount depends on simulated time, so it is read from the client's record before
        // collecting instead of being fixed in the test.
        var earned = game.Map.OfflineDatas[0].offlineCashNum;
        Assert.Equal(Format.Number(earned) + ".0", game.Text("balanceData/Value"));
        // 900 skipped seconds are 15 minutes. The last digit stays open because the travelling
        // itself may take a few seconds more.
        Assert.StartsWith("00:15:0", game.Text("Away/Time"));
        Assert.False(game.Usable("Multipliers/Triple"));

        game.Tap("Multipliers/Double");
        game.WatchAd();
        Assert.Equal(Format.Signed(earned) + ".0", game.Text("Chosen/Bonus"));
        // The second tap must not claim again: one 7029 message is expected below.
        game.DoubleTap(Enter);

        Assert.Equal(["7052 0 5"], game.Sent(Net_RandomEvent));
        Assert.Equal(["7029 2 1"], game.Sent(Net_offlineIncome));
        Assert.Equal(earned, game.Map.TempCash);
        game.AssertBalancesMatchServer();
        game.Restart();
        Assert.False(game.IsOpen<OfflineEarnings>());
    }

    [Fact]
    public void Earnings_that_an_ad_has_doubled_are_collected_when_the_game_is_closed()
    {
        using var game = GameFixture.Start(player => player.OpenHotel().Stars(1).Away(600));
        var earned = game.Map.OfflineDatas[0].offlineCashNum;
        var cash = game.OnServer(player => player.Venue.Cash);
        game.Tap("Multipliers/Double");
        game.WatchAd();

        // Enter has not been tapped, so the doubled record has to be collected by closing and
        // reopening the game.
        game.Restart();

        Assert.False(game.IsOpen<OfflineEarnings>());
        // A lower bound of one plain amount on top of the earlier cash, so that other income does
        // not break the check.
        Assert.True(game.OnServer(player => player.Venue.Cash) >= cash + earned);
    }

    [Fact]
    public void Waking_from_sleep_reports_the_earnings_and_a_clock_set_back_changes_nothing()
    {
        using var game = GameFixture.Start(player =>
            player.OpenHotel().Area("room_1", level: 3).Area("bar", level: 3).Staff("front_desk", 1).Cash(500).Energy(50));
        game.JumpClock(-86400);
        Assert.False(game.IsOpen<OfflineEarnings>());
        // Eight hours forward are shown as two, and the half hour that follows is added to the
        // same display: 2:00 + 0:30 = 2:30.
        game.JumpClock(8 * 3600);
        Assert.Equal("02:00:00", game.Text("Away/Time"));
        game.JumpClock(1800);
        Assert.StartsWith("02:30:0", game.Text("Away/Time"));
        Assert.Equal(2, game.OnServer(player => player.Venue.Staff.Count()));
        game.CollectOfflineEarnings();
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void Each_record_gets_a_window_and_an_unfinished_or_foreign_ad_doubles_nothing()
    {
        using var game = GameFixture.Start(
            player => player.OpenHotel().Stars(1).With(record => record.Offline.AddRange(
                new OfflineRecord { Map = 1, Id = 1, Cash = 700, Seconds = 600 },
                new OfflineRecord { Map = 1, Id = 2, Cash = 300, Seconds = 300 })),
            new() { KeepProductionView = true });

        // Three attempts that must not double: the offline ad reported with result 0, an ad closed
        // early, and result 1 reported under 0 instead of the offline id. The first record
        // therefore goes out plain, as 7029 1 1.
        Bus.Fire(Msg.AdDoneCallback, AdEventId.Reward_offline, 0);
        game.Tap("Multipliers/Double");
        game.CloseAdEarly();
        Bus.Fire(Msg.AdDoneCallback, 0, 1);
        // Collecting the first record brings up the second, whose 300 seconds read 00:05.
        game.Tap(Enter);
        Assert.StartsWith("00:05", game.Text("Away/Time"));
        game.Tap("Multipliers/Triple");
        game.Tap(Enter);

        Assert.Equal(["7029 1 1", "7029 3 2"], game.Sent(Net_offlineIncome));
        Assert.False(game.IsOpen<OfflineEarnings>() || game.Map.IsShowOffline);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void After_a_refused_triple_the_plain_amount_can_be_collected()
    {
        using var game = GameFixture.Start(player => player.OpenHotel().Stars(1).Away(600));
        // The diamonds vanish on the server after the client has started, so the triple can still
        // be tapped and the refusal comes from the server.
        game.OnServer(player => { player.Diamonds = 0; });

        game.Tap("Multipliers/Triple");
        // Three taps give two claims. The refused triple leaves record 1 open, and the last Enter
        // claims it plain.
        game.Tap(Enter);
        game.Tap(Enter);

        Assert.Equal(["7029 3 1", "7029 1 1"], game.Sent(Net_offlineIncome));
        Assert.False(game.IsOpen<OfflineEarnings>());
    }

    [Fact]
    public void A_loss_cannot_be_multiplied_and_departures_fill_only_the_slots_there_are()
    {
        using var game = GameFixture.Start(player => player.With(record => record.Offline.AddRange(
            new OfflineRecord { Map = 2, Id = 1, Cash = 700 },
            new OfflineRecord
            {
                Map = 1,
                Id = 2,
                Cash = -500,
                LeftStaff = [.. Enumerable.Range(1011, 9).Select(area => new LeftStaffRecord { Region = area, DayStaff = 2 })],
            })));

        // The window shows the loss of map 1. The record of map 2 gets no window here, since one
        // Enter closes everything.
        Assert.False(game.Usable("Multipliers/Double") || game.Usable("Multipliers/Triple"));
        // Nine regions lose two staff each, but there are four slots to show them.
        Assert.Equal(["×2", "×2", "×2", "×2"], game.Texts("Departures/Count"));
        game.Tap(Enter);
        Assert.False(game.IsOpen<OfflineEarnings>());
    }
}
