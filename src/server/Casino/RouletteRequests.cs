using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed class RouletteRequests(World world)
{
    const long MostPayout = Player.MostGoods;

    readonly RouletteGame game = new(world);

    [EverySecond]
    void PassTime() => game.Pass();

    /// <summary>Right before a draw the answer comes after it.</summary>
    [Request(Net_rouletteEnterOrLeave, "0")]
    Answer? Sit(Player player) => game.Sit(player) is { } table ? [table] : null;

    [Request(Net_rouletteEnterOrLeave, "1")]
    Answer Leave(Player player)
    {
        game.Leave(player);
        return [new RouletteResult(player.Roulette.Balance)];
    }

    [Request(Net_rouletteBets, "cell gold")]
    Answer Bet(Player player, [Row("Roulette")] RowData cell, long gold)
    {
        if (gold == 0) throw Refuse.BadRequest;
        return Place(player, new Dictionary<int, long> { [cell.Int("id")] = gold });
    }

    /// <summary>Doubles what the player has on the table.</summary>
    [Request(Net_rouletteReBets, "_")]
    Answer BetAgain(Player player) => Place(player, new Dictionary<int, long>(player.Roulette.Stakes));

    [Request(Net_rouletteGetRankInfo, "0")]
    Answer ShowWorldRanking(Player player) => [new WorldRanking(game.Ranking.World(player))];

    [Request(Net_rouletteGetRankInfo, "1")]
    Answer ShowDailyRanking(Player player) => [new DailyRanking(game.Ranking.Daily(player))];

    [Request(Net_rouletteGetRankInfo, "2")]
    Answer ShowLastWinners(Player player) => [new PreviousRound(game.WinnersFor(player))];

    [Request(Net_rouletteGetRecord, "_")]
    Answer ShowRounds(Player player) => [new RouletteRounds(game.Rounds, player.Roulette.Past)];

    Answer Place(Player player, Dictionary<int, long> stakes)
    {
        game.Pass();
        if (!game.IsSeated(player) || !game.IsOpen) throw Refuse.NotReady;
        foreach (var (cell, gold) in stakes)
            if (player.Roulette.Stakes.GetValueOrDefault(cell) + gold > MostPayout / Math.Max(1, game.Multiple(cell)))
                throw Refuse.LimitReached;
        player.Venue.Pay(new Bundle { Gold = stakes.Values.Sum() });
        foreach (var (cell, gold) in stakes) game.Bet(player, cell, gold);
        return
        [
            player.Venue.Balances(),
            Answer.Naming(new OwnStakes([.. player.Roulette.Records.Values])),
            .. stakes.Keys.Select(game.Total),
        ];
    }
}
