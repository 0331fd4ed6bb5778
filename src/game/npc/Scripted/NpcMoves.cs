/*
 * Carries out the "action_type" of a row through a table of delegates, called by
 * NPCAction.Perform. A walk first chooses and reserves an end point, then starts navigation, then
 * makes the followers copy the row. Cleaning rounds outlast the call: StartRounds starts a clock,
 * GoRounds advances it on each Update, and BeginRow stops it when another row starts. The room
 * being cleaned, the guest's room and the end point live in NPCData, so one row can rely on what
 * an earlier row stored there.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Starts what a scripted NPC's row does: its "action_type".</summary>
sealed class NpcMoves(NPCAction npc)
{
    /// <summary>
    /// The delegates receive the instance as an argument, so one static table serves all NPCs.
    /// </summary>
    static readonly Dictionary<AIActionType, Action<NpcMoves, RowData>> actions = new()
    {
        [AIActionType.Seek] = static (moves, row) => moves.Move(row),
        [AIActionType.FixedPoint] = static (moves, row) => moves.Stay(row),
        [AIActionType.enterSkicablecar] = static (moves, _) => moves.WaitForCableCar(),
        [AIActionType.leaveSkicablecar] = static (moves, _) => moves.Npc.Action(),
        [AIActionType.entranceLift] = static (moves, row) => moves.RideLift(row, isInside: true),
        [AIActionType.leaveLift] = static (moves, row) => moves.RideLift(row, isInside: false),
        [AIActionType.goRound] = static (moves, row) => moves.StartRounds(row),
        [AIActionType.Destroy] = static (moves, _) => moves.Npc.LeaveScene(),
        [AIActionType.recodePoint] = static (moves, _) => moves.Data.RecodePoint = moves.Data.StartPoint,
        [AIActionType.offDuty] = static (moves, row) => moves.SetDuty(row, isOnDuty: false),
        [AIActionType.onDuty] = static (moves, row) => moves.SetDuty(row, isOnDuty: true),
    };

    readonly RoundWalk round = new();
    /// <summary>
    /// Doubles as the switch for the rounds: GoRounds leaves the walk alone unless this clock is
    /// running.
    /// </summary>
    readonly RowTimer roundTime = new();

    NPCAction Npc => npc;

    NPCData Data => npc.npcData;

    /// <summary>
    /// A type without an entry does nothing, and the row still goes on to its event and end.
    /// leaveSkicablecar runs the next row inside this call, which raises RowCount and makes Perform
    /// stop.
    /// </summary>
    public void SetActionType(RowData row) => actions.GetValueOrDefault(row.ActionType)?.Invoke(this, row);

    public void GoRounds()
    {
        if (!roundTime.IsRunning) return;
        if (!roundTime.Advance(npc.World.Time.Delta))
        {
            round.UpdateGoRound(npc.Walker);
            return;
        }
        npc.Walker.Stop();
        Bus.Fire(Msg.ClearFinish, npc);
    }

    public void StopRounds() => roundTime.Stop();

    /// <summary>Leaves a half-cleaned room to the other cleaners.</summary>
    public void AbandonCleaning()
    {
        if (Data.CurCleaningRoomName != "") Map.DirtyRoom(Data.CurCleaningRoomName);
        // An empty name means that no room is being cleaned, so a second call does not mark the
        // room dirty again.
        Data.CurCleaningRoomName = "";
    }

    void Move(RowData row)
    {
        // False skips the followers too. True does not promise an end point: a failed search in a
        // region leaves EndPoint null, hence the check below.
        if (!ChooseEndPoint(row.AreaId, row.GetValue("targetPoint_type"))) return;
        if (Data.EndPoint != null) npc.SetNavEndPoint();
        npc.Party.SetCompanyStep(ismove: true);
    }

    /// <summary>Returns false if the row cannot start at all.</summary>
    bool ChooseEndPoint(string area, string target)
    {
        if (area == "" && target == "")
        {
            Data.EndPoint = Data.RecodePoint;
            if (Data.EndPoint == null) Log.Error("Error! GetRecodePoint is null");
            return Data.EndPoint != null;
        }
        var type = target.Split('&').Pick().ToInt();
        // With an area such as "x|3", the second piece is the floor, so a dirty room on floor 3 is
        // looked up; an area without a bar gives one piece and falls through. The room name is
        // kept for StartRounds in a later row.
        if (area.Split('|') is [_, var floor, ..])
        {
            Data.CurCleaningRoomName = Map.GetDirtyRoomNameByFloorName(floor.ToInt());
            Take(Data.CurCleaningRoomName, type, atRandom: true);
        }
        else if (area == ActionRows.OwnRoom)
        {
            if (!TakeRoom()) return false;
            if (!Take(Data.LiveRoomName, type, atRandom: true))
                Log.Error($"Error! EndPoint is null! curRoom is: {Data.LiveRoomName} targetPiontType: {type}");
        }
        // Only points that are reserved fill up in order; the first shared point would otherwise serve everybody.
        else if (!Take(area, type, atRandom: !Commonmethod.IsNotOccupy(type, area)))
        {
            Log.Error($"Error! EndPoint is null! targetPiontType: {type} areaID: {area}");
        }
        return true;
    }

    /// <summary>
    /// Keeps the room a guest already has, so a room is requested only while LiveRoomName is empty.
    /// </summary>
    bool TakeRoom()
    {
        if (Data.LiveRoomName != "") return true;
        Data.LiveRoomName = Map.GetReadyRoomName(Data.PeopleNum, checkIn: true);
        // SetNPCArea ran before this row's action, when the room name was still empty and nothing
        // could be counted; it is repeated now that the room is known.
        if (Data.LiveRoomName == "") Log.Error("Error! curRoom is null");
        else npc.Queueing.SetNPCArea(Data.CurActionRowData!);
        return Data.LiveRoomName != "";
    }

    /// <summary>
    /// Sets EndPoint to null when no point is found. Reservations in the same region are kept, and
    /// FindAll returns a separate list, so Release may change Reserved during the loop.
    /// </summary>
    bool Take(string region, int type, bool atRandom)
    {
        // A bed that is still reserved is given up as soon as its user goes anywhere outside the room.
        foreach (var held in npc.Reserved.FindAll(point => point.regionName != region)) npc.Release(held);
        Data.EndPoint = PointManager.GetMovePointTran(region, type, Commonmethod.IsNotOccupy(type, region), atRandom);
        if (Data.EndPoint?.Record is { useing: true } point) npc.Reserved.Add(point);
        return Data.EndPoint != null;
    }

    void Stay(RowData row)
    {
        // Having a room tells a departing guest from an arriving one at the same desk point.
        // Clearing the name prevents a second check-out.
        if (Data.LiveRoomName != "" && row.AreaId == Define.FrontDeskStr && row.PointType == (int)NPCPointType.CheckInPoint)
        {
            Map.CheckOut(Data.LiveRoomName);
            Data.LiveRoomName = "";
        }
        npc.Party.SetCompanyStep(ismove: false);
    }

    /// <summary>The NPC keeps its place at the front of the queue until a later row leaves it.</summary>
    void WaitForCableCar()
    {
        var state = npc.npcGameState;
        if (state.WaitCableCar) return;
        state.QueueIsAction = state.IsOpenCountDown = state.StartMoveQueue = false;
        state.WaitCableCar = true;
    }

    void RideLift(RowData row, bool isInside)
    {
        npc.ActivityMoveTrans(!isInside);
        if (isInside) npc.JumpToTargetPoint(DataAreaManager.NewRegionId.lift_area, row.PointType);
        // The wait starts here whatever the row's End says.
        npc.BeginStayWait(row);
    }

    void StartRounds(RowData row)
    {
        if (Data.CurCleaningRoomName == "")
        {
            Log.Error("Error! curCleaningRoomName is null");
            return;
        }
        // A cell such as "4_7" gives two points, looked up even if they are in use. Missing ones
        // are logged once and dropped by OfType, and the clock starts regardless.
        var points = row.GetValue("targetPoint_type").Split('_')
            .Select(type => PointManager.GetMovePointTranWhetherOrNotUse(Data.CurCleaningRoomName, type.ToInt())).ToList();
        if (points.Contains(null)) Log.Error("Error! pointTran is null");
        round.Start(points.OfType<Transform>());
        roundTime.Start(row.Seconds("stay_time"));
    }

    void SetDuty(RowData row, bool isOnDuty)
    {
        // Contains matches anywhere in the id, so such areas leave the staff numbers untouched.
        if (row.AreaId.Contains("manager")) return;
        if (isOnDuty) Area.AddEmployeeNum(row.AreaId, npc);
        else Area.SendOffDuty(row.AreaId, npc);
    }
}
