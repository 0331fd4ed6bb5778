using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What a player has on the roulette table, and what became of it before.</summary>
sealed class RouletteBets
{
    const int Remembered = 20;

    /// <summary>Stakes of the running round by cell.</summary>
    public SortedDictionary<int, long> Stakes { get; set; } = [];

    /// <summary>Stakes of earlier rounds, the newest last.</summary>
    public List<RouletteStakesRecord> Past { get; set; } = [];

    /// <summary>Payouts less stakes since the player sat down.</summary>
    public long Balance { get; set; }

    public long WonEver { get; set; }

    public IReadOnlyDictionary<int, StakeRecord> Records =>
        Stakes.ToDictionary(stake => stake.Key, stake => new StakeRecord { Cell = stake.Key, Gold = stake.Value });

    public void Remember(long round)
    {
        Past.Add(new RouletteStakesRecord { Round = round, Stakes = Records });
        if (Past.Count > Remembered) Past.RemoveAt(0);
        Stakes.Clear();
    }
}

sealed partial class Player
{
    public RouletteBets Roulette { get; set; } = new();

    /// <summary>Gives back stakes whose round the server has forgotten because it was restarted.</summary>
    void ReturnStakes()
    {
        Gold = Math.Min(MostGoods, Gold + Roulette.Stakes.Values.Sum());
        Roulette.Stakes.Clear();
    }
}
