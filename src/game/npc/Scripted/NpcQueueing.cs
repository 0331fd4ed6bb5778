using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Takes a scripted NPC into and out of the queues and head counts of <see cref="Area"/>, as its rows say.</summary>
sealed class NpcQueueing(NPCAction npc)
{
    /// <summary>The values of the columns "queue" and "in_region".</summary>
    public const string Enter = "0", Leave = "1";

    string? queueArea, countedArea;

    NPCData Data => npc.npcData;

    NPCGameState State => npc.npcGameState;

    /// <summary>Joins the queue of the area that the NPC has arrived in. Returns true if it is now waiting there.</summary>
    public bool IsEnterQueue(RowData row)
    {
        if (Data.LastActionRowData == null || row.GetValue("queue") != Enter) return false;
        if (Data.CurInArea == "")
        {
            Data.CurActionRowData = Data.LastActionRowData;
            return false;
        }
        var area = Data.CurInArea;
        queueArea = area;
        Data.QueueOverTime = (float)MapTables.Area(area).Number("wait_time");
        State.IsOpenCountDown = true;
        State.QueueIsAction = false;
        Area.pushAreaQueueList(area, npc);
        Area.UpdateQueuePosList(area);
        return State.IsOpenCountDown;
    }

    public void IsLeaveQueue(RowData row)
    {
        if (row.GetValue("queue") == Leave) LeaveQueue();
    }

    /// <summary>At night a guest whose next row lies in another area leaves the queue without a row that says so.</summary>
    public void JudgeLeave()
    {
        if (Data.LastActionRowData is { } last && last.GetValue("queue") == Enter && last.AreaId != Data.CurActionRowData!.AreaId
            && AICondition.GetConditionResult(null, Define.NightID))
        {
            LeaveQueue();
        }
    }

    public void LeaveQueue()
    {
        State.IsOpenCountDown = State.QueueIsAction = State.StartMoveQueue = false;
        if (queueArea is not { } area) return;
        queueArea = null;
        Area.PopAreaQueueList(area, npc);
        Area.UpdateQueuePosList(area);
    }

    /// <summary>Counts the NPC into the row's area or out of the area that it is counted in.</summary>
    public void SetNPCArea(RowData row)
    {
        var cell = row.GetValue("in_region");
        if (cell == Leave) LeaveArea();
        var area = row.AreaId == ActionRows.OwnRoom ? Data.LiveRoomName : row.AreaId;
        if (cell != Enter || area == "") return;
        if (countedArea != null)
        {
            Log.Error("Error! IsInRegion is true");
            return;
        }
        countedArea = area;
        Area.UpdateNumByRegionName(UpdateRegionNPCNumType.Add, area);
    }

    public void LeaveArea()
    {
        if (countedArea != null) Area.UpdateNumByRegionName(UpdateRegionNPCNumType.Reduce, countedArea);
        countedArea = null;
    }
}
