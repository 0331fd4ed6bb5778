using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel;

/// <summary>
/// The roulette table. The server sends a round's result together with the next round, so the window keeps showing the old
/// stakes and gold until its spin has ended.
/// </summary>
public sealed class RouletteController : RouletteWindow, IUpdate
{
    const string Enter = "0", Leave = "1";
    const float NumberSeconds = 4, PayoutSeconds = 1.5f, SettlementSeconds = 2.5f, RankingSeconds = 5, PauseSeconds = 1;

    /// <summary>
    /// With this much of the countdown left every table has shown its spin, so the result is no secret any more.
    /// </summary>
    const float RevealSeconds = 42;

    /// <summary>A bet that is refused with less time left came too late.</summary>
    const float LastCallSeconds = 3;

    public RouletteLayout layout = null!;
    public Label goldText = null!, stakeText = null!, playersText = null!, guideText = null!;
    public Button rankButton = null!, recordButton = null!, rebetButton = null!;
    public RectTransform historyList = null!, buttons = null!, guide = null!, noWinners = null!;
    public RouletteSettlement settlement = null!;

    RouletteRecord rouletteInfo = new();
    Dictionary<int, long> totals = [];
    IReadOnlyList<StakeRecord> ownStakes = [];
    RouletteRounds records = new([], []);
    PracticeRound? practice;
    bool isLastNumberHidden;
    int lastTappedCell;

    public static RouletteController? Instance => Windows.Find<RouletteController>();

    public bool IsBetting { get; private set; } = true;

    public bool IsInTutorial => practice != null;

    /// <summary>Whether the server's newest result may still be spinning.</summary>
    internal bool IsResultSecret => layout.countdown.Seconds is > RevealSeconds or <= 0;

    long Gold => Math.Max(0, Player.m_goldNum - (practice?.Spent ?? 0));

    long StakeTotal => ownStakes.Sum(stake => stake.Gold);

    public override void Refresh()
    {
        if (!IsBetting) return;
        ShowGold();
        playersText.Text = $"{Math.Max(1, rouletteInfo.Players)}";
        stakeText.Text = $"{StakeTotal}";
        layout.bettingBoard.ShowStakes(ownStakes);
        var numbers = rouletteInfo.Numbers;
        historyList.ShowRows(numbers.SkipLast(isLastNumberHidden ? 1 : 0).Index(),
            (RouletteNumber row, (int Index, int Item) past) => row.Show(past.Item, isNew: past.Index == numbers.Count - 1));
    }

    public void Update()
    {
        if (!isLastNumberHidden || IsResultSecret) return;
        isLastNumberHidden = false;
        Refresh();
        RouletteRankPage.Request(RankInfoType.Previous);
        RequestRecords();
    }

    public void SetRouletteInfo(RouletteRecord table)
    {
        rouletteInfo = table;
        totals = table.Stakes.ToDictionary(stake => stake.Key, stake => stake.Value.Gold);
        isLastNumberHidden = table.Numbers.Count > 0;
        layout.countdown.Restart(table.SecondsToDraw);
        if (IsBetting) StartBetting();
    }

    public void RoulettePlayerBets(IReadOnlyList<StakeRecord> stakes)
    {
        if (!IsBetting) return;
        ownStakes = stakes;
        Refresh();
        layout.chips.StepDownToAffordable();
    }

    /// <summary>Shows a cell's new total. A raise by another player arrives as a flying chip.</summary>
    public void FLyChip(int cellId, long total)
    {
        var isOthersBet = cellId != lastTappedCell && total > totals.GetValueOrDefault(cellId);
        totals[cellId] = total;
        if (cellId == lastTappedCell) lastTappedCell = 0;
        if (!IsBetting || layout.bettingBoard[cellId] is not { } cell) return;
        if (isOthersBet && !Requests.IsPending(Net_rouletteReBets))
            cell.ReceiveChip(layout.chips.RandomChip(), layout.players.Position, onArrival: ShowTotal);
        else
            ShowTotal();

        void ShowTotal()
        {
            if (IsBetting) cell.ShowTotal(totals.GetValueOrDefault(cellId));
        }
    }

    /// <summary>Ends the betting and plays the spin.</summary>
    public void RouletteFinish(RouletteFinish result)
    {
        if (!IsBetting) return;
        IsBetting = false;
        layout.spinBoard.Clear();
        layout.spinBoard.ShowTotals(totals);
        layout.spinBoard.ShowStakes(ownStakes);
        rebetButton.Object.SetActive(false);
        StartRoutine(TurnAnim(result));
    }

    protected override void OnOpen()
    {
        Player.IsOpenLittleGame = true;
        layout.bettingBoard.AcceptBets(Bets);
        layout.chips.InitChip(Gold);
        rankButton.Clicked = () => RouletteRankPage.Open(this)?.OpenRankInfo(RankInfoType.Daily);
        recordButton.Clicked = () => RouletteRecordPage.Open(this, records);
        rebetButton.Clicked = ReBets;
        RefreshOn(Msg.UpdateMapValue);
        On<RouletteRounds>(RouletteRecord);
        if (Player.TutorialIndex < PracticeRound.SavePoint) practice = new PracticeRound(this);
        else JoinTable();
        // After joining, because an idle table has no history before its first player sits down.
        RequestRecords();
    }

