using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The people whom the talent market offers to an area.</summary>
sealed class TalentOffer
{
    public List<TalentRecord> People { get; set; } = [];

    /// <summary>When the free refresh comes back; past when it is there.</summary>
    public long RenewAt { get; set; }

    /// <summary>The first people of an area cost less.</summary>
    public bool IsInitialPrice { get; set; }
}
