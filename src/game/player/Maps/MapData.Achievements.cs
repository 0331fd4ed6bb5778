using Quarnel.Rules;

namespace Quarnel;

public sealed partial class MapData
{
    /// <summary>How often things were done on this map, by the number of the counter.</summary>
    public Dictionary<string, int> AchieveDataDic { get; private set; } = [];

    /// <summary>The group of achievements that the player is at.</summary>
    public AchieveGroupData CurAchieveGroup
    {
        get => field ??= ChooseGroup([], []);
        private set;
    }

    internal void InitAchieveGroup(CountersRecord? counters, IReadOnlyList<int> finishedGroups, IReadOnlyList<int> claimed)
    {
        AchieveDataDic = Texts(counters);
        CurAchieveGroup = ChooseGroup(finishedGroups, claimed);
    }

    internal void UpdateAchieveGroups(IReadOnlyList<int> finishedGroups)
    {
        CurAchieveGroup = ChooseGroup(finishedGroups, Player.FinishSubAchieves);
        Bus.Fire("Msg_FinishAchieveGroup");
    }

    internal void UpdateFinishSubAchieve(IReadOnlyList<int> claimed) => CurAchieveGroup.Update(claimed);

    internal void UpdateAchieveData(CountersRecord counters)
    {
        AchieveDataDic = Texts(counters);
        foreach (var (counter, count) in AchieveDataDic) Bus.Fire("Msg_UpdateTask", ConditionType.Cumulative, counter, count);
        TellCounters();
    }

    internal void UpdateAchieveData(string targetType, int value)
    {
        AchieveDataDic[targetType] = value;
        TellCounters();
    }

    void TellCounters()
    {
        CurAchieveGroup.Update(AchieveDataDic);
        Bus.Fire("Msg_UpdateAchieveData");
    }

    /// <summary>The map's first group that is not finished; the last one when all are.</summary>
    AchieveGroupData ChooseGroup(IReadOnlyList<int> finishedGroups, IReadOnlyList<int> claimed)
    {
        var groups = GlobalDataManater.Tables.Rows("AchievementGroup", "scene_id", MapId).Select(row => row.Int("id")).ToList();
        var open = groups.Find(group => !finishedGroups.Contains(group));
        var last = groups.Count > 0 ? groups[^1] : 1;
        return new AchieveGroupData(AchieveDataDic, open > 0 ? open : last, claimed) { IsFinished = open == 0 };
    }

    static Dictionary<string, int> Texts(CountersRecord? counters) =>
        counters?.Values.ToDictionary(counter => counter.Key.ToString(), counter => (int)counter.Value) ?? [];
}
