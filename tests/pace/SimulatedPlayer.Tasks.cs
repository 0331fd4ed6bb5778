/*
 * Moves the simulated player through each map's task list and through the pass. Every tap of a
 * visit calls ClaimTask once, which compares Progress with the current task's target and pays the
 * reward. A claim also feeds Gain, which turns experience into pass levels with rewards of their
 * own. Claimed tasks are kept per map, while experience and pass level are shared by all maps.
 */
using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class SimulatedPlayer
{
    const int TutorialTasks = 12, TasksBeforeTrucks = 9;
    const double TutorialTalk = 40;

    readonly HashSet<int> claimedLevels = [];
    int experience, passLevel;

    /// <summary>
    /// Tasks are taken in table order, so a later task cannot be claimed before the earlier ones;
    /// null once all are claimed.
    /// </summary>
    RowData? CurrentTask(SimulatedMap venue) =>
        tables.Rows("SceneTask", "scene_id", venue.Map).FirstOrDefault(task => !venue.ClaimedTasks.Contains(task.id));

    static bool HasTrucks(SimulatedMap venue) =>
        venue.Production != null && (venue.Map != 1 || venue.ClaimedTasks.Count >= TasksBeforeTrucks);

    void ClaimTask(SimulatedMap venue)
    {
        if (CurrentTask(venue) is not { } task || Progress(venue, task) < task.Int("target_count")) return;
        venue.ClaimedTasks.Add(task.id);
        PaceLog.Note($"task {task.id}", now, played);
        if (CurrentTask(venue) == null) PaceLog.Note($"{venue.Map} all tasks", now, played);
        var reward = tables.Row("TaskReward", task.Int("reward"));
        venue.Cash += reward.Int("money");
        Diamonds += reward.Int("zuan");
        AddMaterial(reward.Int("material"), reward.Int("count"));
        Gain(economy.PassExperience(PassTask.MainTask));
        // The count already includes this task, so claims 1 to 12 on map 1 each cost 40 seconds of
        // dialog.
        if (venue.Map == 1 && venue.ClaimedTasks.Count <= TutorialTasks) ReadTutorialDialog(venue);
    }

    /// <summary>A tutorial dialog, during which guests keep paying. The second recipe and some cash are gifts.</summary>
    void ReadTutorialDialog(SimulatedMap venue)
    {
        Advance(venue, TutorialTalk);
        if (venue.ClaimedTasks.Count == 3) Learn(venue);
        if (venue.ClaimedTasks.Count == 1) venue.Cash += tables.Row("Cost", CostRow.TutorialRewards).Ids("strValue").Sum();
    }

    int Progress(SimulatedMap venue, RowData task)
    {
        var (kind, param) = Target(task);
        var facilities = venue.Areas.SelectMany(area => area.OwnedFacilities).Where(facility => facility.Item == param);
        return kind switch
        {
            1 => facilities.Select(facility => facility.Level).DefaultIfEmpty().Max(),
            2 => facilities.Count(facility => facility.Level > 0),
            3 => venue.Areas.Count(area => area.AreaId == param && area.IsBuilt),
            _ => venue.Counters.GetValueOrDefault(param),
        };
    }

    (int Kind, int Param) Target(RowData task)
    {
        var target = tables.Row("SceneTargetCondition", task.Int("target"));
        return (target.Int("target"), target.Int("target_param"));
    }

    void Gain(int points)
    {
        experience += points;
        // Goes level by level, so a gain that lifts the pass from 2 to 4 pays for both 3 and 4.
        while (passLevel < economy.PassLevel(experience))
        {
            PaceLog.Note($"pass {++passLevel}", now, played);
            claimedLevels.Add(passLevel);
            var level = tables.Rows("Level", "level", passLevel)[0];
            Diamonds += level.Int("diamonds");
            // Pass cash goes to the first map, whichever map earned the experience.
            venues[0].Cash += level.Int("money");
            foreach (var (material, count) in level.Pairs("material_list", "material_count_list")) AddMaterial(material, count);
        }
    }
}
