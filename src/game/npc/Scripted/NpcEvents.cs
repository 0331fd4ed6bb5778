/*
 * Turns the number in a row's "item_animate" into a handler call, or into a general bus message
 * when the table has no entry for it. NPCAction comes here after the row's action has started and
 * before its end condition is set; NpcParty comes here for followers that copy the leader's row,
 * except for the tutorial event. Nothing is stored here: handlers change the NPC's flags, the
 * queue or the map, or fire messages.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.AIActionEventType;

namespace Quarnel;

/// <summary>Raises the scene event of a scripted NPC's row: its "item_animate".</summary>
static class NpcEvents
{
    /// <summary>Every other event is sent on the bus with the NPC's transform.</summary>
    static readonly Dictionary<AIActionEventType, Action<NPCAction, RowData>> handlers = new()
    {
        [AIActionEventType.GameTime] = static (_, _) => { },
        [CleanFinish] = static (_, _) => { },
        [SceneAnimate] = UseFacility,
        [CustomReturnCar] = static (npc, _) => ReturnToCar(npc),
        [SponsorArrive] = static (npc, _) => AwaitTap(npc),
        [LeisureCableCarAccive] = static (npc, _) => Bus.Fire(Msg.MoveToVehicle, npc.Name),
        [BoardingPointCableCar] = static (npc, _) => BoardCableCar(npc),
        [ChangeRoomStage] = static (npc, _) => Map.ClearRoom(npc.npcData.CurCleaningRoomName),
        [RegionCustomEventFinish] = static (npc, _) => ReleaseFrontAgain(npc),
        [PushWaitCalbeCarList] = static (npc, _) => Area.PushPeopleByWaitClabeCarPeopleList(npc),
        [PopWaitCalbeCarList] = static (npc, _) => Area.PopPeopleByWaitClabeCarPeopleList(npc),
    };

    public static void IsSceneAnimPlay(NPCAction npc, RowData row)
    {
        var type = (AIActionEventType)row.Int("item_animate");
        // GameTime and CleanFinish have empty handlers so that they match here and are not sent on
        // the bus.
        if (handlers.TryGetValue(type, out var handler)) handler(npc, row);
        else Bus.Fire(Msg.AIActionEvent, type, npc.Transform);
    }

    static void UseFacility(NPCAction npc, RowData row)
    {
        // StartPoint is used only when EndPoint is null; if the chosen point's object is
        // destroyed, no message is sent.
        if ((npc.npcData.EndPoint ?? npc.npcData.StartPoint) is { Object.IsDestroyed: false } point)
            Bus.Fire(Msg.InteractWithModel, point.Record, point, $"{ActionBase.GetStayTime(row)}");
    }

    /// <summary>
    /// Needs its own handler because the message carries the remembered point as an extra argument.
    /// </summary>
    static void ReturnToCar(NPCAction npc)
    {
        if (npc.npcData.RecodePoint is { } point) Bus.Fire(Msg.AIActionEvent, CustomReturnCar, npc.Transform, point);
        else Log.Error("Error! GetRecodePoint() is null");
    }

    static void AwaitTap(NPCAction npc)
    {
        // Set before the message goes out, so that a receiver reading ISponsor.IsWaiting already
        // gets true.
        npc.npcGameState.sponsorArriveDancePoint = true;
        npc.Appearance.SetCollider(true, Define.SponsorTag);
        Bus.Fire(Msg.AIActionEvent, SponsorArrive, npc.Transform);
    }

    static void BoardCableCar(NPCAction npc)
    {
        // WaitForCableCar returns early while this flag is set, so clearing it lets a later ride
        // wait again.
        npc.npcGameState.WaitCableCar = false;
        npc.npcGameState.InCableCar = true;
        npc.ActivityMoveTrans(false);
        npc.JumpToTargetPoint(DataAreaManager.NewRegionId.ski_resort, (int)NPCPointType.SkiStartPoint);
        Bus.Fire(Msg.MakeVehicleWorking, npc.Name);
    }

    /// <summary>Lets the queue of the area that the NPC has just left release its front guest once more.</summary>
    static void ReleaseFrontAgain(NPCAction npc)
    {
        if (npc.npcData.LastActionRowData is not { } last) return;
        if (last.AreaId == "") Log.Error("Error! Get LastActionRowData AreaID Failed!");
        else if (Area.GetAreaQueueListByRegionName(last.AreaId) is [var front, ..]) front.npcGameState.QueueIsAction = false;
    }
}
