/*
 * Names the codes that stand first in a request or server message, and classifies requests by how
 * the client treats them. The codes are constants because attribute arguments and the list
 * patterns below accept nothing else. Three sets hold codes that are classified whatever their
 * other fields. IsSilent and IsResendable look in their set first and then match sub-codes by
 * position, while IsSaveTempMsg sees only the code. The sets compare values, so two constants with
 * the same value are in or out of a set together.
 */
namespace Quarnel.Rules;

/// <summary>
/// The wire codes of client requests and server messages. Three codes have two meanings and a constant for each; the server tells
/// them apart by their number of fields.
/// </summary>
public static class SocketMessage
{
    // Entry, purchases, player
    public const string Net_testerCommand = "0000";
    public const string Net_login = "7000";
    public const string Net_loginToken = "7001";
    public const string Net_createRole = "7002";
    public const string Net_ShareReward = "7009";
    /// <summary>
    /// Letters in codes are lower case. The sets and patterns compare strings exactly, so "700A"
    /// would match nothing.
    /// </summary>
    public const string Net_changePlayerHead = "700a";
    public const string Net_receiptFields = "700b";
    public const string Net_receipt = "700c";
    public const string Net_AdDiamondBox = "700f";
    public const string Net_BuyGold = "7040";
    public const string Net_TutorialStepRecord = "7300";
    public const string Net_AdRecord = "7301";
    public const string Net_C_DiamondManager = "7305";
    /// <summary>
    /// Listed in AutoSendMsgs, so it shows no loading indicator whatever fields follow.
    /// </summary>
    public const string Net_heart = "9998";

    /// <summary>
    /// Gives the following request an id. A client that sends one resends a request under its first id, so that the server
    /// recognises it.
    /// </summary>
    public const string Net_requestId = "7306";

    // Maps, areas, facilities
    public const string Net_unlockMap = "7020";
    /// <summary>
    /// Works only for a map that the player has already opened. An activity's map is refused here
    /// and is entered through the two activity codes below.
    /// </summary>
    public const string Net_changeMap = "702d";
    /// <summary>
    /// This code and Net_activityOpenScene reach the same handler, MapRequests.OpenActivity, which
    /// finds out by itself whether the activity's map still has to be opened.
    /// </summary>
    public const string Net_activityUnlockScene = "7060";
    public const string Net_activityOpenScene = "706d";
    /// <summary>
    /// Takes the area as its first field, whereas the activity twin below puts the activity ahead
    /// of it. Both end in BuildingRequests.Build.
    /// </summary>
    public const string Net_unlockRegion = "7021";
    public const string Net_activityUnlockRegion = "7061";
    /// <summary>
    /// The payment field comes before the area and chooses between diamonds and an ad. Since either
    /// may already have been spent when a reply is lost, this code and its activity twin are in
    /// resendableCodes.
    /// </summary>
    public const string Net_QuickBuild = "7051";
    public const string Net_activityQuickBuild = "7068";
    /// <summary>
    /// Two handlers share this code. A facility number upgrades that one facility, while a literal
    /// 0 in its place raises the whole dining room.
    /// </summary>
    public const string Net_upgrade = "7022";
    public const string Net_activityUpgradeItem = "7062";
    /// <summary>
    /// Carries a map and a star level. A level can be claimed once per map, in any order, as long
    /// as the map has that many stars.
    /// </summary>
    public const string Net_StarAward = "7050";
    public const string Net_skipNight = "703f";

    // Staff
    public const string Net_JobMarket = "7074";
    public const string Net_employ = "7023";
    public const string Net_activityEmploy = "7063";

