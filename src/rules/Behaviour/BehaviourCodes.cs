namespace Quarnel.Rules;

/// <summary>What an action row does: the column "action_type".</summary>
public enum AIActionType
{
    Seek = 1,
    FixedPoint = 2,
    enterSkicablecar = 3,
    leaveSkicablecar = 4,
    entranceLift = 5,
    leaveLift = 6,
    goRound = 7,
    Hide = 8,
    Transfer = 9,
    Destroy = 10,
    recodePoint = 11,
    offDuty = 12,
    onDuty = 13,
    CheckIn = 14,
    Other = 15,
}

/// <summary>How an action row ends: the column "end_type".</summary>
public enum RowEnd
{
    AtOnce = 0,
    Time = 1,
    Arrival = 2,
    Event = 3,
    TimeOrEvent = 4,
}

/// <summary>The events that action rows raise ("item_animate") and wait for ("stay_time").</summary>
public enum AIActionEventType
{
    GameTime = 0,
    SceneAnimate = 1,
    GetOffCar = 2,
    CleanFinish = 3,
    SponsorLeave = 4,
    VIPReturnCar = 5,
    CustomReturnCar = 6,
    SponsorReturnCar = 7,
    CallVIP = 8,
    VIPCarLeave = 9,
    SponsorArrive = 10,
    VIPCarArrive = 11,
    SendTruck = 12,
    CallTruckBack = 13,
    TruckMoveBack = 14,
    LeisureCableCarAccive = 15,
    BoardingPointCableCar = 16,
    GetOffNormalCar = 17,
    GetOffBus = 18,
    ChangeRoomStage = 19,
    RegionCustomEventFinish = 20,
    NextTutorial = 21,
    PushWaitCalbeCarList = 22,

    /// <summary>The meaning of 22 in a list of awaited events: the party is complete.</summary>
    WaitMenbers = 22,
    PopWaitCalbeCarList = 23,
    SponsorArriveDancePoint = 29,
    ProductAcceptOrder = 30,
    ProductFinishOrder = 31,
    ProductServeOrder = 32,
    ProductFinishCook = 33,
    SpecialSceneAnimate = 34,
    WaiterTakeGoods = 35,
    ShowEnergyBall = 36,
    ReceiveRoleMoney = 37,
    CallBus = 100,
    ShowProgressBar = 200,
    WakeUp = 300,
    OffDuty = 301,
}

/// <summary>The tests of "HotelAICondition": its column "condition_type".</summary>
public enum AIConditionType
{
    TimeInterval = 1,
    NotBuildArea = 2,
    FirstFloorNeedClear = 3,
    EventOverTime = 4,
    FinishEvent = 5,
    PhysicalTime = 6,

    /// <summary>No point of the given types is free.</summary>
    NeedQueue = 7,

    /// <summary>No ready room is large enough for the party.</summary>
    EmptyPoint = 8,

    /// <summary>The area has as many guests as its staff can serve.</summary>
    ReceptionMemberNum = 11,
    HasPoint = 12,
    NotMaxQueue = 13,
    SenconFloorNeedClear = 14,
    ThirdFloorNeedClear = 15,
    CheckInRoom = 17,
    CreateInCar = 19,
    BuildArea = 20,
    CanServeGuest = 22,
    TakeGoods = 25,
    RoomForCustomer = 26,
    OrderIs = 27,
    ServesDiner = 28,
    OrderStepIs = 29,
    InProductionView = 30,
    AcceptOrder = 31,
    OrderTimeOver = 32,
    AcceptNextOrder = 34,
    RoomForNextCustomer = 35,
    PassLevel = 36,
    IndexIsMultiple = 37,

    /// <summary>The area value1 has staff.</summary>
    Staffed = 38,

    /// <summary>The area value1 may book another guest payment, one per value2 seconds on average. Uses the payment up.</summary>
    PaymentDue = 39,

    /// <summary>The truck has a shipment and is not yet due to drive back.</summary>
    TruckOnRoad = 40,

    /// <summary>A ready room holds at least value1 guests.</summary>
    Vacancy = 41,

    /// <summary>The person is not a child.</summary>
    Adult = 42,

    /// <summary>The area value1 has a shared point of the type value2 that at most one person uses.</summary>
    Uncrowded = 43,

    /// <summary>Others of the person's party have packed and wait to check out.</summary>
    PartyWaits = 44,
}

/// <summary>The names of the action tables.</summary>
public static class ActionTables
{
    public static string OfVenue(string mapId) => mapId switch
    {
        "1" => "HotelAIAction",
        "101" => "hotelaiaction_zoo",
        _ => "HotelAIAction_map" + mapId,
    };

    /// <summary>"" for a map without people in its production view.</summary>
    public static string OfProduction(string mapId) => mapId switch
    {
        "1" => "HotelAIAction_kitchen",
        "2" => "HotelAIAction_shop",
        _ => "",
    };
}
