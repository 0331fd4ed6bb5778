using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

public enum UpdateRegionNPCNumType { Add, Reduce }

/// <summary>The queues, head counts and staff of the current map's areas, as far as scripted NPCs are concerned.</summary>
public sealed class Area : Singleton<Area>, IMsgReceiver
{
    readonly OrderedDictionary<string, List<ActionBase>> areaQueueDic = [];
    readonly Dictionary<string, int> areaPeopleDic = [];
    readonly Dictionary<string, List<NPCAction>> areaEmployeeNumDic = [], offDuty = [];
    readonly List<ActionBase> WaitClabeCarPeopleList = [];

    /// <summary>Empties all queues. An area's list is created on first use.</summary>
    public static void InitAreaQueueList() => Instance.areaQueueDic.Clear();

    public static void InitAreaEmployeeNumDic()
    {
        Instance.areaEmployeeNumDic.Clear();
        Instance.offDuty.Clear();
    }

    /// <summary>Sets the head count of every area of the current map to 0.</summary>
    public static void InitAreaPeopleDic()
    {
        Instance.areaPeopleDic.Clear();
        foreach (var row in Tables.Rows("SceneArea", "scene_id", Commonmethod.MapId))
            Instance.areaPeopleDic.TryAdd(row.AreaId, 0);
    }

    public static void ClearWaitClabeCarPeopleList() => Instance.WaitClabeCarPeopleList.Clear();

    /// <summary>Empties one queue. Its guests stand until their patience runs out. The game does not use it.</summary>
    public static void ClearListByRegion(string regionName)
    {
        if (Instance.areaQueueDic.TryGetValue(regionName, out var queue)) queue.Clear();
        else Log.Error("Clear Failed! regionName is:" + regionName);
    }

    /// <summary>The live list, front first.</summary>
    public static List<ActionBase> GetAreaQueueListByRegionName(string regionName) => ListOf(Instance.areaQueueDic, regionName);

    public static int GetAreaQueueCount(string regionName) => Instance.areaQueueDic.GetValueOrDefault(regionName)?.Count ?? 0;

    public static bool IsFull(string regionName) =>
        GetAreaQueueCount(regionName) >= DataAreaManager.GetWaitPerNumValue(regionName).ToInt();

    /// <summary>Appends a guest to a queue. If the queue is full, the guest is turned away and moves on at once.</summary>
    public static void pushAreaQueueList(string regionName, ActionBase npc)
    {
        if (!IsFull(regionName))
        {
            GetAreaQueueListByRegionName(regionName).Add(npc);
            return;
        }
        npc.npcGameState.IsOpenCountDown = npc.npcGameState.QueueIsAction = false;
        Bus.Fire(Msg.QueueOverTimeEvent, npc, npc.npcData.CurInArea);
    }

    public static void PopAreaQueueList(string regionName, ActionBase npc) =>
        Instance.areaQueueDic.GetValueOrDefault(regionName)?.Remove(npc);

    /// <summary>Sends every guest of a queue to its slot, and its followers to their places beside it.</summary>
    public static void UpdateQueuePosList(string regionName)
    {
        if (Instance.areaQueueDic.GetValueOrDefault(regionName) is [{ npcData.StartPoint: { } head }, ..] queue)
            MoveToQueuePos(queue, head);
    }

    /// <summary>Releases the front guest of each queue whose area can take one. Called once per frame.</summary>
    public static void ServeQueues()
    {
        var queues = Instance.areaQueueDic;
        for (var i = 0; i < queues.Count; i++)
        {
            var (regionName, queue) = queues.GetAt(i);
            if (queue is not [{ npcGameState: { QueueIsAction: false, IsOpenCountDown: true } state } front, ..]) continue;
            if (state.StartMoveQueue || !CanTakeGuest(regionName)) continue;
            state.QueueIsAction = true;
            front.Action();
        }
    }

    /// <summary>Changes the head count of an area. A name such as "x|bar" counts for the part after the bar.</summary>
    public static void UpdateNumByRegionName(UpdateRegionNPCNumType type, string regionName)
    {
        var counts = Instance.areaPeopleDic;
        var area = CountedName(regionName);
        var change = type == UpdateRegionNPCNumType.Add ? 1 : -1;
        if (area is "" or DataAreaManager.NewRegionId.leave_area) return;
        if (counts.TryGetValue(area, out var count)) counts[area] = Math.Max(0, count + change);
        else if (change < 0) Log.Error("Reduce Failed! areaPeopleDic not ContainsKey:   " + regionName);
    }

    /// <summary>Staff are counted too.</summary>
    public static int GetAreaPeopleNumByRegionName(string regionName)
    {
        var area = CountedName(regionName);
        if (Instance.areaPeopleDic.TryGetValue(area, out var count)) return count;
        if (area != "") Log.Error("Error! The map has no area " + regionName);
        return 0;
    }

