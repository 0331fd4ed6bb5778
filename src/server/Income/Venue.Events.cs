using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>What the present sponsor has offered; 0 when there is no offer.</summary>
    public long SponsorReward { get; set; }

    /// <summary>The map's income per game day.</summary>
    internal long DailyIncome => Server.Economy.Income(Areas, Player);

    /// <summary>Doubles the income for this time, after what is left of the running buff.</summary>
    internal void StartBuff(int buff, int seconds)
    {
        Buff = buff;
        BuffEnd = Math.Max(BuffEnd, Server.Now) + seconds;
    }

    internal GameValue BuffChanged() => new(Id, "buf", WireJson.Write(BuffRecord()));
}
