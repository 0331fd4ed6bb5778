using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>Drops a tap that follows the last accepted one too closely. The tutorial's taps always pass.</summary>
public sealed class TapCooldown
{
    const float unlockCdTime = 0.1f;

    double readyAt;

    public bool IsKeyDownUpButton()
    {
        var now = World.Current.Time.RealNow;
        if (now < readyAt) return TutorialManager.IsTutorial;
        readyAt = now + unlockCdTime;
        return true;
    }
}
