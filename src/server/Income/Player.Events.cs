namespace Quarnel.Server;

sealed partial class Player
{
    public Quote? Quote { get; set; }

    /// <summary>When each kind of event was last paid for, so that a double tap costs once.</summary>
    public SortedDictionary<int, long> EventsPaid { get; set; } = [];

    public OpenMiniGame? MiniGame { get; set; }

    /// <summary>When the animals can be fed for an ad again.</summary>
    public long AdFeedingAt { get; set; }
}
