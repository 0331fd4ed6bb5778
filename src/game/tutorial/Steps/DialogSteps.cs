/*
 * Runs the tutorial steps that show a dialog or merely wait. The large dialogs open and start
 * waiting for the next-step message at once, while the small one starts its wait when it has
 * appeared.
 */
using System.Collections;
using Quarnel;

namespace Tutorial;

/// <summary>Steps that speak or wait.</summary>
public sealed class DialogSteps : StepGroup
{
    public void ShowSmallDialog(bool canClick, bool showBg) => Engine.dialogs.ShowSoon(Step, canClick, showBg, onShown: () =>
    {
        // With canClick false no wait is registered here, so the caller has to end the step.
        if (canClick) Engine.Await(Msg.TutorialNext);
    });

    [Step(NewTutorialType.NormalDialog)]
    void ShowLine() => ShowSmallDialog(canClick: true, showBg: true);

    [Step(NewTutorialType.RewardDialog)]
    void ShowReward() => ShowDialog(TutorialDialogType.Reward);

    [Step(NewTutorialType.CheckDialog)]
    IEnumerator ShowRecipe()
    {
        yield return OpenSeconds;
        ShowDialog(TutorialDialogType.Check);
    }

    [Step(NewTutorialType.WaitNextStep)]
    void WaitNextStep()
    {
        if (Step.IsTimed) Engine.NextTutorial();
        else Engine.Await(Msg.TutorialNext);
    }

    void ShowDialog(TutorialDialogType type)
    {
        Engine.dialogs.m_dialog.Show(type, Step, canClick: true, showBg: true);
        Engine.Await(Msg.TutorialNext);
    }
}