    // Income, events, offline earnings, mini-games, zoo
    public const string Net_income = "7024";
    public const string Net_activityIncome = "7064";
    public const string Net_pay = "7028";
    public const string Net_activityPay = "7067";
    public const string Net_immediateIncome = "7025";
    public const string Net_activityImmediateIncome = "7065";
    /// <summary>
    /// Silent whatever its fields, through AutoSendMsgs, but resendable only if the first field
    /// after the code is "1".
    /// </summary>
    public const string Net_RandomEvent = "7052";
    public const string Net_sponsor = "702b";
    public const string Net_activitySponsor = "706a";
    public const string Net_vip = "702a";
    public const string Net_activityVip = "7069";
    public const string Net_MakeUpDifference = "7092";
    public const string Net_offlineIncome = "7029";
    public const string Net_activityAskOfflineReward = "706c";
    /// <summary>
    /// Listed in SaveTempDataMsgs but not in resendableCodes: the gain waits for the animation, yet
    /// a missing reply after a reconnect does not make the request resendable.
    /// </summary>
    public const string Net_OrderAreaDropMoney = "7304";
    public const string Net_RepairPipesGame = "7093";
    public const string Net_RepairPipesHint = "7098";
    public const string Net_RepairPipesFinish = "7099";
    /// <summary>
    /// Resendable only if the first field after the code is "1". It is in no set, so it is not
    /// silent and its gains are not withheld.
    /// </summary>
    public const string Net_C_Animal_Feed = "7078";

    // Production, orders, warehouse, raffle
    public const string Net_StartMakingRecipes = "7045";
    public const string Net_GetProduction = "7046";
    public const string Net_AtOnceFinish = "7047";
    public const string Net_BuyProductionQueue = "7044";
    public const string Net_SaleMaterials = "7043";
    public const string Net_GetOrderData = "7048";
    public const string Net_DelOneOrderData = "7049";
    public const string Net_EndWaitTime = "704a";
    public const string Net_OrderTransport = "704b";
    public const string Net_C_GetProductionFormula = "704d";
    /// <summary>
    /// The first field is a sub-code that decides the treatment. Sub-codes 5, 6, 8 and 9 are
    /// silent. Sub-code 4 depends on its last field: "2" is silent, "0" and "1" are resendable.
    /// Gains are withheld for any sub-code, because that check sees only the code.
    /// </summary>
    public const string Net_C_Raffle_Production = "704f";
    public const string Net_C_FlightBoxReward = "7203";

    // Tasks, pass, sign-in, mail, chests, promotion
    public const string Net_GetMainTask = "7026"; // also Net_gainChestGold
    /// <summary>
    /// This value is in AutoSendMsgs, so Net_rouletteEnterOrLeave, which shares it, is silent as
    /// well.
    /// </summary>
    public const string Net_GetEveryDataTask = "7030"; // also Net_rouletteEnterOrLeave
    /// <summary>
    /// In none of the three sets, so neither meaning of "7031" is silent, withheld or resendable.
    /// </summary>
    public const string Net_GetDailyTaskReward = "7031"; // also Net_rouletteBets
    public const string Net_AchieveGroupReward = "7054";
    public const string Net_SubAchieveReward = "7055";
    public const string Net_GetPassportAward = "7200";
    public const string Net_C_DailyLogIn = "709d";
    public const string Net_ReadMail = "7080";
    public const string Net_AcceptMail = "7081";
    public const string Net_DeleteMail = "7082";
    public const string Net_AcceptAllMail = "7083";
    public const string Net_DeleteAllMail = "7084";
    public const string Net_OnlinePrize = "7202";
    public const string Net_C_SalesPromotion = "7101";
    /// <summary>
    /// Resendable only as exactly two elements, the code and "2". Its gains are withheld in any
    /// form.
    /// </summary>
    public const string Net_C_NewComerGiftBag = "709a";
    public const string Net_GetAdDownloadAwards = "7302";
    public const string Net_SaveToturial = "7053";
    public const string Net_RouletteTutorialDone = "7035";

    // Cards, dispatch, mall, vault
    public const string Net_buyCardBox = "7036";
    public const string Net_CardUpgrade = "7037";
    public const string Net_CardStage = "7038";
    public const string Net_DispatchConfirm = "703b";
    public const string Net_RecallDispatch = "703a";
    public const string Net_ReceiveDispatch = "703c";
    public const string Net_AlpsMallInit = "703d";
    public const string Net_AlpsMallBuy = "703e";
    /// <summary>
    /// Through the shared value, this request is withheld and resendable just as Net_GetMainTask
    /// is. A switch cannot list both names as separate cases, so code that handles them has to look
    /// at the number of fields.
    /// </summary>
    public const string Net_gainChestGold = "7026"; // also Net_GetMainTask
    public const string Net_exchangeGold = "7027";
    /// <summary>
    /// Has a value of its own and is listed only in resendableCodes, so its gains are not withheld
    /// as those of Net_gainChestGold are.
    /// </summary>
    public const string Net_activityChestGold = "7066";

