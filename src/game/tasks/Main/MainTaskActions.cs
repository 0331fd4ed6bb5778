using Quarnel.Rules;

namespace Quarnel;

/// <summary>What the claim and go-to buttons of a main task do, on the HUD's tip and in the task window.</summary>
static class MainTaskActions
{
    /// <summary>
    /// Claims a task and flies its reward into the HUD. The vault uses the same request code, so the effects hang on this request
    /// and not on the code of a reply.
    /// </summary>
    public static void Claim(TTask task, Action? onClaimed = null)
    {
        if (Requests.IsPending(SocketMessage.Net_GetMainTask)) return;
        Requests.Send(Hud, Player.Counted(SocketMessage.Net_GetMainTask, task.TaskID), onAccepted: () =>
        {
            TaskPrize.Fly(task.Prizes);
            TaskGuides.SendTutorial(task, TaskGuideMoment.Claimed);
            onClaimed?.Invoke();
            Hud.uiMainInterface.taskTips.SetTask();
        });
    }

    public static void GoTo(TTask task)
    {
        Hud.PositionAreaGoto(task.Facade.Text("area_id"), task.Facade.Int("associat_id"), task.Facade.Int("hire_type"));
        // The guide of a later task may need controls that are still locked.
        if (task == Hud.uiMainInterface.taskTips.tTask) TaskGuides.SendTutorial(task, TaskGuideMoment.GoTo);
    }
}
