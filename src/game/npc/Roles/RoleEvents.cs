using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.AIActionEventType;

namespace Quarnel;

/// <summary>An entry of "item_animate": an event number and its arguments, joined by "_".</summary>
readonly struct RowEvent(string text)
{
    readonly string[] parts = text.Split('_');

    public AIActionEventType Type => (AIActionEventType)parts[0].ToInt();

    public string[] Arguments => parts[1..];
}

/// <summary>The events that a role's row raises, and those that end it.</summary>
sealed class RoleEvents(AIAction role)
{
    const float CarLength = 3.8f;

    readonly List<AIActionEventType> finishEventTypes = [];

    public bool IsAwaited(AIActionEventType type) => finishEventTypes.Contains(type);

    /// <summary>The "nextAction" column that belongs to an awaited event, from 1.</summary>
    public int ColumnOf(AIActionEventType type) => finishEventTypes.IndexOf(type) + 1;

    /// <summary>Waits for the events that end a row. Returns false if it waits for a party that is already complete.</summary>
    public bool SetEndTrigger(RowData? row, bool isPartyComplete)
    {
        if (finishEventTypes.Count > 0) Bus.Unsubscribe(role, Msg.AIActionEvent);
        finishEventTypes.Clear();
        if (row == null) return true;
        finishEventTypes.AddRange((row.End, row.List("stay_time")) switch
        {
            (RowEnd.TimeOrEvent, [_, var type]) => [(AIActionEventType)type.ToInt()],
            (RowEnd.Event, ["0", "1"]) => [WakeUp],
            (RowEnd.Event, ["0", "2"]) => [OffDuty],
            (RowEnd.Event, ["0", _]) => [],
            (RowEnd.Event, var types) => types.Select(type => (AIActionEventType)type.ToInt()),
            _ => [],
        });
        if (finishEventTypes.Count > 0) Bus.Subscribe(role, Msg.AIActionEvent);
        return !(isPartyComplete && IsAwaited(WaitMenbers));
    }

    /// <summary>Whether an awaited event is meant for this vehicle rather than for another of its kind.</summary>
    public bool IsForVehicle(AIActionEventType type, object[] args) => type switch
    {
        CustomReturnCar => args is [_, _, Transform getOffPoint, ..] && role.CurPoint?.Transform
            == PointManager.GetNearPointByPointType(getOffPoint, (int)NPCPointType.NormalCarPoint, unUsed: false),
        SendTruck or CallTruckBack => args is [_, int truck, ..] && truck == role.Index,
        _ => true,
    };

    public void Raise(RowEvent rowEvent)
    {
        switch (rowEvent.Type)
        {
            case AIActionEventType.GameTime:
                break;
            case SceneAnimate:
                UseFacility(FormattableString.Invariant($"{role.Row!.GetValue("stay_time").ToFloat() / role.SpeedUpRate}"));
                break;
            case SpecialSceneAnimate:
                UseFacility(bool.TrueString);
                break;
            case VIPCarArrive:
                role.Looks.Appearance.SetCollider(true, Define.VipCarTag, CarLength);
                Bus.Fire(Msg.AIActionEvent, VIPCarArrive, role.Transform);
                break;
            case GetOffCar or GetOffNormalCar or GetOffBus:
                Bus.Fire(Msg.AIActionEvent, [rowEvent.Type, role.CurPoint!, .. rowEvent.Arguments]);
                break;
            default:
                Bus.Fire(Msg.AIActionEvent, rowEvent.Type, role.Transform);
                break;
        }
    }

    /// <param name="duration">Seconds, or "True" or "False" to switch the facility on or off.</param>
    public void UseFacility(string duration)
    {
        if (role.CurPoint.OrNull() is { relationID: not "" } point)
            Bus.Fire(Msg.InteractWithModel, point, point.Transform, duration);
    }
}
