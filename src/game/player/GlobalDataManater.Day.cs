using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>In server seconds; 0 before the gift is offered, negative after it is claimed.</summary>
    long newcomerGiftEnd;

    /// <summary>Daily task counters and the other values that reset at midnight, by <see cref="DayKey"/>.</summary>
    public Dictionary<int, int> DayTaskDic { get; }

    /// <summary>The daily tasks claimed today.</summary>
    public List<string> FinishedDayTaskList { get; } = [];

    /// <summary>True if the daily chest was claimed today.</summary>
    public bool ReceiveDayActivityReward { get; private set; }

    public OnLineTimePrize onLineTimePrize { get; }

    public int ShareTimes => Today(DayKey.Shares);

    /// <summary>How often the price difference was used today on the current map.</summary>
    public int MakeUpDifferenceNum => m_mapId.ToInt() is >= 1 and <= 3 and var map ? Today(DayKey.PriceDifferences(map)) : 0;

    /// <summary>Mini-games played today on the current map.</summary>
    public int SmallGameTimes => m_mapId.ToInt() is >= 1 and <= 4 and var map ? Today(DayKey.MiniGames(map)) : 0;

    /// <summary>Diamond boxes that were opened with an ad today.</summary>
    public int diamondBoxSum => Today(DayKey.DiamondBoxes);

    /// <summary>True if the special ad award can be claimed.</summary>
    public bool isAdDownloadState => Today(DayKey.AdAward) == 1;

    /// <summary>The number of ads that the advertising manager can still skip today.</summary>
    public int RemainFreeAdCount =>
        Math.Max(0, Tables.Row("GeneralManager", (int)ManagerType.adType).Int("value") - Today(DayKey.AdSkips));

    /// <summary>True if the player has signed in today.</summary>
    public bool SignIn_current { get; private set; }

    /// <summary>Days signed in, 0 to 7.</summary>
    public int SignIn_JinDu { get; private set; }

    /// <summary>Ads watched for the sales promotion, 0 to 6: the row id of "ActivityPromo".</summary>
    public int PromotionTimes => Today(DayKey.PromotionAds);

    public int PromotionFinishTime => Today(DayKey.PromotionStart) + Tables.Row("ActivityPromo", 1).Int("Duration");

    public float PromotionRemainTime { get; private set; }

    public bool IsGetPromotionDiamond => Today(DayKey.PromotionDiamonds) == 1;

    /// <summary>The server time at which the drinks machines can next be emptied; 0 for none.</summary>
    public int ShowDropMoneyTime { get; private set; }

    /// <summary>Seconds until the newcomer gift expires; 0 before it is offered and after it is claimed.</summary>
    public int Time_NewComerGiftBag => (int)Countdown.SecondsTo(newcomerGiftEnd, ServerNow);

    /// <summary>Non-zero once the newcomer gift is claimed. The game does not read it.</summary>
    public int State_NewComerGiftBag => newcomerGiftEnd < 0 ? 1 : 0;

    public bool WasNewcomerGiftOffered => newcomerGiftEnd != 0;

    int Today(int key) => DayTaskDic.GetValueOrDefault(key);

    void OfferNewcomerGift(NewcomerGift gift)
    {
        if (newcomerGiftEnd == 0) newcomerGiftEnd = gift.Start + Tables.Cost(CostRow.NewcomerGiftSeconds);
        Bus.Fire(Msg.NewComerGiftBag, 0, gift.Cash.ToString(), gift.Start.ToString(), gift.Diamonds.ToString());
    }

    internal void UpdateDayData(DayRecord day)
    {
        // At midnight, the new day's record can be slightly ahead of the local estimate of server time.
        if (day.Now > ServerNow) serverClock.Set(day.Now);
        var before = new Dictionary<int, int>(DayTaskDic);
        DayTaskDic.Clear();
        if (!IsToday(day.Now))
        {
            FinishedDayTaskList.Clear();
            return;
        }
        foreach (var (key, value) in day.Values) DayTaskDic[key] = (int)value;
        SignIn_current = Today(DayKey.SignedIn) == 1;
        RaiseChestChanges(before);
    }

    /// <summary>Notifies the online chest and ad award windows of changes.</summary>
    void RaiseChestChanges(Dictionary<int, int> before)
    {
        for (var chest = 1; chest <= 4; chest++)
        {
            if (onLineTimePrize.IsReceived(chest) && HasChanged(DayKey.ChestReceived(chest))) Raise(0);
            if (HasChanged(DayKey.ChestState(chest))) Raise(chest);
        }
        Raise(-1);
        if (onLineTimePrize.isAdDownloadStateRefresh || HasChanged(DayKey.AdAward)) Raise(-3);
        onLineTimePrize.isAdDownloadStateRefresh = false;

        bool HasChanged(int key) => Today(key) != before.GetValueOrDefault(key);
        static void Raise(int what) => Bus.Fire(Msg.GetOnlinePrizeReturn, what.ToString());
    }

    /// <summary>Handles midnight. The new day's values arrive in a later message.</summary>
    void BeginDay()
    {
        CardGiftList = null;
        onLineTimePrize.isAdDownloadStateRefresh = true;
        Bus.Fire(Msg.GetOnlinePrizeReturn, "-2");
    }

    void AddFinishedDayTask(DailyTaskReceived task)
    {
        var id = task.Task.ToString();
        if (!FinishedDayTaskList.Contains(id)) FinishedDayTaskList.Add(id);
    }

    void SignIn(SignedIn message)
    {
        SignIn_JinDu = message.Day;
        Bus.Fire(Msg.NewDailyLogIn, message.Day.ToString());
    }

    void UpdatePromotion(PromotionChanged message)
    {
        DayTaskDic[DayKey.PromotionAds] = message.Ads;
        DayTaskDic[DayKey.PromotionStart] = (int)message.Start;
        CalPromotionTime();
        Bus.Fire(Msg.SalesPromotion, message.Ads.ToString(), message.Start.ToString());
    }

    /// <summary>Updates the sales promotion countdown and fires a message when it has expired.</summary>
    internal void CalPromotionTime()
    {
        var isRunning = PromotionTimes > 0;
        PromotionRemainTime = isRunning ? (float)Countdown.SecondsTo(PromotionFinishTime, ServerNow) : 0;
        if (isRunning && PromotionRemainTime < 1) Bus.Fire(Msg.PromotionTimup);
    }

    bool IsToday(long stamp) => ServerTime.Day(stamp) == ServerTime.Day((long)ServerNow);
}