    // Roulette and activity
    public const string Net_rouletteEnterOrLeave = "7030"; // also Net_GetEveryDataTask
    public const string Net_rouletteBets = "7031"; // also Net_GetDailyTaskReward
    public const string Net_rouletteReBets = "7032";
    /// <summary>
    /// Silent only as exactly two elements ending in "2". Other rank requests show the loading
    /// indicator.
    /// </summary>
    public const string Net_rouletteGetRankInfo = "7033";
    /// <summary>
    /// Silent with any fields, through a pattern in IsSilent and not through AutoSendMsgs.
    /// </summary>
    public const string Net_rouletteGetRecord = "7034";
    public const string Net_activityGetTaskAward = "706e";
    public const string Net_activityReqRankData = "706f";

    // Server messages
    public const string Net_refused = "a000";
    /// <summary>
    /// Codes in this section begin with "a" and request codes with "0", "7" or "9", so no value
    /// occurs in both directions.
    /// </summary>
    public const string Net_loginReply = "a002";
    public const string Net_roleCreated = "a003";
    public const string Net_updateRequestData = "a00a";
    public const string Net_updateGameValue = "a010";
    public const string Net_updatePlayerValue = "a011";
    public const string Net_updateGiftData = "a014";
    public const string Net_updateDayData = "a019";
    public const string Net_updateMapValue = "a020";
    public const string Net_updateMap = "a021";
    public const string Net_activityUpdateMap = "a060";
    public const string Net_updateRegion = "a022";
    public const string Net_updateItem = "a023";
    public const string Net_activityUpdateItem = "a063";
    public const string Net_updateEmploy = "a024";
    public const string Net_activityEmployerData = "a064";
    public const string Net_updateIncome = "a025";
    public const string Net_activityUpdateIncome = "a065";
    public const string Net_updateFinishTasks = "a027";
    public const string Net_updateOfflineCash = "a028";
    public const string Net_activityOfflineRewarded = "a06a";
    public const string Net_sponsorReward = "a02b";
    public const string Net_updateMaterials = "a02e";
    public const string Net_rouletteInfo = "a030";
    public const string Net_roulettePlayerBets = "a031";
    public const string Net_rouletteAllBets = "a032";
    public const string Net_rouletteFinish = "a033";
    public const string Net_rouletteRankInfo = "a034";
    public const string Net_rouletteRecord = "a035";
    public const string Net_rouletteLeaveResult = "a036";
    public const string Net_updateSingleCard = "a038";
    public const string Net_updateCardTotals = "a039";
    public const string Net_gotCards = "a03a";
    public const string Net_updateCardData = "a03b";
    public const string Net_updateCardValue = "a03c";
    public const string Net_updateRegionItems = "a03f";
    public const string Net_S_GetProductionFormula = "a040";
    /// <summary>
    /// One code carries the answers to several raffle sub-codes. The receiver tells them apart by
    /// Kind, the first field of RaffleState.
    /// </summary>
    public const string Net_raffleState = "a044";
    public const string Net_rafflePrize = "a045";
    public const string Net_offlineEnergy = "a046";
    public const string Net_updateEnergy = "a048";
    public const string Net_randomEventDone = "a052";
    public const string Net_updateAchieveGroups = "a054";
    public const string Net_updateAchieves = "a055";
    public const string Net_updateAchieveData = "a056";
    public const string Net_activityGetReward = "a06b";
    public const string Net_activityRspRankData = "a06c";
    public const string Net_rouletteWorldRankInfo = "a070";
    public const string Net_rouletteDailyRankInfo = "a071";
    public const string Net_talents = "a074";
    public const string Net_S_Animal_Feed = "a076";
    public const string Net_updateMail = "a080";
    public const string Net_newMail = "a082";
    public const string Net_missingCash = "a083";
    public const string Net_RepairPipesGameInfo = "a084";
    public const string Net_RepairPipesHintInfo = "a088";
    public const string Net_S_NewComerGiftBagShow = "a089";
    public const string Net_S_NewComerGiftBag = "a08a";
    public const string Net_S_DailyLogIn = "a08e";
    public const string Net_ZeroTimeOnlineBoxHeavyBrush = "a08f";
    public const string Net_saveNotice = "a0f0";
    public const string Net_S_SalesPromotion = "a101";
    public const string Net_GetPassportAwardState = "a120";
    public const string Net_upBeverageDispenserData = "a121";

