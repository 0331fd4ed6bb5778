using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>A player's current roulette stakes and betting history.</summary>
sealed class RouletteBets
{
    const int HistoryLength = 20;

    /// <summary>Stakes of the running round by cell.</summary>
    public SortedDictionary<int, long> Stakes { get; set; } = [];

    /// <summary>Stakes of earlier rounds, the newest last.</summary>
    public List<RecordBets> Past { get; set; } = [];

    /// <summary>Payouts less stakes since the player sat down.</summary>
    public long Balance { get; set; }

    public long WonEver { get; set; }

    public IReadOnlyDictionary<int, Bets> Records =>
        Stakes.ToDictionary(stake => stake.Key, stake => new Bets { ID = stake.Key, Amount = stake.Value });

    internal OwnStakes OwnStakes => new([.. Records.Values]);

    public void Archive(long round)
    {
        Past.Add(new RecordBets { Period = round, BetsDic = Records });
        if (Past.Count > HistoryLength) Past.RemoveAt(0);
        Stakes.Clear();
    }
}
