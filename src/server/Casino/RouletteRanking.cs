using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The all-time and daily roulette rankings: the simulated players' winnings, merged with the player's own.</summary>
sealed class RouletteRanking(ServerState server)
{
    const int RankedPlayers = 20;
    const string NoteName = "roulette";

    Totals? totals;

    sealed class Totals
    {
        public long[] Ever { get; set; } = [];
        public long[] Today { get; set; } = [];
        public long Date { get; set; }
    }

    public void AddWinnings(int simulated, long gold)
    {
        var now = CurrentTotals();
        now.Ever[simulated] += gold;
        now.Today[simulated] += gold;
        server.Store.WriteNote(NoteName, now);
    }

    public RouletteRankingRecord AllTime(Player player) => Rank(CurrentTotals().Ever, player, player.Roulette.WonEver);

    public RouletteRankingRecord Daily(Player player) => Rank(CurrentTotals().Today, player, player.Day.RouletteWon);

    Totals CurrentTotals()
    {
        totals ??= server.Store.ReadNote<Totals>(NoteName) ?? new Totals { Ever = Draw(10_000, 500_000) };
        var today = ServerTime.Day(server.Now);
        if (totals.Date == today) return totals;
        totals.Date = today;
        totals.Today = Draw(100, 20_000);
        server.Store.WriteNote(NoteName, totals);
        return totals;
    }

    long[] Draw(int min, int max) => [.. Enumerable.Range(0, RankedPlayers).Select(_ => (long)server.Random.Next(min, max))];

    static RouletteRankingRecord Rank(long[] won, Player player, long own)
    {
        var all = won.Select((gold, number) => new RouletteRankRecord
        {
            Player = SimulatedPlayers.Id(number),
            Name = SimulatedPlayers.Name(number),
            Won = gold,
        });
        var me = new RouletteRankRecord { Player = player.Id, Name = player.Name, Won = own, Head = player.Head };
        var ranked = all.Append(me).OrderByDescending(rank => rank.Won).ToList();
        return new RouletteRankingRecord
        {
            Count = ranked.Count,
            Length = ranked.Count,
            Players = [.. ranked.Select((rank, place) => rank with { Place = place + 1 })],
        };
    }
}
