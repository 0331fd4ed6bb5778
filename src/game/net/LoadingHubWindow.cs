/*
 * Toggles one reusable window: Show finds or opens it and activates it, which leads to OnEnable
 * and the delayed picture, while Hide deactivates it, which leads to OnDisable.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Blocks input while a reply is pending. Most replies are immediate, so the indicator appears only after a delay.
/// </summary>
public sealed class LoadingHubWindow : Component
{
    const string Template = "LoadingHub";
    const float ShowDelaySeconds = 0.5f, TurnTime = 1.2f, RingTime = 0.24f;

    static readonly Vector3 wholeTurn = new(0, 0, -360), ringing = new(0, 0, 9);

    /// <summary>The visible indicator.</summary>
    public SceneObject picture = null!;

    public Image wheel = null!, bell = null!;

    public static void Show() =>
        (TopWindow.Find<LoadingHubWindow>(Template) ?? TopWindow.Open<LoadingHubWindow>(Template))?.Object.SetActive(true);

    /// <summary>
    /// Calls are not counted, so one Hide ends the wait however many Show calls came before.
    /// </summary>
    public static void Hide() => TopWindow.Find<LoadingHubWindow>(Template)?.Object.SetActive(false);

    protected override void Awake()
    {
        wheel.Transform.RotateBy(wholeTurn, TurnTime).Ease(Eases.Linear).Loops(Tween.Forever).Unscaled();
        // Starting at -9 degrees makes the tween to +9 swing evenly about upright, 0.48 s there
        // and back.
        bell.Transform.LocalAngles = -ringing;
        bell.Transform.RotateTo(ringing, RingTime).Ease(Eases.InOutSine).Loops(Tween.Forever, backAndForth: true).Unscaled();
    }

    protected override void OnEnable()
    {
        // The picture may still be active from an earlier wait.
        picture.SetActive(false);
        StartRoutine(ShowLater());

        IEnumerator ShowLater()
        {
            yield return Wait.RealSeconds(ShowDelaySeconds);
            picture.SetActive(true);
        }
    }

    /// <summary>
    /// Drops a delay still running, so a wait under 0.5 s shows no picture.
    /// </summary>
    protected override void OnDisable() => StopRoutines();
}
