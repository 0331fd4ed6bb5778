using System.Collections;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>The two boxes of the tutorial: the player's own, and that of everybody else.</summary>
public sealed class StepDialogs : Component
{
    const float SmallDialogDelay = 0.5f;

    public TutorialDialog m_dialog = null!, m_dialogSelf = null!;

    TutorialDialog[] Both => [m_dialog, m_dialogSelf];

    /// <summary>Shows a step's line after a moment of real time, so that it also appears while the game is paused.</summary>
    public void ShowSoon(StepRow step, bool canClick, bool showBg, Action onShown)
    {
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.RealSeconds(SmallDialogDelay);
            var dialog = step.Speaker == TutorialDialogRole.Player ? m_dialogSelf : m_dialog;
            onShown();
            dialog.Show(TutorialDialogType.Normal, step, canClick, showBg);
        }
    }

    /// <summary>Drops a line that has not appeared yet.</summary>
    public void CancelPending() => StopRoutines();

    /// <summary>Taps the line that waits for a tap, if there is one.</summary>
    public void Continue() => Array.Find(Both, dialog => dialog.box.HasButton)?.ClickCallback();

    /// <summary>Ends the lines of a step that is over.</summary>
    public void Hide()
    {
        foreach (var dialog in Both)
        {
            dialog.Silence();
            dialog.Hide();
        }
    }

    /// <summary>Closes the boxes that have outlasted their step and that the new step neither continues nor answers.</summary>
    public void CloseUnusedBy(StepRow step)
    {
        CancelPending();
        foreach (var dialog in Both) dialog.Silence();
        var speaks = step.IsDialog || step.HasSmallDialog;
        if (!speaks) m_dialog.ForceHide();
        if (!speaks || step.Speaker != TutorialDialogRole.Player) m_dialogSelf.ForceHide();
    }

    /// <inheritdoc cref="TutorialDialog.Abandon"/>
    public void Abandon()
    {
        CancelPending();
        foreach (var dialog in Both) dialog.Abandon();
    }

    protected override void Awake() => m_dialogSelf.m_otherDialog = m_dialog;
}
