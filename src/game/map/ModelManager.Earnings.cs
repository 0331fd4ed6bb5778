using Quarnel.Asset;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>Shows the player that the map earns more than before.</summary>
public sealed partial class ModelManager
{
    /// <summary>The earnings are watched. Whoever shows a rise switches this on again when that is over.</summary>
    public bool StartChangeEarnings { get; set; }

    /// <summary>What the map earned when the player last looked.</summary>
    public float nowEarnings { get; private set; }

    /// <summary>Holds the windows over the HUD.</summary>
    public SceneObject? functionInterface { get; private set; }

    static float Earnings => (float)(Player.GetCurMapData().TotalIncome - Player.GetCurMapData().EmployeePay);

    void WatchEarnings()
    {
        if (!StartChangeEarnings || TutorialManager.IsTutorial) return;
        var (before, now) = (nowEarnings, Earnings);
        nowEarnings = now;
        if (now <= before || AssetManager.Instance.Find<Template>("EarningsChange") is not { } template) return;
        if (template.Create(functionInterface?.Transform).GetBelow<IEarningsChange>() is not { } rise) return;
        StartChangeEarnings = false;
        (rise.NowEarnings, rise.AddEarnings) = (before, now - before);
    }
}
