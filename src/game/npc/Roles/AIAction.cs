using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A role: a state machine over the rows of an action table. It loads a row, starts it, watches for its end, chooses the next row
/// and loads that after the end delay. Used as it is for vehicles; <see cref="AIRoleAction"/> adds what people need.
/// </summary>
public class AIAction : Component, IUpdate, IMsgReceiver
{
    readonly RowTimer endDelay = new();
    RowEnd? rowEnd;
    float m_stayTime;
    bool isUnreachable;

    public AIAction()
    {
        Place = new RolePlace(this);
        Queue = new RoleQueue(this);
        Events = new RoleEvents(this);
    }

    /// <summary>Incremented for each row. An event that a row raises can move the role on before the row has loaded.</summary>
    public int RowCount { get; private set; }

    /// <summary>The point that the role stands at or is heading for.</summary>
    public PointRecord? CurPoint => Place.Current;

    /// <summary>The room that the role lives in or cleans.</summary>
    public string LiveRoomName { get; set; } = "";

    public int PeopleNum { get; private set; }

    /// <summary>The party came by car and returns to it.</summary>
    public bool ResourceInCar { get; set; }

    /// <summary>The "StaffList" id of a member of staff.</summary>
    public string EmployId { get; set; } = "";

    /// <summary>A truck's number, a customer's arrival number or an employee's place.</summary>
    public int Index { get; protected set; }

    public string CurAnimateName => Looks.Animation.Name;

    /// <summary>The current row; null if the table lacks it.</summary>
    public RowData? Row { get; private set; }

    public string ActionId { get; private set; } = "";

    public Walker Walker { get; private set; } = null!;

    internal RoleLooks Looks { get; private set; } = null!;

    internal RolePlace Place { get; }

    internal RoleQueue Queue { get; }

    internal RoleEvents Events { get; }

    internal string ActionExcel { get; private set; } = "";

    /// <summary>Seconds since the current row was loaded.</summary>
    internal float ActionTime { get; private set; }

    /// <summary>Divides all durations and multiplies all speeds.</summary>
    internal float SpeedUpRate { get; private protected set; } = 1;

    protected float BaseMoveSpeed { get; private set; }

    /// <summary>The walking animation's speed at the normal rate.</summary>
    internal virtual float WalkAnimationSpeed => AIFactory.AnimateSpeed_Move;

    /// <summary>True for a member of a party whose leader runs the rows.</summary>
    protected virtual bool CheckCompany() => false;

    Parking? Manoeuvre { get; set; }

    /// <summary>Places the role and loads its first row. Returns false, and removes the role, if it has no model.</summary>
    /// <param name="point">The start point; by default a free point of the first row.</param>
    public virtual bool Init(
        string roleId, string actionId, string actionExcel, float speed, float queueDis,
        int companyNum, int index, Transform? point)
    {
        Index = index;
        PeopleNum = companyNum;
        ActionExcel = actionExcel;
        BaseMoveSpeed = speed;
        Queue.QueueDistance = queueDis;
        if (!ChangeModel(roleId))
        {
            Destroy();
            return false;
        }
        Bus.Subscribe(this, Msg.SetAISound);
        Enter(actionId);
        if (point != null) SetStartPoint(point);
        else StartAtFreePoint();
        Looks.Appearance.Appear();
        LoadData();
        return true;
    }

    /// <summary>
    /// Switches to a row: takes its point and raises its events now, and loads it after the ending row's delay.
    /// </summary>
    public void NextAction(string actionId)
    {
        if (IsDestroyed) return;
        var ending = Row;
        var count = Enter(actionId);
        Walker.Stop();
        if (ending?.ActionType == AIActionType.Hide && Row?.ActionType != AIActionType.Hide) Looks.Appearance.Show(true);
        Place.SetCurPoint(Row);
        foreach (var text in Row?.List("item_animate") ?? []) SendEvent(new RowEvent(text));
        if (count != RowCount || IsDestroyed) return;
        Events.SetEndTrigger(Row, isPartyComplete: false);
        if (ending?.Seconds("endDelay_time") / SpeedUpRate is > 0 and var delay) endDelay.Start(delay);
        else LoadData();
    }

