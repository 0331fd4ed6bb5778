using System.Collections;
using Quarnel;

namespace Tutorial;

/// <summary>The <see cref="StepAttribute"/> methods for one part of the game, and the verbs that they share.</summary>
public abstract class StepGroup
{
    /// <summary>Opacities of the mask.</summary>
    protected const float Dark = 0.72f, Clear = 0;

    /// <summary>How long a window takes to open and fill its lists.</summary>
    protected const float OpenSeconds = 0.5f;

    const float LeaveProductionSeconds = 0.6f;

    public NewTutorialManager Engine { get; internal set; } = null!;

    protected StepRow Step => Engine.Step;

    protected static CameraController Camera => CameraController.Instance;

    /// <summary>Closes the production view if it is open, and waits for the venue.</summary>
    protected static IEnumerator LeaveProduction()
    {
        if (!Player.IsOpenProduct) yield break;
        Production_New.Instance?.CloseUI();
        yield return LeaveProductionSeconds;
    }

    /// <summary>Lights a spot. After a step of the same type the mask does not close in again.</summary>
    protected void Light(Spot spot, float alpha = Dark) =>
        Engine.pointer.Light(spot, alpha, isAnimated: Engine.m_lastType != Step.Type && !Engine.IsShowInfo);

    /// <summary>Lights a spot for the step's dialog to explain.</summary>
    protected void Explain(Spot spot, string until = Msg.TutorialNext)
    {
        Light(spot);
        Engine.Await(until);
    }

    /// <summary>Asks the player to tap a control.</summary>
    /// <param name="until">The message that ends the step; null leaves that to the step's dialog.</param>
    /// <param name="within">The spot to light; by default the control.</param>
    /// <param name="tappable">The spot that takes the tap; by default the control.</param>
    protected void Point(
        Spot control, string? until = Msg.TutorialNext, Spot? within = null, Spot? tappable = null, float alpha = Dark)
    {
        Light(within ?? control, alpha);
        Engine.pointer.ShowFinger(control, Step.FingerAngle, tappable);
        if (until != null) Engine.Await(until);
    }
}
