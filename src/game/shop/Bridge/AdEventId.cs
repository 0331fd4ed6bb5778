using System.Text.Json.Serialization;

namespace Quarnel;

/// <summary>What a rewarded ad is watched for. The server knows these numbers.</summary>
public enum AdEventId
{
    Reward_sponsor,
    Reward_vip,
    Reward_bus,
    Reward_clearOld,
    Reward_gold,
    Reward_offline,
    Reward_clear,
    Quick_build,
    normalchest_click,
    Reward_skipNight,
    Reward_makeUpDifference,
    AddEmployPlace,
    Reward_drefreshTalentMarket,
    Reward_Animal_Feed,
    Reward_Production_New,
    Sales_Promotion,
    OnlineDeductAd,
    Reward_NewComer,
    Daily_LogIn,
    FinishGiftBox,
    ProductionUnlock,
    DiamondBoxAward,
    ProductFlyBox,
    ProductRollDouble,
    DownloadReward,
    ChoiseAdPlatformEvent,
}

/// <summary>Selects the venue event that a tap on the sponsor opens.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<AdMode>))]
public enum AdMode
{
    Auto,
    Manual,
}
