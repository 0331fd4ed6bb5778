/*
 * Tests the roulette table and the activity map with its income, track rewards and ranking.
 * Roulette rounds last 70 seconds and a game day 720, so the waits are chosen to end just before
 * or after a draw, a game day or the end of the activity. Settings turn off simulated players or
 * rivals where they would disturb the expected numbers. Several tests restart the server or move
 * its clock to see what survives in the save.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class CasinoTests
{
    /// <summary>Together these two cells win on every number but 0.</summary>
    const string Red = "1", Black = "2";

    /// <summary>
    /// Follows one round from the first refused bet to the draw, and then checks that its result
    /// survives a restart.
    /// </summary>
    [Fact]
    public void A_round_takes_stakes_draws_and_pays()
    {
        using var game = new TestGame(settings => settings with { StartGold = 1000, Bots = 0 });
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask(Net_rouletteBets, Red, "10").Refusal);
        var seat = player.Ask(Net_rouletteEnterOrLeave, "0");
        Assert.Equal("RouletteTable*", seat.Messages);
        var table = seat.Get<RouletteTable>().Table;
        Assert.Equal(10, table.LastNumList.Count);
        player.Ask(Net_rouletteBets, Red, "300");
        // The player has 700 gold left, so this stake is also too high for the balance.
        // LimitReached shows that the table's limit is checked first.
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_rouletteBets, Red, $"{Player.MaxGoods / 2}").Refusal);
        var bet = player.Ask(Net_rouletteBets, Black, "300");
        Assert.Equal("Balances OwnStakes* CellStake", bet.Messages);
        Assert.Equal(2, bet.Get<OwnStakes>().Stakes.Count);
        // Two stakes of 300 leave 400 of the 1000 gold, so 401 is one too many.
        Assert.Equal(Refusal.GoldShort, player.Ask(Net_rouletteBets, Red, "401").Refusal);
        Assert.Equal(Refusal.GoldShort, player.Ask(Net_rouletteReBets, "").Refusal);
        Assert.Equal(400, player.Balances.Gold);

        var draw = player.Wait((int)table.Time);
        Assert.Contains("RouletteFinish RouletteTable Balances", draw.Messages);
        // The draw is random, so the expected win depends on it. On 0 both stakes are lost; on
        // another number one of the two cells pays twice its 300.
        var won = draw.Get<RouletteTable>().Table.LastWinNum == 0 ? 0 : 600;
        Assert.Equal(400 + won, player.Balances.Gold);
        Assert.Equal(won, draw.Get<RouletteFinish>().Cells.Sum(cell => cell.Amount));
        // Leaving reports the net result of the visit: 600 - 600 = 0 after a win, or -600 after a
        // 0.
        Assert.Equal(won - 600, player.Ask(Net_rouletteEnterOrLeave, "1").Get<RouletteResult>().Gold);
        var own = player.Ask(Net_rouletteGetRecord, "").Get<RouletteRounds>().OwnStakes.Single();
        Assert.Equal(2, own.BetsDic.Count);

        game.Restart();
        using var again = game.Login();
        // Two rounds pass after the restart, so the old one is found by its period and not by its
        // place in the list.
        again.Wait(140);
        again.Ask(Net_rouletteEnterOrLeave, "0");
        var round = again.Ask(Net_rouletteGetRecord, "").Get<RouletteRounds>().Rounds.Single(round => round.Period == own.Period);
        Assert.Equal(draw.Get<RouletteTable>().Table.LastWinNum, round.WinNum);
    }

    [Fact]
    public void Seated_players_see_each_others_stakes()
    {
        using var game = new TestGame(settings => settings with { StartGold = 20, Bots = 0 });
        using var first = game.Login();
        using var second = game.Login("the-second-player-here");
        first.Ask(Net_rouletteEnterOrLeave, "0");
        second.Ask(Net_rouletteEnterOrLeave, "0");
        first.Ask(Net_rouletteBets, Red, "10");
        Assert.Equal(new CellStake(1, 10), second.Poll().Get<CellStake>());
        second.Ask(Net_rouletteBets, Red, "20");
        // The message tells the cell's total, 10 + 20, and not just the stake added last.
        Assert.Equal(new CellStake(1, 30), first.Poll().Get<CellStake>());
    }

    [Fact]
    public void Joining_just_before_the_draw_is_answered_after_it()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // Moves to the last second of the 70-second round. If 30 seconds of it have passed, this
        // waits 39 and ends at second 69.
        player.Wait((int)(69 - game.Now % 70));
        // Within this second the request gets no answer and the player is not seated yet, so a bet
        // is refused. The table follows with the draw.
        Assert.Equal("", player.Ask(Net_rouletteEnterOrLeave, "0").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_rouletteBets, Red, "10").Refusal);
        Assert.Contains("RouletteTable*", player.Wait(1).Messages);
    }

    [Fact]
    public void Stakes_are_refunded_when_a_restart_interrupts_the_round()
    {
        using var game = new TestGame(settings => settings with { StartGold = 100 });
        // The block ends the connection before the restart, while the round is still undecided.
        using (var player = game.Login())
        {
            player.Ask(Net_rouletteEnterOrLeave, "0");
            player.Ask(Net_rouletteBets, Red, "40");
        }
        game.Restart();
        // Without the refund 60 gold would be left.
        Assert.Equal(100, game.Login().Balances.Gold);
    }

    [Fact]
    public void Simulated_players_bet_and_appear_in_the_rankings()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_rouletteEnterOrLeave, "0");
        // The player does not bet, so a stake seen within two rounds must come from a simulated
        // player.
        Assert.NotNull(player.Wait(140).Find<CellStake>());
        var ranking = player.Ask(Net_rouletteGetRankInfo, "0").Get<WorldRanking>().Ranking;
        // Twenty others and the player, who has staked nothing and is therefore expected in the
        // last place.
        Assert.Equal(21, ranking.WorldDailyRankInfoList.Count);
        Assert.Equal(ranking.WorldDailyRankInfoList.OrderByDescending(rank => rank.Amount), ranking.WorldDailyRankInfoList);
        Assert.Equal(player.Me.PlayerId, ranking.WorldDailyRankInfoList[^1].PlayerID);
    }

    /// <summary>
    /// Goes through a whole activity: opening the map, earning, claiming the track's rewards, and
    /// the payment after the end. The waits build on each other, so changing one moves the later
    /// checks to another phase.
    /// </summary>
    [Fact]
    public void The_activity_map_earns_while_it_is_open_and_top_ranks_are_paid()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask(Net_activityUnlockScene, "2").Refusal);
        var open = player.Ask(Net_activityUnlockScene, "1");
        Assert.Equal("activity:MapChanged PlayerValue GameValue*", open.Messages);
        Assert.Equal((102, 1), (open.Get<MapChanged>().Map.Id, open.Get<MapChanged>().Map.Activity));
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_activityGetTaskAward, "1", "2").Refusal);
        // Lets the casino earn, so that the track's second reward, refused above, can be claimed
        // after booking and upgrading.
        player.Wait(30);
        Assert.Equal("activity:Booked* Balances", player.Ask(Net_activityIncome, "1", $"{ChipRoom}").Messages);
        var upgrade = player.Ask(Net_activityUpgradeItem, "2", "1", $"{ChipRoom}", "10200100");
        Assert.Equal("activity:ItemChanged Balances*", upgrade.Messages);
        Assert.Equal("Balances ActivityPoints*", player.Ask(Net_activityGetTaskAward, "1", "2").Messages);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_activityGetTaskAward, "1", "2").Refusal);
        Assert.Equal("CardItemsChanged GotCards* ActivityPoints", player.Ask(Net_activityGetTaskAward, "1", "3").Messages);
        Assert.Equal("Balances GiftChanged ActivityPoints*", player.Ask(Net_activityGetTaskAward, "1", "4").Messages);

        // Sets a high income, which makes the player first, and a filled reserve, whose payment
        // can be told apart because the gold is set to 0.
        game.WithPlayer(me =>
        {
            me.Gold = 0;
            me.Venue.ReservedGold = 900;
            me.Venue.ActivityIncome = 1_000_000;
        });
        Assert.Equal("1", player.Ask(Net_activityReqRankData, "1").Get<ActivityRanking>().Own.Rank);
        player.Wait(3600);
        // The activity's hour is over by now, but income from before its end can still be booked.
        // A minute later nothing is left and the answer is empty.
        Assert.Equal("activity:Booked* Balances", player.Ask(Net_activityIncome, "1", $"{ChipRoom}").Messages);
        player.Wait(60);
        Assert.Equal("", player.Ask(Net_activityIncome, "1", $"{ChipRoom}").Messages);
        Assert.Contains("NewMail Balances", player.Wait(1800).Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_activityGetTaskAward, "1", "2").Refusal);
        // The diamonds are the 200 from the start, 5 from the track and 100 for the first rank.
        // The 900 gold comes from the reserve.
        Assert.Equal((200 + 5 + 100, 900), (player.Balances.Diamonds, player.Balances.Gold));

        // In a save of an earlier build, only the rank prize is paid.
        game.WithPlayer(me =>
        {
            me.Venue.IsRankPaid = true;
            me.Venue.IsSettled = false;
            me.Venue.ReservedGold = 50;
        });
        player.Wait(1);
        Assert.Equal((200 + 5 + 100, 950), (player.Balances.Diamonds, player.Balances.Gold));
        player.Ask(Net_changeMap, "1");
        Assert.Equal(Refusal.Locked, player.Ask(Net_changeMap, "102").Refusal);
    }

    /// <summary>
    /// Four ways of passing the end must give the same result: leaving from the casino, leaving
    /// after going home, staying connected at home, and a clock that jumps while the player is
    /// connected.
    /// </summary>
    [Theory]
    [InlineData(false, "leaves")]
    [InlineData(true, "leaves")]
    [InlineData(true, "stays")]
    [InlineData(false, "sleeps")]
    public void The_time_between_the_last_visit_and_the_end_of_the_activity_counts(bool goesHome, string then)
    {
        using var game = new TestGame();
        var player = game.Login();
        player.Ask(Net_SaveToturial, "12", "13");
        player.Ask(Net_activityUnlockScene, "1");
        if (goesHome) player.Ask(Net_changeMap, "1");
        if (then == "leaves")
        {
            player.Dispose();
            game.Clock.Pass(2 * 3600);
            player = game.Login();
        }
        if (then == "sleeps") game.Clock.Jump(2 * 3600);
        // Where the time has already passed, one second gives the server a chance to settle. The
        // player who stays waits out the two hours here.
        player.Wait(then == "stays" ? 2 * 3600 : 1);

        // The activity was open for another hour, which is five game days.
        var (earned, daily) = game.WithPlayer(me => (me.GetVenue(102).ActivityIncome, me.GetVenue(102).DailyIncome));
        // One hour is 3600 / 720 = 5 game days. Two hours passed, so earning past the end would
        // give 10.
        Assert.Equal(5 * daily, earned);
        Assert.Equal(1, player.Me.CurrentMap);
        // The prize for the rank, and the track's rewards that the absence has reached: diamonds, a box and a manager.
        Assert.Equal((200 + 100 + 5, 2), game.WithPlayer(me => (me.Diamonds, me.Managers.Single())));
        player.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Players_who_are_away_stay_in_the_ranking_and_keep_earning(bool restarts)
    {
        const string Other = "the-second-player-here";
        // Without rivals the other player is alone in the ranking, because this one does not open
        // the activity.
        using var game = new TestGame(settings => settings with { Rivals = 0 });
        using (var other = game.Login(Other))
        {
            other.Ask(Net_SaveToturial, "12", "13");
            other.Ask(Net_activityUnlockScene, "1");
        }
        // After the restart the other player has not logged in again, so the server must rank and
        // advance them from the save.
        if (restarts) game.Restart();
        using var player = game.Login();
        // Each wait is one game day, so the income must grow by exactly one daily income between
        // the two readings.
        player.Wait(720);
        var before = Income();
        player.Wait(720);

        Assert.Equal(game.Server.WithPlayer(Other, other => other.GetVenue(102).DailyIncome), Income() - before);

        player.Wait(2 * 3600);
        Assert.Equal(200 + 100 + 5, game.Server.WithPlayer(Other, other => other.Diamonds));

        // Reads the income as another player sees it. It fails if the absent player is missing
        // from the ranking or somebody else is in it.
        long Income()
        {
            var ranking = player.Ask(Net_activityReqRankData, "1").Get<ActivityRanking>().Ranking;
            return long.Parse(Assert.Single(ranking.Players).Income);
        }
    }

    [Fact]
    public void Ranks_are_final_only_after_every_income_is_booked()
    {
        const string Other = "the-second-player-here";
        using var game = new TestGame(settings => settings with { Rivals = 0 });
        using var player = game.Login();
        using var other = game.Login(Other);
        player.Ask(Net_activityUnlockScene, "1");
        other.Ask(Net_activityUnlockScene, "1");
        // Both casinos earn the same, so this lead of 1 decides the ranking. If ranks were fixed
        // while one player's income was still open, the order could turn around.
        game.Server.WithPlayer(Other, me => me.Venue.ActivityIncome = 1);

        // Both stay connected, but neither requests the income of the casino's areas.
        for (var minute = 0; minute < 120; minute++)
        {
            player.Wait(60);
            other.Poll();
        }

        // The player comes second and gets 10, the other comes first and gets 100. Both also get 5
        // from the track.
        Assert.Equal((200 + 10 + 5, 200 + 100 + 5), (player.Balances.Diamonds, other.Balances.Diamonds));
    }

    [Fact]
    public void The_casino_forgets_that_the_clock_was_a_year_ahead()
    {
        const int Year = 365 * 24 * 3600;
        using var game = new TestGame();
        // The rounds and the activity are saved with times a year ahead. After the jump back, the
        // restart has to load them with a clock that is far behind.
        game.Clock.Jump(Year);
        using (var player = game.Login())
        {
            player.Ask(Net_rouletteEnterOrLeave, "0");
            player.Wait(140);
            player.Ask(Net_activityUnlockScene, "1");
        }
        game.Clock.Jump(-Year);
        game.Restart();
        using var again = game.Login();
        again.Ask(Net_rouletteEnterOrLeave, "0");
        var rounds = again.Ask(Net_rouletteGetRecord, "").Get<RouletteRounds>().Rounds;
        // The running round has the period Now / 70, so the last finished one is one less. A round
        // kept from the year ahead would be far above that.
        Assert.All(rounds, round => Assert.InRange(round.Period, 0, game.Now / 70 - 1));
        Assert.Equal(102, again.Me.CurrentMap);
        // The activity map opened in the future must still be the current one and earn at the
        // present time.
        Assert.True(game.WithPlayer(me => me.Venue.IsEarning));
    }
}
