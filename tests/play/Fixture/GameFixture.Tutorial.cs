using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel.Play;

/// <summary>A player who does only what the tutorial shows.</summary>
public sealed partial class GameFixture
{
    const float StepTimeoutSeconds = 90;

    /// <summary>The id of the current tutorial step; null if no tutorial is running.</summary>
    public string? TutorialStep => NewTutorialManager.Instance?.CurTutorialId;

    /// <summary>The screen point of the tutorial's finger, or else of a dialog's button; null while neither is shown.</summary>
    public Vector2? TutorialCue
    {
        get
        {
            if (NewTutorialManager.Instance is not { } engine) return null;
            var dialogs = engine.dialogs;
            Component[] cues = [engine.pointer.m_finger.finger, dialogs.m_dialog.box.button, dialogs.m_dialogSelf.box.button];
            var shown = Array.Find(cues, cue => cue.Object.IsActive);
            return shown == null ? null : World.Service<Canvases>().ToScreen(shown.Transform.Position.AsVector4().AsVector2());
        }
    }

    /// <summary>Enters a name on the first screen of a new player.</summary>
    public void CreateRole()
    {
        WaitFor("RoleSelect", LoadTimeoutSeconds);
        Tap("RoleSelect/Name");
        Type("Robin");
        Tap("RoleSelect/Done");
    }

    /// <summary>Taps where the finger or a dialog points, until the tutorial ends or has reached a step.</summary>
    /// <param name="beforeTap">Runs whenever a step waits for a tap.</param>
    public void FollowTutorial(string? untilStep = null, Action? beforeTap = null)
    {
        while (TutorialStep != null && TutorialStep != untilStep) FollowTutorialStep(beforeTap);
        if (TutorialStep != untilStep) FailIf($"the tutorial has ended before step {untilStep}");
    }

    /// <inheritdoc cref="FollowTutorial" path="/param[@name='beforeTap']"/>
    public void FollowTutorialStep(Action? beforeTap = null)
    {
        const int MaxTaps = 3;
        var step = TutorialStep;
        for (var taps = 0; TutorialStep == step; taps++)
        {
            if (taps == MaxTaps) FailIf($"the tutorial stands still at step {step}");
            WaitUntil(() => TutorialStep != step || TutorialCue != null, StepTimeoutSeconds, $"a cue at step {step}");
            RunUntil(() => TutorialStep != step, ReactionSeconds);
            if (TutorialStep == step) beforeTap?.Invoke();
            if (TutorialStep == step && TutorialCue is { } cue) Tap(cue, wait: 0);
            RunUntil(() => TutorialStep != step, seconds: 1);
        }
    }
}
