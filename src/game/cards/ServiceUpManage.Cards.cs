using Quarnel.Engine;

namespace Quarnel;

// The openers of the card windows.
public sealed partial class ServiceUpManage
{
    /// <inheritdoc cref="BoxReward.Open"/>
    public void BoxRewardCreate(Sprite? box, IReadOnlyList<(Sprite? Icon, string Amount)> rewards, Action? onClosed) =>
        BoxReward.Open(box, rewards, onClosed);
}
