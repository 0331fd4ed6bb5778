using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A role's place in the queue behind a line point. A person runs its next row while it waits; a vehicle stays on the row that
/// led it there. The front leaves as soon as one of its next rows is possible.
/// </summary>
sealed class RoleQueue(AIAction role)
{
    const float CheckIntervalSeconds = 1;

    PointRecord? head;
    Phase phase;
    int index;
    float maxWaitSeconds, sinceCheck;

    /// <summary>The role has reached its slot and is counted.</summary>
    bool hasJoined;

    bool isTurnedAway;

    enum Phase { FindSlot, WalkToSlot, Wait }

    public float QueueDistance { get; set; }

    public bool IsQueueing => head != null;

    public bool IsOverTime => isTurnedAway || IsQueueing && maxWaitSeconds > 0 && role.ActionTime >= maxWaitSeconds;

    static AIFactory Factory => AIFactory.Instance;

    public void Start()
    {
        head = role.CurPoint!;
        index = Factory.GetQueueNum(head);
        maxWaitSeconds = (float)MapTables.Area(head.regionName).Number("wait_time");
        phase = Phase.FindSlot;
        Bus.Subscribe(role, Msg.UpdateQueue);
    }

    /// <summary>Runs every frame while the role queues, in place of its row's end test.</summary>
    public void Queueing()
    {
        if (phase == Phase.FindSlot) WalkToSlot();
        else if (phase == Phase.WalkToSlot && role.Walker.HasArrived) ReachSlot();
        else if (phase == Phase.Wait) Wait();
    }

    public void LeaveQueue()
    {
        if (head is not { } point) return;
        head = null;
        Bus.Unsubscribe(role, Msg.UpdateQueue);
        if (!hasJoined) return;
        hasJoined = false;
        Announce(point, -1);
    }

    /// <summary>Moves back when another role joins first, and up when a role ahead leaves.</summary>
    public void OnQueueChanged(object[] args)
    {
        if (args is not [var sender, var point, int change, int senderIndex] || sender == role || point != head) return;
        if (change > 0 ? hasJoined : senderIndex >= index) return;
        index += change;
        phase = Phase.FindSlot;
    }

    (Vector3 Position, Quaternion Rotation) CalQueuePos() =>
        Ground.QueueSlot(head!.Transform, index, QueueDistance, role.Walker.Agent.AreaMask);

    void WalkToSlot()
    {
        if (!role.SetDestination(CalQueuePos()))
            LogUtil_qbt.LogError($"AI-- There is no way to the target:-----{head!.regionName}-----role:{role.Name}");
        if (role is AIRoleAction) role.Looks.Animation.CatchUp();
        phase = Phase.WalkToSlot;
    }

    void ReachSlot()
    {
        phase = Phase.Wait;
        sinceCheck = CheckIntervalSeconds;
        if (hasJoined) return;
        if (!EnterQueue()) TurnAway();
        else if (role is AIRoleAction) role.NextAction(role.ChooseNext());
    }

    /// <summary>Returns false if the queue is full.</summary>
    bool EnterQueue()
    {
        hasJoined = !Factory.IsQueueFull(head!);
        if (hasJoined) Announce(head!, 1);
        return hasJoined;
    }

    /// <summary>Goes on as if the role had waited too long.</summary>
    void TurnAway()
    {
        var waitingRow = role is AIRoleAction ? role.ChooseNext() : role.ActionId;
        isTurnedAway = true;
        var next = AIFactory.NextActionId(role, role.ActionExcel, waitingRow, index: 1);
        isTurnedAway = false;
        LeaveQueue();
        role.NextAction(next);
    }

    void Wait()
    {
        sinceCheck += role.World.Time.Delta;
        if (sinceCheck < CheckIntervalSeconds) return;
        sinceCheck = 0;
        var awaitsEvent = role.Row?.End == RowEnd.Event;
        if (awaitsEvent ? !IsOverTime : index > 0) return;
        var next = role.ChooseNext();
        if (next == "" && !awaitsEvent) return;
        LeaveQueue();
        role.NextAction(next);
    }

    void Announce(PointRecord point, int change)
    {
        Factory.UpdateQueueNum(point, change);
        Bus.Fire(Msg.UpdateQueue, role, point, change, index);
    }
}
