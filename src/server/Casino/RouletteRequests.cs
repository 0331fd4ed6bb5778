/*
 * Handles the requests of the roulette table and passes them to one shared RouletteGame, which
 * PassTime drives every second. Single and repeated bets both go through Place, which checks,
 * charges and books them. The other requests seat players, let them leave, or show rankings and
 * history.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed class RouletteRequests(ServerState server)
{
    const long MaxPayout = Player.MaxGoods;

    readonly RouletteGame game = new(server);

    [EverySecond]
    void PassTime() => game.Update();

    /// <summary>Just before a draw, the reply is deferred until the draw is over.</summary>
    [Request(Net_rouletteEnterOrLeave, "0")]
    Answer? Sit(Player player) => game.Sit(player) is { } table
        ? [table, player.Roulette.Stakes.Count > 0 ? player.Roulette.OwnStakes : null]
        : null;

    [Request(Net_rouletteEnterOrLeave, "1")]
    Answer Leave(Player player)
    {
        // Leaving does not withdraw stakes: they are still played at the draw, and the reported
        // balance has them already deducted.
        game.Leave(player);
        return [new RouletteResult(player.Roulette.Balance)];
    }

    [Request(Net_rouletteBets, "cell gold")]
    Answer Bet(Player player, [Row("Roulette")] RowData cell, long gold)
    {
        if (gold == 0) throw Refuse.BadRequest;
        return Place(player, new Dictionary<int, long> { [cell.Int("id")] = gold });
    }

    /// <summary>Doubles the player's current stakes.</summary>
    [Request(Net_rouletteReBets, "_")]
    Answer BetAgain(Player player) => Place(player, new Dictionary<int, long>(player.Roulette.Stakes));

    [Request(Net_rouletteGetRankInfo, "0")]
    Answer ShowWorldRanking(Player player) => [new WorldRanking(game.Ranking.AllTime(player))];

    [Request(Net_rouletteGetRankInfo, "1")]
    Answer ShowDailyRanking(Player player) => [new DailyRanking(game.Ranking.Daily(player))];

    [Request(Net_rouletteGetRankInfo, "2")]
    Answer ShowLastWinners(Player player) => [new PreviousRound(game.WinnersFor(player))];

    [Request(Net_rouletteGetRecord, "_")]
    Answer ShowRounds(Player player) => [new RouletteRounds(game.Rounds, player.Roulette.Past)];

    Answer Place(Player player, Dictionary<int, long> stakes)
    {
        // Runs a draw that is due, so that new stakes cannot land in the finished round.
        game.Update();
        if (!game.IsSeated(player) || !game.IsOpen) throw Refuse.NotReady;
        // Checks all cells before any gold is taken. Dividing the limit avoids multiplying a large
        // stake: at a multiple of 2, a cell may hold half of MaxPayout.
        foreach (var (cell, gold) in stakes)
            if (player.Roulette.Stakes.GetValueOrDefault(cell) + gold > MaxPayout / Math.Max(1, game.Multiple(cell)))
                throw Refuse.LimitReached;
        player.Venue.Pay(new Bundle { Gold = stakes.Values.Sum() });
        // The stakes must not be the player's own dictionary, which Bet changes during this loop;
        // hence the copy in BetAgain.
        foreach (var (cell, gold) in stakes) game.Bet(player, cell, gold);
        return
        [
            player.Venue.Balances(),
            Answer.Primary(player.Roulette.OwnStakes),
            .. stakes.Keys.Select(game.Total),
        ];
    }
}
