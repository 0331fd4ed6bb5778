using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    readonly Dictionary<Type, Action<object, string>> rows = [];

    /// <summary>
    /// Everything the server can say, and who takes it. What is missing here belongs to one window, which listens to
    /// <see cref="ServerMessages"/> while it is open.
    /// </summary>
    void FillTable()
    {
        On<Refused>(TellRefusal);

        // The player
        On<LoginReply>(InitValue);
        On<RoleCreated>(SetRole);
        On<PlayerValue>(value => UpdatePlayerValue(value.Key, value.Value));
        On<GameValue>(UpdateGameValue);
        On<GiftChanged>(news => UpdateGiftValue(news.Gift));
        On<PassLevels>(news => ShowPass(news.Levels));

        // The day
        On<DayChanged>(news => UpdateDayData(news.Day));
        On<DayCounterChanged>(counter => DayTaskDic[counter.Counter] = (int)counter.Total);
        On<DailyTaskReceived>(AddFinishedDayTask);
        On<Midnight>(_ => BeginDay());
        On<SignedIn>(SignIn);
        On<SalesPromotion>(UpdatePromotion);
        On<DrinksMachines>(machines => Bus.Fire("Msg_GetOnlinePrizeReturn", "-4", machines.Waiting.ToString()));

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
        On<Talents>((talents, answers) => Bus.Fire("Msg_ServerData", talents.ToFields(answers)));

        // Income and events
        On<Booked>(TellBooking);
        On<OfflineEarnings>(UpdateOfflineCash);
        On<SponsorReward>(reward => Bus.Fire("Msg_sponsorIncomeSuccess", Whole(reward.Cash)));
        On<MissingCash>(missing => Bus.Fire("Msg_sponsorIncomeSuccess", Whole(missing.Cash), missing.Uses));
        On<EventPaid>(_ => Bus.Fire("Msg_AdDoneCallback", 0, 1));
        On<MiniGame>(OfferMiniGame);
        On<MiniGameHint>((hint, answers) =>
            Bus.Fire("Msg_SmallGame_RepairPipesGame_Hint", int.Parse(answers), hint.HintsUsed));
        On<NewcomerGift>(gift =>
            Bus.Fire("Msg_NewComerGiftBag", 0, gift.Cash.ToString(), gift.Start.ToString(), gift.Diamonds.ToString()));
        On<NewcomerGiftClaimed>(_ => Bus.Fire("Msg_NewComerGiftBag", 1));
        On<RouletteResult>(TellRouletteResult);

        // Production and orders
        On<SlotsChanged>(news => UpdateRegion(news.Slots.Region, region => region.BuyedProduceNum = news.Slots.BoughtSlots));
        On<ProductionsChanged>(news => UpdateRegion(news.Productions.Region, region =>
            region.SetProductions(news.Productions.Productions, news.Productions.Waiting, ServerNow)));
        On<GiftBoxesChanged>(UpdateGiftBoxes);
        On<OrdersChanged>(news => FindMap(news.Orders.Map)?.SetOrders(news.Orders.Orders, ServerNow));
        On<OrderChanged>(UpdateOrder);
        On<ShipmentChanged>(UpdateShipment);

        On<OfflineEnergy>(_ => isOfflineProduction = false);

        // Tasks, achievements, mail
        On<FinishedTasks>(news => SetFinishedTasks(news.Tasks));
        On<MainTaskFinished>(FinishTask);
        On<AchievementGroups>(UpdateFinishAchieveGroups);
        On<Achievements>(UpdateFinishSubAchieve);
        On<CountersChanged>(news => GetCurMapData().UpdateAchieveData(news.Counters));
        On<MapCounterChanged>(news => FindMap(news.Map)?.UpdateAchieveData(news.Counter.ToString(), (int)news.Total));
        On<MailChanged>(news => UpdateMailData(news.Mail));
        On<NewMail>(news => UpdateMailData(news.Mail));

        // Cards, dispatches, mall
        On<CardItemChanged>(UpdateCardItem);
        On<CardItemsChanged>(UpdateCardItems);
        On<GotCards>((cards, answers) => Bus.Fire("Msg_UpdateCard", answers, WireJson.Write(cards.Counts)));
        On<CardChanged>(UpdateCard);
        On<CardEffectChanged>(UpdateCardEffect);
        On<DispatchStarted>(StartDispatch);
        On<DispatchEnded>(EndDispatch);
        On<MallChanged>(UpdateMall);
        On<MallSlotBought>(BuyMallSlot);

        // The activity
        On<ActivityPoints>(news => ResetActivityFinishedChests(news.Claimed));
        On<ActivityRanking>(UpdateRanking);
    }

    void On<T>(Action<T> take) => On<T>((news, _) => take(news));

    void On<T>(Action<T, string> take) => rows.Add(typeof(T), (news, answers) => take((T)news, answers));

    /// <summary>Takes a message or keyed update.</summary>
    /// <param name="answers">The code of the answered request, "0000" for none.</param>
    internal void Take(object news, string answers)
    {
        if (rows.TryGetValue(news.GetType(), out var take)) take(news, answers);
    }

    static void TellRefusal(Refused refused)
    {
        if (refused.Word is Refusal.TaskNotFinish or Refusal.TaskHaveOver) Bus.Fire("Msg_TaskRewardError");
        if (Tables.Rows("StringTips", "code", refused.Word) is [var tip, ..] && tip.GetValue("tips_type") == "1")
            Bus.Fire("Msg_WarningTips", tip.GetValue(LocalizationManager.LanguageName));
        Bus.Fire("Msg_RequestRefused", Message.CodeOf(refused.Request));
    }

    static void TellBooking(Booked booked)
    {
        var (region, amount) = (booked.Region.ToString(), (float)booked.Amount);
        if (booked.IsIncome && booked.Type == Booked.Immediate)
            Bus.Fire("Msg_immediaIncomeSuccess", region, amount, booked.Index);
        else
            Bus.Fire("Msg_incomeOrPaySuccess", region, amount, booked.IsIncome ? 1 : 0);
    }

    static void TellRouletteResult(RouletteResult result)
    {
        Bus.Fire("Msg_incomeOrPaySuccess", "-1", (float)result.Gold, result.Gold >= 0 ? 1 : 0);
        World.Current.Host.Settings.Set("LeaveResult", 1);
    }

    void OfferMiniGame(MiniGame game)
    {
        Bus.Fire("Msg_SmallGame", game.Game, game.Level, Whole(game.Money));
        IsOpenSmallGame = true;
    }

    static int Whole(long amount) => (int)Math.Min(amount, int.MaxValue);
}
