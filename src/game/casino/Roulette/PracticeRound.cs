/*
 * Runs a fixed round on the roulette window in place of the server. The constructor prepares the
 * window and points at the first cell; each tap then reaches Bet, which places the next scripted
 * stake. The third bet starts a short countdown, whose end makes EndBetting hand a prepared result
 * to the table. The table plays its usual spin and calls Finish after it, and Close when the
 * window is dismissed.
 */
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The scripted first round. It feeds the table fixed records instead of the server's, and costs and pays nothing.
/// </summary>
sealed class PracticeRound
{
    /// <summary>The tutorial chapter from which the player sits at the live table.</summary>
    public const int SavePoint = 14;

    /// <summary>
    /// The wheel stops at this number and Twelve follows from it, but the payouts are written out
    /// by hand and must be changed with it.
    /// </summary>
    public const int Number = 12;

    const int Stake = 10, CountdownSeconds = 4;
    const int FirstDozen = 3, SecondRun = 6, Twelve = RouletteCells.Zero + Number;

    static readonly int[] betCells = [RouletteCells.Red, SecondRun, Twelve];
    /// <summary>
    /// The cell with 0 has no scripted stake. It is listed so that the spin highlights it too, and
    /// its payout label stays hidden.
    /// </summary>
    static readonly Bets[] payouts = [On(RouletteCells.Red, 20), On(SecondRun, 20), On(FirstDozen, 0), On(Twelve, 240)];

    readonly RouletteController table;
    int tutorialBetCount;
    bool isFinished;

    /// <summary>
    /// The table sets its practice field only after this returns, so IsInTutorial is still false in
    /// here.
    /// </summary>
    public PracticeRound(RouletteController table)
    {
        this.table = table;
        table._buttonView.Object.SetActive(false);
        table.layout._resultView.Object.SetActive(false);
        table.guide.Object.SetActive(true);
        table.layout._chipView.Choose(Stake);
        table.layout._chipView.Chosen += () => Bus.Fire(Msg.TutorialRouletteChip);
        table.layout._countDown.Ended += EndBetting;
        Bus.Fire(Msg.TutorialRouletteStart);
        ShowNextStep();
    }

    /// <summary>The gold that the table subtracts from the player's, for display only.</summary>
    public long Spent => tutorialBetCount * Stake;

    public void Bet()
    {
        Bus.Fire(Msg.TutorialRouletteBet);
        // The stakes follow the script, not the tapped cell. The count must rise before the table
        // refreshes, because the gold it shows subtracts Spent: after two bets, 2 × 10 = 20.
        table.RoulettePlayerBets([.. betCells.Take(++tutorialBetCount).Select(cell => On(cell, Stake))]);
        if (tutorialBetCount >= betCells.Length) table.layout._countDown.Restart(CountdownSeconds);
        ShowNextStep();
    }

    public void Finish()
    {
        isFinished = true;
        table.guideText.Text = Format.Text("rouletteGuideDone");
        Bus.Fire(Msg.TutorialRouletteFinish);
    }

    public void Close()
    {
        TutorialManager.Instance.HideFinger();
        Bus.Fire(Msg.TutorialRouletteClose);
        var chapter = Player.TutorialIndex;
        // Only a finished round asks the server to save the chapter; one closed earlier posts
        // nothing.
        if (isFinished) Requests.Post(SocketMessage.Net_SaveToturial, $"{chapter}", $"{SavePoint}");
    }

    static Bets On(int cell, long gold) => new() { ID = cell, Amount = gold };

    void ShowNextStep()
    {
        var isBetting = tutorialBetCount < betCells.Length;
        table.guideText.Text = Format.Text(isBetting ? $"rouletteGuide{tutorialBetCount + 1}" : "rouletteGuideSpin");
        if (isBetting) TutorialManager.Instance.ShowFinger(table.layout._betsFrame1[betCells[tutorialBetCount]]!.Rect);
        else TutorialManager.Instance.HideFinger();
    }

    void EndBetting()
    {
        var player = Player.m_playerId.ToInt();
        // The player is the only winner, with 20 + 20 + 0 + 240 = 280.
        var winner = new RankInfo { Rank = 1, PlayerID = player, Amount = payouts.Sum(payout => payout.Amount) };
        table.RouletteFinish(new(payouts, [winner]));
    }
}
