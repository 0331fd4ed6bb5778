using Quarnel.Rules;

namespace Quarnel;

/// <summary>A daily task with today's progress.</summary>
/// <param name="Points">What claiming it adds to the chest's bar.</param>
public sealed record DailyTask(string Id, int Progress, int Target, int Points, string RewardId, bool IsClaimed)
{
    public ClaimState State => IsClaimed ? ClaimState.Claimed : Progress >= Target ? ClaimState.Claimable : ClaimState.Open;

    public IReadOnlyList<TaskPrize> Prizes => TaskPrize.OfTask(RewardId);
}

/// <summary>What the daily chest holds: either diamonds or a time of double earnings.</summary>
public sealed record DailyChest(string Icon, int Diamonds, int BuffSeconds);

/// <summary>Today's tasks and their chest, as they follow from the player state.</summary>
public static class DailyTasks
{
    /// <summary>In table order.</summary>
    public static IEnumerable<DailyTask> All => Tables.Rows("DailyTask").Select(row => new DailyTask(
        row.id, Player.DayTaskDic.GetValueOrDefault(row.Int("target_param")), row.Int("target_num"), row.Int("point"),
        row.GetValue("reward_id"), Player.FinishedDayTaskList.Contains(row.id)));

    /// <summary>Claimable tasks in reverse table order, then the open ones, then the claimed ones.</summary>
    public static IEnumerable<DailyTask> Sorted => All.Index().OrderBy(entry => entry.Item.State)
        .ThenBy(entry => entry.Item.State == ClaimState.Claimable ? -entry.Index : entry.Index).Select(entry => entry.Item);

    public static int Points => All.Where(task => task.IsClaimed).Sum(task => task.Points);

    public static int livenessMaximumValue => Tables.Cost(CostRow.DailyChestPoints);

    public static bool CanOpenChest => !Player.ReceiveDayActivityReward && Points >= livenessMaximumValue;

    public static bool HasReward => CanOpenChest || All.Any(task => task.State == ClaimState.Claimable);

    public static DailyChest Chest
    {
        get
        {
            var row = GlobalDataManater.Economy.DailyChest(Player);
            var buff = Tables.Row("LimitEffect", row.Int("reward_buff"));
            var diamonds = buff == null ? Tables.Row("TaskReward", row.Int("reward_id")).Int("zuan") : 0;
            return new DailyChest(row.Text("reward_icon"), diamonds, buff.Int("last_secs"));
        }
    }
}
