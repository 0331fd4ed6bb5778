using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The newcomer gift's contents and the time at which its window was first opened.</summary>
    public NewcomerGift? Gift { get; set; }

    public bool IsGiftClaimed { get; set; }

    /// <summary>When the advertiser last paid its award.</summary>
    [StoredTime] public long AdvertiserPaidAt { get; set; }

    /// <summary>Positions of the tutorial rewards that were claimed.</summary>
    public List<int> TutorialRewards { get; set; } = [];

    internal PlayerValue TutorialRewardsChanged() =>
        new(PlayerValue.TutorialRewards, TutorialRewards.Sum(position => 1L << position));

    internal long GiftEnd => IsGiftClaimed ? -1 : Gift == null ? 0 : Gift.Start + (long)Server.Cost(CostRow.NewcomerGiftSeconds);
}
