using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>What a reward consists of; the numbers are those of the tables.</summary>
public enum RewardType { Money = 1, Gold = 2, Diamond = 3 }

public readonly record struct RewardData(RewardType Type, int value);

/// <summary>An achievement with the player's progress.</summary>
public readonly record struct AchieveData
{
    /// <summary>The row id of "Achievement".</summary>
    public string Id { get; init; }

    /// <summary>The counter that it watches.</summary>
    public int TargetType { get; init; }

    public int TargetValue { get; init; }

    public int CurValue { get; init; }

    public RewardType RewardType { get; init; }

    public int RewardValue { get; init; }

    /// <summary>The reward was claimed.</summary>
    public bool IsFinish { get; init; }
}

/// <summary>
/// The achievements that a map asks for at a time. When all are claimed the group itself pays, and the next one comes.
/// </summary>
public sealed class AchieveGroupData
{
    readonly AchieveData[] achievements;

    public AchieveGroupData(IReadOnlyDictionary<string, int> counters, int groupId, IReadOnlyList<int> claimed)
    {
        var tables = GlobalDataManater.Tables;
        var group = tables.Row("AchievementGroup", groupId);
        GroupId = groupId;
        RewardDatas =
        [
            .. (group?.GetValue("reward") ?? "").Split('#').Select(part => part.Split('_'))
                .Where(part => part.Length == 2)
                .Select(part => new RewardData((RewardType)part[0].ToInt(), part[1].ToInt())),
        ];
        achievements = [.. group.Ids("task_list").Select(id => Read(tables.Row("Achievement", id), id))];

        AchieveData Read(RowData? row, int id) => new()
        {
            Id = id.ToString(),
            TargetType = row.Int("target_type"),
            TargetValue = row.Int("target_value"),
            CurValue = counters.GetValueOrDefault(row.Int("target_type").ToString()),
            RewardType = (RewardType)row.Int("reward_type"),
            RewardValue = row.Int("reward_value"),
            IsFinish = claimed.Contains(id),
        };
    }

    /// <summary>The row id of "AchievementGroup".</summary>
    public int GroupId { get; }

    public IReadOnlyList<AchieveData> AchieveDatas => achievements;

    /// <summary>What the group itself pays.</summary>
    public IReadOnlyList<RewardData> RewardDatas { get; }

    public int TotalNum => achievements.Length;

    public int FinishedNum => achievements.Count(achievement => achievement.IsFinish);

    /// <summary>All groups of the map are finished, and this is the last one.</summary>
    public bool IsFinished { get; init; }

    /// <summary>Takes over the counters, and tells which targets have just been reached.</summary>
    internal void Update(IReadOnlyDictionary<string, int> counters)
    {
        foreach (ref var achievement in achievements.AsSpan())
        {
            if (!counters.TryGetValue(achievement.TargetType.ToString(), out var value)) continue;
            var isReached = achievement.CurValue < achievement.TargetValue && value >= achievement.TargetValue;
            achievement = achievement with { CurValue = value };
            if (isReached && !TutorialManager.IsTutorial) Bus.Fire("Msg_FinishSubAchieve", achievement.Id);
        }
    }

    /// <summary>Takes over which achievements are claimed, and tells of each new one.</summary>
    internal void Update(IReadOnlyList<int> claimed)
    {
        foreach (ref var achievement in achievements.AsSpan())
        {
            if (achievement.IsFinish || !claimed.Contains(achievement.Id.ToInt())) continue;
            achievement = achievement with { IsFinish = true };
            Bus.Fire("Msg_FinishSubAchieveReward");
        }
    }
}
