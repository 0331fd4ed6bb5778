using Quarnel.Rules;

namespace Quarnel;

/// <summary>The numeric values are those of "reward_type" in "SceneStar".</summary>
public enum StarRewardType { Money = 1, Gold = 2, Diamond = 3 }

public readonly record struct StarReward(StarRewardType Type, int value);

/// <summary>One star of a map: the prosperity that lights it, and its reward.</summary>
public readonly record struct StarLevel(int Level, int Prosperity, StarReward Reward)
{
    public bool IsClaimed(MapData map) => map.FinishedStarRewards.Contains(Level);

    public bool CanClaim(MapData map) => map.StarNum >= Level && !IsClaimed(map);
}

/// <summary>Reads the stars of a map from the table "SceneStar".</summary>
public static class StarLevels
{
    /// <summary>The map's stars from level 1 upwards.</summary>
    public static IEnumerable<StarLevel> Of(string mapId) => Rows(mapId).Where(row => row.Int("lv") > 0).Select(row =>
        new StarLevel(row.Int("lv"), row.Int("need_prosperity"),
            new((StarRewardType)row.Int("reward_type"), row.Int("reward_value"))));

    public static int[] Thresholds(string mapId) => [.. Of(mapId).Select(star => star.Prosperity)];

    /// <summary>The progress from the last lit star to the next, from 0 to 1.</summary>
    public static float Progress(IReadOnlyList<int> thresholds, float prosperity)
    {
        var reached = thresholds.Count(threshold => prosperity >= threshold);
        if (reached == thresholds.Count) return 1;
        var start = reached == 0 ? 0 : thresholds[reached - 1];
        return (prosperity - start) / (thresholds[reached] - start);
    }

    /// <summary>Whether the map ever has trucks, and so takes orders.</summary>
    public static bool HasTrucks(string mapId) => Rows(mapId).Any(row => row.Int("truck") > 0);

    static IReadOnlyList<RowData> Rows(string mapId) =>
        Tables.Rows("SceneStar", "star_id", Tables.Row("Scene", mapId).Int("star_id"));
}
