using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The bets of the simulated players, spread over the later part of a round.</summary>
sealed class SimulatedBets(ServerState server)
{
    const int FirstSecond = 30, LastSecond = 65, MaxBets = 3;

    static readonly int[] Chips = [10, 100, 1000];

    readonly List<Bet> planned = [];
    readonly List<Bet> placed = [];

    public readonly record struct Bet(int Player, int Cell, long Gold, long At);

    public IReadOnlyList<Bet> Placed => placed;

    /// <summary>Generates the bets for the round that started at the given time.</summary>
    public void Plan(long begin)
    {
        planned.Clear();
        placed.Clear();
        var last = Math.Min(LastSecond, server.Settings.RoundSeconds - 2);
        for (var player = 0; player < server.Settings.Bots; player++)
            for (var bets = server.Random.Next(1, MaxBets + 1); bets > 0; bets--)
                planned.Add(new Bet(
                    player,
                    server.Random.Next(1, RouletteCells.Count + 1),
                    Chips[server.Random.Next(Chips.Length)],
                    begin + server.Random.Next(Math.Min(FirstSecond, last), last + 1)));
    }

    /// <summary>Places and returns the bets that are due.</summary>
    public List<Bet> Place()
    {
        var due = planned.FindAll(bet => bet.At <= server.Now);
        planned.RemoveAll(due.Contains);
        placed.AddRange(due);
        return due;
    }
}
