using Quarnel.Engine;

namespace Quarnel;

/// <summary>An entry of the <see cref="UITaskPanel"/>: one task with a line for each condition and each reward.</summary>
public sealed class UITaskItem : Component
{
    public Label taskName = null!, caption = null!, buttonText = null!;
    public RectTransform process = null!, reward = null!;

    List<UITaskItemProcess> processText = [];

    /// <summary>The event's task must be open.</summary>
    public void Init(TaskEventArgs e)
    {
        var task = TTaskManager.Instance.m_tasks[e.taskID];
        taskName.Text = task.TaskName;
        caption.Text = task.Caption;
        processText = process.ShowRows(task.TaskConditions,
            (UITaskItemProcess line, TaskCondition condition) => line.Show(condition));
        reward.ShowRows(task.TaskRewards, (UITaskItemReward line, TaskReward taskReward) => line.Show(taskReward));
    }

    public void Modify(string id, int amount)
    {
        foreach (var line in processText.Where(line => line.id.Text == id)) line.now.Text = $"{amount}";
    }

    public void Finish(bool isFinish) => buttonText.Text = Format.Text(isFinish ? "taskDone" : "taskNotDone");
}

/// <summary>A condition line of a <see cref="UITaskItem"/>.</summary>
public sealed class UITaskItemProcess : Component
{
    public Label id = null!, now = null!, target = null!;

    public void Show(TaskCondition condition)
    {
        id.Text = condition.id;
        now.Text = $"{condition.nowAmount}";
        target.Text = $"{condition.targetAmount}";
    }
}

/// <summary>A reward line of a <see cref="UITaskItem"/>.</summary>
public sealed class UITaskItemReward : Component
{
    public Label id = null!, amount = null!;

    public void Show(TaskReward reward)
    {
        id.Text = $"{reward.moneyType}";
        amount.Text = $"{reward.amount}";
    }
}
