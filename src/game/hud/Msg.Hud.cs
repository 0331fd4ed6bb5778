namespace Quarnel;

// Messages to and from the HUD.
public static partial class Msg
{
    /// <summary>[earnings before, earnings after] The earnings label has flown into the HUD.</summary>
    public const string EarningsChangeFinish = "Msg_EarningsChangeFinish";

    /// <summary>[number] The number of guests in the venue, without those in rooms, has changed.</summary>
    public const string UpdateInsideCustomNum = "Msg_UpdateInsideCustomNum";

    /// <summary>[associated id as text] A task asks to collect dropped money ("1") or energy balls.</summary>
    public const string TaskGotoGather = "Msg_TaskGotoGather";

    /// <summary>[guest transform, is calling] A guest starts or stops calling for service. The game never sends it.</summary>
    public const string CallServiceEvent = "Msg_CallServiceEvent";

    /// <summary>
    /// [0 or 1] Whether the service table has enough staff, sent when the map has loaded. The game does not listen to it.
    /// </summary>
    public const string BunnyGirlState = "Msg_BunnyGirlState";

    /// <summary>[0 or 1] Shows the state of the service table in the HUD for a moment. The game never sends it.</summary>
    public const string BunnyGirlCurState = "Msg_BunnyGirlCurState";

    /// <summary>Makes the bus button usable. The game never sends it.</summary>
    public const string TutorialFirstBusArrive = "Msg_TutorialFirstBusArrive";
}
