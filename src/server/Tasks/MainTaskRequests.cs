/*
 * Pays a main task of the venue that the player is in. Claim refuses tasks of other scenes and
 * finished ones, then asks Progress how far the task's condition has come and compares that with
 * target_count. The finished task is recorded in the venue, not the player.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Checks and rewards a map's main tasks.</summary>
sealed class MainTaskRequests(ServerState server)
{
    /// <summary>
    /// The numbers are those of the target column in SceneTargetCondition, running from 1 to 4, so
    /// the order of the names must not change.
    /// </summary>
    enum Target { FacilityLevel = 1, FacilityCount, AreaBuilt, Counter }

    [Request(Net_GetMainTask, "counter task")]
    Answer Claim(Player player, [Row("SceneTask")] RowData task)
    {
        var venue = player.Venue;
        var id = task.Int("id");
        if (task.Int("scene_id") != venue.Id) throw Refuse.NotFound;
        if (venue.FinishedTasks.Contains(id)) throw Refuse.TaskHaveOver;
        if (Progress(venue, task.Int("target")) < task.Int("target_count")) throw Refuse.TaskNotFinish;
        player.FreezeClock();
        venue.FinishedTasks.Add(id);
        venue.Grant(server.TaskReward(task.Int("reward")));
        player.Count(Counter.MainTasks);
        var pass = player.GainExperience(server.Economy.PassExperience(PassTask.MainTask));
        return
        [
            Answer.Updates([new MainTaskFinished(venue.Id, id), .. player.MaterialsChanged()]),
            Answer.Primary(venue.Balances()),
            .. pass,
        ];
    }

    /// <summary>
    /// The condition is a row id; that row names both the kind of target and the facility, area or
    /// counter it concerns.
    /// </summary>
    long Progress(Venue venue, int condition)
    {
        var row = server.Tables.Row("SceneTargetCondition", condition);
        var wanted = row.Int("target_param");
        var facilities = venue.Areas.SelectMany(area => area.Items).Where(item => item.Item == wanted && item.Level > 0);
        // With matching facilities at levels 3 and 5, FacilityLevel gives 5 and FacilityCount
        // gives 2. The cast to a nullable int makes Max return null instead of throwing when none
        // match.
        return (Target)row.Int("target") switch
        {
            Target.FacilityLevel => facilities.Max(item => (int?)item.Level) ?? 0,
            Target.FacilityCount => facilities.Count(),
            Target.AreaBuilt => venue.FindArea(wanted) is { IsBuilt: true } ? 1 : 0,
            Target.Counter => venue.Counters.GetValueOrDefault(wanted),
            _ => 0,
        };
    }
}
