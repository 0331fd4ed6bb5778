using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The base of scripted NPCs: the guests and staff of the hotel, and the managers of every map. It owns the NPC's records, runs
/// the clocks that end a row, and chooses the next row. <see cref="NPCAction"/> says what a row does.
/// </summary>
public abstract class ActionBase : Component, IUpdate
{
    const float SkiSpeedFactor = 2.2f, SwimSpeedFactor = 0.5f, FadeSeconds = 0.2f;

    readonly RowTimer stay = new(), endDelay = new();

    public NPCBaseProperty npcProperty { get; } = new();

    public NPCGameState npcGameState { get; } = new();

    public NPCData npcData { get; } = new();

    public NPCGameComponent npcGameComponent { get; private set; } = null!;

    internal Walker Walker => npcGameComponent.Walker;

    internal Appearance Appearance => npcGameComponent.Appearance;

    /// <summary>The members that follow this NPC at the moment.</summary>
    internal IReadOnlyList<NPCAction> Followers =>
        npcGameState is { IsLeader: true, CurCompanyType: CompanyType.StartCompany } ? npcData.memberList : [];

    static float TutorialFactor => TutorialMoveSpeed() ? Define.TutorialNpcMoveSpeedMultiplyingPower : 1;

    /// <summary>Whether NPCs hurry because the tutorial is following one.</summary>
    public static bool TutorialMoveSpeed() => NewTutorialManager.Instance?.CurTutorialType
        is NewTutorialType.FollowCustom or NewTutorialType.CreateCustom or NewTutorialType.CreateCar;

    /// <summary>Ends the current row and runs the next.</summary>
    public abstract void Action();

    public virtual void Update()
    {
        var delta = World.Time.Delta;
        if (npcGameState.begin && Walker.HasArrived) BreastTheYarn();
        if (npcGameState.StartMoveQueue && Walker.HasArrived) MoveToEndPos();
        if (endDelay.Advance(delta)) EndDelayWaitOver();
        if (stay.Advance(delta)) StayWaitOver();
        StartQueueCountDown(delta);
    }

    /// <summary>Makes the current row end on arrival.</summary>
    public void Begin() => npcGameState.begin = true;

    /// <summary>Keeps the row from ending on arrival, until <see cref="Begin"/> is called again.</summary>
    public void Pause() => npcGameState.begin = false;

    public IReadOnlyList<ActionBase> GetMemberList() => npcData.memberList;

    /// <summary>Chooses the next row: a random passing entry of the first column that has one.</summary>
    public void JudgeNextAction(RowData? row)
    {
        if (row == null)
        {
            Log.Error("Error! rowData is null");
            return;
        }
        var chosen = "";
        for (var column = 1; column <= ActionRows.NextColumns; column++)
        {
            if (!row.HasNext(column)) chosen = Define.GetCustomLeaveSceneID;
            var passing = row.Next(column).Where(option => AICondition.Check(option.Conditions, this)).ToList();
            if (passing.Count == 0) continue;
            chosen = passing.Pick().ActionId;
            if (chosen != "") break;
        }
        npcData.LastActionRowData = npcData.CurActionRowData;
        npcData.CurActionRowData = Commonmethod.GetActionRow(chosen);
        if (npcData.CurActionRowData == null) Log.Error("Error! curActionRowData is null,ActionID is" + chosen);
    }

    /// <summary>Starts the walk to <see cref="NPCData.EndPoint"/>.</summary>
    public void SetNavEndPoint()
    {
        var point = npcData.EndPoint!.Record;
        SetSpeed((NPCPointType)point.pointType switch
        {
            NPCPointType.SkiEndPoint => SkiSpeedFactor,
            NPCPointType.SwimmingPoint when Walker.IsInPool => SwimSpeedFactor,
            _ => 1,
        });
        if (!(PointManager.IsLinePoint(point.regionName, point.pointType) ? GoToBackOfQueue(point) : Walker.GoTo(point)))
            Log.Error($"There is no way to the target:-----{point.Name}-----role:{Name}");
    }

    /// <summary>Walks to a queue slot, unless the NPC already stands there.</summary>
    public void SetEndPosByQueue(Vector3 position, Quaternion rotation)
    {
        npcGameState.StartMoveQueue = true;
        if (Vector3.Distance(Walker.Spot, position) < 0.05f) return;
        SetSpeed(1);
        SetBodyAnimation(Motion.Walk);
        Walker.GoTo(position, rotation);
    }

    /// <summary>Walks to a place beside the party's leader.</summary>
    public void SetEndPosByCompany(Vector3 position)
    {
        SetSpeed(1);
        Walker.GoBeside(npcData.LeaderTran!.Walker, position);
    }

