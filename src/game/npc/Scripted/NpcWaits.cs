/*
 * Ends an NPC's current row by calling npc.Action when the thing that row waits for happens.
 * SetStayTimeType turns the row's cell into either a clock alarm or a list of awaited event types,
 * and Cancel drops both. Messages come in through Receive, which finds the handler by message
 * name, and each handler first checks that the message concerns this NPC. TimeInfo only watches
 * the clock: when the alarm is due it fires a message carrying the NPC's name, and OnClock ends
 * the row.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Ends a scripted NPC's row at a time of the game clock or on a message.</summary>
sealed class NpcWaits(NPCAction npc)
{
    const string WakeUpClock = "1", OffDutyClock = "2";
    const int Board = 0, Alight = 1;

    /// <summary>
    /// Has to stay above Messages, whose initialiser reads it, because static initialisers run in
    /// textual order. A message without an entry makes Receive throw.
    /// </summary>
    static readonly Dictionary<string, Action<NpcWaits, object[]>> handlers = new()
    {
        [Msg.CanEnterOrLeaveVehicle] = static (waits, args) => waits.OnCableCar((int)args[0], $"{args[2]}"),
        [Msg.ClearFinish] = static (waits, args) => waits.OnRoundFinished(args[0]),
        [Msg.ArrivalTime] = static (waits, args) => waits.OnClock($"{args[0]}", $"{args[1]}"),
        [Msg.ChangePointEvent] = static (waits, _) => waits.OnPointsChanged(),
        [Msg.ReplaceModelEvent] = static (waits, args) => waits.OnStaffReplaced($"{args[0]}", $"{args[1]}", $"{args[2]}"),
        [Msg.AIActionEvent] = static (waits, args) => waits.OnEvent((AIActionEventType)args[0]),
    };

    /// <summary>
    /// Read both ways: by kind to name the alarm, and by value in OnClock to recognise a
    /// closing-time message.
    /// </summary>
    static readonly Dictionary<NewNPCType, string> offDutyEvents = new()
    {
        [NewNPCType.bartender] = Define.GameEventsName.BartenderOffDuty,
        [NewNPCType.cleaner] = Define.GameEventsName.CleanerOffDuty,
        [NewNPCType.waiter] = Define.GameEventsName.WaiterOffDuty,
        [NewNPCType.chef] = Define.GameEventsName.ChefOffDuty,
        [NewNPCType.skicoach] = Define.GameEventsName.SkicoachOffDuty,
    };

    /// <summary>Rows that name one of these end through a message of their own instead.</summary>
    static readonly AIActionEventType[] notAwaited =
    [
        AIActionEventType.SceneAnimate, AIActionEventType.GetOffCar, AIActionEventType.CleanFinish,
        AIActionEventType.LeisureCableCarAccive, AIActionEventType.BoardingPointCableCar, AIActionEventType.ShowProgressBar,
    ];

    readonly List<AIActionEventType> addedEventType = [];
    (string Event, int MinuteOfDay)? alarm;
    /// <summary>
    /// Minute of the day at the last check. Arming an alarm resets it, so time that passed before
    /// then does not count.
    /// </summary>
    int lastMinute;

    /// <summary>The messages that every NPC receives. Events are subscribed to by the first row that awaits one.</summary>
    public static string[] Messages { get; } = [.. handlers.Keys.Where(name => name != Msg.AIActionEvent)];

    NPCData Data => npc.npcData;

    NPCGameState State => npc.npcGameState;

    public void Receive(string message, object[] args) => handlers[message](this, args);

    /// <summary>
    /// Sets up the wait that the row's "stay_time" describes: "0#1" wake-up, "0#2" closing time, or event numbers.
    /// </summary>
    public void SetStayTimeType(RowData row)
    {
        var cell = row.GetValue("stay_time");
        // In "0#1" only the first part is a type and the second selects the clock; in "3&5" both
        // parts are types and either event ends the row. An empty cell sets up no wait.
        var parts = cell.Split(cell.Contains('#') ? '#' : '&', StringSplitOptions.RemoveEmptyEntries);
        foreach (var part in cell.Contains('#') ? parts[..1] : parts)
        {
            var type = (AIActionEventType)part.ToInt();
            if (type == AIActionEventType.GameTime)
            {
                SetAlarm(row, parts.ElementAtOrDefault(1));
            }
            else if (!notAwaited.Contains(type))
            {
                addedEventType.Add(type);
                // Messages leaves this one out, so it is subscribed to here. Cancel does not
                // unsubscribe; it empties the list that OnEvent checks.
                Bus.Subscribe(npc, Msg.AIActionEvent);
            }
        }
    }

    public void Cancel()
    {
        addedEventType.Clear();
        alarm = null;
    }

    /// <summary>
    /// The alarm fires when the clock has reached or passed it since the last frame, so a skipped minute counts.
    /// </summary>
    public void TimeInfo()
    {
        if (alarm is not var (name, minute) || Player.MinuteOfDay == lastMinute) return;
        // Counting modulo a day carries the alarm over midnight. With 1440 minutes, last 1438,
        // alarm 0 and now 1, the wait is 2 and 3 minutes have passed, so it is due. A wait of 0
        // means the alarm's minute was already seen, so it next fires a day later.
        var wait = MinutesSince(lastMinute, minute);
        var isDue = wait > 0 && wait <= MinutesSince(lastMinute, Player.MinuteOfDay);
        lastMinute = Player.MinuteOfDay;
        if (isDue) Bus.Fire(Msg.ArrivalTime, name, npc.Name);

        static int MinutesSince(int from, int to) => (to - from + GameClock.MinutesPerDay) % GameClock.MinutesPerDay;
    }

    void SetAlarm(RowData row, string? clock)
    {
        if (clock == WakeUpClock) AddTimerListener(Define.GameEventsName.WakeUp, Define.WakeUpTime);
        else if (clock == OffDutyClock) AddOffDutyTimeListener(row);
    }

    void AddOffDutyTimeListener(RowData row)
    {
        if (!offDutyEvents.TryGetValue(npc.curNpcType, out var name))
            Log.Error("Error! type is null,curNpcType is: " + npc.curNpcType);
        else if (Commonmethod.GetDutyTime(row.AreaId, DutyType.OffDuty) is not "" and var time)
            AddTimerListener(name, time);
        else
            Log.Error("Error! str is null");
    }

    void AddTimerListener(string eventName, string time)
    {
        // The time is written as hours and minutes in one number: 2230 gives 22 * 60 + 30 = 1350.
        alarm = (eventName, time.ToInt() / 100 * 60 + time.ToInt() % 100);
        lastMinute = Player.MinuteOfDay;
    }

    void OnClock(string eventName, string npcName)
    {
        // The message names one NPC, so the others ignore it, as does one whose wait was
        // cancelled.
        if (alarm == null || npcName != npc.Name) return;
        if (eventName == Define.GameEventsName.WakeUp) Map.DirtyRoom(Data.LiveRoomName);
        else if (!offDutyEvents.ContainsValue(eventName)) return;
        npc.Action();
    }

    void OnEvent(AIActionEventType type)
    {
        // Runs whether or not the row awaits this event. Clearing the flag keeps a repeated
        // message from doing it again.
        if (type == AIActionEventType.SponsorLeave && State.sponsorArriveDancePoint)
        {
            State.sponsorArriveDancePoint = false;
            npc.Appearance.SetCollider(false, Define.SponsorTag);
        }
        if (addedEventType.Contains(type)) npc.Action();
    }

    void OnCableCar(int direction, string npcName)
    {
        if (npcName != npc.Name) return;
        if (direction == Board && State.WaitCableCar && Area.ContainNpcByWaitClabeCarPeopleList(npc))
        {
            npc.Action();
        }
        else if (direction == Alight && State.InCableCar)
        {
            // Both flags are cleared before Action, so the next row does not start as if still
            // riding or waiting.
            State.InCableCar = State.WaitCableCar = false;
            npc.ActivityMoveTrans(true);
            npc.Action();
        }
    }

    void OnRoundFinished(object cleaner)
    {
        if (cleaner != npc) return;
        Map.ClearRoomFinish(Data.CurCleaningRoomName);
        // Cleared after ClearRoomFinish has used the name and before Action, which could otherwise
        // have a newly set room wiped.
        Data.CurCleaningRoomName = "";
        npc.Action();
    }

    /// <summary>New points may have made room for the guest at the front of a queue.</summary>
    void OnPointsChanged()
    {
        if (!State.IsOpenCountDown || Area.GetAreaQueueListByRegionName(Data.CurInArea) is not [var front, ..]) return;
        if (front != npc) return;
        State.QueueIsAction = true;
        npc.Action();
    }

    /// <summary>The new member of staff carries on with the current row.</summary>
    void OnStaffReplaced(string area, string place, string staffId)
    {
        var property = npc.npcProperty;
        // An empty area is refused because an NPC without a room also has an empty LiveRoomName
        // and would match.
        if (area == "" || area != Data.LiveRoomName || place != property.ModelIndex || State.IsFire) return;
        // The role is looked up before anything changes, so an unknown id leaves the present
        // figure as it was.
        if (staffId == "" || RoleRows.ByModelId(staffId) is not { } role) return;
        property.EmployeeID = staffId;
        property.Role = role;
        npc.InitNPCModel();
        npc.Appearance.Appear();
    }
}
