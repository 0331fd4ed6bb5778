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
    public Label _myAccountText = null!, _betsText = null!, playersText = null!, guideText = null!;
    public Button rankButton = null!, recordButton = null!, rebetButton = null!;
    public RectTransform historyList = null!, _buttonView = null!, guide = null!;

    /// <summary>Takes the place of the ranking after a spin without winners.</summary>
    public RectTransform _tips = null!;

    public RouletteSettlement _settlementUI = null!;

    RouletteInfo rouletteInfo = new();
    Dictionary<int, long> totals = [];
    IReadOnlyList<Bets> ownStakes = [];
    RouletteRounds records = new([], []);
    PracticeRound? practice;
    bool isLastNumberHidden;

    /// <summary>The cell of the player's last bet, until its new total has arrived.</summary>
    int betsIndex;

    public static RouletteController? Instance => Windows.Find<RouletteController>();

    public bool IsBetting { get; private set; } = true;

    public bool IsInTutorial => practice != null;

    /// <summary>Whether the server's newest result may still be spinning.</summary>
    internal bool IsResultSecret => layout._countDown.countDownTime is > RevealSeconds or <= 0;

    long Gold => Math.Max(0, Player.m_goldNum - (practice?.Spent ?? 0));

    long StakeTotal => ownStakes.Sum(stake => stake.Amount);

    public override void Refresh()
    {
        if (!IsBetting) return;
        ShowGold();
        playersText.Text = $"{Math.Max(1, rouletteInfo.Players)}";
        _betsText.Text = $"{StakeTotal}";
        layout._betsFrame1.ShowStakes(ownStakes);
        var numbers = rouletteInfo.LastNumList;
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

    public void SetRouletteInfo(RouletteInfo table)
    {
        rouletteInfo = table;
        totals = table.BetsInfo.ToDictionary(stake => stake.Key, stake => stake.Value.Amount);
        isLastNumberHidden = table.LastNumList.Count > 0;
        layout._countDown.Restart(table.Time);
        if (IsBetting) StartBetting();
    }

    public void RoulettePlayerBets(IReadOnlyList<Bets> stakes)
    {
        if (!IsBetting) return;
        ownStakes = stakes;
        Refresh();
        layout._chipView.StepDownToAffordable();
    }

    /// <summary>Shows a cell's new total. A raise by another player arrives as a flying chip.</summary>
    public void FLyChip(int cellId, long total)
    {
        var isOthersBet = cellId != betsIndex && total > totals.GetValueOrDefault(cellId);
        totals[cellId] = total;
        if (cellId == betsIndex) betsIndex = 0;
        if (!IsBetting || layout._betsFrame1[cellId] is not { } cell) return;
        if (isOthersBet && !Requests.IsPending(Net_rouletteReBets))
            cell.ReceiveChip(layout._chipView.RandomChip(), layout._players.Position, onArrival: ShowTotal);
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
        layout._betsFrame2.CleanBetsFrame();
        layout._betsFrame2.ShowTotals(totals);
        layout._betsFrame2.ShowStakes(ownStakes);
        rebetButton.Object.SetActive(false);
        StartRoutine(TurnAnim(result));
    }

    protected override void OnOpen()
    {
        Player.IsOpenLittleGame = true;
        layout._betsFrame1.AcceptBets(Bets);
        layout._chipView.InitChip(Gold);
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
        if (practice == null) Requests.Post(Net_rouletteEnterOrLeave, Leave);
        else practice.Close();
        Close();
    }

    protected override void OnClosed() => Player.IsOpenLittleGame = false;

    [HudAction("SelectMapButton1")]
    static void OpenFromHud(ServiceUpManage hud) => hud.Pages.Open<RouletteController>(template: "roulette");

    static void RequestRecords() => Requests.Post(Net_rouletteGetRecord, "");

    static void Tip(string text) => Bus.Fire(Msg.Tips, Format.Text(text));

    void JoinTable()
    {
        On<RouletteTable>(message => SetRouletteInfo(message.Table));
        On<OwnStakes>(message => RoulettePlayerBets(message.Stakes));
        On<CellStake>(message => FLyChip(message.Cell, message.Total));
        On<RouletteFinish>(RouletteFinish);
        // The server unseats a player whose connection is lost.
        On(Msg.Reconnect, _ => Requests.Post(Net_rouletteEnterOrLeave, Enter));
        // The end of an activity takes the player away without closing the window.
        On(Msg.ChangeScene, _ => Requests.Post(Net_rouletteEnterOrLeave, Leave));
        On(Msg.RequestRefused, args =>
        {
            if (args is not [Net_rouletteBets or Net_rouletteReBets]) return;
            Tip(IsBetting && layout._countDown.countDownTime > LastCallSeconds ? "rouletteBetRefused" : "rouletteBetsClosed");
        });
        Requests.Post(Net_rouletteEnterOrLeave, Enter);
    }

    void RouletteRecord(RouletteRounds all)
    {
        records = all with { Rounds = [.. all.Rounds.OrderByDescending(round => round.Period).Skip(IsResultSecret ? 1 : 0)] };
        Windows.Find<RouletteRecordPage>()?.Show(records);
    }

    void StartBetting()
    {
        IsBetting = true;
        ownStakes = [];
        layout._betsFrame1.CleanBetsFrame();
        layout._betsFrame1.ShowTotals(totals);
        layout._chipView.InitChip(Gold);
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
        else if (CanPay(layout._chipView.ChosenAmount))
        {
            betsIndex = cell.Cell;
            cell.Flash();
            Requests.Post(Net_rouletteBets, $"{cell.Cell}", $"{layout._chipView.ChosenAmount}");
        }
    }

    void ReBets()
    {
        if (StakeTotal == 0 || !CanPay(StakeTotal)) return;
        Send([Net_rouletteReBets, ""], onAccepted: () => layout._chipView.InitChip(Gold));
    }

    bool CanPay(long amount)
    {
        if (amount > Gold) Tip("rouletteNoGold");
        return amount <= Gold;
    }

    void ShowGold()
    {
        _myAccountText.Text = $"{Gold}";
        layout._chipView.ShowGold(Gold);
    }

    IEnumerator TurnAnim(RouletteFinish result)
    {
        layout.ChangeBetsFrame(isBetting: false);
        yield return RouletteLayout.ChangeSeconds;
        yield return layout._turnTableBG.Spin(IsInTutorial ? PracticeRound.Number : rouletteInfo.LastWinNum);

        foreach (var won in result.Cells) layout._betsFrame2[won.ID]?.SelectAnim();
        yield return NumberSeconds;

        foreach (var won in result.Cells) layout._betsFrame2[won.ID]?.ShowPayout(won.Amount);
        if (!IsInTutorial) RequestRecords();
        yield return PayoutSeconds;

        if (StakeTotal > 0)
        {
            _settlementUI.Show(StakeTotal, result.Cells.Sum(won => won.Amount));
            ShowGold();
            yield return SettlementSeconds;
            _settlementUI.Object.SetActive(false);
        }

        // A ranking that the player has opened is left alone.
        var ranking = result.Winners.Count > 0 ? RouletteRankPage.Open(this) : null;
        ranking?.ShowSpinResult(result.Winners);
        _tips.Object.SetActive(result.Winners.Count == 0);
        yield return RankingSeconds;
        ranking.OrNull()?.Close();
        _tips.Object.SetActive(false);

        if (practice != null)
        {
            practice.Finish();
            yield break;
        }
        yield return PauseSeconds;
        StartBetting();
    }
}
