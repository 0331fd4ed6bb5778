using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.AIActionEventType;

namespace Quarnel;

/// <summary>A role that is a person: it is dressed, carries props, lives in a room and can belong to a party.</summary>
public class AIRoleAction : AIAction, ISponsor
{
    const string SleepEffect = "EFF_shuijiao", CheckOut = "1";

    static readonly Dictionary<NPCPointType, float> waterSpeeds = new()
    {
        [NPCPointType.SurfingStartPoint] = AIFactory.MoveSpeed_Surfing,
        [NPCPointType.SurfingEndPoint] = AIFactory.MoveSpeed_Surfing,
        [NPCPointType.SwimmingPoint] = AIFactory.MoveSpeed_Swimming,
        [NPCPointType.DivingPoint] = AIFactory.MoveSpeed_Diving,
    };

    readonly RoundWalk round = new();
    readonly List<AIRoleAction> m_menbers = [];
    RoleWardrobe wardrobe = null!;
    AIRoleAction? leader;

    /// <summary>Whether the party is together, so that its members follow the leader.</summary>
    public bool IsCompanying { get; private set; }

    /// <summary>Whether others of the party have gathered while this person is still out.</summary>
    public bool IsPartyWaiting =>
        !IsCompanying && (leader ?? this) is var first && first.m_menbers.Prepend(first).Any(member => member.IsCompanying);

    public string Age => wardrobe.Age;

    public bool IsWaiting => Events.IsAwaited(SponsorLeave);

    /// <summary>Members who are back early wait for the leader; they follow once the leader is in company too.</summary>
    IEnumerable<AIRoleAction> Followers => m_menbers.Where(member => IsCompanying && member.IsCompanying);

    /// <summary>Adds a started role to this one's party and puts it at its place.</summary>
    public void AddMenber(AIRoleAction member)
    {
        m_menbers.Add(member);
        member.FollowLeader(this, GetFollowerTargetPos(member, Transform.Rotation));
    }

    /// <summary>The party moves into a room.</summary>
    public void CheckIn(string regionName)
    {
        SetRoom(regionName);
        Map.CheckIn(regionName);
    }

    /// <summary>Gives the person the appearance of a role row.</summary>
    public override bool ChangeModel(string roleId) => wardrobe.ChangeModel(roleId);

    public override void Update()
    {
        base.Update();
        Looks.Animation.Update();
        round.UpdateGoRound(Walker);
    }

    public override bool OnMsgHandler(string msgName, object[] args)
    {
        const int board = 0;
        if (msgName != Msg.CanEnterOrLeaveVehicle) return base.OnMsgHandler(msgName, args);
        if (args is not [board, _, string name, ..] || name != Name) return false;
        Bus.Unsubscribe(this, Msg.CanEnterOrLeaveVehicle);
        NextAction(Row!.Next(column: 1).FirstOrDefault().ActionId ?? "");
        return false;
    }

    /// <summary>Followers leave with their leader; members who are out on their own carry on alone.</summary>
    public override void Destroy()
    {
        leader?.m_menbers.Remove(this);
        foreach (var member in m_menbers.ToArray())
        {
            member.leader = null;
            if (member.IsCompanying) member.Destroy();
        }
        base.Destroy();
    }

    /// <summary>Applies the current rate to the walk that is under way or about to start.</summary>
    internal void UpdateSpeed() => Walker.Agent.Speed =
        SpeedUpRate * waterSpeeds.GetValueOrDefault((NPCPointType)(CurPoint?.pointType ?? 0), BaseMoveSpeed);

    internal override bool SetDestination((Vector3 Position, Quaternion Rotation)? slot = null)
    {
        var hasPath = base.SetDestination(slot);
        UpdateSpeed();
        if (!hasPath) return false;
        foreach (var member in Followers)
        {
            var place = GetFollowerTargetPos(member, slot?.Rotation ?? CurPoint!.Transform.Rotation);
            member.Walker.Agent.Speed = Walker.Agent.Speed;
            if (member.Walker.GoBeside(Walker, place))
            {
                member.Looks.Animation.CatchUp();
                continue;
            }
            LogUtil_qbt.LogError($"AI-- There is no way to the follower target:-----{CurPoint?.Name}-----role:{Name}");
            member.Walker.PlaceBeside(Walker, place);
        }
        return true;
    }

    protected override bool CheckCompany() => IsCompanying && leader != null;

    protected override int WaitMenbers() => m_menbers.Count(member => !member.IsCompanying);

    protected override void SetActionData(RowData row)
    {
        round.Stop();
        wardrobe.SetModel(row);
        base.SetActionData(row);
        SetFollower(row);
        SetCompanyState(row.GetValue("company"));
    }

