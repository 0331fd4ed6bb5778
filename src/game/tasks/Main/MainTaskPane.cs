using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The tab of the main tasks. Rows keep their places while it is open; a new task joins at the end.</summary>
public sealed class MainTaskPane : TaskPane
{
    /// <summary>The placeholder for an empty list.</summary>
    public SceneObject contonRt = null!;

    List<TTask> tTask = [];

    public override TaskTab Tab => TaskTab.Main;

    public override bool HasReward => tTask.Exists(task => task.CanClaim);

    static TTaskManager Tasks => TTaskManager.Instance;

    public int GetCurTaskSum() => tTask.Count;

    public override void Refresh()
    {
        // A reconnect replaces the task objects, so look each one up again.
        tTask = [.. tTask.Select(task => Tasks.m_tasks.GetValueOrDefault(task.TaskID)).OfType<TTask>()];
        while (tTask.Count < TTaskManager.ShowTaskNum && Tasks.GetOneTask(tTask) is { } next) tTask.Add(next);
        ShowRows(tTask, (row, task) => row.SetRewardTypeSum(task,
            onClaim: () => MainTaskActions.Claim(task, onClaimed: MakeWayForGuide), onGoTo: () => LeaveForClick(task)));
        contonRt.SetActive(tTask.Count == 0);
    }

    protected override void OnOpen() => tTask = Tasks.GetCurrentShowTask();

    static void MakeWayForGuide()
    {
        if (TutorialManager.IsTutorial) Windows.Find<TaskManagement>()?.Close();
    }

    void LeaveForClick(TTask task)
    {
        taskManagement.Close();
        MainTaskActions.GoTo(task);
    }
}
