namespace Quarnel;

// Messages about the player state.
public static partial class Msg
{
    /// <summary>
    /// [string requestCode] Currencies, electricity, prosperity or materials changed. The code may be "0000" or empty.
    /// </summary>
    public const string UpdateMapValue = "Msg_updateMapValue";

    /// <summary>[string mapId] The server confirmed a map change.</summary>
    public const string ChangeScene = "Msg_changeScene";

    /// <summary>[float seconds] The game was suspended for this long.</summary>
    public const string AppPauseTime = "Msg_AppPauseTime";

    /// <summary>[WorkType shift]</summary>
    public const string DayNightChange = "Msg_DayNightChange";

    /// <summary>
    /// [AIActionEventType type, its arguments] An NPC's row or the game has raised an event that NPCs may await.
    /// </summary>
    public const string AIActionEvent = "Msg_AIActionEvent";

    /// <summary>[bool isShown]</summary>
    public const string ShowSkipNightEvent = "Msg_ShowSkipNightEvent";

    /// <summary>Advances the game clock to the morning.</summary>
    public const string SkipNight = "Msg_SkipNight";

    /// <summary>Cleans all rooms.</summary>
    public const string StartClean = "Msg_StartClean";

    /// <summary>[bool isShown]</summary>
    public const string ShowCleanEvent = "Msg_ShowCleanEvent";

    /// <summary>The number of parking spaces must be recounted.</summary>
    public const string UpdateParkNum = "Msg_UpdateParkNum";

    /// <summary>
    /// [string spawnName] Spawns a manager. The name is that of the office, followed by a general manager's id.
    /// </summary>
    public const string SpecialEmploy = "Msg_SpecialEmploy";

    /// <summary>[string areaName, bool isOpen]</summary>
    public const string RegionOpenState = "Msg_RegionOpenState";

    /// <summary>[string areaName, double secondsLeft] A build started or finished.</summary>
    public const string UnlockRegionSuccess = "Msg_unlockRegionSuccess";

    /// <summary>[string areaId, int count, string areaName] An area was built.</summary>
    public const string BuildRegion = "Msg_BuildRegion";

    /// <summary>[string areaName, ItemData facility] Comes before the new cash and electricity.</summary>
    public const string UpgradeSuccess = "Msg_upgradeSuccess";

    /// <summary>[string itemId, int level, string areaName]</summary>
    public const string ModelUpgrade = "Msg_ModelUpgrade";

    /// <summary>[string areaName, int dayStaff, int nightStaff, WorkType shift, optional free places]</summary>
    public const string UpdateEmployNum = "Msg_updateEmployNum";

    /// <summary>[string areaName, int dayStaff, int nightStaff, free places]</summary>
    public const string EmploySuccess = "Msg_employSuccess";

    /// <summary>[dictionary of area id to int] The staff that left each area.</summary>
    public const string AutoDismissal = "Msg_autoDismissal";

    /// <summary>The income or staff pay of the current map changed.</summary>
    public const string UpdateProfitRate = "Msg_UpdateProfitRate";

    /// <summary>The guest capacity changed.</summary>
    public const string UpdateCurrentCapacity = "Msg_UpdateCurrentCapacity";

    /// <summary>[int occupiedRooms]</summary>
    public const string UpdateUsedRoomNum = "Msg_UpdateUsedRoomNum";

    /// <summary>The number of rooms changed. The game does not listen to it.</summary>
    public const string UpdateTotalRoomNum = "Msg_UpdateTotalRoomNum";

    /// <summary>[string areaId, float amount, int requestIndex] A guest paid.</summary>
    public const string ImmediaIncomeSuccess = "Msg_immediaIncomeSuccess";

    /// <summary>[string areaId, float amount, int 1 for income or 0 for pay] The area is "-1" for the roulette.</summary>
    public const string IncomeOrPaySuccess = "Msg_incomeOrPaySuccess";

    /// <summary>
    /// [int cash] for a sponsor, or [int cash, int uses] for a price difference. The game does not listen to it.
    /// </summary>
    public const string SponsorIncomeSuccess = "Msg_sponsorIncomeSuccess";

