namespace Quarnel.Server;

/// <summary>Cash that the player lacks for something, as the server reckoned it when asked.</summary>
sealed record Quote(string For, long Cash);

sealed partial class Venue
{
    /// <summary>The reward that a sponsor has offered; 0 when there is none.</summary>
    public long SponsorReward { get; set; }

    /// <summary>What the map earns in a game day.</summary>
    internal long DailyIncome => World.Economy.Income(Areas, Player);

    /// <summary>Doubles the income for so long from now; a longer time that already runs stays.</summary>
    internal void StartBuff(int buff, int seconds)
    {
        Buff = buff;
        BuffEnd = Math.Max(BuffEnd, World.Now + seconds);
    }

    internal Rules.GameValue BuffChanged() => new(Id, "buf", Rules.WireJson.Write(BuffRecord()));
}

sealed partial class Player
{
    public Quote? Quote { get; set; }

    /// <summary>When each kind of event was last paid for, so that a double tap costs once.</summary>
    public SortedDictionary<int, long> EventsPaid { get; set; } = [];
}