    /// <summary>
    /// Requests sent without the loading indicator. <see cref="IsSilent"/> also covers the raffle's silent sub-codes, the
    /// report that a raffle offer has come up, and the requests that the roulette sends by itself after a round.
    /// </summary>
    public static readonly IReadOnlySet<string> AutoSendMsgs = new HashSet<string>
    {
        Net_income, Net_immediateIncome, Net_pay, "702c", Net_heart, Net_RandomEvent, Net_SaveToturial, Net_GetEveryDataTask,
        Net_activityIncome, Net_activityImmediateIncome, Net_activityPay, Net_DeleteAllMail, Net_GetOrderData,
        Net_changePlayerHead, Net_AdRecord,
    };

    /// <summary>
    /// Cash and diamonds gained from these requests are withheld until the HUD has played their fly-in animation.
    /// </summary>
    public static readonly IReadOnlySet<string> SaveTempDataMsgs = new HashSet<string>
    {
        Net_GetMainTask, "702c", "706b", Net_sponsor, Net_activitySponsor, Net_offlineIncome, Net_activityAskOfflineReward,
        Net_SubAchieveReward, Net_AchieveGroupReward, "7039", Net_ShareReward, Net_C_SalesPromotion, Net_RepairPipesFinish,
        Net_ReceiveDispatch, Net_GetPassportAward, Net_C_Raffle_Production, Net_C_NewComerGiftBag, Net_C_DailyLogIn,
        Net_C_FlightBoxReward, Net_OnlinePrize, Net_AdDiamondBox, Net_RouletteTutorialDone, Net_GetAdDownloadAwards,
        Net_OrderAreaDropMoney,
    };

    /// <summary>
    /// Requests that an ad, diamonds or a purchase can pay for, and that the client resends after a reconnect if their reply is
    /// missing. <see cref="IsResendable"/> also covers the sub-codes.
    /// </summary>
    static readonly HashSet<string> resendableCodes =
    [
        Net_employ, Net_GetMainTask, Net_vip, Net_sponsor, Net_buyCardBox, Net_AtOnceFinish, Net_C_GetProductionFormula,
        Net_QuickBuild, Net_activityChestGold, Net_activityQuickBuild, Net_activityVip, Net_activitySponsor, Net_JobMarket,
        Net_MakeUpDifference, Net_C_SalesPromotion, Net_OnlinePrize, Net_GetAdDownloadAwards, Net_AdDiamondBox, Net_ShareReward,
        Net_C_DailyLogIn, Net_C_FlightBoxReward,
    ];

    /// <summary>
    /// The request must contain at least its code, as request[0] is read first. A pattern fixes the
    /// length unless it ends in "..": ["7052", "1", "5"] matches, but ["709a", "2", "5"] does not.
    /// For the raffle, ["704f", "4", "9", "1"] is resendable, while the same request ending in "2"
    /// is not.
    /// </summary>
    public static bool IsResendable(IReadOnlyList<string> request) =>
        resendableCodes.Contains(request[0])
        || request is [Net_RandomEvent or Net_C_Animal_Feed, "1", ..] or [Net_C_NewComerGiftBag, "2"]
            or [Net_C_Raffle_Production, "4", _, "0" or "1"];

    /// <summary>
    /// Takes the code alone, so sub-codes cannot be told apart here; a request that needs that
    /// distinction would need the whole field list, as in the two methods beside it.
    /// </summary>
    public static bool IsSaveTempMsg(string code) => SaveTempDataMsgs.Contains(code);

    /// <summary>
    /// Needs at least the code, like IsResendable. The raffle patterns of the two methods do not
    /// overlap: ["704f", "4", "9", "2"] is silent and not resendable, and ["704f", "4", "9"] is
    /// neither, since the last field is missing.
    /// </summary>
    public static bool IsSilent(IReadOnlyList<string> request) =>
        AutoSendMsgs.Contains(request[0])
        || request is [Net_C_Raffle_Production, "5" or "6" or "8" or "9", ..] or [Net_C_Raffle_Production, "4", _, "2"]
            or [Net_rouletteGetRecord, ..] or [Net_rouletteGetRankInfo, "2"];
}
