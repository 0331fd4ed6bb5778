/*
 * Splits each row of the tasks list into a task, a condition, a reward and a facade row, all under
 * the task's id. Target first resolves the goal to a kind and a parameter, which then decide the
 * icon and the guide pointer. Area texts are looked up in the shared tables, so they must be there
 * before Add runs.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Generates the main task tables: one condition, one reward and the texts for each listed task.</summary>
static class TaskTables
{
    /// <summary>
    /// GuestPayments is a counter number, compared with a task's parameter; PickUp is a value of
    /// the go column.
    /// </summary>
    const int GuestPayments = 17, PickUp = 5;

    /// <summary>The icons of counting tasks, indexed by counter.</summary>
    static readonly string[] counterIcons =
    [
        "", "upgrade", "build", "hire", "cook", "cook", "order", "sell", "wheel", "energy", "recipe", "card", "card", "trip",
        "game", "star", "visit", "money", "roulette", "mall", "video", "animals",
    ];

    public static void Add(WorldDefinition world, ExcelData tables)
    {
        foreach (var task in world["tasks"].rowList)
        {
            var (kind, param) = Target(world, task);
            // The reward is worth the given minutes of income at the task's stage: daily income /
            // seconds per day * 60 * minutes.
            var cash = world.Curves.Income(task.Number("stage")) / Economy.Day * 60 * task.Number("minutes");
            tables.Open("SceneTask").Add(task.id, ("scene_id", task.GetValue("map")), ("target", task.id),
                ("target_count", task.GetValue("count")), ("reward", task.id));
            tables.Open("SceneTargetCondition").Add(task.id, ("target", kind), ("target_param", param));
            tables.Open("TaskReward").Add(task.id, ("zuan", task.GetValue("diamonds")), ("money", Prices.Round(cash)),
                ("material", task.GetValue("material")), ("count", task.GetValue("pieces")));
            tables.Open("SceneTaskFacade").Add(task.id,
                ("name_English", task.GetValue("name")), ("desc_English", DescriptionOf(task, tables)),
                ("task_icon", $"task_{IconOf(kind, param)}"), ("area_id", task.GetValue("area")),
                ("associat_id", PointerTarget(task, kind, param)), ("hire_type", task.GetValue("go")),
                ("moduleActive", task.GetValue("module")), ("WeakTutorial", task.GetValue("guide")));
        }
    }

    /// <summary>
    /// The area is resolved before the kind is examined, so counting tasks also need an area that
    /// exists on their map. For level and own tasks the parameter is a facility's item id: map 2,
    /// area 1003 and place 4 give 2003401.
    /// </summary>
    static (int Kind, int Param) Target(WorldDefinition world, RowData task)
    {
        var area = world.AreaOf(task, "area");
        return task.GetValue("kind") switch
        {
            "level" => (1, Item()),
            "own" => (2, Item()),
            "build" => (3, area.Id),
            "count" => (4, task.Int("what")),
            var other => throw new FormatException($"{task}: there is no kind of task '{other}'"),
        };

        int Item() => world.LinesOf(area).FirstOrDefault(line => line.Facility.id == task.GetValue("what"))?.Item
            ?? throw new FormatException($"{task}: the area has no '{task.GetValue("what")}'");
    }

    static string DescriptionOf(RowData task, ExcelData tables) => task.GetValue("description")
        .Replace("{area}", AreaName.Texts(tables, task.Int("map"), task.GetValue("area")).Text("English"));

    /// <summary>
    /// Kinds 1 to 3 have fixed icons. A counting task uses its counter as the index, so counter 17
    /// gives money, and a new counter needs an entry in counterIcons or the lookup throws.
    /// </summary>
    static string IconOf(int kind, int param) => kind switch
    {
        1 => "upgrade",
        2 => "buy",
        3 => "build",
        _ => counterIcons[param],
    };

    /// <summary>The target of the guide pointer: a facility or, for pick-up tasks, 1 for money and 2 for energy.</summary>
    static int PointerTarget(RowData task, int kind, int param) => (kind, task.Int("go")) switch
    {
        (1 or 2, _) => param,
        (_, PickUp) => param == GuestPayments ? 1 : 2,
        _ => -1,
    };
}
