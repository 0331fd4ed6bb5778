using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A scripted NPC. This class holds the order of the steps that run a row; the steps are in <see cref="NpcMoves"/>,
/// <see cref="NpcEvents"/>, <see cref="NpcWaits"/>, <see cref="NpcQueueing"/> and <see cref="NpcParty"/>.
/// </summary>
public sealed class NPCAction : NewNPCBase, IMsgReceiver
{
    public NPCAction()
    {
        Moves = new NpcMoves(this);
        Waits = new NpcWaits(this);
        Queueing = new NpcQueueing(this);
        Party = new NpcParty(this);
    }

    /// <summary>Incremented for each row. A step can run the next row itself, which must end the outer sequence.</summary>
    public int RowCount { get; private set; }

    internal NpcMoves Moves { get; }

    internal NpcWaits Waits { get; }

    internal NpcQueueing Queueing { get; }

    internal NpcParty Party { get; }

    public override void Entrance(RowData? actionRowData)
    {
        npcData.CurActionRowData = actionRowData;
        SetAreaMask();
        if (npcGameState.IsUIWindowManager) return;
        Bus.Subscribe(this, NpcWaits.Messages);
        FirstAction();
    }

    /// <summary>Runs the current row as the first one: it shows no bar and gathers no party.</summary>
    public void FirstAction()
    {
        if (npcData is not { StartPoint: not null, CurActionRowData: { } row }) return;
        var count = BeginRow();
        if (Party.IsCompanyStart(row) || !Prepare(row, count)) return;
        Queueing.SetNPCArea(row);
        Perform(row, count);
    }

    public override void Action()
    {
        if (IsDestroyed) return;
        JudgeNextAction(npcData.CurActionRowData);
        var count = BeginRow();
        if (npcData.CurActionRowData is not { } row) return;
        Queueing.SetNPCArea(row);
        Queueing.JudgeLeave();
        if (Party.IsCompanyStart(row) || !Prepare(row, count)) return;
        row = npcData.CurActionRowData;
        SetCircleTime(row);
        if (Party.IsWaitCompanyPeople(row) && !npcGameState.IsLeader || count != RowCount) return;
        Perform(row, count);
    }

    /// <summary>Sends a member of staff out of the venue.</summary>
    public void Dismiss()
    {
        Queueing.LeaveArea();
        Moves.AbandonCleaning();
        ReleaseAll();
        npcData.CurActionRowData = Commonmethod.GetActionRow(Define.GetEmployeeLeaveSceneID);
        npcGameState.IsFire = true;
        FirstAction();
    }

    public override void Update()
    {
        base.Update();
        Waits.TimeInfo();
        Moves.GoRounds();
    }

    public bool OnMsgHandler(string msgName, object[] args)
    {
        Waits.Receive(msgName, args);
        return false;
    }

    protected override void BreastTheYarn()
    {
        Pause();
        var row = npcData.CurActionRowData!;
        if (npcGameState.IsFire && row.ActionId != Define.GetEmployeeLeaveSceneID) return;
        npcData.StartPoint = npcData.EndPoint;
        npcData.CurInArea = row.AreaId;
        ReduceNPCStandStage();
        Action();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Queueing.LeaveQueue();
        Queueing.LeaveArea();
        NpcRegistry.Instance.Remove(this);
    }

    void SetAreaMask()
    {
        if (curNpcType == NewNPCType.none) Log.Error("Error! curNpcType is null");
        Walker.Agent.AreaMask = curNpcType == NewNPCType.cleaner ? Define.AreaMask.Cleaners : Define.AreaMask.People;
    }

    int BeginRow()
    {
        StopRowClocks();
        Animation.StopCatchingUp();
        Waits.Cancel();
        Moves.StopRounds();
        return ++RowCount;
    }

    /// <summary>
    /// Splits the party, joins or leaves a queue, and shows the row. False if the row waits or has been replaced.
    /// </summary>
    bool Prepare(RowData row, int count)
    {
        Party.IsCompanyOver(row);
        UnuseLastEndPoint(row);
        if (!npcGameState.IsOpenCountDown && Queueing.IsEnterQueue(row) || count != RowCount) return false;
        row = npcData.CurActionRowData!;
        Queueing.IsLeaveQueue(row);
        SetModelID(row);
        SetAnimation(row);
        SetItemProp(row);
        SetBubbleStage(row);
        SetEff(row);
        return true;
    }

    void Perform(RowData row, int count)
    {
        Moves.SetActionType(row);
        if (count != RowCount) return;
        NpcEvents.IsSceneAnimPlay(this, row);
        if (count == RowCount) SetEndType(row);
    }

    void SetEndType(RowData row)
    {
        if (row.End == RowEnd.Time) BeginStayWait(row);
        else if (row.End == RowEnd.Arrival) Begin();
        else if (row.End == RowEnd.Event) Waits.SetStayTimeType(row);
    }
}
