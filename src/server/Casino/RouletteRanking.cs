using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What the simulated players of the roulette have won, ever and today. The player stands among them.</summary>
sealed class RouletteRanking(World world)
{
    const int Ranked = 20;
    const string Note = "roulette";

    Totals? totals;

    sealed class Totals
    {
        public long[] Ever { get; set; } = [];
        public long[] Today { get; set; } = [];
        public long Date { get; set; }
    }

    public void Won(int simulated, long gold)
    {
        var now = Now();
        now.Ever[simulated] += gold;
        now.Today[simulated] += gold;
        world.Store.WriteNote(Note, now);
    }

    public RouletteRankingRecord World(Player player) => Rank(Now().Ever, player, player.Roulette.WonEver);

    public RouletteRankingRecord Daily(Player player) => Rank(Now().Today, player, player.Day.RouletteWon);

    Totals Now()
    {
        totals ??= world.Store.ReadNote<Totals>(Note) ?? new Totals { Ever = Draw(10_000, 500_000) };
        var today = ServerTime.Day(world.Now);
        if (totals.Date == today) return totals;
        totals.Date = today;
        totals.Today = Draw(100, 20_000);
        world.Store.WriteNote(Note, totals);
        return totals;
    }

    long[] Draw(int least, int most) => [.. Enumerable.Range(0, Ranked).Select(_ => (long)world.Random.Next(least, most))];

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
