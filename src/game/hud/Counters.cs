using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The figures that the HUD shows for cash, diamonds and daily earnings. The player state holds the gain of a reward back until
/// its fly-in lands. From then on it can be spent, while the counter still rolls.
/// </summary>
public sealed class Counters
{
    const float CashGainRollSeconds = 3, ShortRollSeconds = 0.5f;

    /// <summary>
    /// How long a held-back gain waits for a fly-in before the HUD starts one; longer while a window may present it.
    /// </summary>
    const float MaxWaitSeconds = 3, MaxWaitSecondsInWindow = 20;

    /// <summary>Requests whose reward the sending window presents, if it is still open.</summary>
    static readonly HashSet<string> presentedByWindow =
    [
        SocketMessage.Net_offlineIncome, SocketMessage.Net_activityAskOfflineReward,
        SocketMessage.Net_SubAchieveReward, SocketMessage.Net_OnlinePrize,
        SocketMessage.Net_GetAdDownloadAwards, SocketMessage.Net_RouletteTutorialDone, SocketMessage.Net_C_Raffle_Production,
    ];

    /// <summary>Requests whose reward the task tip, the drinks machine or the sponsor presents.</summary>
    static readonly HashSet<string> presentedInVenue =
    [
        SocketMessage.Net_GetMainTask, SocketMessage.Net_OrderAreaDropMoney,
        SocketMessage.Net_sponsor, SocketMessage.Net_activitySponsor,
    ];

    readonly ServiceUpManage hud;
    readonly RollingCounter cash = new(Map.CashNum);
    readonly RollingCounter diamonds = new(Player.m_diamondNum);
    readonly RollingCounter earnings = new(NetEarnings);

    long spendableCash = Map.CashNum;
    double announcedEarnings = NetEarnings;
    float heldSeconds;

    internal Counters(ServiceUpManage hud) => this.hud = hud;

    public double Cash => cash.Value;

    public double Diamonds => diamonds.Value;

    public double DayEarnings => earnings.Value;

    /// <summary>Whether the cash counter shows its up arrow.</summary>
    public bool IsCashRising { get; private set; }

    static double NetEarnings => Map.NetIncome;

    static bool HasHeldGains => Map.TempCash > 0 || Player.TempDiamond > 0;

    bool IsAnyWindowOpen => hud.Pages.HasWindows || hud.isProduction_New;

    /// <summary>The landing of a cash fly-in: releases the held-back cash and rolls the counter up.</summary>
    public void RollCash(bool showArrow = true)
    {
        IsCashRising |= showArrow;
        Map.ClearTempCash();
        RollCashToBalance();
        RefreshWindows();
    }

    /// <summary>The landing of a diamond fly-in: releases the held-back diamonds and rolls the counter up.</summary>
    public void RollDiamonds()
    {
        diamonds.StartRoll(ShortRollSeconds);
        Player.ClearTempDiamond();
        RefreshWindows();
    }

    internal void Update(float seconds)
    {
        ValueRollEffect(seconds);
        EverydayRollUpdate(seconds);
        WatchHeldGains(seconds);
    }

    [HudRoute(Msg.UpdateMapValue)]
    static void PresentGain(ServiceUpManage hud, string answered)
    {
        if (!SocketMessage.IsSaveTempMsg(answered) || presentedInVenue.Contains(answered)) return;
        if (!presentedByWindow.Contains(answered) || !hud.Counters.IsAnyWindowOpen) hud.Counters.FlyHeldGains();
    }

    [HudRoute(Msg.EarningsChangeFinish)]
    static void ShowNewEarnings(ServiceUpManage hud) => hud.Counters.AnnounceEarnings(NetEarnings);

    static void RefreshWindows() => Bus.Fire(Msg.UpdateMapValue, "");

    void ValueRollEffect(float seconds)
    {
        UpdateCash(seconds);
        diamonds.Advance(seconds, Player.m_diamondNum);
    }

    void UpdateCash(float seconds)
    {
        if (Map.CashNum < spendableCash)
        {
            IsCashRising = false;
            RollCashToBalance();
        }
        if (cash.Advance(seconds, Map.CashNum)) IsCashRising = false;
        spendableCash = Map.CashNum;
    }

    /// <summary>Rolls down fast: until the end, the counter shows cash that has already been spent.</summary>
    void RollCashToBalance() => cash.StartRoll(cash.Value > Map.CashNum ? ShortRollSeconds : CashGainRollSeconds);

    /// <summary>A rise waits for the venue's count-up label to fly in; any other change shows at once.</summary>
    void EverydayRollUpdate(float seconds)
    {
        var venue = ModelManager.Instance;
        var now = NetEarnings;
        var isPresented = TutorialManager.IsTutorial || venue.StartChangeEarnings && venue.nowEarnings == (float)now;
        if (now < announcedEarnings || now > announcedEarnings && isPresented) AnnounceEarnings(now);
        earnings.Advance(seconds, announcedEarnings);
    }

    void AnnounceEarnings(double value)
    {
        announcedEarnings = value;
        earnings.StartRoll(ShortRollSeconds);
    }

    /// <summary>Makes sure that no reward stays held back because its window was closed or never started a fly-in.</summary>
    void WatchHeldGains(float seconds)
    {
        heldSeconds = HasHeldGains ? heldSeconds + seconds : 0;
        if (heldSeconds > MaxWaitSeconds && (heldSeconds > MaxWaitSecondsInWindow || !IsAnyWindowOpen)) FlyHeldGains();
    }

    void FlyHeldGains()
    {
        heldSeconds = 0;
        if (Player.TempDiamond > 0) hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        if (Map.TempCash > 0) hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
    }
}
