namespace Quarnel.Rules;

/// <summary>A refusal: the reason code, and the refused request's code as a decimal number.</summary>
[Message(SocketMessage.Net_refused, Start = 1)]
public sealed record Refused(string Word, string Request = "0") : Message;

/// <summary>The player's complete state, sent after each login.</summary>
[Message(SocketMessage.Net_loginReply, Start = 1)]
public sealed record LoginReply(
    int PlayerId,
    string Name,
    int Gender,
    long Now,
    int CurrentMap,
    long Diamonds,
    long Gold,
    IReadOnlyDictionary<int, long> PlayerValues,
    int GameMinute,
    int PassLevel,
    long PassExperience,
    IReadOnlyDictionary<int, MapRecord> Maps,
    IReadOnlyDictionary<int, long> Materials,
    DayRecord Day,
    IReadOnlyList<GiftRecord> Gifts,
    AchievementsRecord Achievements,
    IReadOnlyList<MailRecord> Mails,
    bool HasRole,
    IReadOnlyDictionary<int, long> CardItems,
    IReadOnlyList<CardRecord> Cards,
    int Unused21,
    IReadOnlyDictionary<int, double> CardEffects,
    int Unused23,
    int Unused24,
    RecipesRecord Recipes,
    IReadOnlyDictionary<int, DispatchRecord> Dispatches,
    IReadOnlyList<MallRecord> Malls,
    IReadOnlyList<PassLevelRecord> PassLevels) : Message;

/// <summary>Reports a problem with the player's save, or its end.</summary>
[Message(SocketMessage.Net_saveNotice)]
public sealed record SaveNotice(string Kind) : Message
{
    /// <summary>Progress cannot be written; the server keeps trying. <see cref="Recovered"/> follows when it succeeds.</summary>
    public const string Failing = "FAILING", Recovered = "RECOVERED";

    /// <summary>The save was damaged: its backup was loaded, or a new game was started.</summary>
    public const string Restored = "RESTORED", Reset = "RESET";
}

[Message(SocketMessage.Net_roleCreated)]
public sealed record RoleCreated(string Name, int Gender, int Head) : Message;

/// <summary>A player or map value, identified by key: plv, pex, scene, buf, sr, te, ug.</summary>
[Message(SocketMessage.Net_updateGameValue)]
public sealed record GameValue(int Map, string Key, string Value) : Message;

[Message(SocketMessage.Net_updatePlayerValue, Start = 3)]
public sealed record PlayerValue(int Key, long Value) : Message
{
    public const int Head = 0, SavePoint = 3, SignInDays = 58, DrinksMachine = 65, Activity = 66, NewcomerGift = 67;

    /// <summary>The tutorial rewards that were claimed, as one bit for each position.</summary>
    public const int TutorialRewards = 68;
}

[Message(SocketMessage.Net_updateGiftData, Start = 3)]
public sealed record GiftChanged(GiftRecord Gift) : Message;

[Message(SocketMessage.Net_updateDayData, Start = 3)]
public sealed record DayChanged(DayRecord Day) : Message;

/// <summary>All balances of the player and of one map.</summary>
[Message(SocketMessage.Net_updateMapValue)]
public sealed record Balances(
    int Map,
    long Cash,
    int Stars,
    long Diamonds,
    long Gold,
    long ReservedGold,
    long ElectricityUsed,
    long ElectricityCapacity,
    long Prosperity) : Message;

[Message(SocketMessage.Net_updateMap, ActivityCode = SocketMessage.Net_activityUpdateMap)]
public sealed record MapChanged(MapRecord Map, RecipesRecord Recipes) : Message;

[Message(SocketMessage.Net_updateRegion)]
public sealed record RegionChanged(int Map, RegionRecord Region) : Message;

/// <summary>A facility reached a level; the item is the row of the new level.</summary>
[Message(SocketMessage.Net_updateItem, ActivityCode = SocketMessage.Net_activityUpdateItem)]
public sealed record ItemChanged(int Region, int Facility, int LevelItem, int Level) : Message;

/// <summary>The staff of an area.</summary>
[Message(SocketMessage.Net_updateEmploy, ActivityCode = SocketMessage.Net_activityEmployerData)]
public sealed record StaffChanged(
    int Kind,
    int Region,
    int Unused,
    int DayStaff,
    int NightStaff,
    int FreePlaces,
    IReadOnlyList<StaffRecord> Staff) : Message
{
    /// <summary>The <c>Kind</c> when staff quit because their wages could not be paid; otherwise it is 0.</summary>
    public const int QuitUnpaid = 1;
}

