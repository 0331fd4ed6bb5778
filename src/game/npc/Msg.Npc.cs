namespace Quarnel;

// Messages of guests, staff and vehicles.
public static partial class Msg
{
    /// <summary>[ActionBase npc, string area] A queue has refused a guest, or the guest has run out of patience.</summary>
    public const string QueueOverTimeEvent = "Msg_QueueOverTimeEvent";

    /// <summary>[AIAction role, PointRecord point, int change, int index] A role has joined (+1) or left (−1) a queue.</summary>
    public const string UpdateQueue = "Msg_UpdateQueue";

    /// <summary>[string eventName, string npcName] The game clock has reached an NPC's timer.</summary>
    public const string ArrivalTime = "Msg_ArrivalTime";

    /// <summary>[ActionBase npc] A cleaner's round is over.</summary>
    public const string ClearFinish = "Msg_ClearFinish";

    /// <summary>[int npcId] An NPC has reached its last row.</summary>
    public const string LeaveSceneEvent = "Msg_LeaveSceneEvent";

    /// <summary>[string area] The move points of an area have changed.</summary>
    public const string ChangePointEvent = "Msg_ChangePointEvent";

    /// <summary>[DesiredState wish, Transform guest] Shows a wish over a guest. The game never sends it.</summary>
    public const string CurrentDesiredState = "Msg_CurrentDesiredState";
}