    /// <summary>Puts the role on a point without reserving it.</summary>
    public void SetStartPoint(Transform point)
    {
        Place.Keep(point.Record);
        Walker.PlaceAt(point.Record);
    }

    public void SetAgentMask(int mask) => Walker.Agent.AreaMask = mask;

    public bool QueueOverTime() => Queue.IsOverTime;

    /// <summary>Puts on the model of a role id. Returns false if it does not exist.</summary>
    public virtual bool ChangeModel(string roleId)
    {
        var model = Tables.Row(RoleRows.Vehicles, roleId).Text("model_name");
        Object.Layer = Layers.Find(Define.LayerName.vehicle);
        Walker.ConfigureAsVehicle();
        if (Looks.Appearance.SetBody(model)) return true;
        Log.Error($"AI-- Exception model error:{roleId},bodyStr:{model}");
        return false;
    }

    public virtual void Update()
    {
        if (endDelay.IsRunning)
        {
            if (endDelay.Advance(World.Time.Delta)) LoadData();
        }
        else if (!CheckCompany())
        {
            CheckFinish();
        }
    }

    public virtual bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName == Msg.SetAISound) Looks.SetSoundState(mute: $"{args[0]}" == "0");
        else if (msgName == Msg.UpdateQueue) Queue.OnQueueChanged(args);
        else if (msgName == Msg.AIActionEvent && args[0] is AIActionEventType type && Events.IsAwaited(type))
            OnEndEvent(type, args);
        return false;
    }

    /// <summary>Removes the role. Its object fades out and is destroyed a moment later.</summary>
    public override void Destroy()
    {
        if (IsDestroyed) return;
        Queue.LeaveQueue();
        Place.Leave();
        Looks.Dismiss();
        base.Destroy();
    }

    /// <summary>The row that follows the current one, by its conditions from a column on; "" if none passes.</summary>
    internal string ChooseNext(int column = 1) => AIFactory.NextActionId(this, ActionExcel, ActionId, column);

    /// <summary>Starts the walk to a position or, by default, to the current point. Returns false if there is no path.</summary>
    internal virtual bool SetDestination((Vector3 Position, Quaternion Rotation)? slot = null)
    {
        Walker.Agent.Speed = BaseMoveSpeed * SpeedUpRate;
        return slot is var (position, rotation) ? Walker.GoTo(position, rotation) : Walker.GoTo(CurPoint!);
    }

    /// <summary>Makes a row the current one without starting it.</summary>
    protected int Enter(string actionId)
    {
        var last = ActionId;
        ActionId = actionId;
        Row = Tables.Row(ActionExcel, actionId);
        rowEnd = Row?.End;
        if (Row == null) LogUtil_qbt.LogError($"AI-- action data is null:{ActionExcel},cur:{actionId},last:{last},name:{Name}");
        Events.SetEndTrigger(null, isPartyComplete: false);
        Manoeuvre = null;
        isUnreachable = false;
        return ++RowCount;
    }

    /// <summary>Resets the row's clock and shows its look, animation, effect and sound.</summary>
    protected virtual void SetActionData(RowData row)
    {
        ActionTime = 0;
        m_stayTime = CalStayTime(row.List("stay_time")) / SpeedUpRate;
        Looks.Animation.Show(SetProp(row) is not "" and var animation ? animation : row.GetValue("animate_name"));
        Looks.SetEffect(EffectOf(row));
        Looks.SetSound(row.GetValue("sound"));
    }

    protected virtual void StartAction(RowData row)
    {
        switch (row.ActionType)
        {
            case AIActionType.Seek:
                Seek(row);
                break;
            case AIActionType.FixedPoint when CurPoint != null && !Queue.IsQueueing:
                Walker.Face(CurPoint.Transform.Rotation);
                break;
            case AIActionType.Hide:
                Looks.Appearance.Show(false);
                break;
            case AIActionType.Transfer:
                if (CurPoint != null) Walker.PlaceAt(CurPoint);
                else LogUtil_qbt.LogError($"AI-- Exception:{ActionId},name:{Name}");
                break;
            case AIActionType.Destroy:
                Destroy();
                break;
            case AIActionType.Other:
                LogUtil_qbt.LogError($"AI-- Not define ActionType:{row.ActionType},action:{ActionId}");
                break;
        }
    }

    /// <summary>Shows the row's props and returns the animation that they dictate, or "".</summary>
    protected virtual string SetProp(RowData row) => "";

    protected virtual string EffectOf(RowData row) => row.GetValue("effect_name");

    /// <summary>The number of party members that have not yet come back.</summary>
    protected virtual int WaitMenbers() => 0;

    /// <summary>The seconds of a "stay_time" cell, whose second entry can select a computed time.</summary>
    protected virtual float CalStayTime(string[] cell)
    {
        const string truckTime = "2";
        if (cell is not [_, truckTime, ..]) return cell.FirstOrDefault().ToFloat();
        if (Vehicles.SecondsUntilReturn(Index) is { } seconds) return seconds;
        LogUtil_qbt.LogError($"AI-- Exception truck waitTime:{Index},sendingNum:{Map.orderTransportDataLs.Count}");
        return 0;
    }

    private protected virtual void SendEvent(RowEvent rowEvent) => Events.Raise(rowEvent);

    /// <summary>An awaited event has arrived. The n-th event of the row's list leads to its n-th "nextAction" column.</summary>
    protected virtual void OnEndEvent(AIActionEventType type, object[] args)
    {
        if (!Events.IsForVehicle(type, args)) return;
        Looks.Appearance.SetCollider(false, Define.VipCarTag);
        Queue.LeaveQueue();
        NextAction(Row!.Next(Events.ColumnOf(type)).FirstOrDefault().ActionId ?? "");
    }

    protected override void Awake()
    {
        Walker = Object.GetOrAdd<Walker>();
        Looks = new RoleLooks(this);
    }

    void StartAtFreePoint()
    {
        Place.SetCurPoint(Row);
        if (CurPoint != null) Walker.PlaceAt(CurPoint);
        else Log.Error($"AI--Exce could not found targetPoint:{Row?.PointType},action:{ActionId},name:{Name}");
    }

    void LoadData()
    {
        endDelay.Stop();
        if (CheckCompany() || Row is not { } row) return;
        var count = RowCount;
        SetActionData(row);
        // The row may have put this member back into its party, and the leader may have moved on.
        if (CheckCompany() || count != RowCount) return;
        StartAction(row);
        if (IsDestroyed) return;
        if (row.GetValue("ue_bubble") == "") Looks.SetBubble(row);
        Looks.ShowProgressBar(row);
        if (!Events.SetEndTrigger(row, isPartyComplete: WaitMenbers() == 0)) NextAction(ChooseNext());
    }

    /// <summary>A walk that cannot start ends in the next frame, so that the role is never stuck.</summary>
    void Seek(RowData row)
    {
        if (CurPoint is not { } point)
        {
            var area = Place.AreaOf(row);
            LogUtil_qbt.LogError($"AI--Exce targetPoint null:{area}，pointType{row.PointType},action:{ActionId}，role:{Name}");
            isUnreachable = true;
        }
        else if (PointManager.IsLinePoint(point.regionName, point.pointType))
        {
            Queue.Start();
        }
        else
        {
            Manoeuvre = Parking.For(point, Walker);
            isUnreachable = !SetDestination(Manoeuvre?.Entry);
            if (isUnreachable) LogUtil_qbt.LogError($"AI-- There is no way to the target:-----{point.Name}-----role:{Name}");
        }
    }

    void CheckFinish()
    {
        ActionTime += World.Time.Delta;
        if (Queue.IsQueueing) Queue.Queueing();
        else if (HasRowEnded()) FinishAction();
    }

    bool HasRowEnded()
    {
        if (isUnreachable) return true;
        if (Manoeuvre != null) return Manoeuvre.Advance(World.Time.Delta);
        return rowEnd switch
        {
            RowEnd.AtOnce => true,
            RowEnd.Time or RowEnd.TimeOrEvent => ActionTime >= m_stayTime,
            RowEnd.Arrival => Walker.HasArrived,
            _ => false,
        };
    }

    void FinishAction()
    {
        if (Row!.Int("item_animate") == (int)AIActionEventType.CleanFinish)
        {
            Map.ClearRoomFinish(LiveRoomName);
            LiveRoomName = "";
        }
        NextAction(ChooseNext(Row!.End == RowEnd.TimeOrEvent ? 2 : 1));
    }
}