/// <summary>An area's income or wages were booked, either periodically or immediately.</summary>
[Message(SocketMessage.Net_updateIncome, ActivityCode = SocketMessage.Net_activityUpdateIncome)]
public sealed record Booked(bool IsIncome, int Type, int Region, long Amount, int Index = 0) : Message
{
    public const int Timed = 1, Immediate = 2;
}

[Message(SocketMessage.Net_updateFinishTasks)]
public sealed record FinishedTasks(IReadOnlyList<int> Tasks) : Message;

[Message(SocketMessage.Net_updateOfflineCash, ActivityCode = SocketMessage.Net_activityOfflineRewarded)]
public sealed record OfflineEarningsReport(IReadOnlyList<OfflineRecord> Records) : Message;

[Message(SocketMessage.Net_sponsorReward)]
public sealed record SponsorReward(long Cash) : Message;

[Message(SocketMessage.Net_updateRegionItems)]
public sealed record RegionItems(int Map, int Region, IReadOnlyList<ItemRecord> Items) : Message;

[Message(SocketMessage.Net_S_GetProductionFormula)]
public sealed record RecipesOwned(IReadOnlyList<int> Recipes) : Message;

[Message(SocketMessage.Net_randomEventDone)]
public sealed record EventPaid : Message;

/// <summary>All achievement groups that are finished, joined by commas.</summary>
[Message(SocketMessage.Net_updateAchieveGroups)]
public sealed record AchievementGroups(string Finished) : Message;

/// <summary>All achievements that were claimed, joined by commas.</summary>
[Message(SocketMessage.Net_updateAchieves)]
public sealed record Achievements(string Claimed) : Message;

[Message(SocketMessage.Net_updateAchieveData, Start = 3)]
public sealed record CountersChanged(CountersRecord Counters) : Message;

[Message(SocketMessage.Net_talents)]
public sealed record Talents(
    int Region,
    int FreeRefreshes,
    long SecondsToRenewal,
    IReadOnlyList<TalentRecord> Offer,
    bool InitialPrice) : Message;

[Message(SocketMessage.Net_S_Animal_Feed)]
public sealed record Feeding(long Gain, long DiamondPrice, int Left, int PerDay, long SecondsToAdFeeding) : Message;

[Message(SocketMessage.Net_updateMail)]
public sealed record MailChanged(MailRecord Mail) : Message;

[Message(SocketMessage.Net_newMail, Start = 1)]
public sealed record NewMail(MailRecord Mail) : Message;

/// <summary>The cash that is missing for a purchase, and today's number of uses including this one.</summary>
[Message(SocketMessage.Net_missingCash)]
public sealed record MissingCash(int Uses, long Cash) : Message;

[Message(SocketMessage.Net_RepairPipesGameInfo)]
public sealed record MiniGame(int Game, int Level, long Money) : Message;

/// <summary>Grants a hint or a skip. The latest one is repeated after a login, in case its reply was lost.</summary>
[Message(SocketMessage.Net_RepairPipesHintInfo)]
public sealed record MiniGameHint(int HintsUsed) : Message
{
    /// <summary>The count that stands for a skip.</summary>
    public const int Skip = 0;
}

[Message(SocketMessage.Net_S_NewComerGiftBagShow)]
public sealed record NewcomerGift(long Cash, [property: StoredTime] long Start, long Diamonds) : Message;

[Message(SocketMessage.Net_S_NewComerGiftBag)]
public sealed record NewcomerGiftClaimed : Message;

[Message(SocketMessage.Net_S_DailyLogIn)]
public sealed record SignedIn(int Day) : Message;

[Message(SocketMessage.Net_ZeroTimeOnlineBoxHeavyBrush)]
public sealed record Midnight : Message;

[Message(SocketMessage.Net_S_SalesPromotion)]
public sealed record PromotionChanged(int Ads, long Start) : Message;

[Message(SocketMessage.Net_GetPassportAwardState)]
public sealed record PassLevels(IReadOnlyList<PassLevelRecord> Levels) : Message;

[Message(SocketMessage.Net_upBeverageDispenserData)]
public sealed record DrinksMachines(int Waiting) : Message;