    /// <summary>[int accountGold, int reserveGold] The gains.</summary>
    public const string UpgradeGoldIncome = "Msg_upgradeGoldIncome";

    /// <summary>The double-earnings buff changed.</summary>
    public const string UpdateBuffer = "Msg_UpdateBuffer";

    /// <summary>[AdEventId placement] after a watched ad, or [0, 1] after a paid event.</summary>
    public const string AdDoneCallback = "Msg_AdDoneCallback";

    /// <summary>[string kind] The chests or another daily offer changed. Kind "-4" adds [string waitingDrinks].</summary>
    public const string GetOnlinePrizeReturn = "Msg_GetOnlinePrizeReturn";

    /// <summary>[string day] The sign-in reward was collected.</summary>
    public const string NewDailyLogIn = "Msg_NewDailyLogIn";

    /// <summary>[string adsWatched, string startTime]</summary>
    public const string SalesPromotion = "Msg_SalesPromotion";

    /// <summary>The promotion ran out. The game does not listen to it.</summary>
    public const string PromotionTimup = "Msg_PromotionTimup";

    /// <summary>
    /// [0, string cash, string startTime, string diamonds] when offered, or [1] when claimed. The game does not listen to it.
    /// </summary>
    public const string NewComerGiftBag = "Msg_NewComerGiftBag";

    /// <summary>[int game, int level, int cash] A mini-game is offered.</summary>
    public const string SmallGame = "Msg_SmallGame";

    /// <summary>[int requestCode, int hintsUsed]</summary>
    public const string SmallGameRepairPipesGameHint = "Msg_SmallGame_RepairPipesGame_Hint";

    /// <summary>[string requestCode] Recipes or gift boxes changed.</summary>
    public const string Production = "Msg_Production";

    /// <summary>[string requestCode] An order or shipment changed.</summary>
    public const string Order = "Msg_Order";

    /// <summary>The stock of a material changed.</summary>
    public const string CaiPuSuiPianUpDate = "Msg_CaiPuSuiPianUpDate";

    /// <summary>[ConditionType kind, string id, int value] Progress that main tasks count.</summary>
    public const string UpdateTask = "Msg_UpdateTask";

    /// <summary>A task claim was refused.</summary>
    public const string TaskRewardError = "Msg_TaskRewardError";

    /// <summary>An achievement counter changed.</summary>
    public const string UpdateAchieveData = "Msg_UpdateAchieveData";

    /// <summary>The claimed achievement groups changed.</summary>
    public const string FinishAchieveGroup = "Msg_FinishAchieveGroup";

    /// <summary>[achievement id] An achievement can be claimed. The game does not listen to it.</summary>
    public const string FinishSubAchieve = "Msg_FinishSubAchieve";

    /// <summary>An achievement was claimed.</summary>
    public const string FinishSubAchieveReward = "Msg_FinishSubAchieveReward";

    /// <summary>[int kind] 1 when pass experience changed, -1 when the claimed levels changed.</summary>
    public const string GetPassportAwardState = "Msg_GetPassportAwardState";

    /// <summary>A mail arrived or changed.</summary>
    public const string UpdateMail = "Msg_UpdateMail";

    /// <summary>The player's head was set. Also comes at each reconnect.</summary>
    public const string UpdatePlayerHead = "Msg_UpdatePlayerHead";

    /// <summary>[string requestCode, string cardsJson] The player received cards.</summary>
    public const string UpdateCard = "Msg_UpdateCard";

    /// <summary>[string cardJson] A card's level or stars changed.</summary>
    public const string UpdateCardData = "Msg_UpdateCardData";

    /// <summary>[string requestCode, string itemId, string total]</summary>
    public const string UpdateSingleCardData = "Msg_updateSingleCardData";

    /// <summary>[string totalsJson]</summary>
    public const string UpdateCardTatolData = "Msg_updateCardTatolData";

    /// <summary>The claimed activity tasks changed.</summary>
    public const string GetTaskAward = "Msg_GetTaskAward";

    /// <summary>The list of bought shop items changed.</summary>
    public const string GetActivityShopData = "Msg_GetActivityShopData";
}
