using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>So many finished groups make a player who likes the game.</summary>
    const int GroupsForRating = 3;

    /// <summary>Finished achievement groups of all maps.</summary>
    public IReadOnlyList<int> FinishAchieveGroups { get; private set; } = [];

    /// <summary>Claimed achievements of all maps.</summary>
    public IReadOnlyList<int> FinishSubAchieves { get; private set; } = [];

    void InitAchievements(AchievementsRecord achievements)
    {
        FinishAchieveGroups = achievements.FinishedGroups;
        FinishSubAchieves = achievements.Claimed;
        foreach (var map in maps.Values) map.InitAchieveGroup(achievements.Maps.GetValueOrDefault(map.MapId.ToInt()));
    }

    void UpdateFinishAchieveGroups(AchievementGroups news)
    {
        FinishAchieveGroups = Ids(news.Finished);
        if (FinishAchieveGroups.Count == GroupsForRating) AskForRating("LikeAchieveDone");
        GetCurMapData().UpdateAchieveGroups();
    }

    void UpdateFinishSubAchieve(Achievements news)
    {
        FinishSubAchieves = Ids(news.Claimed);
        GetCurMapData().UpdateFinishSubAchieve();
    }

    static int[] Ids(string text) => [.. text.Split(',').Select(id => id.ToInt()).Where(id => id > 0)];
}
