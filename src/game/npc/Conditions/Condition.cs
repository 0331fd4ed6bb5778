using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>A row of "HotelAICondition", with the tests that are the same for both kinds of NPC.</summary>
readonly struct Condition(RowData row)
{
    const int MaxVisitors = 2;

    public AIConditionType Type => (AIConditionType)row.Int("condition_type");

    public string Value1 => row.GetValue("value1");

    public string Value2 => row.GetValue("value2");

    /// <summary>The game clock as hour × 100 + minute.</summary>
    public static int Clock => Player.m_curHour * 100 + Player.m_curMinute;

    public static int MaxProductCustomers => Tables.Row("Config", ConfigRow.MaxProductionCustomers).Int("deploy");

    public RegionData? Region => Player.GetRegion(Value1);

    public bool IsStaffed => Region is { IsBuilded: true, m_dayEmployeeNum: > 0 };

    public bool HasUncrowdedPoint =>
        PointManager.GetMovePointTran(Value1, Value2.ToInt()) is { } leastCrowded && leastCrowded.Record.Visitors < MaxVisitors;

    /// <summary>Both ends are included, and the interval may pass midnight.</summary>
    public bool IsClockBetween
    {
        get
        {
            var (start, end, clock) = (Value1.ToInt(), Value2.ToInt(), Clock);
            return start <= end ? start <= clock && clock <= end : start <= clock || clock <= end;
        }
    }

    public static Condition? Find(string id) => Tables.Row("HotelAICondition", id) is { } row ? new(row) : null;

    public static bool HasRoomFor(int partySize) => Map.GetReadyRoomName(partySize, checkIn: false) != "";

    /// <summary>The area in value1, or null after logging that the map lacks it.</summary>
    public RegionData? RequireRegion()
    {
        if (Region == null) Log.Error("Error! curRegionData not Found! Excel regionName: " + Value1);
        return Region;
    }

    public bool HasFreePoint(string ownRoom)
    {
        var region = Value1 == ActionRows.OwnRoom ? ownRoom : Value1;
        return Value2.Split('&').Any(type => PointManager.GetMovePointTran(region, type.ToInt(), mark: false) != null);
    }

    /// <summary>The first ready room on the floor in value2 that is large enough for a party.</summary>
    public RegionData? ReadyRoom(int partySize)
    {
        var floor = Value2;
        return Map.GetReadyRoomDatas()
            .Find(room => room.Row!.GetValue("room_floor") == floor && room.Row.Int("room_capacity") >= partySize);
    }

    public bool IsOnFloor(string room) => MapTables.Area(room)?.GetValue("room_floor") == Value2;

    public bool TakePayment(Component? guest) =>
        PaymentBudget.Instance.TryTake($"{Commonmethod.MapId}/{Value1}", Value2.ToFloat(), guest?.Transform);
}

/// <summary>Measures, for each NPC, the time since a condition was first tested for it.</summary>
sealed class ConditionTimers
{
    readonly ConditionalWeakTable<object, StrongBox<double>> starts = [];

    /// <summary>True once the time has passed; the next test then starts a new wait.</summary>
    public bool HasPassed(object npc, float seconds)
    {
        var now = World.Current.Time.RealNow;
        return now - starts.GetOrAdd(npc, new StrongBox<double>(now)).Value > seconds && starts.Remove(npc);
    }
}

/// <summary>
/// Limits how often guests pay in an area, so that income follows the game's balance however many guests there are. Unused
/// payments accumulate up to a small reserve.
/// </summary>
sealed class PaymentBudget : Singleton<PaymentBudget>
{
    const int Reserve = 3;

    readonly Dictionary<string, double> nextPaymentTimes = [];
    readonly ConditionalWeakTable<Transform, object> extraPayers = [];

    /// <summary>Lets a guest pay once beyond the budget, for the next service.</summary>
    public void AddExtraPayer(Transform guest) => extraPayers.Add(guest, guest);

    public bool TryTake(string area, float intervalSeconds, Transform? guest)
    {
        if (guest != null && extraPayers.Remove(guest)) return true;
        var now = World.Current.Time.Now;
        var next = Math.Max(nextPaymentTimes.GetValueOrDefault(area, double.MinValue), now - (Reserve - 1) * intervalSeconds);
        if (next > now) return false;
        nextPaymentTimes[area] = next + intervalSeconds;
        return true;
    }
}
