using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Main and daily tasks, achievements and the level pass.</summary>
static class TaskRules
{
    public static void Check(ExcelData tables, Findings findings)
    {
        CheckMainTasks(tables, findings);
        if (tables.Rows("DailyTask").Sum(task => task.Int("point")) < tables.Row("Cost", 1002).Int("numValue"))
            findings.Add("DailyTask", "all tasks together do not fill the daily bar (Cost 1002)");
        if (!tables.Rows("DailyTaskPoint").Select(row => row.Int("manager")).SequenceEqual([1, 2, 3, 0]))
            findings.Add("DailyTaskPoint", "needs rows for the managers 1, 2, 3 and one for owners of all");
        CheckAchievements(tables, findings);
        CheckPass(tables, findings);
    }

    static void CheckMainTasks(ExcelData tables, Findings findings)
    {
        var modules = new List<int>();
        foreach (var task in tables.Rows("SceneTask"))
        {
            if (tables.Find("SceneTaskFacade")?.Find(task.id) is not { } facade)
            {
                findings.Add(task, "id", "has no row in SceneTaskFacade");
                continue;
            }
            var area = facade.GetValue("area_id");
            findings.Expect(area == "null" || tables.Find("SceneArea")!.FindAll("area_id", area).Any(row => row.GetValue("scene_id") == task.GetValue("scene_id")),
                facade, "area_id", "is no area of the task's map");
            if (facade.Int("moduleActive") is > 0 and var module) modules.Add(module);
            var target = tables.Find("SceneTargetCondition")?.Find(task.GetValue("target"));
            var most = Most(tables, target.Int("target"), target?.GetValue("target_param") ?? "");
            findings.Expect(task.Int("target_count") > 0 && task.Int("target_count") <= most, task, "target_count", $"can be 1 to {most}");
        }
        if (!modules.SequenceEqual([3, 1, 4, 5, 2])) findings.Add("SceneTaskFacade", "the tasks of map 1 must open the modules 3, 1, 4, 5, 2 in this order");
    }

    /// <summary>The highest count that a condition can reach; 0 when its parameter leads nowhere.</summary>
    static int Most(ExcelData tables, int kind, string param) => kind switch
    {
        1 => tables.Find("SceneAreaItem")?.Find(param).Int("lv_max") ?? 0,
        2 => tables.Find("SceneAreaFacility")!.FindAll("itemId", param).Count,
        3 => tables.Find("SceneArea")?.Find(param) != null ? 1 : 0,
        _ => int.Parse(param) is >= 1 and <= 21 ? int.MaxValue : 0,
    };

    static void CheckAchievements(ExcelData tables, Findings findings)
    {
        var groups = tables.Rows("AchievementGroup");
        if (tables.Row("AchievementGroup", 1) == null) findings.Add("AchievementGroup", "group 1 is missing");
        foreach (var map in tables.Rows("Scene").Where(map => map.id != "101" && groups.All(group => group.GetValue("scene_id") != map.id)))
            findings.Add("AchievementGroup", $"map {map.id} has no group");
        foreach (var twice in groups.SelectMany(group => group.Ids("task_list")).GroupBy(id => id).Where(same => same.Count() > 1))
            findings.Add("AchievementGroup", $"achievement {twice.Key} is in two groups");
        foreach (var group in groups)
        {
            findings.Expect(group.GetValue("group_id") == group.id, group, "group_id", "must be the id");
            findings.Expect(group.GetValue("reward").Split('#').All(part => part.Split('_') is ["1" or "2", _] || part.Split('_') is ["3", var id]
                && tables.Find("Material")?.Find(id) != null), group, "reward", "must be parts such as 2_50 or 3_5001");
        }
    }

    static void CheckPass(ExcelData tables, Findings findings)
    {
        var levels = tables.Rows("Level");
        foreach (var (less, more) in levels.Zip(levels.Skip(1)))
            findings.Expect(more.Int("MaxExp") > less.Int("MaxExp"), more, "MaxExp", "must be more than for the level before");
        var codes = new HashSet<int>();
        foreach (var level in levels)
        {
            findings.Expect(int.Parse(level.id) == level.Int("level") + 1, level, "id", "must be the level + 1");
            var rewards = new[] { "money", "diamonds", "material_list" }.Count(column => level.Int(column) > 0);
            findings.Expect(rewards == (level.Int("level") == 0 ? 0 : 1), level, "money", "a level has exactly one reward");
            foreach (var column in new[] { "function1", "function2" })
            {
                if (level.Int(column) is not (> 0 and var code)) continue;
                codes.Add(code);
                findings.Expect(tables.Find("LevelTask")!.FindAll("leveltask", $"{code}").Count == 1, level, column, $"{code} needs one row in LevelTask");
                findings.Expect(tables.Find("Launguage")!.FindAll("name", $"levelpass_{code}").Count == 1, level, column, $"needs the text levelpass_{code}");
            }
        }
        if (tables.Row("Level", 5).Int("function1") != 10021) findings.Add("Level", "level 4 opens the gold vault (10021)");
        // Without it a map shows no sign over the areas that can be built.
        foreach (var map in tables.Rows("Scene").Where(map => !codes.Contains(int.Parse(map.id) * 10000 + 3)))
            findings.Add("Level", $"no level lets the player build on map {map.id} ({map.id}0003)");
        if (!codes.Contains(10012)) findings.Add("Level", "no level points at the next map (10012)");
    }
}
