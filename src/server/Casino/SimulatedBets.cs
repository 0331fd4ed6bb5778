namespace Quarnel.Server;

/// <summary>What the simulated players put on the table during a round, a little after the draw.</summary>
sealed class SimulatedBets(World world)
{
    const int FirstSecond = 30, LastSecond = 65, MostBets = 3;

    static readonly int[] Chips = [10, 100, 1000];

    readonly List<Bet> planned = [];
    readonly List<Bet> placed = [];

    public readonly record struct Bet(int Player, int Cell, long Gold, long At);

    public IReadOnlyList<Bet> Placed => placed;

    /// <summary>Thinks up the bets of a round that began at that time.</summary>
    public void Plan(long begin)
    {
        planned.Clear();
        placed.Clear();
        var last = Math.Min(LastSecond, world.Settings.RoundSeconds - 2);
        for (var player = 0; player < world.Settings.Bots; player++)
            for (var bets = world.Random.Next(1, MostBets + 1); bets > 0; bets--)
                planned.Add(new Bet(
                    player,
                    world.Random.Next(1, RouletteCells.Count + 1),
                    Chips[world.Random.Next(Chips.Length)],
                    begin + world.Random.Next(Math.Min(FirstSecond, last), last + 1)));
    }

    /// <summary>Puts down the bets whose time has come and answers them.</summary>
    public List<Bet> Place()
    {
        var due = planned.FindAll(bet => bet.At <= world.Now);
        planned.RemoveAll(due.Contains);
        placed.AddRange(due);
        return due;
    }
}
