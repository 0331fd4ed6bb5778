/*
 * Decides whether an NPC's table conditions hold by mapping each condition type to a small test
 * function. Check takes a joined list of ids and passes them one by one to CheckOne, which loads
 * the row and runs the test registered for its type. Tests read the row's two values, the role and
 * the game's shared managers; those that need a role fail when it is null. Testing can change the
 * game, so a call is not a harmless query and repeating it may act again.
 */
using Quarnel.Rules;
using Quarnel.Utils;
using static Quarnel.Rules.AIConditionType;

namespace Quarnel;

/// <summary>
/// Tests conditions for roles (<see cref="AIAction"/>). A condition without a row fails. Some tests also act when they hold: they
/// claim a room, check a party in, or hand over an order.
/// </summary>
public sealed class AIConditionHelper : Singleton<AIConditionHelper>
{
    /// <summary>The role is null for the conditions of spawn rows.</summary>
    static readonly Dictionary<AIConditionType, Func<AIAction?, Condition, bool>> tests = new()
    {
        [TimeInterval] = static (_, test) => test.IsClockBetween,
        [NotBuildArea] = static (_, test) => !IsBuilt(test),
        [BuildArea] = static (_, test) => IsBuilt(test),
        [FirstFloorNeedClear] = ClaimDirtyRoom,
        [SenconFloorNeedClear] = ClaimDirtyRoom,
        [ThirdFloorNeedClear] = ClaimDirtyRoom,
        [EventOverTime] = static (role, _) => role?.QueueOverTime() == true,
        [FinishEvent] = static (role, test) => role != null && Instance.timers.HasPassed(role, test.Value1.ToFloat()),
        [NeedQueue] = static (role, test) => !test.HasFreePoint(role?.LiveRoomName ?? ""),
        [HasPoint] = static (role, test) => test.HasFreePoint(role?.LiveRoomName ?? ""),
        [EmptyPoint] = static (role, _) => !Condition.HasRoomFor(role?.PeopleNum ?? 0),
        [ReceptionMemberNum] = static (_, test) => IsAtCapacity(test),
        [CanServeGuest] = static (_, test) => !IsAtCapacity(test),
        [NotMaxQueue] = static (role, test) =>
            (role?.CurPoint is { } point ? Factory.GetQueueNum(point) : 0) < AIFactory.MaxQueueNum(test.Value1),
        [CheckInRoom] = CheckIn,
        [CreateInCar] = static (role, _) => role?.ResourceInCar == true,
        [TakeGoods] = static (role, _) => role is AIProductRole waiter && waiter.ReadyToTakeGoods(),
        [RoomForCustomer] = static (_, _) => Factory.ProductCustomNum < Condition.MaxProductCustomers,
        [RoomForNextCustomer] = static (_, _) => Factory.ProductCustomNum < Condition.MaxProductCustomers,
        [OrderIs] = static (role, test) => role is AIProductRole worker && worker.OrderId == test.Value1,
        [ServesDiner] = static (role, _) => role is AIProductRole waiter && !waiter.IsServeCustomDeliveryMan(),
        [OrderStepIs] = static (role, test) => (role as AIProductRole)?.Recipe?.GetValue("product_step") == test.Value1,
        [InProductionView] = static (_, _) => Player.IsInProduct,
        [AcceptOrder] = AcceptFirstOrder,
        [AcceptNextOrder] = AcceptFirstOrder,
        [OrderTimeOver] = FinishOrder,
        [AIConditionType.PassLevel] = static (_, test) => Player.PassportLevel >= test.Value1.ToInt(),
        [IndexIsMultiple] = static (role, test) => test.Value2.ToInt() is not 0 and var divisor && role?.Index % divisor == 0,
        [Staffed] = static (_, test) => test.IsStaffed,
        [PaymentDue] = static (role, test) => test.TakePayment(role),
        [TruckOnRoad] = static (role, _) => role != null && Vehicles.SecondsUntilReturn(role.Index) > 0,
        [Adult] = static (role, _) => role is AIRoleAction { Age: Define.NPCAge.Adult },
        [PartyWaits] = static (role, _) => role is AIRoleAction { IsPartyWaiting: true },
        [Uncrowded] = static (_, test) => test.HasUncrowdedPoint,
        [Vacancy] = static (_, test) => Condition.HasRoomFor(test.Value1.ToInt()),
    };