    /// <summary>Registers a member of staff as on duty.</summary>
    public static void AddEmployeeNum(string regionName, NPCAction npc)
    {
        if (regionName == "") return;
        RemoveEmployee(regionName, npc);
        ListOf(Instance.areaEmployeeNumDic, regionName).Add(npc);
    }

    /// <summary>The member of staff no longer serves guests but stays employed.</summary>
    public static void SendOffDuty(string regionName, NPCAction npc)
    {
        RemoveEmployee(regionName, npc);
        ListOf(Instance.offDuty, regionName).Add(npc);
    }

    public static void RemoveEmployee(string regionName, NPCAction npc)
    {
        Instance.areaEmployeeNumDic.GetValueOrDefault(regionName)?.Remove(npc);
        Instance.offDuty.GetValueOrDefault(regionName)?.Remove(npc);
    }

    /// <summary>An area's staff, on duty or not, in the order of their places.</summary>
    public static List<NPCAction> GetemployeeListByRegionName(string regionName) =>
    [
        .. ListOf(Instance.areaEmployeeNumDic, regionName).Concat(ListOf(Instance.offDuty, regionName))
            .OrderBy(npc => npc.npcProperty.ModelIndex.ToInt()),
    ];

    /// <summary>The number of staff on duty.</summary>
    public static int GetEmployeeNumByRegionName(string regionName)
    {
        if (regionName != "") return Instance.areaEmployeeNumDic.GetValueOrDefault(regionName)?.Count ?? 0;
        Log.Error("Error! regionName is null");
        return 1;
    }

    public static void PushPeopleByWaitClabeCarPeopleList(ActionBase npc)
    {
        if (ContainNpcByWaitClabeCarPeopleList(npc)) Log.Error("Error! WaitClabeCarPeopleList contains npc");
        else Instance.WaitClabeCarPeopleList.Add(npc);
    }

    public static void PopPeopleByWaitClabeCarPeopleList(ActionBase npc)
    {
        if (!Instance.WaitClabeCarPeopleList.Remove(npc)) Log.Error("Error! WaitClabeCarPeopleList Count is zero");
    }

    public static bool ContainNpcByWaitClabeCarPeopleList(ActionBase npc) => Instance.WaitClabeCarPeopleList.Contains(npc);

    /// <summary>Handles <see cref="Msg.QueueOverTimeEvent"/>: the guest leaves the queue in a bad mood.</summary>
    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName != Msg.QueueOverTimeEvent || args is not [ActionBase npc, string regionName, ..]) return false;
        PopAreaQueueList(regionName, npc);
        UpdateQueuePosList(regionName);
        npc.npcData.QueueTime = NPCData.Expelled;
        npc.SetBubbleStage(Define.MoodList[0], Define.MoodStayTime);
        npc.Action();
        return false;
    }

    static bool CanTakeGuest(string regionName)
    {
        var staff = GetEmployeeNumByRegionName(regionName);
        if (staff == 0) return true;
        return regionName == Define.FrontDeskStr
            ? PointManager.GetOccupiedPointNum(regionName, (int)NPCPointType.CheckInPoint) < staff
            : GetAreaPeopleNumByRegionName(regionName) - staff < staff * Commonmethod.GetCustomNumByRegionName(regionName);
    }

    static string CountedName(string regionName)
    {
        var area = regionName.Contains('|') ? regionName.Split('|')[1] : regionName;
        if (area == "") Log.Error("Error! curRegionName is null regionName is:" + regionName);
        return area;
    }

    static List<T> ListOf<T>(IDictionary<string, List<T>> lists, string regionName) =>
        lists.TryGetValue(regionName, out var list) ? list : lists[regionName] = [];

    static void MoveToQueuePos(List<ActionBase> queue, Transform head)
    {
        foreach (var (slot, npc) in queue.Index())
        {
            if (npc.npcGameState.WaitCableCar) continue;
            var (position, rotation) = Ground.QueueSlot(head, slot, Define.QueueInterval, npc.Walker.Agent.AreaMask);
            var hasMoved = Vector3.Distance(npc.Walker.Spot, position) > Define.QueueInterval / 2;
            npc.SetEndPosByQueue(position, rotation);
            if (!hasMoved) continue;
            // A queue can bend, so the direction is that of this slot from the front.
            var direction = slot == 0 ? default : (position - head.Position) / (slot * Define.QueueInterval);
            foreach (var (index, member) in npc.Followers.Index())
            {
                member.SetEndPosByCompany(Commonmethod.GetMemberPosByQueue(head, direction, slot, index + 1));
                member.Animation.CatchUp();
            }
        }
    }
}
