namespace Quarnel;

// Messages about the venue and the camera.
public static partial class Msg
{
    /// <summary>[string mapName] The venue is complete.</summary>
    public const string LoadingMapFinish = "Msg_LoadingMapFinish";

    /// <summary>[0 or 1, as a number or a string] Shows the clean (0) or run-down (1) ground.</summary>
    public const string ChangeSceneMaterial = "Msg_ChangeSceneMaterial";

    /// <summary>[PointRecord point, Transform target, string action] A character uses a facility.</summary>
    public const string InteractWithModel = "Msg_InteractWithModel";

    /// <summary>[string guest] A guest queues for the cable car.</summary>
    public const string MoveToVehicle = "Msg_MoveToVehicle";

    /// <summary>Starts the cable cars.</summary>
    public const string MakeVehicleWorking = "Msg_MakeVehicleWorking";

    /// <summary>[int 0 or 1, car, guest] A guest can board or leave a cable car.</summary>
    public const string CanEnterOrLeaveVehicle = "Msg_CanEnterOrLeaveVehicle";

    /// <summary>The order area shows its new level. The game does not listen to it.</summary>
    public const string OrderAreaLevelChangeFinish = "Msg_OrderAreaLevelChangeFinish";

    /// <summary>The sponsor was tapped.</summary>
    public const string SponsorRequestOpenWindow = "Msg_SponsorRequestOpenWindow";

    /// <summary>[Model facility] A facility was tapped in the production view. The game does not listen to it.</summary>
    public const string ProductClickAddItem = "Msg_ProductClickAddItem";

    /// <summary>The camera entered the production view.</summary>
    public const string ProductEnter = "Msg_ProductEnter";

    /// <summary>The camera left the production view.</summary>
    public const string ProductQuit = "Msg_ProductQuit";
}