    /// <summary>Frees the point that the NPC leaves for a walk. A bed stays reserved while its user stays in the area.</summary>
    public void UnuseLastEndPoint(RowData row)
    {
        if (row.ActionType != AIActionType.Seek || (npcData.EndPoint ?? npcData.StartPoint)?.Record is not { } point) return;
        var staysInArea = row.AreaId == npcData.LastActionRowData?.AreaId;
        if (point.pointType != (int)NPCPointType.BigBedPoint || !staysInArea) Release(point);
    }

    /// <summary>Shows or hides the NPC.</summary>
    public void ActivityMoveTrans(bool swit) => Appearance.Show(swit);

    /// <summary>Teleports to a random free point, once the NPC has faded out if it is being hidden.</summary>
    public void JumpToTargetPoint(string regionName, int pointType)
    {
        if (PointManager.GetMovePointTran(regionName, pointType, mark: false)?.Record is not { } point) return;
        Walker.Stop();
        if (Appearance.IsShown) Walker.PlaceAt(point);
        else After(Appearance.FadeSeconds, () => Walker.PlaceAt(point));
    }

    public void SetBodyAnimation(string name)
    {
        if (name != "") Appearance.Play(name, Define.AnimationSpeed * TutorialFactor, FadeSeconds);
    }

    /// <summary>Plays an animation on a figure that is shown in a window. The game does not use it.</summary>
    public void SetUIWindowManagerAnimation(string name) => SetBodyAnimation(name);

    public void SetBubbleStage(string image, float seconds) => npcGameComponent.Bubbles.AddBubbleList(image, seconds);

    /// <summary>The points that this NPC has reserved and not yet freed.</summary>
    internal List<PointRecord> Reserved { get; } = [];

    internal void Release(PointRecord point)
    {
        if (Reserved.Remove(point)) point.useing = false;
    }

    internal void ReleaseAll()
    {
        while (Reserved.Count > 0) Release(Reserved[^1]);
    }

    /// <summary>Whole seconds.</summary>
    internal static int GetStayTime(RowData row) => row.GetValue("stay_time").Split('#')[0].ToInt();

    /// <summary>The seconds that the NPC stands still after a stay.</summary>
    internal static float GetEndDelayTime(RowData row) => row.Seconds("endDelay_time");

    internal void BeginStayWait(RowData row) => stay.Start(GetStayTime(row));

    /// <summary>Stops everything that would end the current row.</summary>
    protected void StopRowClocks()
    {
        Pause();
        stay.Stop();
        endDelay.Stop();
    }

    /// <summary>Returns to the standing pose.</summary>
    protected void ReduceNPCStandStage() => SetBodyAnimation(Motion.Stand);

    /// <summary>Called on arrival at the end point.</summary>
    protected abstract void BreastTheYarn();

    protected override void Awake()
    {
        npcGameComponent = new NPCGameComponent(Object);
        Walker.Agent.Speed = Define.NpcMoveSpeed;
    }

    protected override void OnDestroy() => ReleaseAll();

    void SetSpeed(float factor) => Walker.Agent.Speed = Define.NpcMoveSpeed * TutorialFactor * factor;

    /// <summary>Heads for the end of the queue rather than for its front, or beside it if another NPC is heading there.</summary>
    bool GoToBackOfQueue(PointRecord head)
    {
        var length = Area.GetAreaQueueCount(head.regionName);
        var (position, rotation) = Ground.QueueSlot(head.Transform, length, Define.QueueInterval, Walker.Agent.AreaMask);
        return Walker.GoTo(Crowd.Instance.FreeSpot(Walker, position), rotation);
    }

    void MoveToEndPos()
    {
        npcGameState.StartMoveQueue = false;
        ReduceNPCStandStage();
    }

    void StayWaitOver()
    {
        if (npcData.CurActionRowData is { } row && GetEndDelayTime(row) is > 0 and var delay)
        {
            ReduceNPCStandStage();
            foreach (var member in Followers) member.ReduceNPCStandStage();
            endDelay.Start(delay);
        }
        else
        {
            EndDelayWaitOver();
        }
    }

    void EndDelayWaitOver()
    {
        if (!npcGameState.IsFire) Action();
    }

    void StartQueueCountDown(float deltaSeconds)
    {
        npcData.QueueTime = npcGameState.IsOpenCountDown ? npcData.QueueTime + deltaSeconds : 0;
        if (!npcGameState.IsOpenCountDown || npcData.QueueTime < npcData.QueueOverTime) return;
        npcGameState.IsOpenCountDown = false;
        Bus.Fire(Msg.QueueOverTimeEvent, this, npcData.CurInArea);
    }
}
