using Quarnel;

namespace Tutorial;

/// <summary>
/// The column "goal", such as "claimed_101". A chain skips the steps whose goal had been reached when it started, so a chapter
/// that is resumed halfway asks for nothing twice.
/// </summary>
public static class StepGoal
{
    static readonly Dictionary<string, Func<string, bool>> tests = new()
    {
        ["done"] = static task => TTaskManager.Instance.m_tasks.GetValueOrDefault(task) is null or { CanClaim: true },
        ["claimed"] = static task => !TTaskManager.Instance.m_tasks.ContainsKey(task),
        ["recipe"] = static product => RecipeOf(product).isHave,
        ["pages"] = static product => RecipeOf(product) is { isHave: true } or { HasAllPages: true },
        ["goods"] = static material => new GoodsInfo(material).Held > 0,
        ["packing"] = static material => new GoodsInfo(material).Held > 0 || Map.sceneProduceDatas.Count > 0,
        ["area"] = static area => Player.GetRegion(area) != null,
        ["staff"] = static area => Player.GetRegion(area) is { } region && region.employeeIdList.Count > 1,
        ["reward"] = static slot => TutorialStepReward.IsClaimed(slot.ToInt()),
        ["pass"] = static level => Player.PassportDataDic.Any(claimed => claimed.l == level.ToInt()),
    };

    public static bool IsValid(string goal) => goal.Split('_', 2) is [var kind, _] && tests.ContainsKey(kind);

    public static bool IsReached(string goal) => goal.Split('_', 2) is [var kind, var subject] && tests[kind](subject);

    static Production_Recipe RecipeOf(string product) =>
        new(Tables.Rows("SceneProductRecipe", "product", product)[0]);
}
