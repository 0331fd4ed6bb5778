/*
 * Routes server messages to the code that changes the player state or raises events on the bus.
 * RegisterHandlers, which the constructor calls, fills a dictionary from message type to handler;
 * Apply looks up each incoming message there and passes it on with its request code. Handlers that
 * need the code take two parameters, and the others go through an overload that drops it. The
 * remaining methods turn refusals, bookings, roulette results and mini-game offers into events for
 * the windows.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>
    /// Keyed by the exact runtime type of the message, so a subclass of a registered type would not
    /// find its handler.
    /// </summary>
    readonly Dictionary<Type, Action<object, string>> handlers = [];

    /// <summary>
    /// Registers a handler for each server message that affects the player state. Messages that are not listed belong to a single
    /// window, which listens to <see cref="ServerMessages"/> while it is open.
    /// </summary>
    void RegisterHandlers()
    {
        On<Refused>(RaiseRefusal);
        On<MalformedPair>(_ => LogUtil_qbt.LogError("parse 0xA00A data error!!!"));

        // The player
        On<LoginReply>(InitValue);
        On<RoleCreated>(SetRole);
        On<PlayerValue>(value => UpdatePlayerValue(value.Key, value.Value));
        On<GameValue>(UpdateGameValue);
        On<GiftChanged>(message => UpdateGiftValue(message.Gift));
        On<PassLevels>(message => ShowPass(message.Levels));

        // The day
        On<DayChanged>(message => UpdateDayData(message.Day));
        // The message carries the new total, not a step, so applying it twice gives the same
        // count.
        On<DayCounterChanged>(counter => DayTaskDic[counter.Counter] = (int)counter.Total);
        On<DailyTaskReceived>(AddFinishedDayTask);
        On<Midnight>(_ => BeginDay());
        On<SignedIn>(SignIn);
        On<PromotionChanged>(UpdatePromotion);
        On<DrinksMachines>(machines => Bus.Fire(Msg.GetOnlinePrizeReturn, "-4", machines.Waiting.ToString()));

        // Money and goods
        On<Balances>(UpdateMapValue);
        On<MaterialChanged>(UpdateMaterial);
        On<RecipesOwned>(UpdateRecipes);

        // Maps, areas, staff
        On<MapChanged>(UpdateMap);
        On<RegionChanged>(UpdateRegion);
        On<RegionItems>(UpdateItems);
        On<ItemChanged>(UpdateItem);
        On<StaffChanged>(UpdateEmploy);
        On<Talents>((talents, requestCode) => ServerMessages.Forward(talents.ToFields(requestCode)));

        // Income and events
        On<Booked>(RaiseBooking);
        On<OfflineEarningsReport>(UpdateOfflineCash);
        On<SponsorReward>(reward => Bus.Fire(Msg.SponsorIncomeSuccess, ClampToInt(reward.Cash)));
        On<MissingCash>(missing => Bus.Fire(Msg.SponsorIncomeSuccess, ClampToInt(missing.Cash), missing.Uses));
        On<EventPaid>(_ => Bus.Fire(Msg.AdDoneCallback, 0, 1));
        On<MiniGame>(OfferMiniGame);
        // The request code is passed on as a number, so this handler needs a code made of digits;
        // "0000" would arrive as 0.
        On<MiniGameHint>((hint, requestCode) =>
            Bus.Fire(Msg.SmallGameRepairPipesGameHint, int.Parse(requestCode), hint.HintsUsed));
        On<NewcomerGift>(OfferNewcomerGift);
        On<NewcomerGiftClaimed>(_ => Bus.Fire(Msg.NewComerGiftBag, 1));
        On<RouletteResult>(RaiseRouletteResult);

        // Production and orders
        On<SlotsChanged>(message =>
            UpdateRegion(message.Slots.Region, region => region.BuyedProduceNum = message.Slots.BoughtSlots));
        // The region is looked up by id over all the player's maps, so the change also reaches
        // areas away from the current map.
        On<ProductionsChanged>(message => UpdateRegion(message.Productions.Region, region =>
            region.SetProductions(message.Productions.Productions, message.Productions.Waiting, ServerNow)));
        On<GiftBoxesChanged>(UpdateGiftBoxes);
        // Orders for a map that the player does not own are dropped.
        On<OrdersChanged>(message => FindMap(message.Orders.Map)?.SetOrders(message.Orders.Orders, ServerNow));
        On<OrderChanged>(UpdateOrder);
        On<ShipmentChanged>(UpdateShipment);

        // The arrival of the reply is what clears the flag; its content is not used.
        On<OfflineEnergy>(_ => isOfflineProduction = false);

        // Tasks, achievements, mail
        On<FinishedTasks>(message => SetFinishedTasks(message.Tasks));
        On<MainTaskFinished>(FinishTask);
        On<AchievementGroups>(UpdateFinishAchieveGroups);
        On<Achievements>(UpdateFinishSubAchieve);
        // These counters go to the current map, whereas the next message names its map and is
        // ignored if the player does not own it.
        On<CountersChanged>(message => GetCurMapData().UpdateAchieveData(message.Counters));
        On<MapCounterChanged>(message => FindMap(message.Map)?.UpdateAchieveData(message.Counter.ToString(), (int)message.Total));
        On<MailChanged>(message => UpdateMailData(message.Mail));
        On<NewMail>(message => UpdateMailData(message.Mail));

        // Cards, dispatches, mall
        On<CardItemChanged>(UpdateCardItem);
        On<CardItemsChanged>(UpdateCardItems);
        On<GotCards>((cards, requestCode) => Bus.Fire(Msg.UpdateCard, requestCode, WireJson.Write(cards.Counts)));
        On<CardChanged>(UpdateCard);
        On<CardEffectChanged>(UpdateCardEffect);
        On<DispatchStarted>(StartDispatch);
        On<DispatchEnded>(EndDispatch);
        On<MallChanged>(UpdateMall);
        On<MallSlotBought>(BuyMallSlot);

        // The activity
        On<ActivityPoints>(message => ResetActivityFinishedChests(message.Claimed));
        On<ActivityRanking>(UpdateRanking);
    }

    void On<T>(Action<T> handler) => On<T>((message, _) => handler(message));

    /// <summary>
    /// Add throws if a type is registered twice, so each message type has exactly one handler. The
    /// cast holds because the key is the same T.
    /// </summary>
    void On<T>(Action<T, string> handler) => handlers.Add(typeof(T), (message, requestCode) => handler((T)message, requestCode));

    /// <summary>Applies a message or keyed update to the player state.</summary>
    /// <param name="requestCode">The code of the request that it replies to; "0000" for none.</param>
    internal void Apply(object message, string requestCode)
    {
        // A message without a handler leaves the player state unchanged and raises no error.
        if (handlers.TryGetValue(message.GetType(), out var handler)) handler(message, requestCode);
    }

    /// <summary>
    /// Raises up to three events: the task error for two refusal words, a tip if the table has one
    /// to show, and RequestRefused in every case, so that the sender of the request can react even
    /// when no tip appears.
    /// </summary>
    void RaiseRefusal(Refused refused)
    {
        var request = Message.CodeOf(refused.Request);
        if (refused.Word is Refusal.TaskNotFinish or Refusal.TaskHaveOver) Bus.Fire(Msg.TaskRewardError);
        var tip = Tables.Rows("StringTips", "code", refused.Word).FirstOrDefault();
        // A missing table row makes the comparison false, so an unknown refusal word shows no tip.
        // The text comes from the column named after the current language.
        if (tip?.GetValue("tips_type") == "1" && !IsRefusedQuietly(request))
            Bus.Fire(Msg.WarningTips, tip.GetValue(LocalizationManager.LanguageName));
        Bus.Fire(Msg.RequestRefused, request);
    }

    /// <summary>
    /// Whether a refusal shows no tip: the request was sent without a tap, or the open roulette explains the refusal itself.
    /// </summary>
    bool IsRefusedQuietly(string request) => request switch
    {
        SocketMessage.Net_ReadMail or SocketMessage.Net_activityReqRankData or SocketMessage.Net_TutorialStepRecord => true,
        SocketMessage.Net_rouletteBets or SocketMessage.Net_rouletteReBets => IsOpenLittleGame,
        _ => false,
    };

    static void RaiseBooking(Booked booked)
    {
        var (region, amount) = (booked.Region.ToString(), (float)booked.Amount);
        // Only immediate income has its own event, which also carries the index. Other income and
        // all payments share one event, whose last argument is 1 for income and 0 for a payment.
        if (booked.IsIncome && booked.Type == Booked.Immediate)
            Bus.Fire(Msg.ImmediaIncomeSuccess, region, amount, booked.Index);
        else
            Bus.Fire(Msg.IncomeOrPaySuccess, region, amount, booked.IsIncome ? 1 : 0);
    }

    static void RaiseRouletteResult(RouletteResult result)
    {
        // A result of zero counts as income. With a Gold of -50 the event carries -50 and 0; with
        // 50 it carries 50 and 1.
        Bus.Fire(Msg.IncomeOrPaySuccess, "-1", (float)result.Gold, result.Gold >= 0 ? 1 : 0);
        DeviceSettings.Set("LeaveResult", 1);
    }

    void OfferMiniGame(MiniGame game)
    {
        Bus.Fire(Msg.SmallGame, game.Game, game.Level, ClampToInt(game.Money));
        IsOpenSmallGame = true;
    }

    /// <summary>
    /// A plain cast would wrap large amounts: 3,000,000,000 would become -1,294,967,296, but here
    /// it becomes 2,147,483,647.
    /// </summary>
    static int ClampToInt(long amount) => (int)Math.Min(amount, int.MaxValue);
}
