using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The figures that the HUD shows for cash, diamonds and daily earnings. The player state holds the gain of a reward back until
/// its fly-in lands; the roll that the landing starts releases it.
/// </summary>
public sealed class Counters
{
    const float CashRollSeconds = 3, ShortRollSeconds = 0.5f;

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
    readonly RollingCounter cash = new(CashRollSeconds, Map.CashNum);
    readonly RollingCounter diamonds = new(ShortRollSeconds, Player.m_diamondNum);
    readonly RollingCounter earnings = new(ShortRollSeconds, NetEarnings);

    bool isReleasingCash;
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

    bool HasUnclaimedCash => Map.TempCash > 0 && !isReleasingCash;

    bool HasUnclaimedDiamonds => Player.TempDiamond > 0 && !diamonds.IsRolling;

    bool IsAnyWindowOpen => hud.Pages.HasWindows || hud.isProduction_New;

    /// <summary>The landing of a cash fly-in: rolls the counter up, and then releases the held-back cash.</summary>
    public void RollCash(bool showArrow = true)
    {
        isReleasingCash = true;
        IsCashRising |= showArrow;
        cash.StartRoll();
    }

    /// <summary>The landing of a diamond fly-in: rolls the counter up, and then releases the held-back diamonds.</summary>
    public void RollDiamonds() => diamonds.StartRoll();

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

    void ValueRollEffect(float seconds)
    {
        UpdateCash(seconds);
        if (diamonds.Advance(seconds, Player.m_diamondNum + (diamonds.IsRolling ? Player.TempDiamond : 0)))
            Player.ClearTempDiamond();
    }

    void UpdateCash(float seconds)
    {
        if (Map.CashNum < spendableCash)
        {
            IsCashRising = false;
            cash.StartRoll();
        }
        if (cash.Advance(seconds, Map.CashNum + (isReleasingCash ? Map.TempCash : 0)) && isReleasingCash)
        {
            Map.ClearTempCash();
            isReleasingCash = IsCashRising = false;
        }
        spendableCash = Map.CashNum;
    }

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
        earnings.StartRoll();
    }

    /// <summary>Makes sure that no reward stays held back because its window was closed or never started a fly-in.</summary>
    void WatchHeldGains(float seconds)
    {
        heldSeconds = HasUnclaimedCash || HasUnclaimedDiamonds ? heldSeconds + seconds : 0;
        if (heldSeconds > MaxWaitSeconds && (heldSeconds > MaxWaitSecondsInWindow || !IsAnyWindowOpen)) FlyHeldGains();
    }

    void FlyHeldGains()
    {
        heldSeconds = 0;
        if (Player.TempDiamond > 0) hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        if (Map.TempCash > 0) hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
    }
}
