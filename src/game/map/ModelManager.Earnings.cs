using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>Notifies the player when the map's earnings rise.</summary>
public sealed partial class ModelManager
{
    /// <summary>Whether earnings are being watched. The notification sets this again when it has finished.</summary>
    public bool StartChangeEarnings { get; set; }

    /// <summary>The earnings at the last check.</summary>
    public float nowEarnings { get; private set; }

    /// <summary>The parent of the windows above the HUD.</summary>
    public SceneObject? functionInterface { get; private set; }

    static float Earnings => (float)Map.NetIncome;

    void WatchEarnings()
    {
        // Otherwise the rises of the whole tutorial would be announced at its end, over the welcome gift.
        if (Player.IsForceTutorial) nowEarnings = Earnings;
        if (!StartChangeEarnings || TutorialManager.IsTutorial) return;
        var (before, now) = (nowEarnings, Earnings);
        nowEarnings = now;
        if (now <= before || Templates.Create<EarningsChange>(null, functionInterface?.Transform) is not { } rise) return;
        StartChangeEarnings = false;
        rise.NowEarnings = before;
        rise.AddEarnings = now - before;
    }
}
