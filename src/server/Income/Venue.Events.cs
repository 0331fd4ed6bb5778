using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>The reward that a sponsor has offered; 0 when there is none.</summary>
    public long SponsorReward { get; set; }

    /// <summary>The map's income per game day.</summary>
    internal long DailyIncome => Server.Economy.Income(Areas, Player);

    /// <summary>Doubles the income for the given time from now. Never shortens a running buff.</summary>
    internal void StartBuff(int buff, int seconds)
    {
        Buff = buff;
        BuffEnd = Math.Max(BuffEnd, Server.Now + seconds);
    }

    internal GameValue BuffChanged() => new(Id, "buf", WireJson.Write(BuffRecord()));
}
