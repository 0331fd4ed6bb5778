/*
 * Rewards the day's tasks and the chest above them. Claim compares one of the day's counters with
 * the task's target and records the task in player.Day.Tasks. OpenChest adds up the points of the
 * tasks recorded there, so a task that is finished but not claimed brings the chest no closer.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The tasks of the day and the chest that their points open.</summary>
sealed class DailyTaskRequests(ServerState server)
{
    [Request(Net_GetEveryDataTask, "counter task", SendsRefusal = true)]
    Answer Claim(Player player, [Row("DailyTask")] RowData task)
    {
        var id = task.Int("id");
        if (player.Day.Tasks.Contains(id)) throw Refuse.TaskHaveOver;
        if (player.Day[task.Int("target_param")] < task.Int("target_num")) throw Refuse.TaskNotFinish;
        player.Day.Tasks.Add(id);
        player.Venue.Grant(server.TaskReward(task.Int("reward_id")));
        var pass = player.GainExperience(server.Economy.PassExperience(PassTask.DailyTask));
        return
        [
            Answer.Updates([new DailyTaskReceived(id), .. player.MaterialsChanged()]),
            Answer.Primary(player.Venue.Balances()),
            .. pass,
        ];
    }

    [Request(Net_GetDailyTaskReward, "counter")]
    Answer OpenChest(Player player)
    {
        // Refuses a second opening on the same Day; the flag is set only once the points suffice.
        if (player.Day.IsChestTaken) throw Refuse.TaskHaveOver;
        var points = player.Day.Tasks.Sum(task => server.Tables.Row("DailyTask", task).Int("point"));
        if (points < server.Cost(CostRow.DailyChestPoints)) throw Refuse.TaskNotFinish;
        player.Day.IsChestTaken = true;

        var row = server.Economy.DailyChest(player);
        var effect = server.Tables.Row("LimitEffect", row.Int("reward_buff"));
        // The chest gives either a timed buff or diamonds. Without a LimitEffect row for
        // reward_buff, it pays the diamonds of the reward row and leaves out its cash and
        // material.
        if (effect != null) player.Venue.StartBuff(effect.Int("id"), effect.Int("last_secs"));
        else player.Venue.Grant(new Bundle { Diamonds = server.TaskReward(row.Int("reward_id")).Diamonds });
        return
        [
            new GiftChanged(player.DailyGift()),
            effect != null ? player.Venue.BuffChanged() : null,
            player.Venue.Balances(),
        ];
    }
}
