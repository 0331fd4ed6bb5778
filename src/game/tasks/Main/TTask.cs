using Quarnel.Rules;

namespace Quarnel;

public enum PropType { Money = 1 }

public enum MoneyType { Diamond = 1, Cash = 2, Gold = 3 }

/// <summary>A reward line of the task event panel. The rewards that the server pays are <see cref="TTask.Prizes"/>.</summary>
public readonly record struct TaskReward(PropType propType, MoneyType moneyType, int amount);

/// <summary>A main task. The client counts its progress only to show it; the server checks each claim.</summary>
public sealed class TTask
{
    /// <summary>A task without a row in "SceneTask" has no id and no condition.</summary>
    public TTask(string taskID, int curAmount)
    {
        if (Tables.Row("SceneTask", taskID) is not { } row) return;
        TaskID = taskID;
        RewardId = row.GetValue("reward");
        var target = Tables.Row("SceneTargetCondition", row.GetValue("target"));
        TaskConditions.Add(new TaskCondition
        {
            id = target.Text("target_param"),
            nowAmount = curAmount,
            targetAmount = row.Int("target_count"),
            type = (ConditionType)target.Int("target"),
        });
    }

    public string TaskID { get; } = "";

    /// <summary>The row id of "TaskReward".</summary>
    public string RewardId { get; } = "";
    public List<TaskCondition> TaskConditions { get; } = [];

    // Only the task event panel shows these three, and the tables do not fill them.
    public List<TaskReward> TaskRewards { get; } = [];
    public string TaskName { get; set; } = "";
    public string Caption { get; set; } = "";

    /// <summary>The row with the task's texts, icon and go-to target.</summary>
    public RowData? Facade => Tables.Row("SceneTaskFacade", TaskID);

    public IReadOnlyList<TaskPrize> Prizes => TaskPrize.OfTask(RewardId);

    public bool CanClaim => TaskProgress() >= TaskTargetAmount();

    /// <summary>
    /// The progress as the player counts it. A production area shows only its own level, which is one below its facilities'.
    /// </summary>
    public (int Count, int Target) ShownProgress
    {
        get
        {
            var isAreaLevel = TaskConditions is [{ type: ConditionType.ItemLevel }, ..]
                && Facade.Text("area_id") == MapTraits.Current.SellingArea;
            var offset = isAreaLevel ? 1 : 0;
            return (Math.Max(0, TaskProgress() - offset), TaskTargetAmount() - offset);
        }
    }

    public bool IsFinish() => TaskConditions.TrueForAll(condition => condition.isFinish);

    /// <summary>Applies a progress event and returns whether the task is complete.</summary>
    public bool Check(ConditionType type, string id, int amount)
    {
        foreach (var condition in TaskConditions) condition.Check(type, id, amount);
        return IsFinish();
    }

    public int TaskProgress() => TaskConditions is [var first, ..] ? first.nowAmount : 0;

    public int TaskTargetAmount() => TaskConditions is [var first, ..] ? first.targetAmount : 0;
}
