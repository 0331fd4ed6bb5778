using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The talent market's current candidates for an area.</summary>
sealed class TalentOffer
{
    public List<TalentRecord> People { get; set; } = [];

    /// <summary>When the next free refresh becomes available.</summary>
    [StoredTime] public long RenewAt { get; set; }

    /// <summary>Whether the discount for an area's first hire applies.</summary>
    public bool IsInitialPrice { get; set; }
}
