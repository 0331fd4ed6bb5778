/*
 * Pays out single achievements and the groups that contain them. Both handlers work on one open
 * group, which is the first on the current map that the player has not claimed, so claiming a
 * group opens the next. Claim needs the achievement to be in that group, and ClaimGroup needs the
 * whole group to be claimed. Each records the claim before granting, and answers with the new
 * balances and the full list of claims.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Achievements come in groups; a map's groups are completed in order.</summary>
sealed class AchievementRequests(ServerState server)
{
    const int Cash = 1, Diamonds = 2, Material = 3;

    [Request(Net_SubAchieveReward, "achievement")]
    Answer Claim(Player player, [Row("Achievement")] RowData achievement)
    {
        var id = achievement.Int("id");
        if (!Group(player).Ids("task_list").Contains(id)) throw Refuse.NotFound;
        if (player.Achievements.Contains(id)) throw Refuse.TaskHaveOver;
        // A counter that was never raised reads as 0.
        if (player.Venue.Counters.GetValueOrDefault(achievement.Int("target_type")) < achievement.Int("target_value"))
            throw Refuse.TaskNotFinish;
        player.Achievements.Add(id);
        player.Venue.Grant(Reward(achievement.Int("reward_type"), achievement.Int("reward_value")));
        return [Answer.Primary(player.Venue.Balances()), new Achievements(string.Join(',', player.Achievements))];
    }

    [Request(Net_AchieveGroupReward, "group")]
    Answer ClaimGroup(Player player, int group)
    {
        var row = Group(player);
        // Of the groups that are not open, one claimed earlier gives TaskHaveOver, and a later one
        // or another map's gives NotFound.
        if (row.Int("id") != group) throw player.AchievementGroups.Contains(group) ? Refuse.TaskHaveOver : Refuse.NotFound;
        // What counts is claimed achievements, not reached targets: with 1, 2, 3 listed and 1, 3
        // claimed, 2 is left over and refuses the group.
        if (row.Ids("task_list").Except(player.Achievements).Any()) throw Refuse.TaskNotFinish;
        player.AchievementGroups.Add(group);
        // The text "1_500#3_12" grants 500 cash, then material 12 in the quantity of the row's
        // count column.
        foreach (var part in row.GetValue("reward").Split('#', StringSplitOptions.RemoveEmptyEntries))
            if (part.Split('_').Select(int.Parse).ToArray() is [var kind, var value])
                player.Venue.Grant(Reward(kind, value, row.Int("count")));
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            Answer.Primary(player.Venue.Balances()),
            new AchievementGroups(string.Join(',', player.AchievementGroups)),
        ];
    }

    static Bundle Reward(int kind, int value, int count = 0) => kind switch
    {
        Cash => new Bundle { Cash = value },
        Diamonds => new Bundle { Diamonds = value },
        Material => new Bundle { Materials = [(value, count)] },
        _ => Bundle.Nothing,
    };

    /// <summary>The current map's first unfinished group.</summary>
    RowData Group(Player player) => server.Tables.Rows("AchievementGroup", "scene_id", player.CurrentMap)
        .FirstOrDefault(row => !player.AchievementGroups.Contains(row.Int("id"))) ?? throw Refuse.TaskHaveOver;
}
