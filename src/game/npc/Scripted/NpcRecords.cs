using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The phase of a party. The numbers are those of the column "company".</summary>
public enum CompanyType
{
    None = -1,

    /// <summary>The members follow the leader.</summary>
    StartCompany,

    /// <summary>The members act on their own.</summary>
    EndCompany,

    /// <summary>In rows only: wait here until the party is complete.</summary>
    WaitCompanyPeople,
}

/// <summary>Who a scripted NPC is.</summary>
public sealed class NPCBaseProperty
{
    public int NewID { get; set; }

    public NewNPCType NewNpcType { get; set; } = NewNPCType.none;

    /// <summary>The row of "HotelAIRole" with the NPC's own body, head and clothes.</summary>
    public RowData? Role { get; set; }

    public string CurNpcAge => Role.Text("age");

    public string CurNpcSex => Role.Text("sex");

    /// <summary>The "StaffList" id of a hired member of staff; "" for others.</summary>
    public string EmployeeID { get; set; } = "";

    /// <summary>A member of staff's place in the area.</summary>
    public string ModelIndex { get; set; } = "";
}

/// <summary>Where a scripted NPC is in its script.</summary>
public sealed class NPCData
{
    /// <summary>The <see cref="QueueTime"/> of a guest whom a queue has turned away.</summary>
    public const float Expelled = 10000;

    /// <summary>The point that the NPC stands at or last left.</summary>
    public Transform? StartPoint { get; set; }

    /// <summary>The point that the NPC is heading for or stands at.</summary>
    public Transform? EndPoint { get; set; }

    /// <summary>A remembered point, such as the place of the party's car.</summary>
    public Transform? RecodePoint { get; set; }

    /// <summary>The area of the last arrival.</summary>
    public string CurInArea { get; set; } = "";

    /// <summary>Seconds spent in the current queue.</summary>
    public float QueueTime { get; set; }

    /// <summary>The seconds after which the NPC gives up queueing.</summary>
    public float QueueOverTime { get; set; }

    /// <summary>The size of the party, including its leader.</summary>
    public int PeopleNum { get; set; }

    public List<NPCAction> memberList { get; } = [];

    public NPCAction? LeaderTran { get; set; }

    public RowData? LastActionRowData { get; set; }

    public RowData? CurActionRowData { get; set; }

    /// <summary>A guest's room, or the area where a member of staff works.</summary>
    public string LiveRoomName { get; set; } = "";

    public string CurCleaningRoomName { get; set; } = "";
}

/// <summary>The components that make up a scripted NPC.</summary>
public sealed class NPCGameComponent(SceneObject root)
{
    public Transform NpcParent => root.Transform;

    public Walker Walker { get; } = root.GetOrAdd<Walker>();

    public Appearance Appearance { get; } = root.GetOrAdd<Appearance>();

    public Bubbles Bubbles { get; } = root.GetOrAdd<Bubbles>();

    public NavAgent navMeshAgent => Walker.Agent;

    public Animator? animator => Appearance.Animator;
}

/// <summary>The flags of a scripted NPC's state machine.</summary>
public sealed class NPCGameState
{
    /// <summary>The current row ends on arrival.</summary>
    public bool begin { get; set; }

    /// <summary>The NPC is a figure in a window: it runs no rows and receives no messages.</summary>
    public bool IsUIWindowManager { get; set; }

    /// <summary>The party came by car and returns to it.</summary>
    public bool ResourceInCar { get; set; }

    /// <summary>The NPC is in a queue and its patience is running out.</summary>
    public bool IsOpenCountDown { get; set; }

    /// <summary>The NPC is walking to its queue slot.</summary>
    public bool StartMoveQueue { get; set; }

    /// <summary>The NPC is at the front of its queue and has been released.</summary>
    public bool QueueIsAction { get; set; }

    public CompanyType CurCompanyType { get; set; } = CompanyType.None;

    /// <summary>Also true for an NPC without a party.</summary>
    public bool IsLeader { get; set; }

    /// <summary>The NPC has reached the row at which its party gathers.</summary>
    public bool ReadyCheckOut { get; set; }

    public bool WaitCableCar { get; set; }

    public bool InCableCar { get; set; }

    /// <summary>The NPC has been dismissed and is walking out.</summary>
    public bool IsFire { get; set; }

    /// <summary>The NPC is a sponsor who waits for the player's tap.</summary>
    public bool sponsorArriveDancePoint { get; set; }
}
