using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>Today's values by their numbers: counters of the daily tasks, and all that begins anew at midnight.</summary>
    public Dictionary<int, int> DayTaskDic { get; }

    /// <summary>The daily tasks received today.</summary>
    public List<string> FinishedDayTaskList { get; } = [];

    /// <summary>The daily chest was received today.</summary>
    public bool ReceiveDayActivityReward { get; private set; }

    public OnLineTimePrize onLineTimePrize { get; }

    public int ShareTimes => Today(DayKey.Shares);

    /// <summary>How often the price difference was used today on the current map.</summary>
    public int MakeUpDifferenceNum => m_mapId.ToInt() is >= 1 and <= 3 and var map ? Today(DayKey.PriceDifferences(map)) : 0;

    /// <summary>Mini-games played today on the current map.</summary>
    public int SmallGameTimes => m_mapId.ToInt() is >= 1 and <= 4 and var map ? Today(DayKey.MiniGames(map)) : 0;

    /// <summary>Diamond boxes that were opened with an ad today.</summary>
    public int diamondBoxSum => Today(DayKey.DiamondBoxes);

    /// <summary>The special award for an ad can be claimed.</summary>
    public bool isAdDownloadState => Today(DayKey.AdAward) == 1;

    /// <summary>Ads that the advertising manager still spares the player today.</summary>
    public int RemainFreeAdCount =>
        Math.Max(0, Tables.Row("GeneralManager", (int)ManagerType.adType).Int("value") - Today(DayKey.AdSkips));

    /// <summary>Today's sign-in is done.</summary>
    public bool SignIn_current { get; private set; }

    /// <summary>Days signed in, 0 to 7.</summary>
    public int SignIn_JinDu { get; private set; }

    /// <summary>Ads watched for the sales promotion, 0 to 6: the row id of "ActivityPromo".</summary>
    public int PromotionTimes => Today(DayKey.PromotionAds);

    public int PromotionFinishTime => Today(DayKey.PromotionStart) + Tables.Row("ActivityPromo", 1).Int("Duration");

    public float PromotionRemainTime { get; private set; }

    public bool IsGetPromotionDiamond => Today(DayKey.PromotionDiamonds) == 1;

    /// <summary>The server time from which the drinks machines can be emptied, 0 for none.</summary>
    public int ShowDropMoneyTime { get; private set; }

    /// <summary>Seconds left of the newcomer's gift. The HUD counts them down, the gift's window sets them.</summary>
    public int Time_NewComerGiftBag { get; set; }

    /// <summary>Not 0 once the newcomer's gift is claimed. The HUD writes it too.</summary>
    public int State_NewComerGiftBag { get; set; }

    int Today(int key) => DayTaskDic.GetValueOrDefault(key);

    internal void UpdateDayData(DayRecord day)
    {
        // At midnight the record of the new day may be ahead of our clock by a moment.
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
        TellChests(before);
    }

    /// <summary>Tells the windows with chests and awards what has changed there.</summary>
    void TellChests(Dictionary<int, int> before)
    {
        for (var chest = 1; chest <= 4; chest++)
        {
            if (onLineTimePrize.IsReceived(chest) && HasChanged(DayKey.ChestReceived(chest))) Tell(0);
            if (HasChanged(DayKey.ChestState(chest))) Tell(chest);
        }
        Tell(-1);
        if (onLineTimePrize.isAdDownloadStateRefresh || HasChanged(DayKey.AdAward)) Tell(-3);
        onLineTimePrize.isAdDownloadStateRefresh = false;

        bool HasChanged(int key) => Today(key) != before.GetValueOrDefault(key);
        static void Tell(int what) => Bus.Fire("Msg_GetOnlinePrizeReturn", what.ToString());
    }

    /// <summary>It is midnight; the new day's values follow.</summary>
    void BeginDay()
    {
        CardGiftList = null;
        onLineTimePrize.isAdDownloadStateRefresh = true;
        Bus.Fire("Msg_GetOnlinePrizeReturn", "-2");
    }

    void AddFinishedDayTask(DailyTaskReceived task)
    {
        var id = task.Task.ToString();
        if (!FinishedDayTaskList.Contains(id)) FinishedDayTaskList.Add(id);
    }

    void SignIn(SignedIn news)
    {
        SignIn_JinDu = news.Day;
        Bus.Fire("Msg_NewDailyLogIn", news.Day.ToString());
    }

    void UpdatePromotion(SalesPromotion news)
    {
        DayTaskDic[DayKey.PromotionAds] = news.Ads;
        DayTaskDic[DayKey.PromotionStart] = (int)news.Start;
        CalPromotionTime();
        Bus.Fire("Msg_SalesPromotion", news.Ads.ToString(), news.Start.ToString());
    }

    /// <summary>Counts down the sales promotion, and tells when it is over.</summary>
    internal void CalPromotionTime()
    {
        var isRunning = PromotionTimes > 0;
        PromotionRemainTime = isRunning ? (float)Countdown.SecondsTo(PromotionFinishTime, ServerNow) : 0;
        if (isRunning && PromotionRemainTime < 1) Bus.Fire("Msg_PromotionTimup");
    }

    bool IsToday(long stamp) => ServerTime.Day(stamp) == ServerTime.Day((long)ServerNow);
}
