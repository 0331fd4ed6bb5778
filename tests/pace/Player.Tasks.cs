/*
 * Turns finished tasks and experience into rewards. Visit calls ClaimTask once per step; it takes
 * the house's current task, measures it with Progress and pays at most one reward. Experience from
 * tasks and from EndDay runs through Gain, which pays pass levels. Cash and claimed tasks belong
 * to a house, experience and diamonds to the player.
 */
using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class Player
{
    const int TutorialTasks = 12, TasksBeforeTrucks = 9;
    const double TutorialTalk = 40;

    readonly HashSet<int> claimedLevels = [];
    int experience, passLevel;

    /// <summary>
    /// Tasks come in table order: the first unclaimed row is current, and null means that none is
    /// left.
    /// </summary>
    RowData? CurrentTask(House house) =>
        tables.Rows("SceneTask", "scene_id", house.Map).FirstOrDefault(task => !house.ClaimedTasks.Contains(task.id));

    static bool TrucksDrive(House house) => house.Map != 1 || house.ClaimedTasks.Count >= TasksBeforeTrucks;

    void ClaimTask(House house)
    {
        if (CurrentTask(house) is not { } task || Progress(house, task) < task.Int("target_count")) return;
        house.ClaimedTasks.Add(task.id);
        var reward = tables.Row("TaskReward", task.Int("reward"));
        house.Cash += reward.Int("money");
        Diamonds += reward.Int("zuan");
        Take(reward.Int("material"), reward.Int("count"));
        Gain(ExperienceFor(2001));
        // The count includes the task just added, so the twelfth claim still costs 40 seconds of
        // talk and the thirteenth does not.
        if (house.Map == 1 && house.ClaimedTasks.Count <= TutorialTasks) Listen(house);
    }

    /// <summary>Somebody explains something, while the guests go on eating. The second recipe is a present.</summary>
    void Listen(House house)
    {
        Pass(house, TutorialTalk);
        if (house.ClaimedTasks.Count == 3) Learn(house);
    }

    int Progress(House house, RowData task)
    {
        var (kind, param) = Target(task);
        var pieces = house.Areas.SelectMany(area => area.Pieces).Where(piece => piece.Item == param);
        // With pieces at levels 0, 2 and 3, kind 1 gives 3 and kind 2 gives 2. DefaultIfEmpty
        // makes kind 1 give 0 when the house has no such piece.
        return kind switch
        {
            1 => pieces.Select(piece => piece.Level).DefaultIfEmpty().Max(),
            2 => pieces.Count(piece => piece.Level > 0),
            3 => house.Areas.Count(area => area.AreaId == param && area.IsBuilt),
            _ => house.Counters.GetValueOrDefault(param),
        };
    }

    (int Kind, int Param) Target(RowData task)
    {
        var target = tables.Row("SceneTargetCondition", task.Int("target"));
        return (target.Int("target"), target.Int("target_param"));
    }

    int ExperienceFor(int what) => tables.Rows("LevelTask", "leveltask", what)[0].Int("Exp");

    void Gain(int points)
    {
        experience += points;
        // Experience is never spent, so one gain can cross several levels: from 2 to 4 it pays 3,
        // then 4.
        while (passLevel < economy.PassLevel(experience))
        {
            Diary.Note($"pass {++passLevel}", now, played);
            claimedLevels.Add(passLevel);
            var level = tables.Rows("Level", "level", passLevel)[0];
            Diamonds += level.Int("diamonds");
            houses[0].Cash += level.Int("money");
            foreach (var (material, count) in level.Pairs("material_list", "material_count_list")) Take(material, count);
        }
    }
}
