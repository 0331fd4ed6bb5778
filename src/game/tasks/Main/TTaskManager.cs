using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>The open main tasks of the current map, with their progress.</summary>
public sealed class TTaskManager : Singleton<TTaskManager>, IMsgReceiver
{
    public const int ShowTaskNum = 6;

    public TTaskManager() => Bus.Subscribe(this, Msg.ModelUpgrade, Msg.BuildRegion, Msg.UpdateTask);

    /// <summary>The open tasks by id, in table order. A rebuild replaces the objects, so views keep ids.</summary>
    public OrderedDictionary<string, TTask> m_tasks { get; } = [];

    /// <summary>The claimed tasks of the current map. The game does not read it.</summary>
    public IReadOnlyList<int> m_finishedIdList { get; private set; } = [];

    /// <summary>Rebuilds the open tasks of the current map, without any progress.</summary>
    public void Init(IReadOnlyList<int>? finishedIds)
    {
        if (Rebuild()) UpdateTaskList(finishedIds);
    }

    public void ReloadTask() => Init(m_finishedIdList);

    /// <summary>Rebuilds tasks and progress from the player state. Unlike <see cref="Init"/>, it fires no message.</summary>
    public void Recount()
    {
        Rebuild();
        RemoveFinished(Map.FinishTasks ?? []);
        InitTaskProgress();
    }

    public void AddTask(string taskID, int curAmount) => m_tasks.TryAdd(taskID, new TTask(taskID, curAmount));

    /// <summary>Removes the claimed tasks, and lets a running tutorial go on.</summary>
    public void UpdateTaskList(IReadOnlyList<int>? finishedIds)
    {
        if (finishedIds == null) return;
        RemoveFinished(finishedIds);
        TutorialManager.Notify(Msg.TutorialNext);
    }

    /// <summary>Adds everything that the player has on the current map to the counts, which must be at zero.</summary>
    public void InitTaskProgress()
    {
        foreach (var region in Map.RegionDatas.Where(region => region.IsBuilded))
        {
            UpdateTask(ConditionType.RegionAmount, region.RegionId, 1, sendMsg: false);
            foreach (var item in region.ItemDatas.Where(item => item.Level > 0))
                UpdateTask(ConditionType.ItemAmount, item.ItemId, item.Level, sendMsg: false);
        }
        foreach (var (counter, total) in Map.AchieveDataDic) UpdateTask(ConditionType.Cumulative, counter, total, sendMsg: false);
    }

    /// <summary>Counts the facility levels of an area that was sent as a whole, as after a dining-room upgrade.</summary>
    public void CountLevels(RegionData region)
    {
        // An event for level 1 would count the facility as bought once more.
        foreach (var item in region.ItemDatas.Where(item => item.Level > 1))
            UpdateTask(ConditionType.ItemLevel, item.ItemId, item.Level, sendMsg: false);
        Bus.Fire(Msg.UpdateTaskUI);
    }

    /// <summary>Applies a progress event to every task that is not complete yet.</summary>
    public void UpdateTask(ConditionType type, string id, int amount, bool sendMsg)
    {
        foreach (var task in m_tasks.Values)
            if (!task.IsFinish())
                task.Check(type, id, amount);
        if (sendMsg) Bus.Fire(Msg.UpdateTaskUI);
    }

    /// <summary>The tasks to show, claimable ones first.</summary>
    public List<TTask> GetCurrentShowTask() => [.. ClaimableFirst().Take(ShowTaskNum)];

    /// <summary>The tasks to show, in table order.</summary>
    public List<TTask> GetCurrentOriginalShowTask() => [.. m_tasks.Values.Take(ShowTaskNum)];

    /// <summary>The task that fills a gap in a list of shown tasks, or null if there is none left.</summary>
    public TTask? GetOneTask(IReadOnlyList<TTask> shown) =>
        ClaimableFirst().FirstOrDefault(task => shown.All(other => other.TaskID != task.TaskID));

    public bool OnMsgHandler(string msgName, object[] args)
    {
        switch (msgName, args)
        {
            case (Msg.ModelUpgrade, [var item, var level, ..]): Apply(ConditionType.ItemLevel, item, level); break;
            case (Msg.BuildRegion, [var region, var count, ..]): Apply(ConditionType.RegionAmount, region, count); break;
            case (Msg.UpdateTask, [var type, var id, var amount, ..]): Apply((ConditionType)type, id, amount); break;
        }
        return false;

        void Apply(ConditionType type, object id, object amount) => UpdateTask(type, $"{id}", $"{amount}".ToInt(), sendMsg: true);
    }

    IEnumerable<TTask> ClaimableFirst() => m_tasks.Values.OrderByDescending(task => task.CanClaim);

    /// <summary>Returns false if there is no task table.</summary>
    bool Rebuild()
    {
        m_tasks.Clear();
        if (Tables.Find("SceneTask") is not { } table) return false;
        foreach (var row in table.FindAll("scene_id", Player.m_mapId)) AddTask(row.id, 0);
        return true;
    }

    void RemoveFinished(IReadOnlyList<int> finishedIds)
    {
        m_finishedIdList = finishedIds;
        foreach (var id in finishedIds) m_tasks.Remove($"{id}");
    }
}
