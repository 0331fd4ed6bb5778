/*
 * Slides in a banner for a claimed task, holds it briefly and closes it. Msg.ShowTaskReward stores
 * the task in Latest, and a routine waits until no page is open before it opens the banner with
 * the task stored by then. Closing fires Msg.TaskRewardFinish.
 */
using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The banner that shows a claimed main task and its reward for a moment.</summary>
public sealed class TaskFinishHint() : SlidingHint(shownX: -65, hiddenX: -1429)
{
    const float StaySeconds = 2;

    public Label presentationText = null!;
    public Image taskIco = null!;
    public TaskPrizeSlots prizes = null!;
    public Button getButton = null!;

    TTask? curTask;

    /// <summary>Cuts the banner short after a refused claim.</summary>
    [HudRoute(Msg.TaskRewardError)]
    public void ErrorMoveDes()
    {
        Close();
        Bus.Fire(Msg.TaskRewardFinish, curTask!);
    }

    protected override void OnOpen()
    {
        Cues.PlayClip("vq2_zhizao_zhizaorenwuwancheng");
        // The stay is counted from arrival, so the slide does not shorten it.
        SlideIn(onArrival: () => After(StaySeconds, Close));
        getButton.Clicked = () =>
        {
            if (isOnClick) Bus.Fire(Msg.TaskRewardFinish, curTask!);
        };
        if (curTask == null) return;
        presentationText.Text = curTask.Facade.Localized("desc_");
        taskIco.ShowSprite(curTask.Facade.Text("task_icon") + "01");
        prizes.Show(curTask.Prizes);
    }

    protected override void OnClosed() => Bus.Fire(Msg.TaskRewardFinish);

    [HudRoute(Msg.ShowTaskReward)]
    static void PopOpFinishTaskBox(ServiceUpManage hud, TTask task)
    {
        // Stored before the check, so a routine that is still waiting picks up the newer task. Two
        // claims behind an open page therefore show only the second.
        hud.World.Service<Latest>().Task = task;
        if (Windows.Find<TaskFinishHint>() == null) hud.StartRoutine(OpenWhenNoPageIsOpen(hud));
    }

    static IEnumerator OpenWhenNoPageIsOpen(ServiceUpManage hud)
    {
        yield return Wait.Until(hud.IsNullPage);
        // Several routines can wait at once; the first opens the banner and the others end here.
        if (Windows.Find<TaskFinishHint>() != null) yield break;
        Cues.PlayClip("ui_win_resource");
        Windows.Open<TaskFinishHint>(banner => banner.curTask = hud.World.Service<Latest>().Task, "taskFinishHint");
    }

    sealed class Latest
    {
        public TTask? Task { get; set; }
    }
}
