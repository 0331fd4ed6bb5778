using Quarnel.Rules;

namespace Quarnel;

public sealed partial class MapData
{
    AchieveGroupData? achieveGroup;

    /// <summary>This map's achievement counters by counter id.</summary>
    public Dictionary<string, int> AchieveDataDic { get; private set; } = [];

    public AchieveGroupData CurAchieveGroup => achieveGroup ??= ChooseGroup();

    internal void InitAchieveGroup(CountersRecord? counters)
    {
        AchieveDataDic = Texts(counters);
        achieveGroup = null;
    }

    /// <summary>Called when the player has finished a group.</summary>
    internal void UpdateAchieveGroups()
    {
        achieveGroup = null;
        Bus.Fire(Msg.FinishAchieveGroup);
    }

    /// <summary>Called when the player has claimed an achievement.</summary>
    internal void UpdateFinishSubAchieve() => CurAchieveGroup.Update(Player.FinishSubAchieves);

    internal void UpdateAchieveData(CountersRecord counters)
    {
        UpdateCounters(() => AchieveDataDic = Texts(counters));
        foreach (var (counter, count) in AchieveDataDic) Bus.Fire(Msg.UpdateTask, ConditionType.Cumulative, counter, count);
    }

    internal void UpdateAchieveData(string targetType, int value) => UpdateCounters(() => AchieveDataDic[targetType] = value);

    void UpdateCounters(Action update)
    {
        // Create the group before the update, so that it can detect newly reached targets.
        var group = CurAchieveGroup;
        update();
        group.Update(AchieveDataDic);
        Bus.Fire(Msg.UpdateAchieveData);
    }

    /// <summary>The map's first unfinished group, or the last group if all are finished.</summary>
    AchieveGroupData ChooseGroup()
    {
        var groups = Tables.Rows("AchievementGroup", "scene_id", MapId).Select(row => row.Int("id")).ToList();
        var open = groups.Find(group => !Player.FinishAchieveGroups.Contains(group));
        var shown = open > 0 ? open : groups.LastOrDefault(1);
        return new AchieveGroupData(AchieveDataDic, shown, Player.FinishSubAchieves) { IsFinished = open == 0 };
    }

    static Dictionary<string, int> Texts(CountersRecord? counters) =>
        counters?.Values.ToDictionary(counter => counter.Key.ToString(), counter => (int)counter.Value) ?? [];
}
