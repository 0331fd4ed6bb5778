using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The numeric values are used in the achievement tables.</summary>
public enum RewardType { Money = 1, Diamond = 2, Material = 3 }

public readonly record struct RewardData(RewardType Type, int value);

/// <summary>An achievement with the player's progress.</summary>
public readonly record struct AchieveData
{
    /// <summary>The row id of "Achievement".</summary>
    public string Id { get; init; }

    /// <summary>The id of the counter that it tracks.</summary>
    public int TargetType { get; init; }

    public int TargetValue { get; init; }

    public int CurValue { get; init; }

    public RewardType RewardType { get; init; }

    public int RewardValue { get; init; }

    /// <summary>True if the reward has been claimed.</summary>
    public bool IsFinish { get; init; }
}

/// <summary>
/// A map's current set of achievements. Claiming all of them earns the group reward and unlocks the next group.
/// </summary>
public sealed class AchieveGroupData
{
    readonly AchieveData[] achievements;

    public AchieveGroupData(IReadOnlyDictionary<string, int> counters, int groupId, IReadOnlyList<int> claimed)
    {
        var group = Tables.Row("AchievementGroup", groupId);
        GroupId = groupId;
        RewardDatas =
        [
            .. group.Text("reward").Split('#').Select(part => part.Split('_'))
                .Where(part => part.Length == 2)
                .Select(part => new RewardData((RewardType)part[0].ToInt(), part[1].ToInt())),
        ];
        achievements = [.. group.Ids("task_list").Select(id => Read(Tables.Row("Achievement", id), id))];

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

    /// <summary>The reward for finishing the whole group.</summary>
    public IReadOnlyList<RewardData> RewardDatas { get; }

    public int TotalNum => achievements.Length;

    public int FinishedNum => achievements.Count(achievement => achievement.IsFinish);

    /// <summary>True if all of the map's groups are finished; this is then the last group.</summary>
    public bool IsFinished { get; init; }

    /// <summary>Applies the counters and announces newly reached targets.</summary>
    internal void Update(IReadOnlyDictionary<string, int> counters)
    {
        foreach (ref var achievement in achievements.AsSpan())
        {
            if (!counters.TryGetValue(achievement.TargetType.ToString(), out var value)) continue;
            var isReached = achievement.CurValue < achievement.TargetValue && value >= achievement.TargetValue;
            achievement = achievement with { CurValue = value };
            if (isReached && !TutorialManager.IsTutorial) Bus.Fire(Msg.FinishSubAchieve, achievement.Id);
        }
    }

    /// <summary>Applies the claimed ids and announces each newly claimed achievement.</summary>
    internal void Update(IReadOnlyList<int> claimed)
    {
        foreach (ref var achievement in achievements.AsSpan())
        {
            if (achievement.IsFinish || !claimed.Contains(achievement.Id.ToInt())) continue;
            achievement = achievement with { IsFinish = true };
            Bus.Fire(Msg.FinishSubAchieveReward);
        }
    }
}
