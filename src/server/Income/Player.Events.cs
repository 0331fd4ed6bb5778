using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    public Quote? Quote { get; set; }

    public OpenMiniGame? MiniGame { get; set; }

    /// <summary>When the animals can be fed for an ad again.</summary>
    [StoredTime] public long AdFeedingAt { get; set; }
}
