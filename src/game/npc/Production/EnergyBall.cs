using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The energy ball over a cook, which the player collects by touching it. It is an element of the HUD.</summary>
sealed class EnergyBall(AIProductRole cook)
{
    const string Template = "ProductEnergyBall";

    /// <summary>The setting that keeps the number of uncollected balls for the next run.</summary>
    const string CountKey = "EnergyBallNum";

    const float Height = 3.1f, AutoCollectSeconds = 1;

    SceneObject? ball;
    float shownSeconds;

    /// <summary>The balls of all cooks that are in the HUD.</summary>
    public static IEnumerable<Transform> AllShown =>
        Hud.Transform.Children.Where(child => child.Object.IsActive && child.Name.StartsWith(Template));

    bool IsShown => ball.IsAlive() && ball.ActiveSelf;

    /// <summary>Takes some of the balls that were left uncollected. The rest are kept for a view with more cooks.</summary>
    public static int TakeSavedCount(int max)
    {
        var count = Math.Min(DeviceSettings.GetInt(CountKey), max);
        if (count != 0) UpdateEnergyBallNum(-count);
        return count;
    }

    /// <summary>Points the hint finger at a ball, if one is visible.</summary>
    public static void ShowEnergyBallFinger() => ProductionMarker.PointAt(AllShown.FirstOrDefault());

    public void Show(bool show)
    {
        if (show == IsShown || !Player.ModuleActive(ModuleType.EnergyBall)) return;
        ball = ball.OrNull() ?? ProductionMarker.Create(Template, cook.Transform, Vector3.UnitY * Height, _ => Collect());
        if (ball == null) return;
        ball.SetActive(show);
        shownSeconds = 0;
        if (!show && !TutorialManager.IsTutorial) TutorialManager.Instance.HideFinger();
        UpdateEnergyBallNum(show ? 1 : -1);
    }

    public void Collect()
    {
        if (!IsShown) return;
        Show(false);
        AudioMannager.Instance.ButtonClick();
        if (Production_New.Instance is { } window)
        {
            window.WeakGuideUISetActive((int)ProductionControl.Energy);
            var target = window.JinDuQiu.Position;
            ServiceUpManage.instance?.TrafficPermitExpAainEffectInit(ball!.Transform.Position, target, target);
            window.LingQuLingGanQiu();
        }
        TutorialStep.Complete(NewTutorialType.ShowEnergyBall);
    }

    /// <summary>During the speed-up a ball collects itself after a moment.</summary>
    public void AutoClickEnergyBall()
    {
        shownSeconds = IsShown && AIFactory.Instance.IsSpeedUp ? shownSeconds + cook.World.Time.Delta : 0;
        if (shownSeconds >= AutoCollectSeconds) Collect();
    }

    public void Destroy() => ball?.Destroy();

    static void UpdateEnergyBallNum(int add) => DeviceSettings.Set(CountKey, Math.Max(0, DeviceSettings.GetInt(CountKey) + add));
}
