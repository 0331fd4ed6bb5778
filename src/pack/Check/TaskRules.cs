/*
 * Compares the task tables with each other and with the maps, areas, prices and materials they
 * refer to. Check runs CheckTask on the rows of SceneTask, then tests the unlocked modules, the
 * daily points and the manager rows as wholes, and ends with CheckAchievements. CheckTask takes
 * the upper limit of a task's count from MaxCountOf. A failed Expect does not end a check, so one
 * run can report several problems.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks main tasks, daily tasks and achievements.</summary>
sealed class TaskRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int LastCounter = 21;

    /// <summary>The modules that the first map's tasks unlock, in order: recipes, energy, speed-up, the hotel, trucks.</summary>
    static readonly int[] modules = [3, 1, 4, 5, 2];

    public override void Check()
    {
        foreach (var task in Rows("SceneTask")) CheckTask(task);
        // Tasks that unlock nothing hold 0 and drop out. The rest must match in order and number:
        // 3, 0, 1, 4, 5, 2 passes, while 3, 1, 5, 4, 2 or a repeated module fails.
        var opened = Rows("SceneTaskFacade").Select(task => task.Int("moduleActive")).Where(module => module > 0);
        Expect("SceneTaskFacade", opened.SequenceEqual(modules), $"must open the modules {string.Join(' ', modules)}");

        var points = Rows("DailyTask").Sum(task => task.Int("point"));
        Expect("DailyTask", points >= Tables.Cost(CostRow.DailyChestPoints),
            "all tasks together do not fill the daily bar (Cost 1002)");
        var managers = Rows("DailyTaskPoint").Select(row => row.Int("manager"));
        Expect("DailyTaskPoint", managers.SequenceEqual([1, 2, 3, 0]),
            "needs rows for the managers 1, 2, 3 and one for owners of all");
        CheckAchievements();
    }

    void CheckTask(RowData task)
    {
        // A task and its facade share one id. The later steps read the facade, so they are skipped
        // without it.
        var facade = Row("SceneTaskFacade", task.id);
        Expect(task, "id", facade != null, "has no row in SceneTaskFacade");
        if (facade == null) return;
        var area = facade.GetValue("area_id");
        // The area must match on the task's map as well, so a row with the same area_id on another
        // map does not count.
        var place = Rows("SceneArea", "area_id", area)
            .FirstOrDefault(row => row.GetValue("scene_id") == task.GetValue("scene_id"));
        Expect(facade, "area_id", area == "null" || place.Int("area_type") > 0,
            "must be an area of the task's map that has a page");
        var target = Row("SceneTargetCondition", task.GetValue("target"));
        var maxCount = MaxCountOf(target.Int("target"), target?.GetValue("target_param") ?? "");
        // An existing area as target (kind 3) allows only 1, so a count of 2 fails. A limit of 0
        // rejects every count.
        Expect(task, "target_count", task.Int("target_count") > 0 && task.Int("target_count") <= maxCount,
            $"can be 1 to {maxCount}");
    }

    /// <summary>The highest count that a condition can reach; 0 if its parameter is invalid.</summary>
    int MaxCountOf(int kind, string param) => kind switch
    {
        1 => Row("SceneAreaItem", param).Int("lv_max"),
        2 => Rows("SceneAreaFacility", "itemId", param).Count,
        3 => Row("SceneArea", param) != null ? 1 : 0,
        _ => int.Parse(param) is >= 1 and <= LastCounter ? int.MaxValue : 0,
    };

    void CheckAchievements()
    {
        var groups = Rows("AchievementGroup");
        Expect("AchievementGroup", Row("AchievementGroup", 1) != null, "group 1 is missing");
        // The task windows of the zoo and the casino have no achievements.
        foreach (var map in Rows("Scene").Where(map => MapIds.IsOrdinary(int.Parse(map.id))))
            Expect("AchievementGroup", Rows("AchievementGroup", "scene_id", map.id).Count > 0, $"map {map.id} has no group");
        // Counts listings, so an id repeated inside a single group is reported too.
        foreach (var task in groups.SelectMany(group => group.Ids("task_list")).GroupBy(id => id))
            Expect("AchievementGroup", task.Count() == 1, $"achievement {task.Key} is in two groups");
        foreach (var group in groups)
        {
            Expect(group, "group_id", group.GetValue("group_id") == group.id, "must be the id");
            Expect(group, "reward", group.GetValue("reward").Split('#').All(IsReward), "must be parts such as 2_50 or 3_5001");
        }
    }

    /// <summary>
    /// 2_50 passes by its shape, 3_5001 also needs row 5001 in Material, and 3_5001_2 fails for its
    /// third part. An empty cell yields one empty part, which fails.
    /// </summary>
    bool IsReward(string part) =>
        part.Split('_') is ["1" or "2", _] || part.Split('_') is ["3", var material] && Row("Material", material) != null;
}