    /// <summary>
    /// Held by the instance, so the static table reaches it through Instance. Waits are keyed by
    /// NPC alone: FinishEvent rows with different durations share one start time for the same NPC.
    /// The first test only starts the wait and fails, even for 0 seconds, because the elapsed time
    /// must exceed the limit.
    /// </summary>
    readonly ConditionTimers timers = new();

    static AIFactory Factory => AIFactory.Instance;

    /// <summary>Whether all "&amp;"-separated conditions hold. The texts "" and "0" always hold.</summary>
    public static bool Check(AIAction? aIAction, string idData)
    {
        if (idData is "" or "0") return true;
        // Order matters. In "A&B", B is not tested when A fails, but if A has acted and B then
        // fails, nothing here undoes A.
        foreach (var id in ParsedCells.ConditionIds(idData))
            if (!CheckOne(aIAction, id))
                return false;
        return true;
    }

    /// <summary>
    /// Takes a single id, without the shortcut for "" and "0". A type with no entry in the table
    /// fails like a missing row.
    /// </summary>
    public static bool CheckOne(AIAction? aIAction, string id) =>
        Condition.Find(id) is { } condition && tests.TryGetValue(condition.Type, out var test) && test(aIAction, condition);

    /// <summary>
    /// An area whose remaining build time has run out counts as built even before its flag is set.
    /// An unknown area matches neither pattern, so BuildArea fails and NotBuildArea holds.
    /// </summary>
    static bool IsBuilt(Condition test) => test.Region is { IsBuilded: true } or { SurplusBuildTime: <= 0 };

    /// <summary>
    /// A missing area counts as full, so CanServeGuest fails there. An area without day employees
    /// never counts as full. Otherwise, with CurAccepNum at 4, the fourth customer makes it full.
    /// </summary>
    static bool IsAtCapacity(Condition test) => test.RequireRegion() is not { } region
        || region.m_dayEmployeeNum > 0 && Factory.GetCustomNum(test.Value1) >= region.CurAccepNum;

    /// <summary>
    /// The floor comes from value2, not from which of the three condition types is used. Nothing
    /// changes unless there is both a room and a role to take it.
    /// </summary>
    static bool ClaimDirtyRoom(AIAction? role, Condition test)
    {
        var room = Map.GetDirtyRoomNameByFloorName(test.Value2.ToInt());
        if (room == "" || role == null) return false;
        // HasPoint and NeedQueue later read this as the role's own room.
        role.LiveRoomName = room;
        Map.ClearRoom(room);
        return true;
    }

    static bool CheckIn(AIAction? role, Condition test)
    {
        if (role is not AIRoleAction guest) return false;
        // A guest who already has a room is only compared with the row's floor, so repeated tests
        // do not take a second room.
        if (guest.LiveRoomName != "") return test.IsOnFloor(guest.LiveRoomName);
        if (test.ReadyRoom(guest.PeopleNum) is not { } room) return false;
        guest.CheckIn(room.RegionName);
        return true;
    }

    static bool AcceptFirstOrder(AIAction? role, Condition _)
    {
        // The list pattern also fails on an empty list, so the first waiting customer is read only
        // when there is one.
        if (role is not AIProductRole cook || Factory.ProductWaitingCustoms is not [var customer, ..]) return false;
        cook.AcceptOrder(customer);
        return true;
    }

    static bool FinishOrder(AIAction? role, Condition _)
    {
        // Holds once the value is down to zero: 5 fails, 0 passes.
        if (role is not AIProductRole { OrderUsedTime: <= 0 } cook) return false;
        cook.OrderTimeFinish();
        return true;
    }
}
