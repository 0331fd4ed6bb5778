/*
 * Holds the player's achievement progress across maps. InitAchievements sets both lists and gives
 * each map its own groups; later messages replace one list whole and then have the current map
 * update itself.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The player is asked for a rating after finishing this many groups.</summary>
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

    void UpdateFinishAchieveGroups(AchievementGroups message)
    {
        FinishAchieveGroups = Ids(message.Finished);
        // Tests for equality, so a message that brings the count to four does not ask.
        if (FinishAchieveGroups.Count == GroupsForRating) AdManager.Instance.AskForRatingOnce("LikeAchieveDone");
        GetCurMapData().UpdateAchieveGroups();
    }

    void UpdateFinishSubAchieve(Achievements message)
    {
        FinishSubAchieves = Ids(message.Claimed);
        GetCurMapData().UpdateFinishSubAchieve();
    }

    /// <summary>
    /// Parses comma-separated ids and drops those that are not positive: "5,0,7" gives 5 and 7.
    /// </summary>
    static int[] Ids(string text) => [.. text.Split(',').Select(id => id.ToInt()).Where(id => id > 0)];
}
