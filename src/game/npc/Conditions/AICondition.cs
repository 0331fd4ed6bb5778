/*
 * Answers condition ids from table cells by finding the row of each id and running the test
 * registered for the row's type. Check is the entry for a whole cell and stops at the first id
 * that fails, so the tests after it do not run. The NPC may be null, as for spawn rows: tests such
 * as FinishEvent then fail, while those for free points go on with an empty room name.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;
using static Quarnel.Rules.AIConditionType;

namespace Quarnel;

/// <summary>Tests conditions for scripted NPCs (<see cref="ActionBase"/>). A condition without a row holds.</summary>
public sealed class AICondition : Singleton<AICondition>
{
    /// <summary>The NPC is null for the conditions of spawn rows.</summary>
    static readonly Dictionary<AIConditionType, Func<ActionBase?, Condition, bool>> tests = new()
    {
        [TimeInterval] = static (_, test) => test.IsClockBetween,
        [NotBuildArea] = static (_, test) => !IsBuilt(test),
        [BuildArea] = static (_, test) => IsBuilt(test),
        [FirstFloorNeedClear] = static (_, _) => HasDirtyRoom(floor: 1),
        [SenconFloorNeedClear] = static (_, _) => HasDirtyRoom(floor: 2),
        [ThirdFloorNeedClear] = static (_, _) => HasDirtyRoom(floor: 3),
        [EventOverTime] = static (npc, _) => npc?.npcData is { QueueTime: > 0 } data && data.QueueTime >= data.QueueOverTime,
        [FinishEvent] = static (npc, test) => npc != null && Instance.timers.HasPassed(npc, test.Value1.ToFloat()),
        [PhysicalTime] = IsBehindInQueue,
        [NeedQueue] = static (npc, test) => !test.HasFreePoint(npc?.npcData.LiveRoomName ?? ""),
        [HasPoint] = static (npc, test) => test.HasFreePoint(npc?.npcData.LiveRoomName ?? ""),
        [EmptyPoint] = static (npc, _) => !Condition.HasRoomFor(npc?.npcData.PeopleNum ?? 0),
        [ReceptionMemberNum] = IsAtCapacity,
        [CheckInRoom] = static (npc, test) => npc?.npcData is { LiveRoomName: not "" } data
            ? test.IsOnFloor(data.LiveRoomName)
            : test.ReadyRoom(npc?.npcData.PeopleNum ?? 0) != null,
        [CreateInCar] = static (npc, _) => npc?.npcGameState.ResourceInCar == true,
        [Staffed] = static (_, test) => test.IsStaffed,
        [PaymentDue] = static (npc, test) => test.TakePayment(npc),
        [Adult] = static (npc, _) => npc?.npcProperty.CurNpcAge == Define.NPCAge.Adult,
        [PartyWaits] = static (npc, _) => npc is NPCAction { Party.IsWaiting: true },
        [Uncrowded] = static (_, test) => test.HasUncrowdedPoint,
        [Vacancy] = static (_, test) => Condition.HasRoomFor(test.Value1.ToInt()),
    };

    /// <summary>
    /// Belongs to the instance, so the static FinishEvent test reaches it through Instance.
    /// </summary>
    readonly ConditionTimers timers = new();

    /// <summary>
    /// An id without a row gives true, but a row whose type has no entry in the table of tests
    /// gives false.
    /// </summary>
    public static bool GetConditionResult(ActionBase? ab, string condition_id) =>
        Condition.Find(condition_id) is not { } condition
            || tests.TryGetValue(condition.Type, out var test) && test(ab, condition);

    /// <summary>Whether all "&amp;"-separated conditions hold. The id "0" always holds.</summary>
    public static bool Check(string conditionIdStr, ActionBase? ab = null) =>
        ParsedCells.ConditionIds(conditionIdStr).All(id => id == "0" || GetConditionResult(ab, id));

    /// <summary>The game clock as hour × 100 + minute. The game does not use it.</summary>
    public static string GetVirtualTime() => $"{Condition.Clock}";

    /// <summary>
    /// A missing region counts as not built, so NotBuildArea holds for it.
    /// </summary>
    static bool IsBuilt(Condition test) => test.Region is { SurplusBuildTime: <= 0 };

    static bool HasDirtyRoom(int floor) => Map.GetDirtyRoomNameByFloorName(floor) != "";

    /// <summary>
    /// Needs at least two in the queue. With A before B it is true for B and false for A; with A
    /// alone it is false for both. An NPC outside the queue also counts as behind.
    /// </summary>
    static bool IsBehindInQueue(ActionBase? npc, Condition test)
    {
        if (test.Value1 != "") return Area.GetAreaQueueListByRegionName(test.Value1) is [var front, _, ..] && front != npc;
        Log.Error("excelAreaName is null,excelAreaName is:" + test.Value1);
        return false;
    }

    /// <summary>
    /// Compares the people in the area, less the staff of the NPC's own area, with what the area's
    /// staff can serve. If both are the same area with 2 staff serving 3 guests each, the capacity
    /// is 6: 8 people give 8 - 2 = 6 and true, 7 give 5 and false. Without staff in the NPC's own
    /// area the result is false.
    /// </summary>
    static bool IsAtCapacity(ActionBase? npc, Condition test)
    {
        if (test.RequireRegion() == null) return true;
        // Without an NPC or an area in its current action row, the tested area stands in for its
        // own.
        var ownArea = npc?.npcData.CurActionRowData?.AreaId is { Length: > 0 } area ? area : test.Value1;
        var staff = Area.GetEmployeeNumByRegionName(ownArea);
        var capacity = Commonmethod.GetCustomNumByRegionName(test.Value1) * Area.GetEmployeeNumByRegionName(test.Value1);
        return staff > 0 && Area.GetAreaPeopleNumByRegionName(test.Value1) - staff >= capacity;
    }
}
