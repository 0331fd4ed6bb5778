using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>Today's openings of the free box. Once it has been opened for an ad, only the ad count is reported.</summary>
    internal BoxGift? BoxesOpened() =>
        Day.AdBoxes > 0 ? new AdBoxGift { Now = $"{Server.Now}", Opened = new Dictionary<int, int> { [1] = Day.AdBoxes } }
        : Day.FreeBoxes > 0 ? new FreeBoxGift { Now = $"{Server.Now}", Opened = new Dictionary<int, int> { [1] = Day.FreeBoxes } }
        : null;
}