    protected override string SetProp(RowData row) => wardrobe.SetProp(row);

    protected override string EffectOf(RowData row) =>
        base.EffectOf(row) == SleepEffect ? Define.SleepEffName.For(wardrobe.Age) : base.EffectOf(row);

    protected override void StartAction(RowData row)
    {
        SetCheckInState(row);
        switch (row.ActionType)
        {
            case AIActionType.enterSkicablecar or AIActionType.entranceLift:
                ShowOrHide(false);
                break;
            case AIActionType.leaveSkicablecar or AIActionType.leaveLift:
                ShowOrHide(true);
                break;
            case AIActionType.goRound:
                round.Start(RoundRoute.Of(this, row));
                break;
            case AIActionType.recodePoint:
                Place.Recorded = CurPoint?.Transform;
                break;
            default:
                base.StartAction(row);
                break;
        }
    }

    private protected override void SendEvent(RowEvent rowEvent)
    {
        switch (rowEvent.Type)
        {
            case SponsorArrive or SponsorLeave:
                Looks.Appearance.SetCollider(rowEvent.Type == SponsorArrive, Define.SponsorTag);
                base.SendEvent(rowEvent);
                break;
            case CustomReturnCar:
                Bus.Fire(Msg.AIActionEvent, CustomReturnCar, Transform, Place.Recorded!);
                Place.Recorded = null;
                break;
            case LeisureCableCarAccive:
                Bus.Subscribe(this, Msg.CanEnterOrLeaveVehicle);
                Bus.Fire(Msg.MoveToVehicle, Name);
                break;
            case BoardingPointCableCar:
                Bus.Fire(Msg.MakeVehicleWorking, Name);
                break;
            case not ChangeRoomStage:
                base.SendEvent(rowEvent);
                break;
        }
    }

    protected override void OnEndEvent(AIActionEventType type, object[] args)
    {
        if (!Accept(type, args.ElementAtOrDefault(1))) return;
        Queue.LeaveQueue();
        NextAction(ChooseNext());
    }

    /// <summary>Reacts to an awaited event and returns whether it ends the row.</summary>
    protected virtual bool Accept(AIActionEventType type, object? subject)
    {
        if (type == WakeUp && leader == null) Map.DirtyRoom(LiveRoomName);
        if (type == SponsorLeave) Looks.Appearance.SetCollider(false, Define.SponsorTag);
        return type switch
        {
            AIActionEventType.WaitMenbers => m_menbers.Exists(member => member.Transform == subject) && WaitMenbers() == 0,
            OffDuty => $"{subject}" == CurPoint?.regionName,
            _ => true,
        };
    }

    protected override void Awake()
    {
        Object.Layer = Layers.Find(Define.LayerName.water);
        base.Awake();
        wardrobe = new RoleWardrobe(this);
    }

    void FollowLeader(AIRoleAction newLeader, Vector3 place)
    {
        leader = newLeader;
        Walker.PlaceBeside(newLeader.Walker, place);
    }

    /// <summary>The first member walks to the leader's right, the others behind that one.</summary>
    Vector3 GetFollowerTargetPos(AIRoleAction member, Quaternion facing) =>
        CurPoint?.regionName == DataAreaManager.NewRegionId.lift_area
            ? Walker.Spot
            : Walker.Spot + Vector3.Transform(new(1, 0, m_menbers[0] == member ? 0 : -1), facing);

    /// <summary>Shows a row on the followers too. If it splits the party, they go on from there.</summary>
    void SetFollower(RowData row)
    {
        foreach (var member in Followers.ToArray())
        {
            member.Enter(row.ActionId);
            member.SetActionData(row);
        }
    }

    void SetCompanyState(string cell)
    {
        const string together = "0", apart = "1", back = "0#2";
        var hasReturned = cell == back && !IsCompanying;
        if (cell is together or back) IsCompanying = true;
        else if (cell == apart) IsCompanying = false;
        if (hasReturned) Bus.Fire(Msg.AIActionEvent, AIActionEventType.WaitMenbers, Transform);
    }

    void SetCheckInState(RowData row)
    {
        if (row.GetValue("check_in") != CheckOut) return;
        Map.CheckOut(LiveRoomName);
        SetRoom("");
    }

    void SetRoom(string regionName)
    {
        LiveRoomName = regionName;
        foreach (var member in m_menbers) member.LiveRoomName = regionName;
    }

    /// <summary>A role that is hidden moves on to its point once it has faded out.</summary>
    void ShowOrHide(bool show)
    {
        foreach (var role in Followers.Prepend(this))
        {
            role.Looks.Appearance.Show(show);
            if (!show && CurPoint is { } point) role.After(Appearance.FadeSeconds, () => role.Walker.PlaceAt(point));
        }
    }
}