    protected override void OnDismiss()
    {
        if (practice == null) GlobalDataManater.Send(Net_rouletteEnterOrLeave, Leave);
        else practice.Close();
        Close();
    }

    protected override void OnClosed() => Player.IsOpenLittleGame = false;

    [HudAction("SelectMapButton1")]
    static void OpenFromHud(ServiceUpManage hud) => hud.Pages.Open<RouletteController>(template: "roulette");

    static void RequestRecords() => GlobalDataManater.Send(Net_rouletteGetRecord, "");

    static void Tip(string text) => Bus.Fire(Msg.Tips, Format.Text(text));

    void JoinTable()
    {
        On<RouletteTable>(message => SetRouletteInfo(message.Table));
        On<OwnStakes>(message => RoulettePlayerBets(message.Stakes));
        On<CellStake>(message => FLyChip(message.Cell, message.Total));
        On<RouletteFinish>(RouletteFinish);
        // The server unseats a player whose connection is lost.
        On(Msg.Reconnect, _ => GlobalDataManater.Send(Net_rouletteEnterOrLeave, Enter));
        // The end of an activity takes the player away without closing the window.
        On(Msg.ChangeScene, _ => GlobalDataManater.Send(Net_rouletteEnterOrLeave, Leave));
        On(Msg.RequestRefused, args =>
        {
            if (args is not [Net_rouletteBets or Net_rouletteReBets]) return;
            Tip(IsBetting && layout.countdown.Seconds > LastCallSeconds ? "rouletteBetRefused" : "rouletteBetsClosed");
        });
        GlobalDataManater.Send(Net_rouletteEnterOrLeave, Enter);
    }

    void RouletteRecord(RouletteRounds all)
    {
        records = all with { Rounds = [.. all.Rounds.OrderByDescending(round => round.Round).Skip(IsResultSecret ? 1 : 0)] };
        Windows.Find<RouletteRecordPage>()?.Show(records);
    }

    void StartBetting()
    {
        IsBetting = true;
        ownStakes = [];
        layout.bettingBoard.Clear();
        layout.bettingBoard.ShowTotals(totals);
        layout.chips.InitChip(Gold);
        rebetButton.Object.SetActive(true);
        layout.ChangeBetsFrame(isBetting: true);
        Refresh();
    }

    /// <summary>Bets may overlap, so they bypass the guard against double taps.</summary>
    void Bets(BetCell cell)
    {
        if (!IsBetting) return;
        if (practice != null)
        {
            practice.Bet();
        }
        else if (CanPay(layout.chips.ChosenAmount))
        {
            lastTappedCell = cell.Cell;
            cell.Flash();
            GlobalDataManater.Send(Net_rouletteBets, $"{cell.Cell}", $"{layout.chips.ChosenAmount}");
        }
    }

    void ReBets()
    {
        if (StakeTotal > 0 && CanPay(StakeTotal)) Send([Net_rouletteReBets, ""], onAccepted: () => layout.chips.InitChip(Gold));
    }

    bool CanPay(long amount)
    {
        if (amount > Gold) Tip("rouletteNoGold");
        return amount <= Gold;
    }

    void ShowGold()
    {
        goldText.Text = $"{Gold}";
        layout.chips.ShowGold(Gold);
    }

    IEnumerator TurnAnim(RouletteFinish result)
    {
        layout.ChangeBetsFrame(isBetting: false);
        yield return RouletteLayout.ChangeSeconds;
        yield return layout.wheel.Spin(IsInTutorial ? PracticeRound.Number : rouletteInfo.LastNumber);

        foreach (var won in result.Cells) layout.spinBoard[won.Cell]?.Blink();
        yield return NumberSeconds;

        foreach (var won in result.Cells) layout.spinBoard[won.Cell]?.ShowPayout(won.Gold);
        if (!IsInTutorial) RequestRecords();
        yield return PayoutSeconds;

        if (StakeTotal > 0)
        {
            settlement.Show(StakeTotal, result.Cells.Sum(won => won.Gold));
            ShowGold();
            yield return SettlementSeconds;
            settlement.Object.SetActive(false);
        }

        // A ranking that the player has opened is left alone.
        var ranking = result.Winners.Count > 0 ? RouletteRankPage.Open(this) : null;
        ranking?.ShowWinners(result.Winners);
        noWinners.Object.SetActive(result.Winners.Count == 0);
        yield return RankingSeconds;
        ranking.OrNull()?.Close();
        noWinners.Object.SetActive(false);

        if (practice != null)
        {
            practice.Finish();
            yield break;
        }
        yield return PauseSeconds;
        StartBetting();
    }
}
