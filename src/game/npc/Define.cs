using Quarnel.Rules;

namespace Quarnel;

/// <summary>The kinds of NPC. The names are used in tables, and the numbers in "model_ident" of "HotelAIRole".</summary>
public enum NewNPCType
{
    none = -2,
    resident = -1,
    tourist,
    vip,
    sponsor,
    bartender,
    cleaner,
    manager,
    waiter,
    chef,
    skicoach,
    swimcoach,
    divecoach,
    surfcoach,
    sales,
    buildmanager,
    advertisingmanager,
    earningsmanager,
    breeder,
    animal,
}

public enum DutyType { OnDuty, OffDuty }

/// <summary>Constants shared by all guests, staff and vehicles.</summary>
public static class Define
{
    public const float NpcMoveSpeed = 2, NpcAngularSpeed = 1000, NpcAccel = 300, AnimationSpeed = 1.5f;

    /// <summary>The factor on walking and animation speed while the tutorial follows an NPC.</summary>
    public const float TutorialNpcMoveSpeedMultiplyingPower = 3;

    /// <summary>Seconds between two members of a shift that arrives.</summary>
    public const float EmployeeFrfreshInterval = 1;

    /// <summary>The distance between queue slots, and between the members of a party.</summary>
    public const float QueueInterval = 1.5f, CompanyInterval = 1.4142135f;

    /// <summary>The height of a bubble above a person's feet.</summary>
    public const float OffSetUp = 1.7f;

    public const float MoodStayTime = 3;

    public const string AIPrefabFileNameStr = "NewNPCInfos";
    public const int AINpcPreLoadNum = 5;

    public const string
        MoodFrameStr = "VQ1_biaoqingkuang", BubbleFrameStr = "VQ1_qipao", productBubbleFrameStr = "VQ_UI_productOrder",
        ShadowName = "NewShadow";

    public const string FrontDeskStr = "front_desk", HotelMapID = "1", SeasideMapID = "2", ZooMapID = "101";

    public const string SponsorTag = "Sponsor", VipCarTag = "VipCar";

    /// <summary>The row of "HotelAICondition" that holds at night.</summary>
    public const string NightID = "10027";

    /// <summary>The row of "Config" with the percentage of rooms that are occupied when a map starts.</summary>
    public const int RetioID = ConfigRow.OccupiedRoomsPercent;

    /// <summary>The point types that any number of people may use at once. All others are reserved by their user.</summary>
    public static readonly IReadOnlySet<NPCPointType> NotOccupyPoint = new HashSet<NPCPointType>
    {
        NPCPointType.BornPoint, NPCPointType.LineUpPoint, NPCPointType.SkiStartPoint, NPCPointType.SkiEndPoint,
        NPCPointType.GetOffPoint, NPCPointType.LeavePoint, NPCPointType.LuggagePoint, NPCPointType.ChangePoint,
        NPCPointType.SwimmingPoint, NPCPointType.DivingPoint, NPCPointType.SurfingStartPoint, NPCPointType.SurfingEndPoint,
        NPCPointType.ZooEntrancePoint, NPCPointType.ViewingPoint, NPCPointType.IngredientsPoint, NPCPointType.CutLineUpPoint,
        NPCPointType.CookingLineUpPoint, NPCPointType.SpecialStaffPoint, NPCPointType.LSShoppingAPoin,
        NPCPointType.LSShoppingBPoin, NPCPointType.LSShoppingCPoin, NPCPointType.LSSeafoodPoin, NPCPointType.LSClothingPoin,
    };

    /// <summary>The faces of a mood bubble; the first is the angry one.</summary>
    public static readonly IReadOnlyList<string> MoodList = ["icon_shengqi", "icon_weixiao"];

    public static readonly IReadOnlyList<string> BubbleList =
    [
        "VQ_UI_chifan", "VQ_UI_close", "VQ_UI_hejiu", "VQ_UI_huaxue", "VQ_UI_kaifang", "VQ_UI_meitingche", "VQ_UI_open",
        "VQ_UI_shibai", "VQ_UI_chenggong",
    ];

    /// <summary>As hour × 100 + minute.</summary>
    public static string WakeUpTime => Tables.Row("Config", ConfigRow.WakeUpTime).Text("deploy");

    /// <summary>The action row on which dismissed staff leave the current map; "" if it has none.</summary>
    public static string GetEmployeeLeaveSceneID => Commonmethod.MapId is HotelMapID or SeasideMapID ? "1100" : "";

    /// <summary>The action row on which guests leave the current map; "" if it has none.</summary>
    public static string GetCustomLeaveSceneID => Commonmethod.MapId switch
    {
        HotelMapID => CustomLeaveScene.CustomLeaveSceneID1,
        SeasideMapID => CustomLeaveScene.CustomLeaveSceneID2,
        _ => "",
    };

    public static class CustomLeaveScene
    {
        public const string CustomLeaveSceneID1 = "1058", CustomLeaveSceneID2 = "2136";
    }

    public static class LayerName
    {
        /// <summary>The layer of people.</summary>
        public const string water = "Water";

        public const string vehicle = "CarAndBoat", point = "Point";
    }

    public static class ParentName
    {
        public const string NpcParent = "NPCParent", PointParent = "PointParent";
    }

    /// <summary>Navigation area masks.</summary>
    public static class AreaMask
    {
        public const int People = 81, Cleaners = 49, Cars = 24, HotelTrucks = 136, Trucks = 152;
    }

    public static class Sex
    {
        public const string Girl = "0", Boy = "1", Any = "2";
    }

    public static class NPCAge
    {
        public const string Child = "0", Adult = "1", Any = "2";
    }

    public static class UIWindowManagerAnimationName
    {
        public const string huanhu = Motion.Cheer, xinzou = Motion.Walk, dazhaohu = Motion.Greet, zhanli = Motion.Stand;
    }

    public static class GameEventsName
    {
        public const string
            WakeUp = nameof(WakeUp), CleanerOffDuty = nameof(CleanerOffDuty), ChefOffDuty = nameof(ChefOffDuty),
            WaiterOffDuty = nameof(WaiterOffDuty), SkicoachOffDuty = nameof(SkicoachOffDuty),
            BartenderOffDuty = nameof(BartenderOffDuty);
    }

    public static class SleepEffName
    {
        public const string ChildSleepEffName = "EFF_shuijiao_xiaohai", AdultSleepEffName = "EFF_shuijiao_daren";

        public static string For(string age) => age == NPCAge.Adult ? AdultSleepEffName : ChildSleepEffName;
    }
}
