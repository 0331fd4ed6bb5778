/*
 * Ranks one player among 20 simulated ones by roulette winnings. The simulated totals live in a
 * stored note, cached in totals, and a simulated player's number is the index into both arrays.
 * CurrentTotals loads or creates them and draws new daily figures when the day changes. The
 * player's own winnings are merged in for display and not stored here.
 */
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
        // Fetched first, so that a change of day replaces Today before the gold is added;
        // otherwise the new figures would wipe it out.
        var now = CurrentTotals();
        now.Ever[simulated] += gold;
        now.Today[simulated] += gold;
        server.Store.WriteNote(NoteName, now);
    }

    public WorldDailyRank AllTime(Player player) => Rank(CurrentTotals().Ever, player, player.Roulette.WonEver);

    public WorldDailyRank Daily(Player player) => Rank(CurrentTotals().Today, player, player.Day.RouletteWon);

    Totals CurrentTotals()
    {
        // A new object has Date 0, which is not today, so the code below fills Today as well.
        totals ??= server.Store.ReadNote<Totals>(NoteName) ?? new Totals { Ever = Draw(10_000, 500_000) };
        var today = ServerTime.Day(server.Now);
        if (totals.Date == today) return totals;
        totals.Date = today;
        totals.Today = Draw(100, 20_000);
        server.Store.WriteNote(NoteName, totals);
        return totals;
    }

    long[] Draw(int min, int max) => [.. Enumerable.Range(0, RankedPlayers).Select(_ => (long)server.Random.Next(min, max))];

    static WorldDailyRank Rank(long[] won, Player player, long own)
    {
        var all = won.Select((gold, number) => new WorldDailyRankInfo
        {
            PlayerID = SimulatedPlayers.Id(number),
            PlayerName = SimulatedPlayers.Name(number),
            Amount = gold,
        });
        var me = new WorldDailyRankInfo { PlayerID = player.Id, PlayerName = player.Name, Amount = own, Head = player.Head };
        // The sort is stable and the player comes last in its input, so on equal amounts the
        // simulated player ranks higher.
        var ranked = all.Append(me).OrderByDescending(rank => rank.Amount).ToList();
        return new WorldDailyRank
        {
            Count = ranked.Count,
            Length = ranked.Count,
            WorldDailyRankInfoList = [.. ranked.Select((rank, place) => rank with { Rank = place + 1 })],
        };
    }
}
