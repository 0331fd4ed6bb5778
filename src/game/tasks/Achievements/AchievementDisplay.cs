using System.Globalization;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>How achievements and their groups appear in windows.</summary>
public static class AchievementDisplay
{
    const int MinAbbreviated = 10_000, Million = 1_000_000;

    extension(AchieveData achievement)
    {
        public ClaimState State =>
            achievement.IsFinish ? ClaimState.Claimed
            : achievement.CurValue >= achievement.TargetValue ? ClaimState.Claimable
            : ClaimState.Open;

        public string Description => DescriptionOf(achievement.Id);

        public string Icon => Row(achievement.Id).Text("icon") + "01";

        public TaskPrize Prize => new(achievement.RewardType, achievement.RewardValue);

        /// <summary>"( 12.34k/25k )". The progress stops at the target.</summary>
        public string ProgressText => ProgressTextOf(achievement.CurValue, achievement.TargetValue);
    }

    extension(AchieveGroupData group)
    {
        /// <summary>The value of a material reward is its id; the amount is in the group's row.</summary>
        public IEnumerable<TaskPrize> Prizes => group.RewardDatas.Select(reward => reward.Type == RewardType.Material
            ? new TaskPrize(reward.Type, Tables.Row("AchievementGroup", group.GroupId).Int("count"), reward.value)
            : new TaskPrize(reward.Type, reward.value));

        public bool CanClaim => group is { IsFinished: false, TotalNum: > 0 } && group.FinishedNum >= group.TotalNum;
    }

    public static string DescriptionOf(string id) => Row(id).Localized("dec_");

    /// <summary>"9999", then "10k", "12.34k" and "1.5m", rounded towards zero.</summary>
    public static string TransitionString(int value) => value switch
    {
        < MinAbbreviated => $"{value}",
        < Million => Hundredths(value / 10, "k"),
        _ => Hundredths(value / 10_000, "m"),
    };

    /// <summary>Which of several equal stages a progress is in. A stage includes its upper end.</summary>
    public static int StageOf(int finished, int total, int stages) => Math.Max(0, finished * stages - 1) / Math.Max(total, 1);

    static string ProgressTextOf(int value, int target) =>
        $"( {TransitionString(Math.Min(value, target))}/{TransitionString(target)} )";

    static string Hundredths(int hundredths, string unit) =>
        (hundredths / 100m).ToString("0.##", CultureInfo.InvariantCulture) + unit;

    static RowData? Row(string id) => Tables.Row("Achievement", id);
}
